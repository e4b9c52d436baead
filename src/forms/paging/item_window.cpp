#include "forms/paging/item_window.h"

#include <algorithm>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

void ItemWindow::SetCounts(const Counts& counts)
{
    if (counts == m_counts)
        return;
    m_counts = counts;
    m_isCentred = false;
    if (!m_cursor)
        m_posindex = m_pagedTo;
    Center();
}

void ItemWindow::FollowCursor(int before, int behind)
{
    const CursorView view{before, behind};
    m_isCentred = m_isCentred && m_cursor == view;
    m_cursor = view;
}

void ItemWindow::MoveToCursor(const std::string& item)
{
    m_posindex = FindCursor(item);
    const int before = m_cursor->before + BufCnt(), behind = m_cursor->behind + BufCnt();
    if (Size() <= before + behind)
        return MoveTo(0, Size());
    const int last = m_frontindex + static_cast<int>(m_window.size()) - 1;
    const bool isNearEnd =
        m_posindex - m_cursor->before - m_frontindex <= 1 || last - (m_posindex + m_cursor->behind) <= 1;
    const int front = isNearEnd || !m_isCentred ? std::max(m_posindex - before, 0) : m_frontindex;
    m_isCentred = true;
    MoveTo(front, std::min(before + behind + 1, Size() - front));
}

int ItemWindow::FindCursor(const std::string& item) const
{
    if (item.empty())
        return Size();
    // A step of the operator's, without a search through the whole list
    for (const int place : {m_posindex, m_posindex + 1, m_posindex - 1})
        if (place >= 0 && place < Size() && m_itemlist[place] == item)
            return place;
    return static_cast<int>(std::ranges::find(m_itemlist, item) - m_itemlist.begin());
}

void ItemWindow::Append(const std::vector<std::string>& names)
{
    std::unordered_set<std::string> known(m_itemlist.begin(), m_itemlist.end());
    for (const std::string& name : names)
        if (known.insert(name).second)
            m_itemlist.push_back(name);
    if (m_cursor)
        return;
    // New items within the view push those out that are furthest above it.
    MoveTo(std::max(m_frontindex, std::min(Size(), m_posindex + LoadViewCnt()) - MaxActiveCnt()));
}

void ItemWindow::Remove(const std::vector<std::string>& names)
{
    if (names.empty())
        return;
    const std::unordered_set<std::string_view> gone(names.begin(), names.end());
    std::erase_if(m_itemlist, [&gone](const std::string& name) { return gone.contains(name); });
    for (Item& item : m_window) {
        if (!gone.contains(item.name))
            continue;
        if (item.state == Shown)
            m_leavers.push_back(item.name);
        item.state = Out; // the same name may come again, as a new item
    }
    const bool isWherePaged = m_posindex == m_pagedTo;
    Center();
    if (isWherePaged || m_itemlist.empty())
        m_pagedTo = m_posindex;
}

// The view keeps its place in the list, as far as that still fills its last row.
void ItemWindow::Center()
{
    if (m_cursor) {
        if (m_itemlist.empty())
            MoveToCursor("");
        return;
    }
    const int row = m_counts.columns;
    m_posindex -= m_posindex % row;
    while (m_posindex >= row && Size() <= m_posindex + ViewCnt() - row)
        m_posindex -= row;
    MoveTo(m_posindex - BufCnt());
}

void ItemWindow::MoveTo(int frontindex, int count)
{
    count = std::min(Size(), count);
    m_frontindex = std::clamp(frontindex, 0, Size() - count);

    std::unordered_map<std::string, State> before;
    for (const Item& item : m_window)
        if (item.state != Out)
            before.emplace(item.name, item.state);
    m_window.clear();
    for (int i = m_frontindex; i < m_frontindex + count; ++i) {
        const auto known = before.extract(m_itemlist[i]);
        m_window.push_back({m_itemlist[i], known ? known.mapped() : Out});
    }
    for (const auto& [name, state] : before)
        if (state == Shown)
            m_leavers.push_back(name);
}

bool ItemWindow::PageUp()
{
    if (!HasRowsAbove() || std::ranges::count(m_window, Asked, &Item::state))
        return false;
    m_pagedTo = m_posindex -= m_counts.columns;
    if (m_posindex - m_frontindex < BufCnt())
        MoveTo(m_frontindex - BufCnt());
    return true;
}

bool ItemWindow::PageDown()
{
    if (!HasRowsBelow() || std::ranges::count(m_window, Asked, &Item::state))
        return false;
    m_pagedTo = m_posindex += m_counts.columns;
    if (m_frontindex + MaxActiveCnt() < m_posindex + LoadViewCnt() + BufCnt())
        MoveTo(std::min(m_frontindex + BufCnt(), m_posindex - m_counts.columns));
    return true;
}

std::optional<std::string> ItemWindow::TakeLeaver()
{
    if (m_leavers.empty())
        return std::nullopt;
    std::string name = std::move(m_leavers.front());
    m_leavers.pop_front();
    return name;
}

std::vector<std::string> ItemWindow::AskForMissing()
{
    auto firstKnown = std::ranges::find_if(m_window, [](const Item& item) { return item.state != Out; });
    if (firstKnown == m_window.end() && !m_cursor)
        firstKnown = m_window.begin();
    std::vector<std::string> names;
    const auto ask = [&names](Item& item) {
        if (item.state != Out)
            return;
        item.state = Asked;
        names.push_back(item.name);
    };
    std::for_each(firstKnown, m_window.end(), ask);
    std::for_each(std::make_reverse_iterator(firstKnown), m_window.rend(), ask);
    return names;
}

void ItemWindow::ForgetAsked()
{
    for (Item& item : m_window)
        if (item.state == Asked)
            item.state = Out;
}

void ItemWindow::SetGone(const std::string& name)
{
    if (!IsShown(name))
        return;
    m_leavers.push_back(name);
    SetMissing(name);
}

bool ItemWindow::AskFor(const std::string& name)
{
    const bool isMissing = IsMissing(name);
    if (isMissing)
        Set(name, Asked);
    return isMissing;
}

std::vector<std::string> ItemWindow::GetShown() const
{
    std::vector<std::string> names;
    for (const Item& item : m_window)
        if (item.state == Shown)
            names.push_back(item.name);
    return names;
}

std::unordered_set<std::string> ItemWindow::GetKnown() const
{
    std::unordered_set<std::string> names;
    for (const Item& item : m_window)
        if (item.state != Out)
            names.insert(item.name);
    return names;
}

std::string ItemWindow::FindNextShown(const std::string& name) const
{
    return FindShown(Find(name) + 1);
}

std::string ItemWindow::FindFirstInView() const
{
    return FindShown(m_posindex - m_frontindex);
}

std::string ItemWindow::FindShown(std::size_t from) const
{
    for (; from < m_window.size(); ++from)
        if (m_window[from].state == Shown)
            return m_window[from].name;
    return {};
}

double ItemWindow::GetBarSize() const
{
    return m_itemlist.empty() ? 1 : std::min(1.0, static_cast<double>(m_counts.rows) / Rows());
}

double ItemWindow::GetBarPos() const
{
    const int rowsAbove = m_posindex / m_counts.columns;
    if (m_cursor)
        return m_itemlist.empty() ? 0.5 : std::min(1.0, static_cast<double>(rowsAbove) / Rows());
    return GetBarSize() / 2 + (m_itemlist.empty() ? 0 : static_cast<double>(rowsAbove) / Rows());
}

std::string ItemWindow::Describe() const
{
    const int shown = static_cast<int>(GetShown().size());
    return "posindex=" + std::to_string(m_posindex) + " activeitems=" + std::to_string(shown) +
           " frontindex=" + std::to_string(m_frontindex) +
           " backindex=" + std::to_string(m_frontindex + shown) + " listsize=" + std::to_string(Size());
}

std::size_t ItemWindow::Find(const std::string& name) const
{
    return std::ranges::find(m_window, name, &Item::name) - m_window.begin();
}

bool ItemWindow::Is(const std::string& name, State state) const
{
    const std::size_t place = Find(name);
    return place < m_window.size() && m_window[place].state == state;
}

void ItemWindow::Set(const std::string& name, State state)
{
    if (const std::size_t place = Find(name); place < m_window.size())
        m_window[place].state = state;
}
