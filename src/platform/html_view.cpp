#include "platform/html_view.h"

#include "foundation/gif_check.h"
#include "foundation/image_reader.h"
#include "foundation/logger.h"

#include <wx/imagpng.h>
#include <wx/mstream.h>
#include <wx/regex.h>

#include <clocale>
#include <memory>
#include <string>

namespace {

// The toolkit makes a cell for each that a span covers: a slip in the number stops it, or takes all memory.
// It may also take a number far below 0 for a large one. It skips the blanks of all alphabets, and entities
// may stand for digits.
wxString LimitSpans(wxString page)
{
    const wxRegEx wide(
        R"((*UCP)((?:col|row)span\s*=\s*+["']?\s*)(?:\+?0*[1-9]\d{2,}|-\d{9,}|[-+\d]*&[^\s"'>]*))",
        wxRE_ADVANCED | wxRE_ICASE);
    wide.ReplaceAll(&page, R"(\1+100)");
    return page;
}

// The toolkit's own asks for a new block at each writing, which a large picture makes thousands of times.
class StringStream : public wxOutputStream
{
public:
    std::string text;

private:
    size_t OnSysWrite(const void* bytes, size_t count) override
    {
        text.append(static_cast<const char*>(bytes), count);
        return count;
    }
};

// The toolkit knows attributes by their capitals, and in a Turkish program that of "i" is another letter.
locale_t UsePlainLocale()
{
    static const locale_t plain = newlocale(LC_ALL_MASK, "C.UTF-8", nullptr);
    return uselocale(plain);
}

class HtmlParser : public wxHtmlWinParser
{
public:
    using wxHtmlWinParser::wxHtmlWinParser;

    void InitParser(const wxString& source) override
    {
        m_locale = UsePlainLocale();
        wxHtmlWinParser::InitParser(LimitSpans(source));
    }

    void DoneParser() override
    {
        wxHtmlWinParser::DoneParser();
        uselocale(m_locale);
    }

    // The toolkit gets a picture as a new PNG, whatever the file holds, unless it moves.
    wxFSFile* OpenURL(wxHtmlURLType type, const wxString& url) const override
    {
        std::unique_ptr<wxFSFile> file(wxHtmlWinParser::OpenURL(type, url));
        if (!file || type != wxHTML_URL_IMAGE)
            return file.release();
        StringStream content, png;
        file->GetStream()->Read(content);
        if (IsSoundAnimation(content.text))
            return NewFile(content.text, "picture.gif", "image/gif", *file);
        wxImage image;
        if (!ReadPicture(content.text, image)) {
            ErrLog() << "HtmlView: no picture can be read from " << url.utf8_string() << endl;
            return nullptr;
        }
        // What serves the compression alone would take most of the time.
        constexpr int kNoFilter = 8; // of libpng
        image.SetOption(wxIMAGE_OPTION_PNG_COMPRESSION_LEVEL, 0);
        image.SetOption(wxIMAGE_OPTION_PNG_FILTER, kNoFilter);
        wxPNGHandler().SaveFile(&image, png, false);
        return NewFile(png.text, "picture.png", "image/png", *file);
    }

private:
    // The toolkit plays what is called .gif.
    static wxFSFile* NewFile(const std::string& bytes, const char* name, const char* type,
                             const wxFSFile& source)
    {
        wxMemoryInputStream content(bytes.data(), bytes.size());
        return new wxFSFile(new wxMemoryInputStream(content), name, type, "", source.GetModificationTime());
    }

    locale_t m_locale = nullptr; // in force before
};

} // namespace

HtmlView::HtmlView(wxWindow* parent, const wxPoint& position, long style)
    : wxHtmlWindow(parent, wxID_ANY, position, wxDefaultSize, style)
{
    delete m_Parser;
    m_Parser = new HtmlParser(this);
    m_Parser->SetFS(m_FS);
}

// A page tells its encoding in an attribute, which the toolkit reads with a parser of its own.
bool HtmlView::LoadPage(const wxString& location)
{
    const locale_t before = UsePlainLocale();
    const bool isLoaded = wxHtmlWindow::LoadPage(location);
    uselocale(before);
    return isLoaded;
}
