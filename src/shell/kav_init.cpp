// How the run-time starts from a configuration directory.
#include "shell/kav.h"

#include "control/control_base.h"
#include "control/control_fact.h"
#include "foundation/cfg_rdr.h"
#include "foundation/cfg_sections.h"
#include "foundation/color_mng.h"
#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/text_mng.h"
#include "foundation/utils.h"
#include "hw/HwFactory.h"
#include "hw/hw_base.h"
#include "pf/PfFactory.h"
#include "pf/pf_base.h"
#include "shell/app.h"
#include "shell/dlg_build.h"
#include "shell/state_machine.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace {

// Read twice by Init: first for controls, hardware, dialog plans and applications, later for the
// state machine of the run-time.
constexpr char kKavFile[] = "dialog/kav.stg";
constexpr char kPfFile[] = "dialog/pf.stg";

// True when the block ended as it should. The line given tells a missing end.
bool IsComplete(BlockEnd end, const char* missing)
{
    // A refused block also gives false but adds no line here, because the handler that refused it
    // has logged its own reason.
    if (end == BlockEnd::Missing)
        ErrLog() << missing << endl;
    return end == BlockEnd::Reached;
}

bool Fail(const std::string& line)
{
    // Always false, so that a caller can log and refuse in a single return.
    ErrLog() << line << endl;
    return false;
}

void LogReading(const std::string& section, const std::string& name)
{
    DbgLog() << "++++ Reading " << section << " " << name << endl;
}

std::string SectionText(const std::string& section, const std::string& value)
{
    return "'[" + section + " = " + value + "]'";
}

std::string ClassAndName(const std::string& className, const std::string& name)
{
    return "->" + className + "<- ->" + name + "<-";
}

// The sections of one state machine. With isStrict a section that is refused ends it.
bool ReadSm(ConfigReader& reader, StateMachine& machine, bool isStrict)
{
    const auto readSection = [&](const std::string& section, const std::string& value) {
        // A section that the machine does not take is passed over and its entries never reach
        // NewProp. That is no failure, even when strict.
        if (!machine.StartSection(section, value))
            return true;
        ReadEntries(reader,
                    [&](const std::string& key, const std::string& text) { machine.NewProp(key, text); });
        // When not strict, the result of StopSection is dropped and reading goes on with the next
        // section.
        return machine.StopSection() || !isStrict;
    };
    // SM_DEF_END is required in both modes; a file that stops before it makes the machine fail.
    return ReadSections(reader, "SM_DEF_END", readSection) == BlockEnd::Reached;
}

} // namespace

// Builds everything from the files first and activates it only at the end, so that no control,
// hardware object or socket starts while parts are still missing. The order matters: the first
// pass over the main file makes controls, hardware, plans, applications and their dialogs; then
// come the presentation forms, the state machines of the applications and, from a second pass, the
// machine of the run-time. A false result leaves a partly built object, which KavIf::Start
// discards.
bool Kav::Init(const std::string& ownName, const std::string& textFile, const std::string& baseDir,
               const lpnt& origin)
{
    DbgLog() << "Kav::Init(" << ownName << ")" << endl;
    // Set before any file is read, since the full names of hardware objects, the name check in
    // CreateApp and the run-time's state machine are all taken from it.
    name = ownName;
    m_origin = {origin.x, origin.y};
    // The separator is added here, so later paths are plain joins: base directory cfg and
    // colors.txt give cfg/colors.txt.
    m_baseDir = baseDir + "/";
    m_builder = std::make_unique<DlgBuilder>();

    if (!InitIconpool(m_baseDir, m_baseDir + "icon.txt"))
        return Fail("InitIconpool failure");
    if (!InitTextManager(m_baseDir + textFile))
        return Fail("InitTextManager failure");
    InitColorMng(m_baseDir + "colors.txt");

    cpp_buf_t kavData, pfData;
    if (!FetchDataRelative(kKavFile, kavData))
        return Fail(std::string("Kav::Init() - FetchData(") + kKavFile + ") failure");
    BufReader kavText(kavData);
    ConfigReader kavReader(kavText);
    if (!ReadFile(kKavFile, kavReader, [&] { return ProcessConfig(kavReader); }))
        return Fail("Kav::Init() ProcessConfig failure");
    m_builder.reset(); // every dialog is made

    if (!FetchDataRelative(kPfFile, pfData))
        return Fail(std::string("Kav::Init() - FetchData(") + kPfFile + ") failure");
    BufReader pfText(pfData);
    ConfigReader pfReader(pfText);
    // The result is dropped on purpose: a faulty forms file does not stop the start, unlike the
    // main file and the application files.
    ReadFile(kPfFile, pfReader, [&] { return ReadPfs(pfReader); });

    if (!InitAppSm())
        return Fail("Kav::Init() InitAppSm failure");
    // The same buffer is read again from its beginning, without fetching the file a second time.
    kavReader.Reset();
    if (!ReadFile(kKavFile, kavReader, [&] { return ProcessConfig2(kavReader); }))
        return Fail("Kav::Init() ProcessConfig2 failure");

    // Goes through m_apps in its stored order, which CreateApp sets, and not in the order of the
    // configuration file.
    for (const auto& dscr : m_apps)
        dscr->app->ActivateSockets();
    ActivateControls();
    ActivateHw();
    // There is a machine only if the second pass met an SM_DEF_START inside an APP_CONTROL block.
    // Without one the start still succeeds.
    if (m_machine)
        m_machine->Start();
    return true;
}

// Handles the blocks in file order. An application list makes its dialogs at once, from the plans
// known by then, so the plans it uses have to stand above it in the file.
bool Kav::ProcessConfig(ConfigReader& reader)
{
    const auto readBlock = [&](const std::string& section, const std::string&) {
        if (section == "CONTROL_LIST_START")
            return AddControl(reader);
        if (section == "HW_LIST_START")
            return AddHwObj(reader);
        if (section == "DLG_DEF_START")
            return AddDlgPlan(reader);
        if (section == "APP_LIST_START")
            return AddApp(reader) && InitAppDlg();
        // Other sections are passed over, among them APP_CONTROL_START, which waits for
        // ProcessConfig2.
        return true;
    };
    // No end section is named for the whole file, so running out of text is fine here and only a
    // refusal counts as failure.
    return ReadSections(reader, {}, readBlock) != BlockEnd::Refused;
}

// Controls

bool Kav::AddControl(ConfigReader& reader)
{
    std::optional<std::string> accControl;
    const auto readControl = [&](const std::string& section, const std::string& value) {
        LogReading(section, value);
        if (section == "ACC_CTRL_DEF") {
            // Only the name is kept until the block ends, so ACC_CTRL_DEF may stand above the
            // control that it names. If it appears more than once, the last one counts.
            accControl = value;
            return true;
        }
        return CreateControl(reader, section, value);
    };
    const BlockEnd end = ReadSections(reader, "CONTROL_LIST_END", readControl);
    if (end == BlockEnd::Reached)
        LogReading("CONTROL_LIST_END", "");
    return IsComplete(end, "Kav::AddControl() failure - end reached") &&
           (!accControl || SetAccControl(*accControl));
}

bool Kav::CreateControl(ConfigReader& reader, const std::string& className, const std::string& control)
{
    // A duplicate control refuses the whole configuration, whereas a duplicate hardware object or
    // form is logged and skipped.
    if (m_controls.contains(control))
        return Fail("Kav::AddControl failure - ambiguous name in " + SectionText(className, control));
    std::unique_ptr<CtrlBase> created(pTheControlFactory->Create(className, this, this, control));
    if (!created)
        return Fail("Kav::AddControl() failure creating " + ClassAndName(className, control));
    ReadEntries(reader,
                [&](const std::string& key, const std::string& value) { created->PropSet(key, value); });
    // Stored only after its entries have been set; from here on the map owns the control, and
    // FindControl can be asked for it.
    m_controls.emplace(control, std::move(created));
    return true;
}

// With a misspelt name everybody would have all rights.
bool Kav::SetAccControl(const std::string& control)
{
    CtrlBase* const found = FindControl(control);
    // A wrong name therefore ends the start, and m_accControl is set only to a control that was
    // found.
    if (!found)
        return Fail("Kav::AddControl() failure - access control not found ->" + control + "<-");
    m_accControl = found;
    m_accControl->AttachCbClient(&m_cb, nEvAccLevelChg, false);
    return true;
}

void Kav::ActivateControls()
{
    // Called by Init before ActivateHw, when every control of every list exists, so a control may
    // look for others in InitComplete.
    DbgLog() << "Kav::ActivateControls" << endl;
    for (const auto& [control, object] : m_controls)
        object->InitComplete();
}

// Hardware objects

bool Kav::AddHwObj(ConfigReader& reader)
{
    const auto readObject = [&](const std::string& section, const std::string& value) {
        // Hardware objects are kept under their full name: the name of the run-time,
        // cComponentSep, then the name in the file. The check for duplicates uses that same key.
        const std::string fullName = name + cComponentSep + value;
        LogReading(section, fullName);
        if (m_hwObjs.contains(fullName)) {
            ErrLog() << "Kav::AddHwObj failure - ambiguous name in " << SectionText(section, value) << endl;
            // True keeps the block going: the first object of that name stays and the second is
            // never created.
            return true;
        }
        std::unique_ptr<HwBase> created(pTheHwFactory->Create(section, fullName, this));
        if (!created)
            return Fail("Kav::AddHwObj() failure creating " + ClassAndName(section, fullName));
        ReadEntries(reader,
                    [&](const std::string& key, const std::string& text) { created->SetAttr(key, text); });
        // Comes after the last attribute and before the object is stored. InitComplete follows
        // much later, from ActivateHw.
        created->ConfigEnd();
        m_hwObjs.emplace(fullName, std::move(created));
        return true;
    };
    const BlockEnd end = ReadSections(reader, "HW_LIST_END", readObject);
    if (end == BlockEnd::Reached)
        LogReading("HW_LIST_END", name + cComponentSep);
    return IsComplete(end, "Kav::AddHwObj() failure - end reached");
}

void Kav::ActivateHw()
{
    DbgLog() << "Kav::ActivateHw" << endl;
    for (const auto& [fullName, object] : m_hwObjs)
        object->InitComplete();
}

// Dialog plans

bool Kav::AddDlgPlan(ConfigReader& reader)
{
    // Each DIALOG section becomes one plan. Every pic_file entry in it is read into that same
    // plan, in order, between BeginObjConstruct and EndObjConstruct; entries with other keys are
    // ignored.
    const auto readPlan = [&](const std::string& section, const std::string& plan) {
        if (section != "DIALOG")
            return true;
        if (!m_builder->BeginObjConstruct(plan))
            return Fail("Kav::AddDlgPlan() failure BeginObjConstruct ->" + plan + "<-");
        std::string key, value;
        while (reader.ReadNextEntry(key, value))
            if (key == "pic_file" && !AddPlanFile(value))
                return false;
        m_builder->EndObjConstruct();
        return true;
    };
    const BlockEnd end = ReadSections(reader, "DLG_DEF_END", readPlan);
    return IsComplete(end, "Kav::AddDlgPlan() failure - end reached");
}

// Feeds a picture file to the builder, section by section, for the plan that AddDlgPlan has begun.
// It uses a reader of its own, so the position in the main file is kept. The first section or
// value that the builder refuses ends the whole start.
bool Kav::AddPlanFile(const std::string& file)
{
    cpp_buf_t data;
    if (!FetchDataRelative(file, data))
        return Fail("Kav::AddDlgPlan() failure reading file ->" + file + "<-");
    BufReader text(data);
    ConfigReader reader(text);
    const auto readSection = [&](const std::string& section, const std::string& value) {
        if (!m_builder->AddSection(section, value))
            return Fail("Kav::AddDlgPlan() failure AddSection " + ClassAndName(section, value));
        std::string key, entry;
        while (reader.ReadNextEntry(key, entry))
            if (!m_builder->AddValue(key, entry))
                return Fail("Kav::AddDlgPlan() failure AddValue " + ClassAndName(key, entry));
        return true;
    };
    return ReadFile(file, reader, [&] { return ReadSections(reader, {}, readSection) != BlockEnd::Refused; });
}

// Applications

bool Kav::AddApp(ConfigReader& reader)
{
    const auto readApp = [&](const std::string& section, const std::string& value) {
        return section != "APP" || CreateApp(reader, value);
    };
    const BlockEnd end = ReadSections(reader, "APP_LIST_END", readApp);
    return IsComplete(end, "Kav::AddApp() failure - end reached");
}

bool Kav::CreateApp(ConfigReader& reader, const std::string& app)
{
    // Application names must be unique, because ReadAppFile picks an application's parts by name
    // alone.
    if (FindApp(app))
        return Fail("Kav::AddApp() failure - App " + app + " already created");
    if (app == name) // no path could tell which of the two it means
        return Fail("Kav::AddApp() failure - App " + app + " has the name of the run-time");

    auto dscr = std::make_unique<AD>();
    // These hold when the entry is absent: shaded, not live, alpha 255. For the yes/no keys, any
    // value other than nYes means no.
    bool hasShade = true, isLive = false;
    std::string parent;
    int alpha = 255;
    ReadEntries(reader, [&](const std::string& key, const std::string& value) {
        if (key == "shade")
            hasShade = value == nYes;
        else if (key == "live")
            isLive = value == nYes;
        else if (key == "control_app")
            dscr->isControlApp = value == nYes;
        else if (key == "stg_file")
            dscr->file = m_baseDir + value;
        else if (key == "parent_app")
            parent = value;
        else if (key == "alpha_value")
            DtInt::StrToValue(value, alpha);
    });
    dscr->app = std::make_unique<App>(this, app, hasShade, isLive, m_root, parent, alpha);
    DbgLog() << "Kav::AddApp() control = " << int(dscr->isControlApp) << endl;

    // A child stands before its parent, and in front of all while that is not there yet.
    auto place = m_apps.end();
    // The condition also assigns place. Without a parent it stays at the end; with a known parent
    // it is that parent's position, and the insert goes in front of it. If A and C are listed and
    // B names A as its parent, the order becomes B, A, C. If D names an X that is not listed yet,
    // D goes to the very front, and an X without a parent is later added at the end, behind it.
    if (!parent.empty() && (place = FindAppDscr(parent)) == m_apps.end())
        place = m_apps.begin();
    m_apps.insert(place, std::move(dscr));
    return true;
}

// Reads the parts of the application's file that bear its name.
bool Kav::ReadAppFile(const AD& dscr, const char* pass, const char* step,
                      bool (Kav::*config)(App&, ConfigReader&))
{
    // Used for two passes over the same file, one for dialogs and one for state machines, with
    // config as the member that does the work. The file is fetched anew each time. Several
    // applications may share a file, since parts under another name are passed over; pass and step
    // serve only the log.
    cpp_buf_t data;
    if (!FetchData(dscr.file, data))
        return Fail(std::string("Kav::") + pass + "() - FetchData(" + dscr.file + ") failure");
    BufReader text(data);
    ConfigReader reader(text);
    const auto readPart = [&](const std::string& section, const std::string& value) {
        // Reads as a chain of ways out: another section, another application, or config succeeding
        // all give true. Only when config fails is Fail reached, which logs and gives false.
        return section != "APP_DEF_START" || value != dscr.app->name || (this->*config)(*dscr.app, reader) ||
               Fail(std::string(step) + "[" + value + "] failure");
    };
    return ReadFile(dscr.file, reader,
                    [&] { return ReadSections(reader, {}, readPart) != BlockEnd::Refused; });
}

// After each block of applications, for those that are new.
bool Kav::InitAppDlg()
{
    return std::ranges::all_of(m_apps, [this](const auto& dscr) {
        // The mark is set before the file is read and its old value decides. With two application
        // lists, the second call skips those from the first list, so their dialogs are not made
        // twice.
        return std::exchange(dscr->hasDialogs, true) ||
               ReadAppFile(*dscr, "InitAppDlg", "ConfigAppDlg", &Kav::ConfigAppDlg);
    });
}

bool Kav::ConfigAppDlg(App& app, ConfigReader& reader)
{
    const auto readList = [&](const std::string& section, const std::string&) {
        return section != "DLG_LIST_START" || CreateDialogs(app, reader) ||
               Fail("Kav::ConfigAppDlg() - CreateDialogs failure ");
    };
    // Stops at DLG_LIST_END, so the rest of the application's part, such as its state machines,
    // goes back to readPart and is passed over in this pass. A missing end is a failure.
    return ReadSections(reader, "DLG_LIST_END", readList) == BlockEnd::Reached;
}

bool Kav::CreateDialogs(App& app, ConfigReader& reader)
{
    DbgLog() << "CreateDialogs" << endl;
    std::string plan, dialog;
    // The key is the plan and the value is the name of the new dialog: key big with value main
    // makes a dialog main from plan big. One plan can thus serve several dialogs.
    while (reader.ReadNextEntry(plan, dialog)) {
        DbgLog() << "adding dlg " << dialog << " of Type " << plan << endl;
        std::unique_ptr<DlgBase> created(m_builder->CreateDlg(this, plan, &app, dialog));
        if (!created)
            return Fail("Kav::CreateDialogs() failure - unable to create dialog " + dialog + " of type " +
                        plan);
        app.AddDlg(std::move(created));
    }
    return true;
}

bool Kav::InitAppSm()
{
    // Runs once, after all application lists and forms have been read, so it needs no mark like
    // hasDialogs. The first failure stops it.
    return std::ranges::all_of(m_apps, [this](const auto& dscr) {
        return ReadAppFile(*dscr, "InitAppSm", "ConfigAppSm", &Kav::ConfigAppSm);
    });
}

bool Kav::ConfigAppSm(App& app, ConfigReader& reader)
{
    const auto readMachine = [&](const std::string& section, const std::string&) {
        return section != "SM_DEF_START" || CreateAppSm(app, reader) ||
               Fail("Kav::ConfigAppSm() - CreateAppSm failure ");
    };
    return ReadSections(reader, "APP_DEF_END", readMachine) == BlockEnd::Reached;
}

bool Kav::CreateAppSm(App& app, ConfigReader& reader)
{
    DbgLog() << "Kav::CreateAppSm()" << endl;
    auto created = std::make_unique<StateMachine>(app.name);
    // The reference is taken before the move, because the application owns the machine from AddSm
    // on while its sections are still to be read.
    StateMachine& machine = *created;
    app.AddSm(std::move(created));
    return ReadSm(reader, machine, true);
}

// Presentation forms. The start goes on without those that fail.

void Kav::ReadPfs(ConfigReader& reader)
{
    const auto readForm = [&](const std::string& section, const std::string& value) {
        if (m_forms.contains(value)) {
            ErrLog() << "Kav::ReadPfs failure - ambiguous name in " << SectionText(section, value) << endl;
            // The form that came first keeps the name, and reading goes on.
            return true;
        }
        std::unique_ptr<PfBase> created(pThePfFactory->Create(section, this, nullptr, value));
        if (!created) {
            ErrLog() << "Kav::ReadPfs failure creating PresForm [" << section << "]" << ConfigPlace() << endl;
            return true;
        }
        ReadEntries(reader,
                    [&](const std::string& key, const std::string& text) { created->SetAttr(key, text); });
        created->ConfigEnd();
        m_forms.emplace(value, std::move(created));
        return true;
    };
    ReadSections(reader, {}, readForm);
}

// The run-time's own state machine

bool Kav::ProcessConfig2(ConfigReader& reader)
{
    const auto readBlock = [&](const std::string& section, const std::string&) {
        // Everything that the first pass has already handled is passed over here, so nothing is
        // created twice.
        return section != "APP_CONTROL_START" || ConfigAppControl(reader);
    };
    return ReadSections(reader, {}, readBlock) != BlockEnd::Refused;
}

bool Kav::ConfigAppControl(ConfigReader& reader)
{
    const auto readMachine = [&](const std::string& section, const std::string&) {
        return section != "SM_DEF_START" || CreateKavSm(reader) ||
               Fail("Kav::ConfigControl() - CreateKavSm failure ");
    };
    const BlockEnd end = ReadSections(reader, "APP_CONTROL_END", readMachine);
    return IsComplete(end, "ConfigAppControl failure - end reached");
}

bool Kav::CreateKavSm(ConfigReader& reader)
{
    DbgLog() << "Kav::CreateKavSm()" << endl;
    AddSm(std::make_unique<StateMachine>(name));
    // Not strict, unlike the machines of applications: a section that the machine refuses at its
    // end does not stop the start. SM_DEF_END must still be there.
    return ReadSm(reader, *m_machine, false);
}
