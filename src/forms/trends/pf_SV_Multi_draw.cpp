#include "forms/trends/pf_SV_Multi.h"
#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/unit_descriptor.h"

#include <algorithm>
#include <cmath>

namespace {

// Unlike those of Tell(), its debug lines have neither blanks nor quotes.
void Send(const SocketHolder& widget, const char* name, const std::string& value)
{
    DbgLog() << name << "=" << value << endl;
    widget->SetValue(name, value);
}

int ReadCount(const std::string& text)
{
    return std::max(ReadInt(text), 1);
}

} // namespace

Pf_SV_Multi::Field::Field(const Values& values)
    : m_Name(values[0]), fieldName(values[1]), type(values[2]), reader(MrcrdReaderFactory::GetReader(type))
{
    if (!reader)
        ErrLog() << "InfoVal_t::InfoVal_t() failure - no Reader found for ->" << type << "<-" << endl;
}

std::string Pf_SV_Multi::Field::Read(const Mrcrd& record, int row) const
{
    return reader ? reader->Read(record, row, fieldName) : std::string();
}

int Pf_SV_Multi::getMaxTrendWidth() const
{
    int most = 0;
    for (const View_t& view : m_views)
        most = std::max(most, view.GetValueCapacity());
    return most;
}

bool Pf_SV_Multi::updateInfoValues()
{
    adaptSeqViewer_getSeqinfo(&m_connection.client, &m_infoRecord);
    for (InfoVal_t& info : m_infoVals)
        if (info.reader)
            info.text = info.Read(m_infoRecord, 0);

    const int toolValCnt = m_toolValCntInfo ? ReadCount(m_toolValCntInfo->text) : m_toolValCnt;
    bool isRescaled = toolValCnt != m_toolValCnt;
    m_toolValCnt = toolValCnt;
    for (View_t& view : m_views)
        view.updateToolValCnt(toolValCnt);

    for (Sequence_t& sequence : m_sequences) {
        const double min = ReadDouble(sequence.minInfo->text), max = ReadDouble(sequence.maxInfo->text);
        isRescaled |= min != sequence.min || max != sequence.max;
        sequence.min = min;
        sequence.max = max;
    }
    for (View_t& view : m_views) {
        for (SeqDsp_t& curve : view.curves) {
            curve.updateMinMax();
            curve.drawLines(view.socket);
        }
        for (const SeqDsp_t& curve : view.curves)
            curve.updateScale();
    }
    return isRescaled;
}

void Pf_SV_Multi::clearSequences()
{
    for (XScale_t& scale : m_xScales)
        if (!std::exchange(scale.values, {}).empty())
            scale.updateScaleLines();
    for (View_t& view : m_views) {
        view.socket->SetValue(nSequenceRemoveAll, "");
        for (SeqDsp_t& curve : view.curves)
            curve.resetInterpol();
    }
}

void Pf_SV_Multi::ValueReceived()
{
    Trace(&m_connection) << "ValueReceived()" << endl;
    const int count = m_trendRecord.count();
    for (const Sequence_t& sequence : m_sequences) {
        if (!sequence.seqData->isAvailable)
            continue;
        for (int row = 0; row < count; ++row) {
            double value = 0;
            const bool isValue = ReadDouble(sequence.seqData->Read(m_trendRecord, row), value);
            for (View_t& view : m_views)
                for (SeqDsp_t& curve : view.curves)
                    // A narrow trend shows the newest ones only.
                    if (curve.GetSequence() == &sequence && count - row <= view.GetValueCapacity())
                        curve.newValue(isValue ? std::optional(value) : std::nullopt, view.pointsPerValue);
        }
    }
    for (XScale_t& scale : m_xScales)
        for (int row = 0; row < count; ++row)
            scale.newValue(scale.seqData->Read(m_trendRecord, row));

    for (View_t& view : m_views)
        for (SeqDsp_t& curve : view.curves)
            curve.refreshDisplay(view.socket);
    for (const XScale_t& scale : m_xScales)
        scale.updateScaleLines();
}

void Pf_SV_Multi::View_t::activateTrend()
{
    int canvasWidth = 0, canvasHeight = 0;
    Dt2Ints::StrToValue(socket.GetIfPresent(nCanvas), canvasWidth, canvasHeight);
    width = std::max(canvasWidth, 1);
    for (SeqDsp_t& curve : curves)
        curve.setWidgetRange(std::max(canvasHeight - 1, 0));
}

void Pf_SV_Multi::View_t::updateToolValCnt(int count)
{
    pointsPerValue = count > 0 ? std::max(RoundHalfUp(static_cast<double>(width) / count), 1) : 1;
}

void Pf_SV_Multi::SeqDsp_t::updateMinMax()
{
    m_srcMin = m_sequence->min;
    m_srcRange = m_sequence->max - m_srcMin;
    DbgLog() << "MinSrc=" << m_srcMin << " MaxSrc=" << m_sequence->max << " MinDst=" << m_lo * m_widgetRange
             << " MaxDst=" << m_hi * m_widgetRange << endl;
    if (m_srcRange == 0) {
        ErrLog() << "Pf_SV_Multi::SeqDsp_t::updateMinMax failed - (max-min==0) !" << endl;
        m_trendFactor = m_normFactor = 1;
        return;
    }
    m_normFactor = (m_hi - m_lo) / m_srcRange;
    m_trendFactor = m_normFactor * m_widgetRange;
}

// The scale beside a trend is as high as the trend: it goes on where the curve's band ends.
void Pf_SV_Multi::SeqDsp_t::updateScale() const
{
    if (!m_yScale || m_hi == m_lo)
        return;
    const double height = m_srcRange / (m_hi - m_lo);
    const double min = m_srcMin - m_lo * height;
    Send(m_yScale->socket, nRangeMin, DtDouble::ValueToStr(min));
    Send(m_yScale->socket, nRangeMax, DtDouble::ValueToStr(min + height));
}

void Pf_SV_Multi::SeqDsp_t::drawLines(const SocketHolder& trend) const
{
    for (const Line_t* line : m_lines)
        Send(trend, nLineRemove, line->m_Name);
    for (const Line_t* line : m_lines) {
        double value = 0;
        if (!ReadDouble(line->info->text, value))
            continue; // the machine sets no such limit
        const double place = (value - m_srcMin) * m_normFactor + m_lo;
        Send(trend, nAddLine,
             JoinList({line->m_Name, line->colour, line->type, DtDouble::ValueToStr(place)}));
    }
}

// A straight line from the value before. An entry without a value repeats that.
void Pf_SV_Multi::SeqDsp_t::newValue(std::optional<double> value, int pointsPerValue)
{
    const double y = value ? (*value - m_srcMin) * m_trendFactor + m_lo * m_widgetRange : NAN;
    const bool isValue = !std::isnan(y);
    if (!isValue && !m_prevY)
        return;
    double current = m_prevY ? *m_prevY : y;
    const double step = isValue && m_prevY ? (y - current) / pointsPerValue : 0;
    for (int point = 0; point < pointsPerValue; ++point) {
        current = std::clamp(current + step, 0.0, m_widgetRange);
        m_points.push_back(static_cast<std::int16_t>(std::min(ToInt(current), INT16_MAX)));
    }
    m_prevY = current;
}

// The trend appends the points to the curve of that name.
void Pf_SV_Multi::SeqDsp_t::refreshDisplay(const SocketHolder& trend)
{
    const int count = static_cast<int>(m_points.size());
    if (count == 0)
        return;
    const BufferLoan loan(m_points.data(), count);
    Send(trend, nAddSequence,
         JoinList({m_sequence->m_Name, DtBuffer::ValueToStr(m_points.data(), count), m_colour}));
    m_points.clear();
}

void Pf_SV_Multi::XScale_t::activateScale()
{
    sections = ReadCount(socket.GetIfPresent(nSectionCount));
}

void Pf_SV_Multi::XScale_t::newValue(const std::string& text)
{
    if (!view)
        return;
    values.push_front(ReadDouble(text));
    if (static_cast<int>(values.size()) > view->GetValueCapacity())
        values.pop_back();
}

// The line with the highest number has the newest value. The others have those that the trend shows at their
// share of its width, which may differ from the scale's by a few pixels.
void Pf_SV_Multi::XScale_t::updateScaleLines() const
{
    if (sections == 0)
        return;
    for (int line = sections; line >= 0; --line) {
        const int entry = view ? (sections - line) * view->width / (sections * view->pointsPerValue) : 0;
        if (entry >= static_cast<int>(values.size())) {
            Send(socket, nLineClear, DtInt::ValueToStr(line));
            continue;
        }
        const double value = values[entry];
        Send(socket, nAddLine,
             JoinList({DtInt::ValueToStr(line),
                       DtDouble::ValueToStr(unitDscr ? unitDscr->convertFromBaseUnit(value) : value)}));
    }
    DbgLog() << endl;
}
