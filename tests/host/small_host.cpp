// A host with a log, an assertion handler and a window of its own: small_host LIBKAV DIRECTORY
//
// It starts the interface twice, lets go of the library, and ends when its window is closed. It writes what
// reaches its own log and handler, and what is typed into its window.
#include "shell/kav_api.h"

#include <wx/app.h>
#include <wx/filefn.h>
#include <wx/frame.h>
#include <wx/log.h>
#include <wx/textctrl.h>
#include <wx/uiaction.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>

#include <dlfcn.h>

namespace {

void Tell(const std::string& line)
{
    std::cout << "host: " << line << std::endl;
}

// Becomes the active target in OnInit, so messages logged through wxWidgets come out on the
// standard output with the prefix "log".
class HostLog : public wxLog
{
    void DoLogText(const wxString& text) override { Tell("log " + text.utf8_string()); }
};

void OnAssertion(const wxString&, int, const wxString&, const wxString&, const wxString& message)
{
    Tell("assertion " + message.utf8_string());
}

// The result points into the caller's string and copies nothing. The string has to outlive it and
// must not be changed meanwhile.
str Text(std::string& text)
{
    return {text.data(), static_cast<std::int32_t>(text.size())};
}

class Host : public wxApp
{
public:
    Host(std::string library, std::string directory)
        : m_library(std::move(library)), m_directory(std::move(directory))
    {
    }

private:
    bool OnInit() override
    {
        wxLog::SetActiveTarget(&m_log);
        wxLog::DisableTimestamp();
        wxSetAssertHandler(OnAssertion);
        m_window = new wxFrame(nullptr, wxID_ANY, "Host", {600, 0}, {200, 100});
        m_field = new wxTextCtrl(m_window, wxID_ANY);
        m_window->Show();
        m_field->SetFocus();
        // Run is only queued here. It starts once OnInit has returned and the event loop is
        // turning, which its simulated keys need.
        CallAfter(&Host::Run);
        return true;
    }
    int OnExit() override
    {
        // wxWidgets deletes the active log target when it cleans up. This one is a member and not
        // on the heap, so it is taken out first.
        wxLog::SetActiveTarget(nullptr);
        return 0;
    }

    void Run()
    {
        Work();
        void* const library = dlopen(m_library.c_str(), RTLD_NOW | RTLD_LOCAL);
        if (!library) {
            Tell(dlerror());
            std::exit(1);
        }
        // Both rounds use one handle, so the second meets whatever static state the first has left
        // in the library.
        for (int i = 0; i < 2; ++i)
            RunInterface(library);
        dlclose(library);
        Work();
        m_window->Close();
    }

    void RunInterface(void* library)
    {
        // decltype takes the signatures from the header without using the functions, so the host
        // needn't be linked with the library.
        const auto create = reinterpret_cast<decltype(&kav_create)>(dlsym(library, "kav_create"));
        const auto start = reinterpret_cast<decltype(&kav_start)>(dlsym(library, "kav_start"));
        const auto destroy = reinterpret_cast<decltype(&kav_destroy)>(dlsym(library, "kav_destroy"));
        Dl_info machine;
        // dladdr names the file that really holds str_copy, which may be a dependency of the
        // library that was opened.
        dladdr(dlsym(library, "str_copy"), &machine);
        Tell("machine layer in " + std::filesystem::path(machine.dli_fname).parent_path().string());

        // Each round begins with an empty field, so with the focus kept it reads a, ab and abc.
        m_field->Clear();
        void* const panel = create(nullptr);
        Type('a');
        std::string name = "panel", file = "texts.txt";
        const str nameText = Text(name), fileText = Text(file), directory = Text(m_directory);
        const lpnt origin{0, 0};
        start(panel, &nameText, &fileText, &directory, &origin, 0, 1.0, 1);
        Type('b');
        Report("while it runs");
        destroy(panel);
        Work();
        Type('c');
        Report("afterwards");
    }

    static void Report(const char* when)
    {
        wxLogMessage("own message %s", when);
        wxRemoveFile("missing"); // of which the toolkit reports
        wxFAIL_MSG(when);
    }

    void Type(char key)
    {
        Work();
        wxUIActionSimulator().Char(key);
        Work();
        Tell("typed " + m_field->GetValue().utf8_string());
    }

    static void Work()
    {
        // Ten rounds of 20 ms give events at least 200 ms to arrive. Idle work is run by hand, as
        // Run holds up the main loop.
        for (int i = 0; i < 10; ++i) {
            wxMilliSleep(20);
            wxTheApp->Yield();
            wxTheApp->ProcessIdle();
        }
    }

    const std::string m_library;
    std::string m_directory;
    HostLog m_log;
    wxFrame* m_window = nullptr;
    wxTextCtrl* m_field = nullptr;
};

} // namespace

int main(int argc, char* argv[])
{
    if (argc != 3) {
        std::cerr << "usage: small_host LIBKAV DIRECTORY\n";
        return 2;
    }
    // GTK reads this when wxEntry starts it, so it must be set before.
    setenv("GDK_BACKEND", "x11", 1);
    wxApp::SetInstance(new Host(argv[1], argv[2]));
    // wxWidgets sees just the program's name. The two arguments stay with the host.
    int count = 1;
    const int status = wxEntry(count, argv);
    Tell("ended");
    return status;
}
