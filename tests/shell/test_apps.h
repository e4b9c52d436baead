#ifndef TEST_APPS_H
#define TEST_APPS_H

#include "foundation/utils.h"
#include "shell/app.h"
#include "shell/app_runtime_if.h"
#include "shell/dlg_build.h"
#include "shell/state_machine.h"
#include "support/log_catcher.h"
#include "support/protocol.h"
#include "support/recording_half.h"
#include "support/test_ctrl_runtime.h"
#include "widgets/class_table.h"
#include "widgets/containers.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <memory>
#include <sstream>
#include <string>
#include <vector>

// Hands sections to a reader. Each line is one: its name, its value, and entries as key=value; "-" stands for
// no value.
inline void
ReadSections(const std::string& text,
             const std::function<void(const std::string& name, const std::string& value)>& section,
             const std::function<void(const std::string& key, const std::string& value)>& entry)
{
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string name, value;
        if (!(words >> name >> value))
            continue;
        section(name, value == "-" ? "" : value);
        for (std::string word; words >> word;)
            entry(word.substr(0, word.find('=')), word.substr(word.find('=') + 1));
    }
}

// The widgets that applications are made of, with recording halves.
struct TestWidgets
{
    Protocol told;
    RecordingHalves halves{&ContainerWidget, &WindowWidget, &ShadeWidget, &RootWidget::Dscr};
    RootWidget root{nullptr, "root"};
};

// The run-time as applications see it. It makes them, with this root, and has them in its list.
class TestAppRuntime : public TestCtrlRuntimeOf<AppRuntimeIf>
{
public:
    explicit TestAppRuntime(WidgetBase& root) : m_root(root) { AppRuntimeIf::name = "panel"; }
    ~TestAppRuntime() override
    {
        while (!apps.empty()) {
            const std::unique_ptr<App> app = std::move(apps.front());
            apps.erase(apps.begin());
        }
    }

    App& Add(const std::string& app, const std::string& parent = "", bool shade = true)
    {
        auto created = std::make_unique<App>(this, app, shade, false, &m_root, parent, 255);
        return **apps.insert(apps.begin(), std::move(created));
    }

    // The dialog's plan has its name.
    void AddDlg(App& app, const std::string& specification, const std::string& plan)
    {
        const std::string name = specification.substr(0, specification.find(','));
        ASSERT_TRUE(builder.BeginObjConstruct(app.name + name));
        ReadSections(
            plan, [&](auto& section, auto& value) { builder.AddSection(section, value); },
            [&](auto& key, auto& value) { builder.AddValue(key, value); });
        auto dialog = builder.CreateDlg(this, app.name + name, &app, specification);
        ASSERT_TRUE(dialog);
        app.AddDlg(std::move(dialog));
    }

    static void AddSm(App& app, const std::string& definition)
    {
        auto created = std::make_unique<StateMachine>(app.name);
        StateMachine& machine = *created;
        EXPECT_TRUE(app.AddSm(std::move(created)));
        bool isOpen = false;
        const auto close = [&] { EXPECT_TRUE(!isOpen || machine.StopSection()); };
        ReadSections(
            definition,
            [&](auto& section, auto& value) {
                close();
                isOpen = machine.StartSection(section, value);
            },
            [&](auto& key, auto& value) { machine.NewProp(key, value); });
        close();
    }

    App* FindApp(const std::string& app) override
    {
        const auto found = std::ranges::find_if(apps, [&](const auto& other) { return other->name == app; });
        return found == apps.end() ? nullptr : found->get();
    }
    std::vector<App*> GetApps() const override
    {
        std::vector<App*> all;
        for (const auto& app : apps)
            all.push_back(app.get());
        return all;
    }
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override
    {
        const std::string own = AppRuntimeIf::name + '.';
        SplitComponents(path.starts_with(own) ? path.substr(own.size()) : path, first, rest, cComponentSep);
        return FindApp(first);
    }
    bool CompAttachEvent(const std::string& component, const std::string& event) override
    {
        Protocol::Add("attach " + component + ' ' + event);
        return true;
    }
    void CompDetachEvent(const std::string& component, const std::string& event) override
    {
        Protocol::Add("detach " + component + ' ' + event);
    }
    void PushAppState(const std::string& state, App*) override { Protocol::Add("push " + state); }
    void PopAppState(App* app) override { Protocol::Add("pop " + app->name); }
    void AppShowing(const std::string& app) override { Protocol::Add("showing " + app); }
    void AppHiding(const std::string& app) override { Protocol::Add("hiding " + app); }

    DlgBuilder builder;
    std::vector<std::unique_ptr<App>> apps; // children before their parents

private:
    WidgetBase& m_root;
};

#endif
