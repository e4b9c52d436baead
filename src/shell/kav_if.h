#pragma once

#include <memory>
#include <utility>

#include "foundation/toolkit_reports.h"
#include "shell/class_list.h"
#include "zeq/geometry.h"
#include "zeq/text.h"

class Kav;
class RootWidget;

// What stands behind the handle that a host gets. Without a run-time, every call does nothing.
class KavIf
{
public:
    explicit KavIf(void* host);
    ~KavIf();
    KavIf(const KavIf&) = delete;
    KavIf& operator=(const KavIf&) = delete;

    void Start(const char* name, const char* textFile, const char* baseDir, const lpnt& origin,
               unsigned verbose, double gamma, int direction);
    void SetKeyboards(const mstr& list, const str& defKeyboard);
    void SetLanguages(const mstr& list, const str& defLanguage);
    void SetMachState(unsigned state);
    void SetDspldir(int direction);
    void SetGamma(double gamma);
    void DefineUnit(const char* unit, const char* unitText, const char* extraText, double factor1,
                    double factor2);
    void DefineUnitComplete();

    // False if it has begun: while it waits for the machine, a callback of the host may ask for it again.
    bool BeginDestroy() { return !std::exchange(m_isBeingDestroyed, true); }

private:
    ToolkitReports m_reports;
    ClassList m_classes; // released after all that uses it
    std::unique_ptr<Kav> m_kav;
    std::unique_ptr<RootWidget> m_root; // over the main frame, which belongs to the toolkit
    void* m_host;                       // the host's own, never looked at
    bool m_isBeingDestroyed = false;
};
