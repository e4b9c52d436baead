#include "forms/trends/seq_window.h"

#include <gtest/gtest.h>

#include <sstream>
#include <string>

// A range that is sent is written as "from-to", an answer that counts as "+".
TEST(SeqWindow, AsksForEachEntryOnce)
{
    const struct
    {
        const char *what, *steps, *sent;
    } cases[] = {
        {"a short sequence", "all 0 50, send, ok", "0-50 + "},
        {"only the newest", "all 0 101, send, ok", "1-101 + "},
        {"as many as there is room", "all 100 200, send, ok", "100-200 + "},
        {"nothing new", "all 0 50, send, ok, send, more 50, send", "0-50 + . . "},
        {"goes on where it ended", "all 0 50, send, ok, more 60, send, ok", "0-50 + 50-60 + "},
        {"jumped far", "all 0 50, send, ok, more 400, send, ok", "0-50 + 300-400 + "},
        {"added twice during a query", "all 0 50, send, more 60, more 70, ok, send, ok", "0-50 + 50-70 + "},
        {"added before the first query", "all 0 50, more 60, send, ok", "0-60 + "},
        {"refused", "all 0 50, send, no, send, more 60, send, ok", "0-50 - . 0-60 + "},
        {"refused with more waiting", "all 0 50, send, more 60, no, send, ok", "0-50 - 0-60 + "},
        {"replaced during a query", "all 0 50, send, all 7 20, ok, send, ok", "0-50 - 7-20 + "},
        {"refused after it was replaced", "all 0 50, send, all 7 20, no, send, ok", "0-50 - 7-20 + "},
        {"closed", "all 0 50, drop, send, all 0 50, send, drop, ok, send", ". 0-50 - . "},
        {"numbers at their end", "all -2147483648 2147483647, send", "2147483547-2147483647 "},
        {"empty", "all 7 7, send, more 8, send", ". 7-8 "},
    };
    for (const auto& [what, steps, sent] : cases) {
        SCOPED_TRACE(what);
        IactRep connection(nullptr, nullptr); // closed: the test sends and answers
        SeqWindow window(connection);
        std::string log, step;
        for (std::istringstream line(steps); std::getline(line >> std::ws, step, ',');) {
            std::istringstream words(step);
            std::string word;
            int first = 0, last = 0;
            words >> word;
            if (word == "all") {
                words >> first >> last;
                window.All(first, last, 100);
            } else if (word == "more") {
                words >> last;
                window.More(last, 100);
            } else if (word == "drop") {
                window.Drop();
            } else if (word == "send") {
                log += window.Send(first, last) ? std::to_string(first) + '-' + std::to_string(last) : ".";
                log += ' ';
            } else {
                log += window.Answered(word == "ok" ? 0 : 7) ? "+ " : "- ";
            }
        }
        EXPECT_EQ(log, sent);
    }
}
