#pragma once

#include <deque>
#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

// Decides which items of a long list are loaded: a stretch of the list around the rows that are shown. It
// only keeps the books. After each change the form removes the widgets of the items that have left
// (TakeLeaver) and asks the machine for those that are missing (AskForMissing).
class ItemWindow
{
public:
    // What fits on the selector, and how many rows stay loaded before and behind that.
    struct Counts
    {
        int columns = 1, rows = 1, bufferRows = 2;
        bool hasPartialRow = false;
        bool operator==(const Counts&) const = default;
    };

    void SetCounts(const Counts& counts);

    // The view can follow a cursor of the machine in place of the operator's paging: so many of its items
    // stand before the cursor, and from it on. The window then moves with MoveToCursor alone, which has to
    // follow each change of the list. The place behind the last item has no name.
    void FollowCursor(int before, int behind);
    void MoveToCursor(const std::string& item);
    bool FollowsCursor() const { return m_cursor.has_value(); }

    // A name that the list has already is not appended again.
    void Append(const std::vector<std::string>& names);
    void Remove(const std::vector<std::string>& names);
    void Clear() { Remove(std::vector<std::string>(m_itemlist)); }
    const std::vector<std::string>& GetItems() const { return m_itemlist; }

    // The view moves by one row. False when it can't, or while items are on their way.
    bool PageUp();
    bool PageDown();
    bool HasRowsAbove() const { return m_posindex > 0; }
    bool HasRowsBelow() const { return Size() > m_posindex + (m_cursor ? 0 : ViewCnt()); }

    int GetPosIndex() const { return m_posindex; } // of the first item of the view
    std::string Describe() const;                  // for the debug log

    // What a change has brought about. The next item whose widget is to be removed:
    bool HasLeavers() const { return !m_leavers.empty(); }
    std::optional<std::string> TakeLeaver();
    // All items that are neither asked for nor shown, in the order in which they are to be added. They count
    // as asked for from now on.
    std::vector<std::string> AskForMissing();
    void ForgetAsked();                   // no answer will come
    bool AskFor(const std::string& name); // one of them; false when it isn't missing

    bool IsAsked(const std::string& name) const { return Is(name, Asked); }
    bool IsShown(const std::string& name) const { return Is(name, Shown); }
    bool IsMissing(const std::string& name) const { return Is(name, Out); }
    void SetShown(const std::string& name) { Set(name, Shown); }
    void SetMissing(const std::string& name) { Set(name, Out); } // it has no data, or has lost its widget
    void SetGone(const std::string& name); // a shown one has lost its data, and is to lose its widget
    std::vector<std::string> GetShown() const;
    std::unordered_set<std::string> GetKnown() const; // all that are asked for or shown

    // The shown item behind one of the window, and the first one of the view. Empty when there is none.
    std::string FindNextShown(const std::string& name) const;
    std::string FindFirstInView() const;

    // Of the view within the list, as shares of a bar: its size, and the place of its middle.
    double GetBarSize() const;
    double GetBarPos() const;

private:
    enum State { Out, Asked, Shown };
    struct Item
    {
        std::string name;
        State state;
    };

    int Size() const { return static_cast<int>(m_itemlist.size()); }
    int Rows() const { return (Size() + m_counts.columns - 1) / m_counts.columns; }
    int ViewCnt() const { return m_counts.rows * m_counts.columns; }
    int LoadViewCnt() const { return ViewCnt() + (m_counts.hasPartialRow ? m_counts.columns : 0); }
    int BufCnt() const { return m_counts.bufferRows * m_counts.columns; }
    int MaxActiveCnt() const { return LoadViewCnt() + 2 * BufCnt(); }

    struct CursorView
    {
        int before, behind;
        bool operator==(const CursorView&) const = default;
    };

    int FindCursor(const std::string& item) const;
    void Center();
    void MoveTo(int frontindex) { MoveTo(frontindex, MaxActiveCnt()); }
    void MoveTo(int frontindex, int count);
    std::string FindShown(std::size_t from) const;
    std::size_t Find(const std::string& name) const;
    bool Is(const std::string& name, State state) const;
    void Set(const std::string& name, State state);

    Counts m_counts;
    std::optional<CursorView> m_cursor; // none: the operator pages
    bool m_isCentred = true;            // otherwise the counts have changed since
    std::vector<std::string> m_itemlist;
    int m_posindex = 0;   // of the first item of the view
    int m_pagedTo = 0;    // the same as the operator left it: a larger view may begin above it
    int m_frontindex = 0; // of the first item of the window
    std::vector<Item> m_window;
    std::deque<std::string> m_leavers;
};
