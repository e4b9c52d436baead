#include "foundation/iconpool.h"

#include "foundation/cfg_rdr.h"
#include "foundation/data_typ.h"
#include "foundation/image_reader.h"
#include "foundation/logger.h"
#include "foundation/wxplatform.h"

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
