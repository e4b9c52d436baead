/*
 * Starts the interface for a benchmark and sets attributes by their paths. It aborts when the
 * start or an attribute fails, so that nothing is measured on a broken interface.
 */
#ifndef INTERFACE_H
#define INTERFACE_H

#include <cstdlib>
#include <memory>
#include <string>

#include "foundation/main_frame.h"
#include "foundation/toolkit_reports.h"
#include "shell/class_list.h"
#include "shell/kav.h"
#include "widgets/containers.h"

// The operator interface of a configuration directory, driven by attributes.
class Interface
{
public:
    explicit Interface(const std::string& directory)
        : m_root(std::make_unique<RootWidget>(nullptr, "x.root", create_main_window())),
          m_kav(std::make_unique<Kav>(m_root.get(), false))
    {
        m_root->Show(false);
        if (!m_kav->Init("panel", "texts.txt", directory, {}))
            std::abort();
    }
    // Kav was given a plain pointer to the root widget, so it goes first.
    ~Interface() { m_kav.reset(); }

    void Set(const std::string& path, const std::string& value)
    {
        if (!m_kav->PropSet(path, value))
            std::abort();
    }

private:
    // The order matters: the reports and the classes are there before the root widget and Kav are
    // made, and outlive them.
    ToolkitReports m_reports;
    ClassList m_classes;
    std::unique_ptr<RootWidget> m_root;
    std::unique_ptr<Kav> m_kav;
};

#endif
