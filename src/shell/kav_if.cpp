/*
 * Lets a plain C host drive the run-time through an opaque handle. The handle is a KavIf, made by
 * kav_create and released by kav_destroy; most other kav_ functions go through With, which ignores
 * a null handle and stops the exceptions it names. KavIf then passes each call on to its Kav, if
 * there is one. The Kav is made along with the main window, gets its configuration in Start, and
 * is dropped when Init refuses it, after which the same handle stays usable but has no effect.
 */
#include "shell/kav_if.h"

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "foundation/main_frame.h"
#include "shell/kav.h"
#include "shell/kav_api.h"
#include "widgets/containers.h"

#include <exception>

KavIf::KavIf(void* host) : m_host(host)
{
    ErrLog() << "KavIf::KavIf()" << m_kav.get() << " " << m_root.get() << " adrs = " << this << " " << &m_root
             << endl;
    try {
        // The root has to come first, because the Kav is built on a plain pointer to it.
        m_root = std::make_unique<RootWidget>(nullptr, "x.root", create_main_window());
        m_root->Show(false);
        m_kav = std::make_unique<Kav>(m_root.get(), true);
    } catch (...) {
        // The exception ends here, so the host still gets a handle. A null m_root means that the
        // window or its widget could not be made; otherwise a later step threw. Either way m_kav
        // is empty.
        ErrLog() << (m_root ? "create kav failure: exit" : "unknown exception in create_main_window") << endl;
    }
}

KavIf::~KavIf()
{
    ErrLog() << "KavIf::~KavIf()" << m_kav.get() << " " << m_root.get() << endl;
    // Members go in reverse order of declaration, and m_root is declared after m_kav. Without this
    // explicit reset the root would be gone first.
    m_kav.reset(); // while the root still stands
    if (m_root)
        m_root->Hide(false); // the main frame stays for the next instance
}

void KavIf::Start(const char* name, const char* textFile, const char* baseDir, const lpnt& origin,
                  unsigned verbose, double gamma, int direction)
{
    if (!m_kav)
        return;
    try {
        m_kav->SetVerbose(verbose != 0);
        m_kav->SetGamma(gamma);
        m_kav->SetDsplDir(direction);
        if (!m_kav->Init(name, textFile, baseDir, origin)) {
            // With m_kav empty, each later setter finds nothing to call. The KavIf itself lives on
            // until kav_destroy.
            m_kav.reset();
            ErrLog() << "KAV->Init() failure" << endl;
        }
    } catch (const FatalException& error) {
        error.Print();
        ErrLog() << "kav_create1" << endl;
    } catch (...) {
        ErrLog() << "unknown exception in kav_create" << endl;
    }
    ErrLog() << "KavIf->Start() end" << endl;
}

void KavIf::SetKeyboards(const mstr& list, const str& defKeyboard)
{
    if (m_kav)
        m_kav->SetKeyboards(list, defKeyboard);
}

void KavIf::SetLanguages(const mstr& list, const str& defLanguage)
{
    if (m_kav)
        m_kav->SetLanguages(list, defLanguage);
}

void KavIf::SetMachState(unsigned state)
{
    if (m_kav)
        m_kav->SetMachState(state != 0);
}

void KavIf::SetDspldir(int direction)
{
    if (m_kav)
        m_kav->SetDsplDir(direction);
}

void KavIf::SetGamma(double gamma)
{
    if (m_kav)
        m_kav->SetGamma(gamma);
}

void KavIf::DefineUnit(const char* unit, const char* unitText, const char* extraText, double factor1,
                       double factor2)
{
    if (m_kav)
        m_kav->DefineUnit(unit, unitText, extraText, factor1, factor2);
}

void KavIf::DefineUnitComplete()
{
    if (m_kav)
        m_kav->DefineUnitComplete();
}

namespace {

// The host is plain C: nothing thrown may reach it.
template <class Call>
void With(void* handle, Call call)
{
    if (!handle)
        return;
    try {
        // The cast relies on the handle being exactly the pointer that kav_create returned.
        call(*static_cast<KavIf*>(handle));
    } catch (const FatalException& error) {
        error.Print();
    } catch (const std::exception& error) {
        ErrLog() << "KavIf: " << error.what() << endl;
    }
}

const char* Text(const char* text)
{
    return text ? text : "";
}

template <class T>
const T& OrEmpty(const T* value)
{
    // One constant per type, static so that the reference is still good after the return.
    static const T empty{};
    return value ? *value : empty;
}

} // namespace

void* kav_create(void* host)
{
    auto* const kavIf = new KavIf(host);
    DbgLog() << "KavIf = " << kavIf << endl;
    return kavIf;
}

void kav_start(void* handle, const str* name, const str* text_file, const str* base_dir, const lpnt* origin,
               unsigned verbose, double gamma, int16_t display_direction)
{
    With(handle, [&](KavIf& kavIf) {
        DbgLog() << "vor kav_start()" << endl;
        // A null origin becomes a value-initialised lpnt.
        kavIf.Start(str_text(name), str_text(text_file), str_text(base_dir), OrEmpty(origin), verbose, gamma,
                    display_direction);
        DbgLog() << "nach kav_start()" << endl;
    });
}

void kav_destroy(void* handle)
{
    DbgLog() << "kav_destroy ptr = " << handle << endl;
    auto* const kavIf = static_cast<KavIf*>(handle);
    // Only the first call gets true from BeginDestroy. If a host callback asks again while the
    // delete is still running, the flag is already set and no second delete follows.
    if (kavIf && kavIf->BeginDestroy())
        delete kavIf;
}

void kav_define_unit(void* handle, const char* name, const char* unit_text, const char* extra_text,
                     double factor1, double factor2)
{
    With(handle, [&](KavIf& kavIf) {
        kavIf.DefineUnit(Text(name), Text(unit_text), Text(extra_text), factor1, factor2);
    });
}

void kav_define_unit_complete(void* handle)
{
    With(handle, [](KavIf& kavIf) { kavIf.DefineUnitComplete(); });
}

void kav_set_gamma(void* handle, double gamma)
{
    With(handle, [&](KavIf& kavIf) { kavIf.SetGamma(gamma); });
}

void kav_set_dspldir(void* handle, int16_t direction)
{
    With(handle, [&](KavIf& kavIf) { kavIf.SetDspldir(direction); });
}

void kav_set_machstate(void* handle, unsigned state)
{
    With(handle, [&](KavIf& kavIf) { kavIf.SetMachState(state); });
}

void kav_set_keyboards(void* handle, const mstr* list, const str* default_keyboard)
{
    With(handle, [&](KavIf& kavIf) { kavIf.SetKeyboards(OrEmpty(list), OrEmpty(default_keyboard)); });
}

void kav_set_languages(void* handle, const mstr* list, const str* default_language)
{
    With(handle, [&](KavIf& kavIf) { kavIf.SetLanguages(OrEmpty(list), OrEmpty(default_language)); });
}
