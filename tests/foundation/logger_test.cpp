/*
 * Checks the texts that the two logs and the fatal exceptions write. The LogCatcher takes the
 * output of a stream for as long as it lives, and Take hands over what has come so far. The logs
 * are global, so a test that changes the stream or switches the debug log on sets it back.
 */
#include "foundation/logger.h"

#include "foundation/exceptions.h"
#include "foundation/values.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <cstdint>

TEST(Logger, WritesEachKindOfPieceAsGiven)
{
    LogCatcher output;
    // Neither the stream's flags nor its precision may change a log line.
    std::cout << std::hex << std::showpos;
    // A null text and an empty Str add nothing to the line.
    const char* none = nullptr;
    ErrLog() << "Kav " << std::string("text") << Str(" Str") << Str() << none << ' ' << 2.5 << ' '
             << 1234567.0 << ' ' << -7 << ' ' << std::uint8_t{65} << ' ' << true << ' ' << ~0ull << ' '
             << reinterpret_cast<void*>(0x1f) << '\n'
             << endl;
    std::cout << std::dec << std::noshowpos;
    EXPECT_EQ(output.Take(), "Kav text Str 2.5 1.23457e+06 -7 65 1 18446744073709551615 0x1f\n\n");
}

TEST(Logger, ADebugLineIsWrittenOnlyWhileTheLogIsOn)
{
    LogCatcher output;
    DbgLog() << "unseen " << 1 << endl;
    EXPECT_EQ(output.Take(), "");
    // The debug log is off at first. The switch is shared by all users, so it is turned off again
    // below.
    DbgLog().Enable(true);
    DbgLog() << "seen " << 2 << endl;
    DbgLog().Enable(false);
    EXPECT_EQ(output.Take(), "seen 2\n");
}

TEST(Logger, GoesOnAfterAFailedWrite)
{
    LogCatcher output;
    // A stream with this bit drops all output until it is cleared, so one failed write would
    // silence the log for good.
    std::cout.setstate(std::ios::badbit);
    ErrLog() << "after the failure" << endl;
    EXPECT_EQ(output.Take(), "after the failure\n");
}

TEST(Exceptions, PrintTheirModuleAndReason)
{
    const struct
    {
        // The lambdas capture nothing, so they fit into plain function pointers.
        void (*fail)();
        const char* printed;
    } cases[] = {
        {[] { throw ExCfgRdrSyntax(12, 9, "a.stg", "Assignment expected"); },
         "ConfigReader: Syntax error -Assignment expected- in file ->a.stg<- Line 12 Col 9\n"},
        {[] { throw ExCfgRdrFileOpen("a.stg"); }, "ConfigReader: File ->a.stg<- open failed\n"},
        {[] { throw ExCfgWrtFileOpen("a.stg"); }, "ConfigWriter: File ->a.stg<- open failed\n"},
        {[] { throw ExActionTextVal("what", "a|b"); }, "Action: what a|b\n"},
        {[] { throw ExTxtMngNoMem("reader"); }, "TextManager: Out of Mem in ->reader<-\n"},
        {[] { throw ExSwNoMem("Constructor"); }, "ShadeWindow: Out of Mem in ->Constructor<-\n"},
        {[] { throw ExSmMismatch("what", "name", "value"); }, "StateMachine: what name - value\n"},
        {[] { throw ExSmMissing("Start", "c1"); }, "StateMachine: Start c1 missing\n"},
        {[] { throw ExSmText("text"); }, "StateMachine: text\n"},
    };
    for (const auto& [fail, printed] : cases) {
        SCOPED_TRACE(printed);
        LogCatcher errors(std::cerr);
        try {
            fail();
        } catch (const FatalException& failure) {
            // Caught by reference, so the thrown type stays whole and prints its own text. If
            // nothing were thrown, the empty output would fail the comparison.
            failure.Print();
        }
        EXPECT_EQ(errors.Take(), printed);
    }
}
