#include "forms/trends/seq_window.h"

#include "foundation/logger.h"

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
    Signal();
}

void SeqWindow::Signal()
{
    m_isWaiting = true;
    m_connection.EvUser();
}

void SeqWindow::Drop()
{
    m_isWaiting = false;
    m_isExpected = false;
    m_retry.End();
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
    if (!m_isExpected)
        return false;
    if (code == 0) {
        m_retry.End();
        return true;
    }
    m_next = m_sent;
    if (m_retry.Later())
        ErrLog() << "SeqWindow[" << m_connection.GetName() << "]: query refused (val = " << code << ")"
                 << endl;
    return false;
}
