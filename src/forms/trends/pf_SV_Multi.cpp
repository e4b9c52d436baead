/*
 * Builds the trends, scales, curves and limit lines of a form from named definitions and keeps
 * them filled from a sequence viewer. SetAttr collects the definitions, and ConfigEnd turns them
 * into objects that hold plain pointers to one another, which is why they live in std::list, whose
 * elements stay where they are. Once the sockets are shown the connection starts. IfData and
 * RequestInitData then tell m_window which entries are wanted, ProcessAction queries them, and
 * DoActionComplete hands an accepted answer to ValueReceived.
 */
#include "forms/trends/pf_SV_Multi.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>

namespace {

// Quiet lookup: null just means that the name is free or unknown. The pointer stays good while
// other objects are added to the list or taken from it.
template <class Object>
Object* FindObject(std::list<Object>& objects, const std::string& name)
{
    const auto found = std::ranges::find(objects, name, &Object::m_Name);
    return found == objects.end() ? nullptr : &*found;
}

// The object that a definition refers to. Null, with an error line, when there is none.
template <class Object>
Object* FindObject(std::list<Object>& objects, const std::string& name, const char* complaint)
{
    Object* const object = FindObject(objects, name);
    if (!object)
        ErrLog() << "Pf_SV_Multi::" << complaint << name << " not found" << endl;
    return object;
}

// A new object with its socket; the list stays as it was when there is no such socket.
template <class Object>
Object* AddWithSocket(std::list<Object>& objects, PfBase* form, const std::vector<std::string>& values,
                      const std::string& operation)
{
    // The object goes into the list first, because its own holder looks for the socket. Nothing
    // else is appended in between, so pop_back takes out exactly this one.
    Object& object = objects.emplace_back(form);
    object.m_Name = values[0];
    if (object.socket.Find(values[1]))
        return &object;
    objects.pop_back();
    ErrLog() << "Pf_SV_Multi::" << operation << " failed - Socket " << values[1] << " not found" << endl;
    return nullptr;
}

// A missing value and an empty one come out the same: x_scale_def with three values has no index
// 3, so its unit is empty and getUnitDscr looks for no descriptor.
std::string GetOptional(const std::vector<std::string>& values, std::size_t index)
{
    return index < values.size() ? values[index] : std::string();
}

} // namespace

// In the order in which one refers to another. The first two are read at once.
const Pf_SV_Multi::Definition Pf_SV_Multi::kDefinitions[] = {
    {"info_val_def", "createInfoVal", 3, &Pf_SV_Multi::createInfoVal},
    {"y_scale_def", "createYScale", 2, &Pf_SV_Multi::createYScale},
    {"seq_data_def", "createSeqData", 3, &Pf_SV_Multi::createSeqData},
    {"x_scale_def", "createXScale", {3, 4}, &Pf_SV_Multi::createXScale},
    {"view_def", "createViews", {2, 3}, &Pf_SV_Multi::createViews},
    {"sequence_def", "createSequences", 4, &Pf_SV_Multi::createSequences},
    {"line_def", "createLines", 4, &Pf_SV_Multi::createLines},
    {"view_seq_ass", "assignSequences", ValueCount::AtLeast(6), &Pf_SV_Multi::assignSequences},
};

Pf_SV_Multi::Pf_SV_Multi(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("Pf_SV_Multi", runtime->GetContext())
{
}

Pf_SV_Multi::~Pf_SV_Multi() = default;

void Pf_SV_Multi::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    if (SetKey({}, key, value, {{"info_toolvalcnt", m_toolValCntName}, {"iact_name", m_connection}}))
        return;
    // A key that isn't in the table is ignored without an error line.
    const auto definition = std::ranges::find(kDefinitions, key, &Definition::key);
    if (definition == std::end(kDefinitions))
        return;
    // The position in the table decides: entries 0 and 1 refer to no other definition and are
    // created now, the rest wait as text because they may name something that the section defines
    // further down. A new entry before these two would shift the border.
    if (definition < kDefinitions + 2)
        Define(*definition, value);
    else
        m_definitions.emplace_back(definition, value);
}

// Goes through the stored texts once for each entry of the table, so a section may give view_def
// before the x_scale_def it names. The break leaves only the inner loop: objects made before the
// wrong definition stay, and the next key is still tried.
void Pf_SV_Multi::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    m_connection.Attach();

    // The first wrong definition ends those of its key.
    for (const Definition& definition : kDefinitions)
        for (const auto& [own, text] : m_definitions)
            if (own == &definition && !Define(definition, text))
                break;
    m_definitions.clear();

    m_toolValCntInfo = FindObject(m_infoVals, m_toolValCntName);
    if (!m_toolValCntInfo)
        ErrLog() << "Pf_SV_Multi::AttachCallbacks failure - info_toolvalcnt ->" << m_toolValCntName
                 << "<- not found" << endl;
    getUnitDscr(false);
    for (View_t& view : m_views)
        view.socket.AttachCb(nCBResized);

    // This layout is set once, here, while that of the trend record is set again before each
    // query.
    std::vector<RecordField> fields;
    for (const InfoVal_t& info : m_infoVals)
        if (info.reader)
            fields.push_back({info.fieldName, info.type});
    SetRecordLayout(m_infoRecord, fields);
}

// The create methods run only after GetValues has accepted the count, so they index the required
// values without a check. Only optional ones, such as values[2] of a view, need a look at the
// size.
bool Pf_SV_Multi::Define(const Definition& definition, const std::string& text)
{
    Values values;
    return GetValues(text, definition.needed, std::string("Pf_SV_Multi::") + definition.operation, text,
                     values) &&
           (this->*definition.create)(values);
}

// Each of these leaves the first definition of a name as it is.

bool Pf_SV_Multi::createInfoVal(const Values& values)
{
    // A repeated name counts as success, so it doesn't end the definitions of its key in
    // ConfigEnd.
    if (!FindObject(m_infoVals, values[0]))
        m_infoVals.emplace_back(values);
    return true;
}

bool Pf_SV_Multi::createYScale(const Values& values)
{
    return FindObject(m_yScales, values[0]) || AddWithSocket(m_yScales, this, values, "createYScale");
}

bool Pf_SV_Multi::createSeqData(const Values& values)
{
    if (!FindObject(m_seqData, values[0]))
        m_seqData.emplace_back(values);
    return true;
}

bool Pf_SV_Multi::createXScale(const Values& values)
{
    if (FindObject(m_xScales, values[0]))
        return true;
    XScale_t* const scale = AddWithSocket(m_xScales, this, values, "createXScale");
    if (!scale)
        return false;
    scale->unit = GetOptional(values, 3);
    scale->seqData = FindObject(m_seqData, values[2], "createXScale failed -  seqdata ");
    if (scale->seqData)
        return true;
    // The scale is already in the list when its sequence data turns out to be unknown. It is the
    // last element and nothing points to it yet, so it can go.
    m_xScales.pop_back();
    return false;
}

bool Pf_SV_Multi::createViews(const Values& values)
{
    if (FindObject(m_views, values[0]))
        return true;
    View_t* const view = AddWithSocket(m_views, this, values, "createViews");
    // An unknown scale gives an error line, but the view stays and the definition counts as good.
    // When two views name the same scale, the later one gets it.
    if (view && values.size() > 2)
        if (XScale_t* const scale = FindObject(m_xScales, values[2], "createViews failed - XScale "))
            scale->view = view;
    return view;
}

bool Pf_SV_Multi::createSequences(const Values& values)
{
    if (FindObject(m_sequences, values[0]))
        return true;
    const SeqData_t* const data = FindObject(m_seqData, values[1], "createSequences failed -  seqdata ");
    if (!data)
        return false;
    // Looked up without a complaint, so that a single error line can name both limits.
    const InfoVal_t *const min = FindObject(m_infoVals, values[2]), *const max =
                                                                        FindObject(m_infoVals, values[3]);
    if (!min || !max) {
        ErrLog() << "Pf_SV_Multi::createSequences failed -  infos" << values[2] << " or " << values[3]
                 << " not found" << endl;
        return false;
    }
    m_sequences.push_back({values[0], data, min, max});
    return true;
}

bool Pf_SV_Multi::createLines(const Values& values)
{
    if (FindObject(m_lines, values[0]))
        return true;
    const InfoVal_t* const info = FindObject(m_infoVals, values[1], "createLines failed -  info");
    if (info)
        m_lines.push_back({values[0], info, values[2], values[3]});
    return info;
}

bool Pf_SV_Multi::assignSequences(const Values& values)
{
    View_t* const view = FindObject(m_views, values[0], "assignSequences failed - View ");
    // Null for an unknown view as well, so the one test below covers both; only the name that
    // failed first is logged.
    const Sequence_t* const sequence =
        view ? FindObject(m_sequences, values[1], "assignSequences failed - Sequence ") : nullptr;
    if (!sequence)
        return false;
    // An empty sixth value means a curve without a scale, whereas a name that isn't found refuses
    // the whole assignment.
    const YScale_t* yScale = nullptr;
    if (!values[5].empty() &&
        !(yScale = FindObject(m_yScales, values[5], "assignSequences failed - YScale ")))
        return false;
    // Values from the seventh on are limit lines: eight values give two lines, six give none. They
    // are all found before the curve is added, so a wrong name leaves the view as it was.
    std::vector<const Line_t*> lines;
    for (std::size_t i = 6; i < values.size(); ++i) {
        lines.push_back(FindObject(m_lines, values[i], "assignSequences failed - Line "));
        if (!lines.back())
            return false;
    }
    // Nothing looks for an earlier assignment here: the same sequence given twice to a view makes
    // two curves.
    view->curves.emplace_back(sequence, ReadDouble(values[2]), ReadDouble(values[3]), values[4], yScale,
                              std::move(lines));
    return true;
}

void Pf_SV_Multi::Update(unsigned reason)
{
    if (!(reason & kUpdateUnits))
        return;
    getUnitDscr(true);
    for (const XScale_t& scale : m_xScales)
        scale.updateScaleLines();
}

// A host may define its units before this form is there or after it.
void Pf_SV_Multi::getUnitDscr(bool isComplaining)
{
    for (XScale_t& scale : m_xScales) {
        // Looked up again on each call, so a descriptor that has gone becomes null here instead of
        // staying behind as an old pointer.
        scale.unitDscr = scale.unit.empty() ? nullptr : GetUnitDescriptor(scale.unit);
        if (isComplaining && !scale.unit.empty() && !scale.unitDscr)
            ErrLog() << "Pf_SV_Multi::GetUnitDscr failed - Unit Descriptor for Type " << scale.unit
                     << " not found" << endl;
    }
}

void Pf_SV_Multi::Activate(PfSocket* socket)
{
    Trace(&m_connection) << "Activate" << endl;
    for (View_t& view : m_views)
        if (view.socket == socket)
            view.activateTrend();
    for (XScale_t& scale : m_xScales)
        if (scale.socket == socket)
            scale.activateScale();
    // With two views and one x scale, the connection starts at the third call at the earliest. Y
    // scales need no setup above, but they are waited for too.
    if (isAllSocketsActivated())
        m_connection.EvActivate(true);
}

void Pf_SV_Multi::Deactivate(PfSocket* socket)
{
    Trace(&m_connection) << "Deactivate " << endl;
    // One socket is enough to stop the connection, though it takes all of them to start it.
    m_connection.EvDeactivate(socket->IsDestroyed());
}

// A trend has lost its curves with its old size.
void Pf_SV_Multi::UserEvent(PfSocketIf* socket, const std::string&)
{
    for (View_t& view : m_views)
        if (view.socket == socket)
            view.activateTrend();
    if (!m_connection.IsActivated())
        return;
    if (m_connection.IsIdle())
        clearSequences();
    else
        RequestInitData(&m_connection, false);
}

bool Pf_SV_Multi::isAllSocketsActivated() const
{
    // An object whose holder is empty counts as shown; otherwise it would keep the connection from
    // ever starting.
    const auto isShown = [](const auto& object) { return !object.socket || object.socket->IsActivated(); };
    return std::ranges::all_of(m_views, isShown) && std::ranges::all_of(m_xScales, isShown) &&
           std::ranges::all_of(m_yScales, isShown);
}

void Pf_SV_Multi::IfData(IactRep*, IactData what)
{
    int last = 0;
    // Fields come first: ProcessAction builds its record from the list that adjustTrendList makes,
    // so that must be right before anything is fetched.
    const bool hasOtherFields = what != IactData::SeqInfo && m_offered.Read(m_connection.client);
    if (hasOtherFields)
        adjustTrendList();
    // Changed fields, changed data or another scale make the drawn curves useless, so everything
    // is fetched anew. Plain new entries only move the end of the window and leave the curves
    // standing.
    if (hasOtherFields || what == IactData::Data || (what == IactData::SeqInfo && updateInfoValues())) {
        fetchAllData();
    } else if (what == IactData::Sequence && adaptSeqViewer_getLast(&m_connection.client, &last) >= 0) {
        m_window.More(last, getMaxTrendWidth());
    }
}

void Pf_SV_Multi::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    // The limits are read before the values that are drawn between them. Unlike in IfData, the
    // list of fields is made again whether or not the offer has changed.
    updateInfoValues();
    m_offered.Read(m_connection.client);
    adjustTrendList();
    fetchAllData();
}

void Pf_SV_Multi::fetchAllData()
{
    clearSequences();
    int first = 0, last = 0;
    adaptSeqViewer_getFirst(&m_connection.client, &first);
    adaptSeqViewer_getLast(&m_connection.client, &last);
    m_window.All(first, last, getMaxTrendWidth());
}

// Asks only for what the machine has: it answers nothing to a record with an unknown field.
void Pf_SV_Multi::adjustTrendList()
{
    Trace(&m_connection) << "adjustTrendList()" << endl;
    // When no field is left, the list stays empty and ProcessAction sends nothing.
    m_trendFields.clear();
    for (SeqData_t& data : m_seqData) {
        data.isAvailable = m_offered.Has(data.fieldName);
        if (!data.isAvailable)
            ErrLog() << "Pf_SV_Multi::adjustTrendList failure - Trend ->" << data.fieldName << "<- not found"
                     << endl;
        else if (data.reader)
            m_trendFields.push_back({data.fieldName, data.type});
    }
}

void Pf_SV_Multi::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    m_window.Drop();
}

bool Pf_SV_Multi::ProcessAction(IactRep*)
{
    int from = 0, to = 0;
    // The fields are tested first, so that the window isn't asked for a range that no query would
    // follow.
    if (m_trendFields.empty() || !m_window.Send(from, to))
        return false;
    // Set for each query, since adjustTrendList may have changed the fields after the last one.
    SetRecordLayout(m_trendRecord, m_trendFields);
    if (adaptSeqViewer_query(&m_connection.client, from, to, &m_trendRecord) >= 0)
        return true;
    // The window has already given out this range, so it must hear that the query failed to start.
    m_window.Answered(-1);
    return false;
}

void Pf_SV_Multi::DoActionComplete(IactRep*, int result)
{
    if (m_window.Answered(result))
        ValueReceived();
}
