/*
 * Sets up what all instances share when the first ClassList is made, and takes it down when the
 * last one goes. The count s_users decides which constructor and which destructor do the work; the
 * others return at once. Setup runs the init functions of kClasses from top to bottom and then
 * hands the rows of the widget, control, hardware and form tables to their factories. Takedown
 * only runs the deinit functions, from bottom to top. A class added to one of these tables becomes
 * known to its factory with the next setup.
 */
#include "shell/class_list.h"

#include "control/access_ctrl.h"
#include "control/app_ctrl.h"
#include "control/assign_ctrl.h"
#include "control/context_ctrl.h"
#include "control/control_fact.h"
#include "control/hist_ctrl.h"
#include "control/keybd_ctrl.h"
#include "control/locale_ctrl.h"
#include "control/log_ctrl.h"
#include "control/outside/program_ctrl.h"
#include "control/outside/saver_ctrl.h"
#include "control/outside/window_ctrl.h"
#include "control/timeout_ctrl.h"
#include "control/tooltip_ctrl.h"
#include "forms/lists/pf_FixTable.h"
#include "forms/lists/pf_ListBrowser2D.h"
#include "forms/lists/pf_ListBrowserConfig.h"
#include "forms/lists/pf_ListBrowserList.h"
#include "forms/lists/pf_ListBrowserMonitor.h"
#include "forms/lists/pf_ListBrowserSelector.h"
#include "forms/lists/pf_ListBrowserStep.h"
#include "forms/lists/pf_ListCIPrint.h"
#include "forms/lists/pf_RegAssign.h"
#include "forms/paging/pf_LB_DynamicSelector.h"
#include "forms/paging/pf_LB_Posdisp.h"
#include "forms/paging/pf_LB_PosdispIns.h"
#include "forms/paging/pf_LB_Prop.h"
#include "forms/pointers/pf_PointerCbList.h"
#include "forms/pointers/pf_PointerList.h"
#include "forms/pointers/pf_PointerListRect.h"
#include "forms/pointers/pf_PointerObject.h"
#include "forms/sheet/pf_Display.h"
#include "forms/sheet/pf_IrFrame.h"
#include "forms/sheet/pf_Sheet.h"
#include "forms/trends/pf_SV_Multi.h"
#include "forms/trends/pf_SeqViewer.h"
#include "forms/trends/pf_SeqViewerLane.h"
#include "forms/values/pf_ActStrFillin.h"
#include "forms/values/pf_Activator.h"
#include "forms/values/pf_FormularEdit.h"
#include "forms/values/pf_SD_Num.h"
#include "forms/values/pf_SF_Step.h"
#include "forms/values/pf_StrDisplay.h"
#include "forms/values/pf_StrFillin.h"
#include "foundation/foundation_init.h"
#include "foundation/logger.h"
#include "foundation/wxplatform.h"
#include "hw/HwFactory.h"
#include "hw/hw_anain.h"
#include "hw/hw_digin.h"
#include "hw/hw_digout.h"
#include "hw/touchframe.h"
#include "pf/PfFactory.h"
#include "pf/rule_fact.h"
#include "platform/real_widgets.h"
#include "shell/dispatch_timer.h"
#include "widget/widget_fact.h"
#include "widgets/charts/wbar.h"
#include "widgets/charts/wcolormeas.h"
#include "widgets/charts/wcolorspace.h"
#include "widgets/charts/wimagedisplay.h"
#include "widgets/charts/wrangebar.h"
#include "widgets/charts/wscale.h"
#include "widgets/charts/wtable.h"
#include "widgets/charts/wtrend.h"
#include "widgets/charts/wzorlane.h"
#include "widgets/class_table.h"
#include "widgets/containers.h"
#include "widgets/keyboards/wkeybascii.h"
#include "widgets/keyboards/wkeybnumber.h"
#include "widgets/selectors/whistory.h"
#include "widgets/selectors/winsselector.h"
#include "widgets/selectors/wpushselector.h"
#include "widgets/selectors/wregfield.h"
#include "widgets/selectors/wselector.h"
#include "widgets/selectors/wstepselector.h"
#include "widgets/selectors/wtab_line.h"
#include "widgets/sheet/werrordisplay.h"
#include "widgets/sheet/wposdisplay.h"
#include "widgets/wciprintunit.h"
#include "widgets/wmonitorbutton.h"
#include "widgets/wmultilabel.h"
#include "widgets/wpictlabel.h"

#include <initializer_list>

namespace {

// The classes, each in the order of its names. Rules stand in their factory.
constexpr std::initializer_list<WidgetClass> kWidgets = {
    {&BarWidget::Dscr, RealContainer::create},
    {&ButtonWidget, RealButton::create},
    {&CiPrintUnitWidget::Dscr, RealCiPrint::create},
    {&ColormeasWidget::Dscr, RealContainer::create},
    {&ColorSpaceWidget::Dscr, RealContainer::create},
    {&ContainerWidget, RealContainer::create},
    {&DisplayWidget, RealDisplay::create},
    {&ErrorDisplayWidget::Dscr, RealContainer::create},
    {&FlashButtonWidget, RealFlashButton::create},
    {&HistoryWidget::Dscr, RealContainer::create},
    {&HtmlWidget, RealHtml::create},
    {&ImageDisplayWidget::Dscr, RealContainer::create},
    {&ImageLabelWidget, RealImageLabel::create},
    {&InsSelectorWidget::Dscr, RealContainer::create},
    {&ItemPainterWidget, RealItemPainter::create},
    {&KeyWidget, RealKey::create},
    {&KeybAsciiWidget::Dscr, RealContainer::create},
    {&KeybNumberWidget::Dscr, RealContainer::create},
    {&LabelWidget, RealLabel::create},
    {&LineWidget, RealLine::create},
    {&MonitorButtonWidget::Dscr, RealMonitorButton::create},
    {&MultiLabelWidget::Dscr, RealContainer::create},
    {&PictLabelWidget::Dscr, RealContainer::create},
    {&PosDisplayWidget::Dscr, RealContainer::create},
    {&PushSelectorWidget::Dscr, RealContainer::create},
    {&RangeBarWidget::Dscr, RealContainer::create},
    {&RegFieldWidget::Dscr, RealContainer::create},
    {&RegMarkWidget, RealRegMark::create},
    {&ResultBarWidget, RealResultBar::create},
    {&RootWidget::Dscr, RealRoot::create},
    {&ScaleWidget::Dscr, RealContainer::create},
    {&SelectorWidget::Dscr, RealContainer::create},
    {&ShadeWidget, RealShade::create},
    {&SheetDisplayWidget, RealSheetDisplay::create},
    {&StepSelectorWidget::Dscr, RealContainer::create},
    {&TabWidget, RealTab::create},
    {&TableWidget::Dscr, RealContainer::create},
    {&TabLineWidget::Dscr, RealContainer::create},
    {&TooltipWidget, RealTooltip::create},
    {&TrendWidget::Dscr, RealContainer::create},
    {&WindowWidget, RealWindow::create},
    {&ZorLaneWidget::Dscr, RealContainer::create},
};

// One line of a table for a factory. Creator is taken from the factory itself, so a create
// function with the wrong signature, or one meant for a factory with another type of creator, does
// not compile.
template <class Factory>
struct Row
{
    // Points to static text, so it stays valid for the whole run, however long a factory holds on
    // to it.
    const char* name;
    typename Factory::Creator create;
};

// The text is the key under which the control is registered, and it need not resemble the class:
// "CC_KEYBD_LANGUAGE" stands for KeyboardControl. Renaming a class therefore leaves the key as it
// is, while a changed key no longer matches a configuration that uses the old one.
constexpr std::initializer_list<Row<ControlFact>> kControls = {
    {"CC_ACCESS", CreateCtrl<AccessControl>},   {"CC_APP", CreateCtrl<AppControl>},
    {"CC_ASSIGN", CreateCtrl<AssignCtrl>},      {"CC_CONTEXT", CreateCtrl<ContextControl>},
    {"CC_HIST", CreateCtrl<HistControl>},       {"CC_KEYBD_LANGUAGE", CreateCtrl<KeyboardControl>},
    {"CC_LOCALE", CreateCtrl<LocaleControl>},   {"CC_LOGGER", CreateCtrl<LogCtrl>},
    {"CC_PROGRAM", CreateCtrl<ProgramControl>}, {"CC_SAVER", CreateCtrl<SaverControl>},
    {"CC_TIMEOUT", CreateCtrl<TimeoutControl>}, {"CC_TOOLTIP", CreateCtrl<TooltipControl>},
    {"CC_WINDOW", CreateCtrl<WindowControl>},
};
// These creators are static functions of the classes themselves, while controls and forms get
// theirs from a template. A new class here has to bring its own CreateHw.
constexpr std::initializer_list<Row<HwFactory>> kHwObjects = {
    {"HwAnain", HwAnain::CreateHw},
    {"HwDigin", HwDigin::CreateHw},
    {"HwDigout", HwDigout::CreateHw},
    {"TouchFrame", TouchFrame::CreateHw},
};
// Makes one row for each class in the argument list, in the same order. The name comes from the
// ClassName of the form, so it is written down only there, and a class without one does not
// compile.
template <class... Form>
constexpr Row<PfFactory> kFormRows[] = {{Form::ClassName, CreatePf<Form>}...};
// A reference to the one array that this list of classes produces; the loop in the constructor
// gets its length from the type. A further form needs its header above and its class in this list,
// but no text for its name.
constexpr auto& kForms =
    kFormRows<PfActivator, PfActStrFillin, PfDisplay, PfFixTable, PfFormularEdit, PfIrFrame,
              pf_LB_DynamicSelector, Pf_LB_Posdisp, Pf_LB_PosdispIns, Pf_LB_Prop, PfListBrowser2D,
              PfListBrowserConfig, PfListBrowserList, PfListBrowserMonitor, PfListBrowserSelector,
              PfListBrowserStep, PfListCIPrint, PfPointerCbList, PfPointerList, PfPointerListRect,
              PfPointerObject, PfRegAssign, Pf_SD_Num, PfSeqViewer, PfSeqViewerLane, Pf_SF_Step, PfSheet,
              PfStrDisplay, PfStrFillin, Pf_SV_Multi>;

// The two halves of a shared part's life. They stand side by side so that one table serves both
// directions and no part can be started without naming how it ends.
struct Class
{
    // Plain function pointers without arguments: what an init makes has to be kept by the part
    // itself, as DispatchTimer does with its static timer.
    void (*init)();
    void (*deinit)();
};

// The order counts. Foundation is there before the rest and goes after it; the timer starts last
// and stops first, so it no longer dispatches while the factories are taken down. A new entry
// belongs below everything it uses.
constexpr Class kClasses[] = {
    {FoundationInit, FoundationDeinit},
    {TRV_Brush_t::ClassInit, TRV_Brush_t::ClassDeinit},
    {ControlFact::ClassInit, ControlFact::ClassDeinit},
    {RuleFactory::ClassInit, RuleFactory::ClassDeinit},
    {PfFactory::ClassInit, PfFactory::ClassDeinit},
    {HwFactory::ClassInit, HwFactory::ClassDeinit},
    {WidgetFact::ClassInit, WidgetFact::ClassDeinit},
    {DispatchTimer::ClassInit, DispatchTimer::ClassDeinit},
};

// The number of ClassList objects alive. Copying is deleted in the class, so each constructor is
// matched by one destructor and the count cannot drift through copies.
int s_users = 0;

} // namespace

// The timer is started before the tables are registered, but its callback runs only from the main
// event loop and so cannot come in between.
ClassList::ClassList()
{
    // Compares the count before the increment: the first object sees 0 and goes on, the second
    // sees 1 and finds everything done.
    if (s_users++ > 0)
        return;
    DbgLog().Enable(false); // a line for each class would bury the start's own
    for (const Class& entry : kClasses)
        entry.init();
    // Registration goes through the global factory pointers, so it has to follow the whole loop of
    // inits.
    for (const WidgetClass& widget : kWidgets)
        pTheWidgetFactory->Register(widget);
    for (const auto& [name, create] : kControls)
        pTheControlFactory->Register(name, create);
    for (const auto& [name, create] : kHwObjects)
        pTheHwFactory->Register(name, create);
    for (const auto& [name, create] : kForms)
        pThePfFactory->Register(name, create);
}

// Objects may go in any order; the work falls to whichever is the last, not to the one that did
// the setup.
ClassList::~ClassList()
{
    // Compares the count after the decrement: of two objects the first to go leaves 1 and returns,
    // the second leaves 0 and takes everything down. The next constructor then starts from 0
    // again.
    if (--s_users > 0)
        return;
    DbgLog().Enable(false);
    for (auto entry = std::rbegin(kClasses); entry != std::rend(kClasses); ++entry)
        entry->deinit();
}
