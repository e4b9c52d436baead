// Starts the toolkit for the tests of a program, and fails a test in which the toolkit raises an assertion.
#include <gtest/gtest.h>
#include <gtk/gtk.h>

#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/init.h>
#include <wx/log.h>

#include <cstdlib>

namespace {
// Listing the tests needs no display: the toolkit starts only when they run.
class Toolkit : public testing::Environment
{
public:
    void SetUp() override
    {
        setenv("GDK_BACKEND", "x11", 1); // as the host program does
        wxApp::SetInstance(new wxApp);
        int argc = 0;
        ASSERT_TRUE(wxEntryStart(argc, static_cast<wxChar**>(nullptr)));
        wxTheApp->SetExitOnFrameDelete(false);
        ASSERT_TRUE(wxTheApp->CallOnInit());
        delete wxLog::SetActiveTarget(new wxLogStderr);
        // Two presses in the same place make a double click, however long a busy machine takes.
        gdk_display_set_double_click_time(gdk_display_get_default(), 3600 * 1000);
        wxSetAssertHandler([](const wxString&, int, const wxString&, const wxString&, const wxString&) {});
        m_loop = std::make_unique<wxGUIEventLoop>();
        wxEventLoopBase::SetActive(m_loop.get());
    }

    void TearDown() override
    {
        wxEventLoopBase::SetActive(nullptr);
        m_loop.reset();
        wxTheApp->OnExit();
        wxEntryCleanup();
    }

private:
    std::unique_ptr<wxGUIEventLoop> m_loop;
};

[[maybe_unused]] const auto* const kToolkit = testing::AddGlobalTestEnvironment(new Toolkit);

void Fail(const char* file, int line, const char* function, const char* condition, const wxString& message)
{
    ADD_FAILURE_AT(file, line) << function << "(): " << condition << ' ' << message.utf8_string();
    wxTheAssertHandler(file, line, function, condition, message);
}
} // namespace

// The toolkit's assertions call these functions, which take the place of its own ones in the test program.
// So they are noticed whatever handler the main frame has installed; that one is called as well.
void wxOnAssert(const char* file, int line, const char* func, const char* cond, const char* msg)
{
    Fail(file, line, func, cond, msg ? wxString(msg) : wxString());
}

void wxOnAssert(const char* file, int line, const char* func, const char* cond, const wxChar* msg)
{
    Fail(file, line, func, cond, msg ? wxString(msg) : wxString());
}

void wxOnAssert(const char* file, int line, const char* func, const char* cond, const wxString& msg)
{
    Fail(file, line, func, cond, msg);
}
