#pragma once

#include "pf/iact_rep.h"
#include "pf/retry.h"

// Which entries of a growing sequence to ask for, so that each one comes once and in order. Ranges are as the
// machine counts them: the end is the number behind the newest entry.
//
//     new entries     All or More
//     ProcessAction   Send
//     its answer      Answered
class SeqWindow
{
public:
    explicit SeqWindow(IactRep& connection) : m_connection(connection) {}

    void All(int first, int last, int room); // everything anew, at most the newest `room` entries
    void More(int last, int room);           // entries were added
    void Drop();                             // closed: nothing waits, no answer counts

    bool Send(int& from, int& to); // the range to query now; false: nothing waits
    // True: use the rows. A range that was refused is asked for again, at the latest after a second.
    bool Answered(int code);

private:
    void Signal(); // something waits to be sent

    IactRep& m_connection;
    int m_next = 0; // the first entry that has not been asked for
    int m_last = 0;
    int m_room = 0;
    int m_sent = 0; // where the range begins that is out
    bool m_isWaiting = false;
    bool m_isExpected = false; // the answer that comes next belongs to what is shown
    Retry m_retry{[this] { Signal(); }};
};
