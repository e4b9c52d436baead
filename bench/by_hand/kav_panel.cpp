// The panel as the library makes it: a configuration directory, written for the plan.
#include "bench/by_hand/panel.h"

#include "foundation/values.h"
#include "shell/kav_api.h"
#include "support/config_dir.h"

#include <sstream>

namespace {

// Writes red, green and blue as in 255,255,255. Without the casts the unsigned chars would come
// out as characters.
std::ostream& operator<<(std::ostream& out, const wxColour& colour)
{
    return out << int(colour.Red()) << ',' << int(colour.Green()) << ',' << int(colour.Blue());
}

// The names on the left are those that DialogPlan and Forms refer to, so a name has to be changed
// in all three.
std::string Colours()
{
    std::ostringstream out;
    out << "[COLOURS]\nground = " << PanelPlan::kGround << "\nlabel = " << PanelPlan::kLabel
        << "\nColWhite = " << *wxWHITE << "\non = " << PanelPlan::kOn << "\noff = " << PanelPlan::kOff
        << '\n';
    return out.str();
}

// What the dialog shows.
std::string DialogPlan(const PanelPlan& plan)
{
    std::ostringstream out;
    // Ends a section with its place: the rectangle 10,20 of 30 by 40 gives AN_POS = 10,20 and
    // AN_DIM = 30,40.
    const auto place = [&](const wxRect& rect) {
        out << "AN_POS = " << rect.x << ',' << rect.y << "\nAN_DIM = " << rect.width << ',' << rect.height
            << '\n';
    };
    for (int i = 0; i < plan.Containers(); ++i) {
        out << "[WC_CONTAINER = container" << i << "]\nparent = base\nAN_FCOLOR = ground\n";
        place(plan.Container(i));
    }
    const std::string look =
        "AN_FCOLOR = label\nAN_FONT = helv" + std::to_string(PanelPlan::kTextSize) + '\n';
    // The division finds the container that the loops in HandPanel put the same label in. The
    // labels that show no value are named by ValueName too; they differ in that Forms writes
    // nothing for them.
    for (int i = 0; i < plan.labels; ++i) {
        out << "[WC_LABEL = " << PanelPlan::ValueName(i) << "]\nparent = container"
            << i / PanelPlan::kLabelsInContainer << "\nAN_AUTO_TEXT = \"\\" << PanelPlan::LabelText(i)
            << "\"\n"
            << look;
        place(plan.Label(i));
    }
    // Buttons lie on the base and not in a container, as in the panel by hand.
    for (int i = 0; i < PanelPlan::kButtons; ++i) {
        out << "[WC_BUTTON = " << PanelPlan::ActivatorName(i)
            << "]\nparent = base\nAN_LABEL_MODE = S_TEXT_ONLY\nAN_AUTO_TEXT = \\Press\n"
            << look;
        place(PanelPlan::Button(i));
    }
    return out.str();
}

// How it meets the machine.
std::string Forms(const PanelPlan& plan)
{
    std::ostringstream out;
    // One name does three things: it names the form, the machine's object and, at the end of
    // object_name, the label or button from DialogPlan. The path before it is made of the name
    // given to kav_start, the application and the dialog's entry in kApplication.
    const auto add = [&](const char* formClass, const std::string& name, const char* rest) {
        out << '[' << formClass << " = " << name << "]\niact_name = " << name
            << "\nobject_name = kav.app.dlg." << name << '\n'
            << rest;
    };
    // The form turns the value's texts "on" and "off" into the colours of the same names.
    for (int i = 0; i < plan.labels; ++i)
        if (PanelPlan::ShowsValue(i))
            add("pfStrDisplay", PanelPlan::ValueName(i),
                "state_action = on,AN_FCOLOR:on\nstate_action = off,AN_FCOLOR:off\n");
    for (int i = 0; i < PanelPlan::kButtons; ++i)
        add("pfActivator", PanelPlan::ActivatorName(i), "user_action = PRESSED_SHORT\n");
    return out.str();
}

// The application opens its dialog before it is shown.
constexpr char kApplication[] = R"([APP_DEF_START = app]
[DLG_LIST_START]
Panel = dlg
[DLG_LIST_END]
[SM_DEF_START]
[CLUSTER = Start]
startcluster = S_YES
entry_action = OPEN:THIS,dlg
[SM_DEF_END]
[APP_DEF_END]
)";
// Ties the parts together: the dialog Panel, which kApplication lists as dlg, to its picture file,
// and the application to its own file. The entry actions set the size first and make the
// application visible last.
constexpr char kRunTime[] = R"([DLG_DEF_START]
[DIALOG = Panel]
pic_file = dialog/panel.pic
[DLG_DEF_END]
[APP_LIST_START]
[APP = app]
shade = S_NO
stg_file = dialog/app.stg
[APP_LIST_END]
[APP_CONTROL_START]
[SM_DEF_START]
[CLUSTER = Start]
startcluster = S_YES
entry_action = app.AN_DIM:1280,1024
entry_action = app.AN_RUNNING:S_YES
entry_action = app.AN_VISIBLE:S_YES
[SM_DEF_END]
[APP_CONTROL_END]
)";

// Holds one running instance of the library, from kav_create to kav_destroy.
class KavPanel : public Panel
{
public:
    explicit KavPanel(const ConfigDir& directory) : m_kav(kav_create(nullptr))
    {
        // The panel keeps no hold on the directory; the maker does. Dialog drops its maker as soon
        // as the panel is made, so the library can count on the files during kav_start only.
        const Str name("kav"), texts("texts.txt"), path(directory.Path().c_str());
        const lpnt origin{};
        kav_start(m_kav, &name, &texts, &path, &origin, 0, 1, 0);
    }
    ~KavPanel() override { kav_destroy(m_kav); }

private:
    void* m_kav;
};

} // namespace

PanelMaker WithLibrary(const std::string& dialog, const std::string& forms)
{
    // Written once, when the maker is made, so making a panel doesn't include writing its files.
    // Copies of the maker share the directory. The paths have to match those in kRunTime, and
    // texts.txt the one in KavPanel.
    const auto directory =
        std::make_shared<ConfigDir>(std::initializer_list<std::pair<std::string, std::string>>{
            {"icon.txt", "[ICONS]\nSystemEmpty = empty.bmp\n"},
            {"texts.txt", "[kq]\n"},
            {"colors.txt", Colours()},
            {"dialog/kav.stg", kRunTime},
            {"dialog/app.stg", kApplication},
            {"dialog/panel.pic", "[DIALOG]\nAN_DIM = 1280,1024\n" + dialog},
            {"dialog/pf.stg", forms},
        });
    // The picture that icon.txt names.
    directory->WriteBmp("empty.bmp", 40, 40, 0xffffff);
    return [directory] { return std::make_unique<KavPanel>(*directory); };
}

// Builds the texts for the plan at once; the maker doesn't need the plan any more.
PanelMaker WithLibrary(const PanelPlan& plan)
{
    return WithLibrary(DialogPlan(plan), Forms(plan));
}
