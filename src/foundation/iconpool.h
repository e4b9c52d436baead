#pragma once

#include "foundation/name_map.h"

#include <memory>
#include <string>

class TRV_Image_t;
class wxImage;

// A named image that comes from a file.
class TRVImage
{
public:
    virtual ~TRVImage();
    TRVImage(const TRVImage&) = delete;
    TRVImage& operator=(const TRVImage&) = delete;

    virtual bool Load(const std::string& file) = 0;
    virtual std::string GetFileName() const = 0;

    const wxImage* GetImage() const { return m_image.get(); } // null until loaded

protected:
    TRVImage();

    std::unique_ptr<wxImage> m_image;
};

// An image from a Windows bitmap file. White is transparent.
class Icon : public TRVImage
{
public:
    bool Load(const std::string& file) override;
    std::string GetFileName() const override { return m_file; }

private:
    std::string m_file;
};

// The images that the configuration names. They are loaded when they are defined and stay until the pool
// goes.
class Iconpool
{
public:
    static void ClassInit();
    static void ClassDeinit();

    // False when the file can't be loaded. A name that is taken keeps its image, which counts as success.
    bool AddValue(const std::string& name, const std::string& file);
    // Never null: an unknown name gives "IconpoolMissingIcon", an empty one "SystemEmpty", and where that is
    // not defined the default image. The pool keeps the image.
    const wxImage* GetIcon(const std::string& name) const;
    // Empty for an unknown name.
    std::string GetFileName(const std::string& name) const;
    void QueryIconList(ListRdr<std::string>& list) const;

private:
    static std::unique_ptr<TRV_Image_t> pDefaultImage; // made on first use: the toolkit can't make it earlier

    NameMap<std::unique_ptr<TRVImage>> m_icons;
};

extern Iconpool* pTheIconpool; // null before ClassInit and after ClassDeinit

// Fills the pool from the entries NAME = FILE of an icon list, with FILE relative to baseDir, which ends with
// "/", and gives it to DtIcon. The first image that can't be loaded ends the reading with false, and DtIcon
// then has no pool. Throws what the configuration reader throws.
bool InitIconpool(const std::string& baseDir, const std::string& iconList);

// Like the icon pool, for the images of styles. No configuration fills it.
class Stylepool
{
public:
    static void ClassInit();
    static void ClassDeinit();

    bool AddValue(const std::string& name, const std::string& file);
    // No style has an image: always null.
    const wxImage* GetIcon(const std::string& name, int a, int b, int c) const;
    void QueryStyleList(ListRdr<std::string>& list) const;

private:
    NameMap<std::unique_ptr<TRVImage>> m_styles;
};

extern Stylepool* pTheStylepool; // null before ClassInit and after ClassDeinit
