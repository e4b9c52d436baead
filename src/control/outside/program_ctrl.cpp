#include "control/outside/program_ctrl.h"

#include "control/env_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

namespace {

constexpr char nProgramName[] = "program_name";
constexpr char nOptions[] = "AN_OPTIONS";
constexpr std::initializer_list<const char*> kAttributes = {nProgramName, nVisible, nDimension, nPosition,
                                                            nOptions};
constexpr CtrlNames kNames = {kAttributes, kAttributes, {}};

} // namespace

ProgramControl::ProgramControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name),
      m_search([this] { return FindWindow(); },
               [this] { ErrLog() << "Failure finding window for process " << m_program << endl; })
{
    DbgLog() << "ProgramControl::ProgramControl(" << name << ")" << endl;
}

// A program that has just been started may have its window by now.
ProgramControl::~ProgramControl()
{
    if (m_search.IsUnderWay())
        m_window = GetRuntime()->GetOutside().FindMainWindow(m_followed);
    CloseProcess();
}

bool ProgramControl::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key, value,
                  {{nProgramName, m_program},
                   {"program_path", m_path},
                   {"working_dir", m_directory},
                   {"options", m_options},
                   {nOptions, m_options},
                   {"env_options", [this](auto& variable) { ReadEnv(variable, m_options); }},
                   {"env_path", [this](auto& variable) { ReadEnvPath(variable, m_envPath); }},
                   {"batch_mode", m_isBatch},
                   {"force_new_instance", m_forcesNew},
                   {"control_new_instance", m_controlsNew},
                   {"extend_search", m_lookedFor},
                   {nPosition,
                    [this](auto& pos) {
                        m_place.SetPos(pos);
                        if (HasWindow())
                            GetRuntime()->GetOutside().SetPos(m_window, *m_place.pos);
                    }},
                   {nDimension,
                    [this](auto& dim) {
                        m_place.SetDim(dim);
                        if (HasWindow())
                            GetRuntime()->GetOutside().SetDim(m_window, *m_place.dim);
                    }},
                   {nVisible, [this](auto& on) { SetVisible(on == nYes); }},
                   {nRunning, [this](auto& on) {
                        if (on == nYes)
                            Start();
                        else
                            CloseProcess();
                    }}});
}

void ProgramControl::Start()
{
    if (m_program.empty())
        return;
    m_search.Stop();
    m_window = 0;
    m_activates = m_quits = false;
    const int found = GetRuntime()->GetOutside().FindProcess(m_program);
    if (m_forcesNew || !found)
        m_started = CreateProcess();
    m_followed = m_controlsNew || !found ? m_started : found;
    if (!m_followed)
        ErrLog() << "ProgramControl::PropSet() failure - unable to create process ->" << m_program << "<-"
                 << endl;
    else if (!m_isBatch)
        m_search.Start();
}

int ProgramControl::CreateProcess()
{
    const std::string command = m_envPath + m_path + m_program;
    int error = 0;
    const int process = GetRuntime()->GetOutside().Start(
        m_lookedFor ? std::string() : command, m_lookedFor && m_options.empty() ? m_program : m_options,
        m_directory, error);
    if (!process)
        ErrLog() << "ProgramControl::PropSet(" << command << ") failed extend_search=" << int(m_lookedFor)
                 << " - errorcode=" << error << endl;
    return process;
}

bool ProgramControl::FindWindow()
{
    m_window = GetRuntime()->GetOutside().FindMainWindow(m_followed);
    if (!m_window)
        return false;
    if (m_quits)
        CloseProcess();
    else if (m_isVisible)
        Show(m_activates);
    else
        Hide();
    return true;
}

void ProgramControl::SetVisible(bool on)
{
    m_isVisible = on;
    m_activates = on;
    if (!HasWindow())
        return;
    if (on)
        Show(true);
    else
        Hide();
}

void ProgramControl::Show(bool activate)
{
    OutsideIf& outside = GetRuntime()->GetOutside();
    m_place.Show(outside, m_window);
    if (activate)
        outside.Activate(m_window);
}

void ProgramControl::Hide()
{
    GetRuntime()->GetOutside().ToBottom(m_window);
    GetRuntime()->GetOutside().Minimise(m_window);
}

void ProgramControl::CloseProcess()
{
    m_quits = m_search.IsUnderWay();
    if (HasWindow())
        GetRuntime()->GetOutside().Quit(m_window);
    m_window = 0;
}

bool ProgramControl::HasWindow()
{
    if (m_window && !GetRuntime()->GetOutside().BelongsTo(m_window, m_followed))
        m_window = 0;
    return m_window != 0;
}
