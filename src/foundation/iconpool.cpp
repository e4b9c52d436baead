#include "foundation/iconpool.h"

#include "foundation/cfg_rdr.h"
#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/wxplatform.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <wx/imagbmp.h>
#include <wx/log.h>
#include <wx/mstream.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <sstream>

Iconpool* pTheIconpool = nullptr;
Stylepool* pTheStylepool = nullptr;
std::unique_ptr<TRV_Image_t> Iconpool::pDefaultImage;

namespace {

using ImageMap = NameMap<std::unique_ptr<TRVImage>>;

bool AddImage(ImageMap& images, const char* pool, const std::string& name, const std::string& file)
{
    if (images.contains(name)) {
        ErrLog() << pool << "::Init(" << name << ") ignored - Icon already defined" << endl;
        return true;
    }
    auto icon = std::make_unique<Icon>();
    if (!icon->Load(file))
        return false;
    images.emplace(name, std::move(icon));
    return true;
}

// Reads any Windows bitmap but those of 16 bits a pixel or more, whose transparency it loses.
bool ReadWithGdk(const std::string& bytes, wxImage& image)
{
    const std::unique_ptr<GdkPixbufLoader, void (*)(void*)> loader(
        gdk_pixbuf_loader_new_with_type("bmp", nullptr), g_object_unref);
    if (!loader)
        return false;
    const bool written = gdk_pixbuf_loader_write(loader.get(), reinterpret_cast<const guchar*>(bytes.data()),
                                                 bytes.size(), nullptr);
    const bool closed = gdk_pixbuf_loader_close(loader.get(), nullptr);
    const GdkPixbuf* picture = gdk_pixbuf_loader_get_pixbuf(loader.get());
    if (!written || !closed || !picture)
        return false;

    const int width = gdk_pixbuf_get_width(picture), height = gdk_pixbuf_get_height(picture);
    const int channels = gdk_pixbuf_get_n_channels(picture);
    if (!image.Create(width, height, false))
        return false;
    unsigned char* out = image.GetData();
    for (int y = 0; y < height; ++y) {
        const guchar* in = gdk_pixbuf_read_pixels(picture) + y * gdk_pixbuf_get_rowstride(picture);
        for (int x = 0; x < width; ++x, in += channels)
            out = std::copy_n(in, 3, out);
    }
    return true;
}

// The toolkit's reader trusts the file: a wrong palette index reads, and a wrong run length writes, outside
// its memory. So it gets only what has neither, and is complete.
bool ReadBmp(const std::string& bytes, wxImage& image)
{
    const auto number = [&bytes](std::size_t position, std::size_t size) {
        std::int32_t value = 0;
        std::memcpy(&value, &bytes[position], size);
        return std::int64_t{value};
    };
    constexpr std::int64_t kFileHeader = 14, kOldHeader = 12, kHeader = 40;
    const auto size = static_cast<std::int64_t>(bytes.size());
    if (size < kFileHeader + kOldHeader)
        return false;
    const std::int64_t start = number(10, 4), header = number(14, 4);
    if (header < kOldHeader || header > size - kFileHeader)
        return false;

    const bool isOld = header < kHeader; // its numbers are shorter
    const std::int64_t width = isOld ? number(18, 2) : number(18, 4);
    const std::int64_t height = isOld ? number(20, 2) : std::abs(number(22, 4));
    const std::int64_t depth = isOld ? number(24, 2) : number(28, 2);
    const std::int64_t compression = isOld ? 0 : number(30, 4), colours = isOld ? 0 : number(46, 4);
    const bool runLengths = compression == 1 || compression == 2;
    const std::int64_t rowSize = (width * depth + 31) / 32 * 4, pixels = size - start;
    if (start < 0 || width <= 0 || height == 0 || depth == 0)
        return false;
    // Two bytes make a run of at most 255 pixels: a small file can't hold a large picture.
    if (runLengths ? height > pixels * 128 / width : height > pixels / rowSize)
        return false;
    if (isOld || runLengths || depth <= 8)
        return colours >= 0 && colours <= size / 4 && ReadWithGdk(bytes, image);
    wxMemoryInputStream input(bytes.data(), bytes.size());
    const wxLogNull quiet; // whoever loads the file reports it
    return wxBMPHandler().LoadFile(&image, input, false);
}

} // namespace

TRVImage::TRVImage() = default;
TRVImage::~TRVImage() = default;

bool Icon::Load(const std::string& file)
{
    // Read here rather than by the toolkit, which turns file names into the locale's encoding.
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream bytes;
    bytes << stream.rdbuf(); // nothing, and no exception, for a folder
    auto image = std::make_unique<wxImage>();
    if (!ReadBmp(bytes.str(), *image)) {
        ErrLog() << "Failure loading file " << file << endl;
        return false;
    }
    image->SetMaskColour(255, 255, 255);
    m_image = std::move(image);
    m_file = file;
    return true;
}

void Iconpool::ClassInit()
{
    DbgLog() << "Iconpool init" << endl;
    pTheIconpool = new Iconpool;
}

void Iconpool::ClassDeinit()
{
    DbgLog() << "Iconpool deinit" << endl;
    DtIcon::m_pIconpool = nullptr;
    delete pTheIconpool;
    pTheIconpool = nullptr;
    pDefaultImage.reset();
}

bool Iconpool::AddValue(const std::string& name, const std::string& file)
{
    return AddImage(m_icons, "Iconpool", name, file);
}

const wxImage* Iconpool::GetIcon(const std::string& name) const
{
    auto icon = name.empty() ? m_icons.end() : m_icons.find(name);
    if (icon == m_icons.end())
        icon = m_icons.find(name.empty() ? "SystemEmpty" : "IconpoolMissingIcon");
    if (icon != m_icons.end())
        return icon->second->GetImage();
    if (!pDefaultImage)
        pDefaultImage = std::make_unique<TRV_Image_t>(TRV_Font_t("Tahoma", 12));
    return pDefaultImage.get();
}

std::string Iconpool::GetFileName(const std::string& name) const
{
    const auto icon = m_icons.find(name);
    return icon == m_icons.end() ? std::string() : icon->second->GetFileName();
}

void Iconpool::QueryIconList(ListRdr<std::string>& list) const
{
    QueryNames(m_icons, list);
}

bool InitIconpool(const std::string& baseDir, const std::string& iconList)
{
    DtIcon::m_pIconpool = nullptr;
    FileReader file(iconList);
    ConfigReader reader(file);
    std::string name, value;
    while (reader.ReadNextSection(name, value))
        while (reader.ReadNextEntry(name, value))
            if (!pTheIconpool->AddValue(name, baseDir + value))
                return false;
    DtIcon::m_pIconpool = pTheIconpool;
    return true;
}

void Stylepool::ClassInit()
{
    DbgLog() << "Stylepool init" << endl;
    pTheStylepool = new Stylepool;
}

void Stylepool::ClassDeinit()
{
    DbgLog() << "Stylepool deinit" << endl;
    delete pTheStylepool;
    pTheStylepool = nullptr;
}

bool Stylepool::AddValue(const std::string& name, const std::string& file)
{
    return AddImage(m_styles, "Stylepool", name, file);
}

const wxImage* Stylepool::GetIcon(const std::string&, int, int, int) const
{
    return nullptr;
}

void Stylepool::QueryStyleList(ListRdr<std::string>& list) const
{
    QueryNames(m_styles, list);
}
