#include "forms/paging/pf_LB_PosdispBase.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/image_convert.h"
#include "pf/key_table.h"
#include "pf/record_layout.h"
#include "pf/state_rows.h"

#include <algorithm>

namespace {

constexpr char nThumb[] = "AN_THUMBMODE";
constexpr char nRemoveRect[] = "CN_REMOVE_RECT";
constexpr char kItemName[] = "ItemName";
constexpr char kSideBack[] = "sideBack"; // any other text is the front

// The first pair counts. Without one the text is empty.
std::string FindSecond(const std::vector<std::pair<std::string, std::string>>& pairs, const std::string& key)
{
    const auto found = std::ranges::find(pairs, key, &std::pair<std::string, std::string>::first);
    return found == pairs.end() ? "" : found->second;
}

// A mark of 0 by 0 wouldn't be drawn.
int RoundSize(double size)
{
    const int rounded = RoundHalfUp(size);
    return rounded != 0 || size == 0 ? rounded : size < 0 ? -1 : 1;
}

} // namespace

Pf_LB_PosdispBase::Pf_LB_PosdispBase(const char* className, int bufferLines, RuntimeIf* runtime,
                                     NamedObj* owner, const std::string& name)
    : Pf_LB_Paged(className, "Pf_LB_Posdisp::OnAttachCallbacks", bufferLines, runtime, owner, name),
      m_rules(runtime, RuleDefs::WhileReading, className, "CreateRule")
{
    AddProp(
        nThumb, [this](auto& value) { SetThumbMode(value); }, [this] { return m_ThumbMode ? nYes : nNo; });
}

void Pf_LB_PosdispBase::OnSetAttr(const std::string& key, const std::string& value)
{
    const std::string caller = m_className + "::SetAttr";
    const auto add = [](std::vector<TwoStrings_t>& pairs) {
        return [&pairs](const std::vector<std::string>& values) { pairs.emplace_back(values[0], values[1]); };
    };
    if (!SetKey(caller, key, value,
                {{"sel_state_prop", m_SelStateProp},
                 {"sel_state_val", m_SelStateVal},
                 {"last_sel_state_val", m_LastSelStateVal},
                 {"desel_state_val", m_DeselStateVal},
                 {"gamma_correction", m_GammaActive},
                 {"type_color_ass", 2, add(m_TypeColorAss)},
                 {"side_border_ass", 2, add(m_SideBorderAss)},
                 {"info_ass", 3,
                  [this](auto& values) {
                      m_InfoAss[values[0]] = {values[1], values[2]};
                  }},
                 {"rule_def", [this](auto& def) { m_rules.AddDef(def); }},
                 {"rule_param", [this](auto& param) { m_rules.AddParam(param); }}}) &&
        !SetOwnAttr(key, value))
        ErrLog() << caller << " failed Attribut ->" << key << "<- unknown" << endl;
}

void Pf_LB_PosdispBase::OnAttachCallbacks()
{
    Pf_LB_Paged::OnAttachCallbacks();
    m_rules.Complete();
    for (auto& [key, info] : m_InfoAss)
        info.m_pRule = m_rules.findRule(info.m_RuleName);
}

void Pf_LB_PosdispBase::OnCreateTables()
{
    SetStateLayout(m_StateBuf);
    SetRecordLayout(m_ItemBuf,
                    {{kItemName, "string"}, {"Text", "string"}, {"SheetDim", "dpnt"}, {"Info", "mstrpair"}});
    std::vector<RecordField> marks{{kItemName, "string"}, {"Rect", "drect"}};
    std::vector<RecordField> images{{kItemName, "string"}, {"Thumbnail", "image"}};
    if (m_ExtendedMode) {
        marks.insert(marks.end(), {{"RectName", "string"}, {"RectColor", "string"}});
        images.insert(images.end(), {{"ThumbnailCenter", "image"}, {"ThumbnailRight", "image"}});
    } else {
        marks.insert(marks.end(), {{"Side", "string"}, {"Type", "string"}});
    }
    SetRecordLayout(m_RectBuf, marks);
    SetRecordLayout(m_ImgBuf, images);
}

std::vector<Pf_LB_Paged::Query> Pf_LB_PosdispBase::GetQueries()
{
    return {{Job_t::GetVal, "ItemTable", &m_ItemBuf},
            {Job_t::GetValRefresh, "RectTable", &m_RectBuf},
            {Job_t::GetValRefresh, "ImageTable", &m_ImgBuf},
            {Job_t::GetState, "", &m_StateBuf}};
}

bool Pf_LB_PosdispBase::HasRow(const mrcrd& rows, const Str& item) const
{
    return mrcrdrep_find(&rows, 0, class_dbString, kItemName, &item) < rows.count();
}

void Pf_LB_PosdispBase::ShowValues(const Job_t& job)
{
    if (job.record == &m_ItemBuf)
        UpdateItems();
    else if (job.record == &m_RectBuf)
        UpdateRect(job.items);
    else if (job.record == &m_ImgBuf)
        UpdateImage(job.items);
}

void Pf_LB_PosdispBase::OnWidgetGone(const std::string& item)
{
    Pf_LB_Paged::OnWidgetGone(item);
    m_marks.erase(item);
    m_pictured.erase(item);
}

// ---- Texts ----

void Pf_LB_PosdispBase::UpdateItems()
{
    for (int row = 0; row < m_ItemBuf.count(); ++row) {
        // One that is removed meanwhile stays until the present event ends.
        PfSocketIf* const widget = m_selector->GetChildSocket(ReadString(m_ItemBuf, row, kItemName));
        if (!widget)
            continue;
        dpnt dim{};
        Mstrpair info;
        mrcrdrep_getvalue(&m_ItemBuf, row, class_dbDpnt, "SheetDim", &dim);
        mrcrdrep_getvalue(&m_ItemBuf, row, class_dbMstrpair, "Info", &info);
        const std::string size =
            std::to_string(RoundHalfUp(dim.x)) + ',' + std::to_string(RoundHalfUp(dim.y));
        widget->SetValue(m_ExtendedMode ? nErrorDisplayTextCenter : nAutoText,
                         Literal(ReadString(m_ItemBuf, row, "Text")));
        if (!m_ExtendedMode)
            widget->SetValue(nPosDisplayBmpMode, m_ThumbMode ? nYes : nNo);
        widget->SetValue(nPosDisplaySheetDimension, size);
        SetInfo(info, *widget);
    }
}

void Pf_LB_PosdispBase::SetInfo(const Mstrpair& info, PfSocketIf& widget)
{
    for (int i = 0; i < info.count; ++i) {
        const auto def = m_InfoAss.find(ToString(info.elm[i].first));
        if (def == m_InfoAss.end() || def->second.m_AttrName.empty())
            continue;
        const std::string value = ToString(info.elm[i].second);
        widget.SetValue(def->second.m_AttrName,
                        GetShown(widget.GetShortName(), def->second.m_AttrName,
                                 def->second.m_pRule ? def->second.m_pRule->Convert(value) : value));
    }
}

// ---- Marks ----

void Pf_LB_PosdispBase::UpdateRect(const ItemInslist& items)
{
    NameMap<Marks> all;
    for (int row = 0; row < m_RectBuf.count(); ++row) {
        Marks& marks = all[ReadString(m_RectBuf, row, kItemName)];
        marks.push_back(ReadMark(row, marks));
    }
    // Also the items without a row: their marks have gone.
    for (const Strpair& item : items)
        ShowMarks(ToString(item.first), all[ToString(item.first)]);
}

// Centre and size in the sheet's measure, as seen from its middle.
Pf_LB_PosdispBase::Mark Pf_LB_PosdispBase::ReadMark(int row, const Marks& before) const
{
    drect rect{};
    mrcrdrep_getvalue(&m_RectBuf, row, class_dbDrect, "Rect", &rect);
    const int turn = GetRuntime()->GetDsplDir() == -1 ? -1 : 1;
    std::string place;
    for (const int number :
         {turn * RoundHalfUp((rect.left + rect.right) / 2), turn * RoundHalfUp((rect.top + rect.bottom) / 2),
          RoundSize(rect.right - rect.left), RoundSize(rect.bottom - rect.top)})
        place += std::to_string(number) + cValListSep;

    if (!m_ExtendedMode) {
        const std::string side = ReadString(m_RectBuf, row, "Side");
        const std::string code = side == kSideBack ? "2," : "1,";
        const auto number =
            std::ranges::count_if(before, [&](const Mark& mark) { return mark.name.starts_with(code); });
        return {code + std::to_string(number),
                place + FindSecond(m_TypeColorAss, ReadString(m_RectBuf, row, "Type")) + cValListSep +
                    FindSecond(m_SideBorderAss, side)};
    }
    std::string name = ReadString(m_RectBuf, row, "RectName");
    std::ranges::replace(name, cValListSep, ';');
    std::string unique = name;
    // Many faults may have one name: the search for a free number begins behind theirs.
    for (auto number = 1 + std::ranges::count_if(
                               before, [&name](const Mark& mark) { return mark.name.starts_with(name); });
         std::ranges::count(before, unique, &Mark::name); ++number)
        unique = name + std::to_string(number);
    const auto colour = m_InfoAss.find("rectcol");
    return {unique, place + (colour != m_InfoAss.end() && colour->second.m_pRule
                                 ? colour->second.m_pRule->Convert(ReadString(m_RectBuf, row, "RectColor"))
                                 : "")};
}

// Each new mark draws the whole sheet, so the same ones aren't sent again.
void Pf_LB_PosdispBase::ShowMarks(const std::string& item, const Marks& marks)
{
    PfSocketIf* const widget = m_selector->GetChildSocket(item);
    if (!widget || !m_window.IsShown(item) || m_marks[item] == marks)
        return;
    for (const Mark& mark : std::exchange(m_marks[item], marks))
        widget->SetValue(nRemoveRect, mark.name);
    for (const Mark& mark : marks)
        widget->SetValue(nErrorDisplayAddRect, mark.name + cValListSep + mark.look);
}

// ---- Pictures ----

void Pf_LB_PosdispBase::UpdateImage(const ItemInslist& items)
{
    for (const Strpair& item : items)
        ShowPictures(item.first);
}

// The machine has taken back those of an item without a row.
void Pf_LB_PosdispBase::ShowPictures(const Str& name)
{
    const std::string item = ToString(name);
    PfSocketIf* const widget = m_selector->GetChildSocket(item);
    if (!widget || !m_window.IsShown(item))
        return;
    const int row = mrcrdrep_find(&m_ImgBuf, 0, class_dbString, kItemName, &name);
    if (row < m_ImgBuf.count())
        m_pictured.insert(item);
    else if (m_pictured.erase(item) == 0)
        return;
    std::vector<std::pair<const char*, const char*>> pictures{{"Thumbnail", nImageData}};
    if (m_ExtendedMode)
        pictures = {{"Thumbnail", nErrorDisplayImageDataLeft},
                    {"ThumbnailCenter", nErrorDisplayImageDataCenter},
                    {"ThumbnailRight", nErrorDisplayImageDataRight}};
    for (const auto& [field, attribute] : pictures) {
        image thumbnail;
        mrcrdrep_getvalue(&m_ImgBuf, row, class_dbImage, field, &thumbnail);
        const datacont content{ConvImage(thumbnail)};
        widget->SetValue(attribute, &content);
    }
}

image Pf_LB_PosdispBase::ConvImage(const image& thumbnail)
{
    const int mode =
        (m_GammaActive ? ImageConvert::kGamma : 0) | (GetDsplDir() == -1 ? ImageConvert::kTurned : 0);
    return GetImageConvert()->convertImage(thumbnail, mode);
}

void Pf_LB_PosdispBase::SetThumbMode(const std::string& isOn)
{
    if (isOn != (m_ThumbMode ? nNo : nYes))
        return;
    m_ThumbMode = !m_ThumbMode;
    ChangeThumbmode();
}

void Pf_LB_PosdispBase::ChangeThumbmode()
{
    if (m_ExtendedMode)
        return;
    const std::string mode = m_ThumbMode ? nYes : nNo;
    for (const std::string& item : m_window.GetShown())
        if (PfSocketIf* const widget = m_selector->GetChildSocket(item))
            widget->SetValue(nPosDisplayBmpMode, mode);
}

// ---- States ----

void Pf_LB_PosdispBase::ShowStates(const mrcrd& states)
{
    for (const StateRow& row : GetStateRows(states))
        if (PfSocketIf* const widget = m_selector->GetChildSocket(GetItemOf(row.name)))
            ShowState(*widget, row.name, row.state);
}

void Pf_LB_PosdispBase::ShowState(PfSocketIf& widget, const std::string& item, int state)
{
    const bool isSelected = state & 1, isLast = state & 4;
    if (m_SelStateProp.empty() || (state != 0 && !isSelected))
        return;
    const std::string value = !isSelected ? m_DeselStateVal : isLast ? m_LastSelStateVal : m_SelStateVal;
    std::string before;
    widget.GetValue(m_SelStateProp, before);
    if (isSelected || before != value)
        DbgLog() << (isSelected ? "Selected" : "Deselected") << " item = '" << item << "'" << endl;
    if (before != value)
        widget.SetValue(m_SelStateProp, value);
}
