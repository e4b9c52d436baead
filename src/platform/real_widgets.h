#pragma once

class RealWidgetBase;
class WidgetBase;

// How the platform half of each widget class is made. The list of all classes joins them with the classes'
// descriptions; nobody else needs to know a half by its type.

struct RealContainer
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealWindow
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealLabel
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealButton
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealFlashButton
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealImageLabel
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealItemPainter
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealSheetDisplay
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealKey
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealDisplay
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealLine
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealTab
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealShade
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealMonitorButton
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealResultBar
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealCiPrint
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealRegMark
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealHtml
{
    static RealWidgetBase* create(WidgetBase* widget);
};

struct RealTooltip
{
    static RealWidgetBase* create(WidgetBase* widget);
};

// For root widgets: their window is given to them.
struct RealRoot
{
    static RealWidgetBase* create(WidgetBase* widget);
};
