#include "foundation/toolkit_reports.h"

#include "foundation/logger.h"

#include <wx/log.h>

#include <string_view>
#include <utility>

namespace {

int users = 0;
wxAssertHandler_t hostHandler = nullptr;

// Stands before the host's log target.
class ToolkitLog : public wxLog
{
public:
    explicit ToolkitLog(wxLog* host) : m_host(host) {}

    // The host deletes a target that it replaces, and means its own.
    ~ToolkitLog() override { delete m_host; }

    void Flush() override
    {
        wxLog::Flush();
        if (m_host)
            m_host->Flush();
    }

    wxLog* GiveBack() { return std::exchange(m_host, nullptr); }

private:
    void DoLogRecord(wxLogLevel level, const wxString& message, const wxLogRecordInfo& info) override
    {
        const bool isToolkits = info.component && info.component == std::string_view("wx");
        if (users == 0 || !isToolkits) {
            if (m_host)
                m_host->LogRecord(level, message, info);
        } else if (level <= wxLOG_Message) {
            ErrLog() << message.utf8_string() << endl;
        }
    }

    wxLog* m_host;
};

void LogAssertion(const wxString& file, int line, const wxString& function, const wxString& condition,
                  const wxString& message)
{
    if (users > 0) {
        ErrLog() << file.utf8_string() << "(" << line << "): assertion \"" << condition.utf8_string()
                 << "\" failed in " << function.utf8_string() << "(): " << message.utf8_string() << endl;
        return;
    }
    // The host has taken this one for its own. Its handler may call this one again.
    if (const wxAssertHandler_t handler = std::exchange(hostHandler, nullptr)) {
        handler(file, line, function, condition, message);
        hostHandler = handler;
    }
}

} // namespace

ToolkitReports::ToolkitReports()
{
    if (users++ > 0)
        return;
    wxLog::SetActiveTarget(new ToolkitLog(wxLog::GetActiveTarget()));
    const wxAssertHandler_t handler = wxSetAssertHandler(LogAssertion);
    if (handler != LogAssertion)
        hostHandler = handler;
}

ToolkitReports::~ToolkitReports()
{
    if (--users > 0)
        return;
    if (wxTheAssertHandler == LogAssertion)
        wxSetAssertHandler(hostHandler);
    // A log that isn't the active one may be part of a chain of the host's. It stays, and passes everything
    // on.
    if (auto* const log = dynamic_cast<ToolkitLog*>(wxLog::GetActiveTarget())) {
        wxLog::SetActiveTarget(log->GiveBack());
        delete log;
    }
}
