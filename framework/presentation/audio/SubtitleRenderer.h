// The base class of components that display subtitles.
#pragma once

#include "engine/developer/DeveloperStyle.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

class SubtitleRenderer : public DynamicBehaviour {
public:
    // The common style. Of the alignment only left, centre or right matters.
    Engine::Color fontColor = Engine::Color::White;
    Engine::FontStyle fontStyle = Engine::FontStyle::Normal;
    Engine::Alignment alignment = Engine::Alignment::LowerCenter;

    // Shows a text for so many seconds and replaces the previous one.
    void ShowTitle(const std::string& text, float duration);
    virtual void ShowTitle(const std::string& text, float duration, const Engine::Color& color,
                           Engine::FontStyle fontStyle, Engine::Alignment alignment) = 0;
};

// Shows subtitles at the bottom of the developer screen. The font's size depends on the screen's size.
class SubRendererOnGUI : public SubtitleRenderer {
public:
    int guiDepth = 15;
    Engine::Ref<Engine::Font> font;
    float fontSizeFactor = 0.24f; // multiplies a tenth of the sum of the screen's width and height
    Engine::Padding screenBorder; // pixels

    using SubtitleRenderer::ShowTitle;
    void ShowTitle(const std::string& text, float duration, const Engine::Color& color, Engine::FontStyle fontStyle,
                   Engine::Alignment alignment) override;

    void DeveloperStep() override;

private:
    TimeWatch showWatch_;
    std::string text_;
    Engine::DeveloperStyle style_;
    ScreenSizeChange screenSizeChange_;
};

} // namespace Olvex::Framework
