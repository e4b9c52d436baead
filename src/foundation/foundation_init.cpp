#include "foundation/foundation_init.h"

#include "foundation/cb_server.h"
#include "foundation/color_mng.h"
#include "foundation/font_mng.h"
#include "foundation/iconpool.h"
#include "foundation/logger.h"
#include "foundation/rcrd_rdr.h"
#include "foundation/text_mng.h"

#include <algorithm>
#include <iterator>

namespace {

struct Class
{
    void (*init)();
    void (*deinit)();
};

constexpr Class kClasses[] = {
    {Iconpool::ClassInit, Iconpool::ClassDeinit},
    {Stylepool::ClassInit, Stylepool::ClassDeinit},
    {ColorMng::ClassInit, ColorMng::ClassDeinit},
    {FontMng::ClassInit, FontMng::ClassDeinit},
    {TextManager::ClassInit, TextManager::ClassDeinit},
    {MrcrdReaderFactory::ClassInit, MrcrdReaderFactory::ClassDeinit},
    {EventLogger::ClassInit, EventLogger::ClassDeinit},
};

} // namespace

void FoundationInit()
{
    for (const Class& entry : kClasses)
        entry.init();
}

void FoundationDeinit()
{
    std::for_each(std::rbegin(kClasses), std::rend(kClasses), [](const Class& entry) { entry.deinit(); });
    DbgLog().Enable(false);
}
