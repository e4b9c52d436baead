/*
 * Lets widgets run in tests without a platform window. While a RecordingHalves lives, the widget
 * factory makes a recording half for each widget of the given classes, and calls on that half go
 * as text to the current Protocol. Showing, hiding and creating change a few flags, from which a
 * half works out whether it is on screen, and a change of that goes back to the widget as a
 * callback. The halves share a static list of those alive, which serves to find children and to
 * notice deletions.
 */
#ifndef RECORDING_HALF_H
#define RECORDING_HALF_H

#include "foundation/names.h"
#include "support/protocol.h"
#include "widget/real_widget_base.h"
#include "widget/widget_base.h"
#include "widget/widget_fact.h"
#include "zeq/image.h"

#include <algorithm>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

// A platform half without a screen. It tells the protocol what it is told, keeps size and position, and
// reports being shown and hidden as a real one does, to the halves in it as well.
class RecordingHalf : public RealWidgetBase
{
public:
    explicit RecordingHalf(WidgetBase* widget)
        : RealWidgetBase(widget), m_class(widget->Description().className), m_name(widget->GetName())
    {
        // The count runs per class and starts again with each RecordingHalves, so the names don't
        // depend on earlier tests.
        if (m_name.empty()) // parts of composite widgets: "WC_LABEL1", "WC_LABEL2"
            m_name = m_class + std::to_string(++s_nameless[m_class]);
        s_all.push_back(this);
    }
    // ReportShown takes absence from this list as the sign that a half is gone.
    ~RecordingHalf() override { std::erase(s_all, this); }

    static RealWidgetBase* Make(WidgetBase* widget) { return new RecordingHalf(widget); }
    static RecordingHalf& Of(const WidgetBase& widget)
    {
        // The cast is unchecked: the widget must have a half, and it must be a RecordingHalf.
        return static_cast<RecordingHalf&>(*widget.GetReal());
    }

    bool IsOnScreen() const
    {
        // A half shown inside a hidden parent is not on screen. The climb ends at a frame, whose
        // parent doesn't count.
        return m_window && m_isShown &&
               (!parent || IsFrame() || static_cast<const RecordingHalf*>(parent)->IsOnScreen());
    }

    bool canCreate = true;
    std::map<std::string, std::string> answers;       // to questions for attributes, to be stored
    std::map<std::string, std::string> secretAnswers; // not to be stored

    void Show() override
    {
        Tell("Show");
        m_isShown = true;
        ReportShown();
    }
    void Hide() override
    {
        Tell("Hide");
        m_isShown = false;
        ReportShown();
    }
    void Rearrange() override { Tell("Rearrange"); }
    bool Create() override
    {
        if (IsRoot())
            return true;
        Tell(canCreate ? "Create" : "Create failed");
        m_window = canCreate ? reinterpret_cast<TRV_Widget_t*>(this) : nullptr;
        m_isShown = !IsFrame(); // a frame begins hidden
        // Creating reports nothing. The callback comes with the next Show of this half or of one
        // around it.
        m_wasOnScreen = false;
        return canCreate;
    }
    bool Destroy(bool deferred) override
    {
        // The root has no window of its own to destroy and answers true; a half not yet created
        // answers false. Neither is told.
        if (IsRoot() || !IsCreated())
            return IsRoot();
        Tell(deferred ? "Destroy later" : "Destroy");
        // The window goes at once even when deferred, and no callback is raised.
        m_window = nullptr;
        return true;
    }
    bool IsCreated() override { return m_window; }
    void ToFront() override { Tell("ToFront"); }
    void ToBack() override { Tell("ToBack"); }
    void CopyPointer(RealWidgetBase* other) override { SetPointer(other ? other->GetPointer() : nullptr); }
    void SetPointer(TRV_Widget_t* window) override
    {
        m_window = window;
        m_isShown = window;
    }
    TRV_Widget_t* GetPointer() override { return m_window; }
    Rect GetCanvas() override { return m_window ? Rect(Point(), m_area.dim) : Rect(0, 0, 100, 100); }
    Point GetAbsPos() override
    {
        // Positions add up to the nearest frame: a label at 5,5 in a frame at 10,20 gives 15,25.
        Point pos = parent && !IsFrame() ? parent->GetAbsPos() : Point();
        return pos += m_area.pos;
    }

    void OnRefreshChange(bool on) override { Tell(on ? "Refresh on" : "Refresh off"); }
    void CommDo(const CommDef& command, const std::string& param) override
    {
        Tell(std::string(command.name) + '(' + param + ')');
    }
    void PropValSet(const PropDef& prop, const datacont* value) override
    {
        // Only the picture's size is told, as in "16x16", since its pixels are no text.
        Tell(std::string(prop.name) + '=' + std::to_string(value->picture.width) + 'x' +
             std::to_string(value->picture.height));
    }
    void PropValSet(const PropDef& prop, const std::string& value) override
    {
        Tell(std::string(prop.name) + '=' + value);
        if (prop.Name() == nDimension)
            m_area.SetDimString(value);
        if (prop.Name() == nPosition)
            m_area.SetPosString(value);
    }
    bool PropValGet(const PropDef& prop, std::string& value) override
    {
        // The result says whether the value may be stored. A secret answer wins over a plain one
        // of the same name and gives false. With no answer at all, value stays as it was and the
        // result is true.
        if (const auto answer = answers.find(prop.name); answer != answers.end())
            value = answer->second;
        const auto secret = secretAnswers.find(prop.name);
        if (secret != secretAnswers.end())
            value = secret->second;
        return secret == secretAnswers.end();
    }

private:
    friend class RecordingHalves;

    void Tell(const std::string& what) const { Protocol::Add(m_name + '.' + what); }
    bool IsRoot() const { return m_class.empty(); }
    bool IsFrame() const { return m_class == nCWindow; }
    void ReportShown()
    {
        // Collected before the callback, because afterwards this half may no longer exist; from
        // there on only locals and the static list are used. Frames are left out, as their being
        // shown doesn't depend on the parent.
        std::vector<RecordingHalf*> inside;
        std::ranges::copy_if(s_all, std::back_inserter(inside), [this](const RecordingHalf* half) {
            return half->parent == this && !half->IsFrame();
        });
        const bool isOnScreen = IsOnScreen();
        // The new state is stored before the callback, so a report nested in it doesn't raise the
        // same event twice. A second Show in a row is told but raises nothing.
        if (std::exchange(m_wasOnScreen, isOnScreen) != isOnScreen)
            Callback(isOnScreen ? nCBRealized : nCBUnrealized); // may delete this and any other
        // An earlier callback may have deleted a child, so each pointer is looked up in the list
        // before it is followed.
        for (RecordingHalf* half : inside)
            if (std::ranges::find(s_all, half) != s_all.end())
                half->ReportShown();
    }

    inline static std::vector<RecordingHalf*> s_all;
    inline static std::map<std::string, int> s_nameless;

    const std::string m_class;
    std::string m_name;
    TRV_Widget_t* m_window = nullptr; // never looked into
    bool m_isShown = false;
    bool m_wasOnScreen = false; // when that was last reported
    Rect m_area;
};

// The widget factory with recording halves for these classes, as long as it lives.
//     Protocol told;
//     RecordingHalves halves{&ContainerWidget, &ShadeWidget};
//     std::unique_ptr<WidgetBase> shade(pTheWidgetFactory->Create("WC_SHADE", nullptr, "shade"));
//     shade->Activate();
//     EXPECT_EQ(told.Take("AN_POS"), "shade.AN_POS=0,0;");
class RecordingHalves
{
public:
    RecordingHalves(std::initializer_list<const WidgetDscr*> classes)
    {
        WidgetFact::ClassInit();
        for (const WidgetDscr* dscr : classes)
            pTheWidgetFactory->Register({dscr, RecordingHalf::Make});
        RecordingHalf::s_nameless.clear();
    }
    ~RecordingHalves() { WidgetFact::ClassDeinit(); }
    RecordingHalves(const RecordingHalves&) = delete;
    RecordingHalves& operator=(const RecordingHalves&) = delete;
};

#endif
