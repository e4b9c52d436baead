#pragma once

#include <functional>
#include <span>
#include <string>
#include <utility>

#include "widget/widget_props.h"

// A composite widget shows another colour while the operator keeps one of its parts pressed for long. The
// parts' callbacks switch it on and off.
class LongPressHighlight
{
public:
    // What the parts have to report.
    static constexpr std::span<const CbDef> kCallbacks = std::span(kPressCallbacks).first<6>();
    static_assert(kPressCallbacks[6] == CbGuiRepeated);

    // paint gives the parts a fill colour.
    explicit LongPressHighlight(std::function<void(const std::string& color)> paint)
        : m_paint(std::move(paint))
    {
    }

    // False during a highlight: the colour is shown when it ends.
    bool SetFillColor(const std::string& color)
    {
        m_fillColor = color;
        if (!m_on)
            m_paint(color);
        return !m_on;
    }

    // True for the callbacks that the composite raises as its own.
    bool PartCallback(const std::string& event)
    {
        if (event == nCBPressedLong) {
            m_on = true;
            m_paint("ColButtonSelected2");
        } else if (event != nCBPressed) {
            End();
        }
        return event == nCBPressed || event == nCBPressedLong || event == nCBActivated;
    }

    // A part that is taken down reports no release.
    void End()
    {
        if (std::exchange(m_on, false))
            m_paint(m_fillColor);
    }

private:
    std::function<void(const std::string&)> m_paint;
    std::string m_fillColor;
    bool m_on = false;
};
