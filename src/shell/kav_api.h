#ifndef KAV_API_H
#define KAV_API_H

/* The operator interface, as its host process sees it. All functions are called on the thread that runs the
 * graphical event loop. They report to the standard output and have no result. A null handle does nothing. */

#include <stdint.h>

#include "zeq/geometry.h"
#include "zeq/text.h"

#ifdef __cplusplus
extern "C" {
#endif

#define KAV_EXPORT __attribute__((visibility("default")))

/* Makes an instance: its main frame and its root, with nothing on the screen yet. Two at once share colours,
 * icons and texts. host is kept and never looked at. */
KAV_EXPORT void *kav_create(void *host);

/* Reads the configuration directory and shows the applications. Once for each kav_create: a second start takes
 * the running interface down.
 *   name               the first part of the names in dialog/pf.stg, "panel" in the example. With another one no
 *                      form finds its widgets: a stop key looks ready and does nothing. The output then has a
 *                      line "PfSocketReg::GetSocket(...) failure - not found" for each
 *   text_file          relative to the directory
 *   origin             is added to each "AN_POS" that an application gets. One without stays where it is
 *   verbose            1: the debug log is written
 *   display_direction  1 is normal, -1 turned */
KAV_EXPORT void kav_start(void *handle, const str *name, const str *text_file, const str *base_dir,
                          const lpnt *origin, unsigned verbose, double gamma, int16_t display_direction);

/* Takes everything down, whatever is open. The handle must not be used afterwards. No handler of an event that one
 * of the interface's own windows got may call it: the toolkit still needs that window. Let the event end first
 * (wxEvtHandler::CallAfter). An event filter of the application is such a handler, too, and so is whatever shows
 * the standard output in a window of the host: a line may come from the middle of a form.
 *
 * A key that is held counts as let go. The machine has up to a second to answer that and what the operator has
 * confirmed last. The host's own callbacks of the machine layer may come meanwhile: a second call from there does
 * nothing. One of them may also make the first call, but no answer comes then: a machine that runs while a key is
 * held would go on. */
KAV_EXPORT void kav_destroy(void *handle);

/* Forms know the unit by its name. unit_text is what the operator reads: a name in the text file, or the text
 * itself behind a "\". extra_text is the mask of its numbers, such as 99.9. A value in the unit, times factor1,
 * divided by factor2, is the value in the machine's base unit. */
KAV_EXPORT void kav_define_unit(void *handle, const char *name, const char *unit_text, const char *extra_text,
                                double factor1, double factor2);
KAV_EXPORT void kav_define_unit_complete(void *handle);

KAV_EXPORT void kav_set_gamma(void *handle, double gamma);
KAV_EXPORT void kav_set_dspldir(void *handle, int16_t direction);
/* 0: the machine stands, any other number: it runs. While it runs, an outside screen saver keeps those screens lit
 * that follow it (S_MACH_ON). It counts as running until the host says otherwise. */
KAV_EXPORT void kav_set_machstate(void *handle, unsigned state);
/* The languages that the operator can choose for the text keyboard. Each names a folder with its layout. */
KAV_EXPORT void kav_set_languages(void *handle, const mstr *list, const str *default_language);
/* Names of keyboards, kept for controls that ask for them. None of the present ones does: the text keyboard has its
 * layouts from kav_set_languages. */
KAV_EXPORT void kav_set_keyboards(void *handle, const mstr *list, const str *default_keyboard);

#ifdef __cplusplus
}
#endif

#endif
