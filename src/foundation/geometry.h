#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <type_traits>

// Positions, sizes and rectangles: in int on the screen, in double on sheets and images. Only those in int
// have a text form, such as "10,20"; only those in double compare with a tolerance.

namespace geometry {

// Holds the sum of any two numbers.
template <class Number>
using Wide = std::common_type_t<Number, std::int64_t>;

// Configured offsets may be of any size: a sum beyond the range becomes its nearest value.
template <class Number>
Number Limited(Wide<Number> value)
{
    if constexpr (std::integral<Number>)
        return static_cast<Number>(std::clamp<Wide<Number>>(value, std::numeric_limits<Number>::min(),
                                                            std::numeric_limits<Number>::max()));
    else
        return value;
}

inline bool Equal(int a, int b)
{
    return a == b;
}
bool Equal(double a, double b);

// A text without "," gives both numbers, an empty one 0 and 0.
void ReadPair(const std::string& text, int& first, int& second);
std::string PairText(int first, int second);
void ReadFour(const std::string& text, int& x, int& y, int& w, int& h);

} // namespace geometry

template <class Number>
struct BasicPoint
{
    Number x{}, y{};

    BasicPoint() = default;
    BasicPoint(Number x, Number y) : x(x), y(y) {}
    explicit BasicPoint(const std::string& text) requires std::integral<Number> { SetString(text); }

    void SetString(const std::string& text) requires std::integral<Number> { geometry::ReadPair(text, x, y); }
    std::string GetString() const requires std::integral<Number> { return geometry::PairText(x, y); }

    BasicPoint& operator+=(const BasicPoint& other)
    {
        x = geometry::Limited<Number>(geometry::Wide<Number>(x) + other.x);
        y = geometry::Limited<Number>(geometry::Wide<Number>(y) + other.y);
        return *this;
    }
    BasicPoint& operator-=(const BasicPoint& other)
    {
        x = geometry::Limited<Number>(geometry::Wide<Number>(x) - other.x);
        y = geometry::Limited<Number>(geometry::Wide<Number>(y) - other.y);
        return *this;
    }
    bool operator==(const BasicPoint& other) const
    {
        return geometry::Equal(x, other.x) && geometry::Equal(y, other.y);
    }
};

template <class Number>
struct BasicDim
{
    Number w{}, h{};

    BasicDim() = default;
    BasicDim(Number w, Number h) : w(w), h(h) {}
    explicit BasicDim(const std::string& text) requires std::integral<Number> { SetString(text); }

    void SetString(const std::string& text) requires std::integral<Number> { geometry::ReadPair(text, w, h); }
    std::string GetString() const requires std::integral<Number> { return geometry::PairText(w, h); }

    BasicDim& operator+=(const BasicDim& other)
    {
        w = geometry::Limited<Number>(geometry::Wide<Number>(w) + other.w);
        h = geometry::Limited<Number>(geometry::Wide<Number>(h) + other.h);
        return *this;
    }
    BasicDim& operator-=(const BasicDim& other)
    {
        w = geometry::Limited<Number>(geometry::Wide<Number>(w) - other.w);
        h = geometry::Limited<Number>(geometry::Wide<Number>(h) - other.h);
        return *this;
    }
    bool operator==(const BasicDim& other) const
    {
        return geometry::Equal(w, other.w) && geometry::Equal(h, other.h);
    }
};

// The left and top edges belong to the rectangle, the right and bottom ones don't.
template <class Number>
struct BasicRect
{
    using PointType = BasicPoint<Number>;
    using DimType = BasicDim<Number>;

    PointType pos;
    DimType dim;

    BasicRect() = default;
    BasicRect(const PointType& pos, const DimType& dim) : pos(pos), dim(dim) {}
    BasicRect(Number x, Number y, Number w, Number h) : pos(x, y), dim(w, h) {}

    // "x,y,w,h"
    explicit BasicRect(const std::string& text) requires std::integral<Number>
    {
        geometry::ReadFour(text, pos.x, pos.y, dim.w, dim.h);
    }
    BasicRect(const std::string& posText, const std::string& dimText) requires std::integral<Number>
        : pos(posText), dim(dimText)
    {
    }

    std::string GetString() const requires std::integral<Number>
    {
        return GetPosString() + ',' + GetDimString();
    }
    std::string GetPosString() const requires std::integral<Number> { return pos.GetString(); }
    std::string GetDimString() const requires std::integral<Number> { return dim.GetString(); }
    void SetPosString(const std::string& text) requires std::integral<Number> { pos.SetString(text); }
    void SetDimString(const std::string& text) requires std::integral<Number> { dim.SetString(text); }
    void AddPos(const std::string& text) requires std::integral<Number> { pos += PointType(text); }
    void SubPos(const std::string& text) requires std::integral<Number> { pos -= PointType(text); }
    void AddDim(const std::string& text) requires std::integral<Number> { dim += DimType(text); }
    void SubDim(const std::string& text) requires std::integral<Number> { dim -= DimType(text); }

    void Shift(const PointType& by) { pos += by; }

    PointType GetCenter() const
    {
        PointType centre = pos;
        return centre += PointType(dim.w / 2, dim.h / 2);
    }

    bool isInsideX(Number x) const { return pos.x <= x && x < geometry::Wide<Number>(pos.x) + dim.w; }
    bool isInsideY(Number y) const { return pos.y <= y && y < geometry::Wide<Number>(pos.y) + dim.h; }
    bool isInside(const PointType& point) const { return isInsideX(point.x) && isInsideY(point.y); }

    BasicRect& operator+=(const BasicRect& other)
    {
        pos += other.pos;
        dim += other.dim;
        return *this;
    }
    BasicRect& operator-=(const BasicRect& other)
    {
        pos -= other.pos;
        dim -= other.dim;
        return *this;
    }
    bool operator==(const BasicRect&) const = default;
};

using Point = BasicPoint<int>;
using Dim = BasicDim<int>;
using Rect = BasicRect<int>;
using PointD = BasicPoint<double>;
using DimD = BasicDim<double>;
using RectD = BasicRect<double>;

// How a window shows a part of a picture that is as large as the window: enlarged at most five times, or
// reduced, and in the middle.
struct Zoom
{
    Rect source;  // the part that is shown. Without one the window stays empty.
    Dim target;   // its size in the window
    Point offset; // its place there, below 0 if it is cut at both edges
    double factorX = 1, factorY = 1;

    // The picture's coordinate at a coordinate of the window, which is so wide or high.
    double TransformX(double x, int windowWidth) const;
    double TransformY(double y, int windowHeight) const;
};

// The longer side of the wanted part fills the window. A part without area is the whole picture.
Zoom CalcZoom(const Dim& window, const Rect& wanted);
