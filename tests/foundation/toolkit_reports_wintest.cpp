/*
 * Checks where warnings and assertions of wxWidgets go while ToolkitReports objects exist and
 * after they have gone. The fixture installs a log target and an assertion handler that play the
 * host and write to the protocol; Report() then sends one message of each kind and returns the
 * error log followed by the host's entries. The tests differ in the order in which reports end and
 * the host changes its target or handler.
 */
#include "foundation/toolkit_reports.h"

#include "support/log_catcher.h"
#include "support/protocol.h"

#include <gtest/gtest.h>
#include <wx/log.h>

#include <memory>

namespace {

struct HostLog : wxLog
{
    explicit HostLog(const std::string& name) : m_name(name) {}
    ~HostLog() override { Protocol::Add(m_name + " deleted"); }

private:
    void DoLogRecord(wxLogLevel, const wxString& text, const wxLogRecordInfo&) override
    {
        Protocol::Add(m_name + ' ' + text.utf8_string());
    }

    std::string m_name;
};

void OnAssertion(const wxString&, int, const wxString&, const wxString&, const wxString& message)
{
    Protocol::Add("assertion " + message.utf8_string());
}

class ToolkitReportsTest : public testing::Test
{
protected:
    ~ToolkitReportsTest() override
    {
        wxSetAssertHandler(m_handlerBefore);
        // SetActiveTarget() returns the target it replaces without deleting it. This happens in
        // the body of the destructor, while the protocol that notes the deletion still exists.
        delete wxLog::SetActiveTarget(m_logBefore);
    }

    // What comes of a message and an assertion of the toolkit and of a message of the host: to the error log,
    // and to the host.
    std::string Report()
    {
        told.Take();
        wxLog::OnLog(wxLOG_Warning, "no font", wxLogRecordInfo("file.cpp", 7, "Draw", "wx"));
        // Calling the handler through the global pointer needs no failing condition, but the
        // pointer must not be null here. The "wx" in the record above marks the warning as the
        // toolkit's; wxLogMessage() below stands for the host and reaches it in every case.
        wxTheAssertHandler("file.cpp", 7, "Draw", "IsOk()", "no bitmap");
        wxLogMessage("hello");
        return m_errors.Take() + told.Take();
    }

    static constexpr char kTaken[] =
        "no font\nfile.cpp(7): assertion \"IsOk()\" failed in Draw(): no bitmap\n";

    Protocol told;

private:
    LogCatcher m_errors;
    wxLog* const m_logBefore = wxLog::SetActiveTarget(new HostLog("log"));
    const wxAssertHandler_t m_handlerBefore = wxSetAssertHandler(OnAssertion);
};

} // namespace

TEST_F(ToolkitReportsTest, AreTakenWhileAnyInterfaceLives)
{
    const std::string hosts = "log no font;assertion no bitmap;log hello;";
    // The second round shows that the reports can be taken again after the last object has given
    // them back.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Report(), hosts);
        auto first = std::make_unique<ToolkitReports>(), second = std::make_unique<ToolkitReports>();
        first.reset();
        EXPECT_EQ(Report(), std::string(kTaken) + "log hello;");
        second.reset();
    }
    EXPECT_EQ(Report(), hosts);
}

TEST_F(ToolkitReportsTest, LeaveWhatTheHostHasSetMeanwhile)
{
    auto reports = std::make_unique<ToolkitReports>();
    // The host's first target is deleted here, so the end of the reports must not make it active
    // again.
    delete wxLog::SetActiveTarget(new HostLog("new log"));
    EXPECT_EQ(told.Take(), "log deleted;");
    wxSetAssertHandler([](auto&, int, auto&, auto&, auto&) { Protocol::Add("new handler"); });
    reports.reset();
    EXPECT_EQ(Report(), "new log no font;new handler;new log hello;");
}

// One that passes everything on to the handler before it stays in force while the next interface comes and
// goes.
TEST_F(ToolkitReportsTest, EndWithAHandlerThatPassesAssertionsOn)
{
    static wxAssertHandler_t before;
    for (int i = 0; i < 2; ++i) {
        const ToolkitReports reports;
        // The handler set in the first round keeps the one of the reports as its "before". In the
        // second round the reports find this handler in force, which closes a circle. The two
        // entries "new handler" expected below show that an assertion goes round once more and
        // then ends.
        if (i == 0)
            before =
                wxSetAssertHandler([](auto& file, int line, auto& function, auto& condition, auto& text) {
                    Protocol::Add("new handler");
                    before(file, line, function, condition, text);
                });
    }
    EXPECT_EQ(Report(), "log no font;new handler;new handler;log hello;");
}

// As a window for logs does, which goes on sending them to the target before it as well
TEST_F(ToolkitReportsTest, ReachTheHostAgainThroughWhatItHasSetMeanwhile)
{
    auto reports = std::make_unique<ToolkitReports>();
    auto chain = std::make_unique<wxLogChain>(new HostLog("window"));
    // Taken out here and put back after the reports have ended, their handler must still pass an
    // assertion on to the host's.
    const wxAssertHandler_t before = wxSetAssertHandler(nullptr);
    reports.reset();
    wxSetAssertHandler(before);
    EXPECT_EQ(Report(), "log no font;window no font;assertion no bitmap;log hello;window hello;");
    // The chain restores the target it found and deletes "window"; Report() drops the entry about
    // that with its first Take().
    chain.reset();
    reports = std::make_unique<ToolkitReports>();
    EXPECT_EQ(Report(), std::string(kTaken) + "log hello;");
    reports.reset();
    EXPECT_EQ(Report(), "log no font;assertion no bitmap;log hello;");
}
