#pragma once

#include <cstdint>
#include <deque>
#include <list>
#include <optional>
#include <string>
#include <vector>

#include "forms/trends/seq_fields.h"
#include "forms/trends/seq_window.h"
#include "foundation/rcrd_rdr.h"
#include "foundation/values.h"
#include "pf/connection.h"
#include "pf/key_table.h"
#include "pf/pf_base.h"
#include "pf/record_layout.h"
#include "pf/socket_holder.h"

class UnitDescriptor;

// "pf_SV_Multi": shows the sequences of a sequence viewer as curves on one or more trends, each between
// limits of its own, with limit lines and with scales beside them. A section defines all of these by name.
//
// A curve fills a band of its trend, whose edges are shares of the height that count from below.
class Pf_SV_Multi : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pf_SV_Multi";

    Pf_SV_Multi(RuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~Pf_SV_Multi() override;

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;

private:
    using Values = std::vector<std::string>;

    // A field of the machine's records. One without a reader stays out of them.
    struct Field
    {
        explicit Field(const Values& values);
        std::string Read(const Mrcrd& record, int row) const;

        std::string m_Name;
        Str fieldName;
        std::string type;
        const MrcrdReader* reader;
    };
    struct SeqData_t : Field // of an entry
    {
        using Field::Field;
        bool isAvailable = false; // the machine has it
    };
    struct InfoVal_t : Field // that counts for all entries
    {
        using Field::Field;
        std::string text;
    };
    struct Line_t
    {
        std::string m_Name;
        const InfoVal_t* info;
        std::string colour, type;
    };
    struct YScale_t
    {
        explicit YScale_t(PfBase* form) : socket(form) {}

        std::string m_Name;
        SocketHolder socket;
    };
    struct View_t;
    struct XScale_t
    {
        explicit XScale_t(PfBase* form) : socket(form) {}

        void activateScale();
        void newValue(const std::string& text);
        void updateScaleLines() const;

        std::string m_Name;
        SocketHolder socket;
        const SeqData_t* seqData = nullptr;
        std::string unit;
        const UnitDescriptor* unitDscr = nullptr;
        const View_t* view = nullptr; // the trend that it belongs to
        int sections = 0;             // until it is shown
        std::deque<double> values;    // the newest first
    };
    struct Sequence_t
    {
        std::string m_Name;
        const SeqData_t* seqData;
        const InfoVal_t *minInfo, *maxInfo;
        double min = 0, max = 0;
    };
    class SeqDsp_t // a curve
    {
    public:
        SeqDsp_t(const Sequence_t* sequence, double lo, double hi, const std::string& colour,
                 const YScale_t* yScale, std::vector<const Line_t*> lines)
            : m_sequence(sequence), m_lo(lo), m_hi(hi), m_colour(colour), m_yScale(yScale),
              m_lines(std::move(lines))
        {
        }

        const Sequence_t* GetSequence() const { return m_sequence; }
        void setWidgetRange(double range) { m_widgetRange = range; }
        void resetInterpol() { m_prevY.reset(); }
        void updateMinMax();
        void updateScale() const;
        void drawLines(const SocketHolder& trend) const;
        void newValue(std::optional<double> value, int pointsPerValue);
        void refreshDisplay(const SocketHolder& trend);

    private:
        const Sequence_t* const m_sequence;
        const double m_lo, m_hi;
        const std::string m_colour;
        const YScale_t* const m_yScale; // may be null
        const std::vector<const Line_t*> m_lines;
        double m_widgetRange = 0;                   // the highest point of the trend
        double m_srcMin = 0, m_srcRange = 0;        // of the values
        double m_trendFactor = 1, m_normFactor = 1; // from values to points, and to shares of the height
        std::optional<double> m_prevY;              // where the next value goes on
        std::vector<std::int16_t> m_points;         // that the trend hasn't got
    };
    struct View_t
    {
        explicit View_t(PfBase* form) : socket(form) {}

        void activateTrend();
        void updateToolValCnt(int count);
        int GetValueCapacity() const { return width / pointsPerValue; } // how many values the trend shows

        std::string m_Name;
        SocketHolder socket;
        int width = 0;
        int pointsPerValue = 1;
        std::list<SeqDsp_t> curves;
    };

    struct Definition
    {
        const char* key;
        const char* operation; // in the error lines
        ValueCount needed;
        bool (Pf_SV_Multi::*create)(const Values& values);
    };
    static const Definition kDefinitions[];

    // The definitions
    bool Define(const Definition& definition, const std::string& text);
    bool createInfoVal(const Values& values);
    bool createYScale(const Values& values);
    bool createSeqData(const Values& values);
    bool createXScale(const Values& values);
    bool createViews(const Values& values);
    bool createSequences(const Values& values);
    bool createLines(const Values& values);
    bool assignSequences(const Values& values);
    void getUnitDscr(bool isComplaining);

    // The connection
    void IfData(IactRep* rep, IactData what) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    void DoClose(IactRep* rep) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    bool GetEnabled(IactRep*) override { return true; }

    bool isAllSocketsActivated() const;
    void fetchAllData();
    void adjustTrendList();
    int getMaxTrendWidth() const;

    // The drawing
    bool updateInfoValues(); // true: what is drawn has another scale now
    void clearSequences();
    void ValueReceived();

    Connection<adaptSeqViewer> m_connection{this};
    std::vector<std::pair<const Definition*, std::string>> m_definitions; // until ConfigEnd
    std::string m_toolValCntName;
    const InfoVal_t* m_toolValCntInfo = nullptr;
    int m_toolValCnt = 0; // how many values a trend shows across its width

    std::list<InfoVal_t> m_infoVals;
    std::list<SeqData_t> m_seqData;
    std::list<Line_t> m_lines;
    std::list<Sequence_t> m_sequences;
    std::list<XScale_t> m_xScales;
    std::list<YScale_t> m_yScales;
    std::list<View_t> m_views;

    Mrcrd m_trendRecord, m_infoRecord;
    SeqFields m_offered;
    std::vector<RecordField> m_trendFields; // of the next query
    SeqWindow m_window{m_connection};
};
