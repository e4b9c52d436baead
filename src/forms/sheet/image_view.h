#pragma once

#include "forms/sheet/lrect.h"
#include "zeq/image.h"

// A part of the machine's image. It stays the same part when the image comes in another resolution, or turned
// for an operator on the other side.
class ImagePart
{
public:
    ImagePart() = default; // the whole image
    // Chosen on an image of this size, which may have been turned.
    ImagePart(const Lrect& part, const Dim& image, bool isTurned = false);

    bool IsWhole() const { return m_part.IsEmpty(); }
    const Dim& GetImage() const { return m_image; }
    Lrect On(const Dim& image, bool isTurned) const; // empty for the whole

private:
    Lrect m_part; // as the machine has it
    Dim m_image;
};

// The same place on an image that is turned, or turned back.
Lrect Turned(const Lrect& part, const Dim& image);

// From an image of the machine to the picture on a widget, and from a place on the widget back to the image.
// The picture shows the whole image or, enlarged, a window of it.
class ImageView
{
public:
    // What becomes of a window that reaches beyond the image.
    enum AtEdge { Cut, Move };

    // Pictures are sharpened when they are enlarged.
    explicit ImageView(AtEdge atEdge, int sharpenLevel = 40) : m_atEdge(atEdge), m_sharpenLevel(sharpenLevel)
    {
    }

    void SetSharpenLevel(int level) { m_sharpenLevel = level; }
    // The picture always fills the widget, but for an outline: items lie on it. Otherwise a small image isn't
    // enlarged.
    void SetFilling(bool isFilling) { m_isFilling = isFilling; }

    // What to show. False when nothing can be seen.
    bool Plan(const Dim& canvas, const Dim& image, const ImagePart& zoom, bool isTurned = false);
    // The planned part of the image, which has moved so many pixels to the left, and upwards around the
    // printing cylinder. What moves in from the right or left is black.
    void Draw(const image& from, const Point& shift, image& picture);

    const Lrect& GetWindow() const { return m_window; } // in pixels of the image
    const Dim& GetSize() const { return m_size; }       // of the picture
    PointD GetFactor() const;                           // how many times the window fits into the image

    // The part of the image under a rectangle whose sides are shares of the picture. At least one pixel
    // each way, and empty beside the image.
    Lrect ToImage(const drect& shares) const;

private:
    const AtEdge m_atEdge;
    int m_sharpenLevel;
    bool m_isFilling = false;
    Dim m_image;
    Lrect m_window;
    Dim m_size;
    image m_part, m_sharp; // kept: fresh memory takes longer than the work on it
};

// The same for a picture that isn't enlarged.
void ShiftImage(const image& from, const Lrect& window, const Point& shift, image& to);

// The bits of ImageConvert::convertImage for a word of the configuration, such as "gamma".
int GetImageConversion(const std::string& word);
