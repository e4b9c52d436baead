#include "forms/values/pf_FormularEdit.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>
#include <iterator>

namespace {

// How complete a card is, from the worst to the best.
constexpr char nInvalid[] = "stateInvalid";
constexpr char nInsufficient[] = "stateInsufficient";
constexpr char nSufficient[] = "stateSufficient";
constexpr char nComplete[] = "stateComplete";
constexpr std::string_view kStates[] = {nInvalid, nInsufficient, nSufficient, nComplete};

int StrToInt(const std::string& state)
{
    const auto found = std::ranges::find(kStates, state);
    return found == std::end(kStates) ? 0 : static_cast<int>(found - std::begin(kStates));
}

constexpr char nParentDlg[] = "parent_dlg";

} // namespace

PfFormularEdit::Page::Page(PfFormularEdit* form, const std::string& socket)
    : m_socket(form), m_access(form->GetRuntime())
{
    m_socket.Find(socket);
}

void PfFormularEdit::Page::Show()
{
    if (!std::exchange(m_isShown, true))
        m_socket->SetValue(nVisible, nYes);
}

void PfFormularEdit::Page::Hide()
{
    if (std::exchange(m_isShown, false))
        m_socket->SetValue(nVisible, nNo);
}

void PfFormularEdit::Page::SetParent(const std::string& dialog)
{
    m_socket->SetValue(nParentDlg, dialog);
}

void PfFormularEdit::Page::SetAccess(const std::string& area)
{
    m_access.name = area;
    m_isLocked = false;
}

void PfFormularEdit::Page::AskAccess()
{
    m_access.Ask();
    m_isReadable = !m_isLocked && (m_access.CanRead() || m_access.CanWrite());
}

PfFormularEdit::Filecard::Filecard(PfFormularEdit* form, const std::string& name, const std::string& tabIcon)
    : name(name), tabIcon(tabIcon), m_form(form)
{
}

// Areas in a wrong number could stand for other pages than those that they were meant for.
void PfFormularEdit::Filecard::SetAccAreaModes(const std::string& areas)
{
    std::vector<std::string> values;
    GetValueFromList(areas, values, cValListSep);
    if (values.size() == m_pages.size()) {
        for (std::size_t i = 0; i < values.size(); ++i)
            m_pages[i].SetAccess(values[i]);
        return;
    }
    ErrLog() << "PfFormularEdit::Filecard::SetAccAreaModes(" << name
             << ") - failure: Accessmode count does not match page count" << endl;
    for (Page& page : m_pages)
        page.LockAccess();
}

void PfFormularEdit::Filecard::SetParent(const std::string& dialog)
{
    for (Page& page : m_pages)
        page.SetParent(dialog);
}

void PfFormularEdit::Filecard::CalcFirstReadPage()
{
    for (Page& page : m_pages)
        page.AskAccess();
    m_page = FindPage(0, 1);
}

int PfFormularEdit::Filecard::FindPage(int from, int direction) const
{
    for (int page = from; page >= 0 && page < GetPageCount(); page += direction)
        if (m_pages[page].IsReadable())
            return page;
    return kNoPage;
}

void PfFormularEdit::Filecard::ShowPage(int page)
{
    Hide(); // first: a page opens over the one that is there
    m_page = page;
    if (page != kNoPage)
        m_pages[page].Show();
}

void PfFormularEdit::Filecard::Hide()
{
    if (m_page != kNoPage)
        m_pages[m_page].Hide();
}

void PfFormularEdit::Filecard::SetState(const std::string& editTool, const std::string& state)
{
    m_states[editTool] = StrToInt(state);
}

std::string PfFormularEdit::Filecard::GetState() const
{
    int worst = StrToInt(nComplete);
    for (const auto& [editTool, state] : m_states)
        worst = std::min(worst, state);
    return std::string(kStates[worst]);
}

void PfFormularEdit::AddCard(const std::vector<std::string>& values)
{
    auto card = std::make_unique<Filecard>(this, values[0], values[1]);
    for (std::size_t page = 2; page < values.size(); ++page)
        card->AddPage(values[page]);
    m_cards.push_back(std::move(card));
}

void PfFormularEdit::SetAccAreaModes()
{
    m_isAccessControlled = !m_accessEntries.empty();
    for (const std::string& entry : std::exchange(m_accessEntries, {})) {
        const auto end = std::min(entry.find(cValListSep), entry.size());
        if (Filecard* card = FindCard(entry.substr(0, end)))
            card->SetAccAreaModes(end < entry.size() ? entry.substr(end + 1) : std::string());
    }
}

PfFormularEdit::Filecard* PfFormularEdit::FindCard(const std::string& name) const
{
    const auto found = std::ranges::find_if(m_cards, [&](const auto& card) { return card->name == name; });
    return found == m_cards.end() ? nullptr : found->get();
}

PfFormularEdit::Filecard* PfFormularEdit::FindReadableCard(int direction) const
{
    const auto current = std::ranges::find(m_cards, m_card, &std::unique_ptr<Filecard>::get);
    const int count = static_cast<int>(m_cards.size());
    for (int i = static_cast<int>(current - m_cards.begin()) + direction; i >= 0 && i < count; i += direction)
        if (m_cards[i]->IsReadable())
            return m_cards[i].get();
    return nullptr;
}

void PfFormularEdit::EditInWorkspace(const std::string& dialog)
{
    for (const auto& card : m_cards)
        card->SetParent(dialog);
    FillTabs();
    m_hasTabs = true;
}

void PfFormularEdit::CloseCard()
{
    if (Filecard* const card = std::exchange(m_card, nullptr))
        card->Hide();
}

void PfFormularEdit::FillTabs()
{
    DbgLog() << "PfFormularEdit::FillTabs" << endl;
    if (!m_tabline)
        return;
    for (const auto& card : m_cards) {
        card->CalcFirstReadPage();
        card->isEnabled = card->IsReadable();
    }
    ShowTabs();
    const auto first = std::ranges::find_if(m_cards, [](const auto& card) { return card->IsReadable(); });
    if (first != m_cards.end())
        SetCard((*first)->name);
}

void PfFormularEdit::ShowTabs()
{
    for (const auto& card : m_cards) {
        TellTabline(nAddTab, {card->name, card->tabIcon, FindStateIcon(card->GetState()),
                              std::to_string(card->GetPageCount())});
        TellTabline(card->isEnabled ? nEnableTab : nDisableTab, {card->name});
    }
    if (!m_card)
        return;
    TellTabline(nSelectTab, {m_card->name, "1"});
    SetActPage();
}

void PfFormularEdit::RemoveTabs()
{
    for (const auto& card : m_cards)
        TellTabline(nRemoveTab, {card->name});
}

void PfFormularEdit::AccLevelChg()
{
    CancelEdit();
    RemoveTabs();
    CloseCard();
    FillTabs();
}

void PfFormularEdit::SetCard(const std::string& name)
{
    DbgLog() << "PfFormularEdit::SetCard name=" << name << endl;
    Filecard* const card = FindCard(name);
    if (!card || card == m_card || !card->IsReadable())
        return;
    LeaveCard();
    EnterCard(card, true);
}

void PfFormularEdit::LeaveCard()
{
    if (!m_card)
        return;
    m_card->Hide();
    TellTabline(nSelectTab, {m_card->name, "0"});
}

void PfFormularEdit::EnterCard(Filecard* card, bool first)
{
    m_card = card;
    if (first)
        card->FirstPage();
    else
        card->LastPage();
    TellTabline(nSelectTab, {card->name, "1"});
    SetActPage();
}

void PfFormularEdit::TurnPage(int direction)
{
    DbgLog() << "PfFormularEdit::" << (direction > 0 ? "NextPage" : "PrevPage") << endl;
    if (!m_card)
        return;
    if (m_card->HasPage(direction)) {
        m_card->TurnPage(direction);
        SetActPage();
    } else if (Filecard* const card = FindReadableCard(direction)) {
        LeaveCard();
        EnterCard(card, direction > 0);
    }
}

void PfFormularEdit::SetActPage()
{
    if (!m_card) // opening the page has closed the editor
        return;
    TellTabline(nCurPageTab, {m_card->name, std::to_string(m_card->GetPageNumber())});
    SetKeys();
}

void PfFormularEdit::SetKeys()
{
    for (const auto& [button, direction] : {std::pair(&m_prev, -1), std::pair(&m_next, 1)}) {
        if (!m_card) // a button that is hidden while it is pressed may close the editor
            return;
        const bool isReachable = m_card->HasPage(direction) || FindReadableCard(direction);
        if (isReachable)
            (*button)->SetValue(nState, m_card->isEnabled ? nEnabled : nDisabled);
        (*button)->SetValue(nVisible, isReachable ? nYes : nNo);
    }
}

void PfFormularEdit::CardStatusChg(const std::string& editTool, const std::string& card,
                                   const std::string& state)
{
    Filecard* const found = FindCard(card);
    if (!found)
        return;
    found->SetState(editTool, state);
    TellTabline(nStatusImageTab, {card, FindStateIcon(found->GetState())});
}

void PfFormularEdit::CardEnableChg(const std::string& card, bool enabled)
{
    Filecard* const found = FindCard(card);
    if (!found)
        return;
    found->isEnabled = enabled;
    TellTabline(enabled ? nEnableTab : nDisableTab, {card});
    SetKeys();
}

std::string PfFormularEdit::FindStateIcon(const std::string& state) const
{
    const auto found = m_stateIcons.find(state);
    return found == m_stateIcons.end() ? std::string() : found->second;
}

void PfFormularEdit::TellTabline(const char* command, const std::vector<std::string>& values)
{
    Paramlist list;
    for (const std::string& value : values)
        list.Insert(value);
    DbgLog() << command << "=" << list.GetString() << endl;
    m_tabline->SetValue(command, list.GetString());
}
