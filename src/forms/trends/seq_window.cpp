#include "forms/trends/seq_window.h"

#include <algorithm>
#include <cstdint>

void SeqWindow::All(int first, int last, int room)
{
    m_next = first;
    m_isExpected = false;
    More(last, room);
}

void SeqWindow::More(int last, int room)
{
    m_last = last;
    m_room = room;
    m_isWaiting = true;
}

void SeqWindow::Drop()
{
    m_isWaiting = false;
    m_isExpected = false;
}

bool SeqWindow::Send(int& from, int& to)
{
    const auto oldest = std::max<std::int64_t>(m_next, std::int64_t{m_last} - m_room);
    if (!m_isWaiting || oldest >= m_last)
        return m_isWaiting = false;
    m_sent = from = static_cast<int>(oldest);
    m_next = to = m_last;
    m_isWaiting = false;
    m_isExpected = true;
    return true;
}

bool SeqWindow::Answered(int code)
{
    if (m_isExpected && code != 0)
        m_next = m_sent;
    return m_isExpected && code == 0;
}
