// What subtitles are shown with.
#pragma once

#include "engine/developer/DeveloperStyle.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

class SubtitleRenderer : public DynamicBehaviour {
public:
    // The common style. Of the alignment only the side counts.
    Engine::Color fontColor = Engine::Color::White;
    Engine::FontStyle fontStyle = Engine::FontStyle::Normal;
    Engine::Alignment alignment = Engine::Alignment::LowerCenter;

    // For so many seconds, in place of the one before.
    void ShowTitle(const std::string& text, float duration);
    virtual void ShowTitle(const std::string& text, float duration, const Engine::Color& color,
                           Engine::FontStyle fontStyle, Engine::Alignment alignment) = 0;
};

// Along the bottom of the developer screen, in letters that go with the screen's size.
class SubRendererOnGUI : public SubtitleRenderer {
public:
    int guiDepth = 15;
    Engine::Ref<Engine::Font> font;
    float fontSizeFactor = 0.24f; // of a tenth of the screen's width and height together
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
