#pragma once

// Which entries of a growing sequence to ask for, so that each one comes once and in order. Ranges are as the
// machine counts them: the end is the number behind the newest entry.
//
//     new entries     All or More, then IactRep::EvUser
//     ProcessAction   Send
//     its answer      Answered
class SeqWindow
{
public:
    void All(int first, int last, int room); // everything anew, at most the newest `room` entries
    void More(int last, int room);           // entries were added
    void Drop();                             // closed: nothing waits, no answer counts

    bool Send(int& from, int& to); // the range to query now; false: nothing waits
    // True: use the rows. A range that was refused is asked for again with the next one.
    bool Answered(int code);

private:
    int m_next = 0; // the first entry that has not been asked for
    int m_last = 0;
    int m_room = 0;
    int m_sent = 0; // where the range begins that is out
    bool m_isWaiting = false;
    bool m_isExpected = false; // the answer that comes next belongs to what is shown
};
