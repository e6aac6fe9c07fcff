/*
 * Keeps one subtitle with its style and a timer, and draws it in each developer step until the
 * timer is over. The short ShowTitle passes the component's own style to the full one. That one
 * stores what DeveloperStep later reads.
 */
#include "framework/presentation/audio/SubtitleRenderer.h"

#include "engine/developer/DeveloperControls.h"
#include "engine/math/Round.h"
#include "engine/picture/Display.h"

namespace Olvex::Framework {

using namespace Engine;

namespace {

// Relies on the enum listing left, centre and right in turn: value 4 gives 4 % 3 = 1, LowerCenter.
Alignment AtBottom(Alignment alignment) {
    constexpr Alignment Sides[] = {Alignment::LowerLeft, Alignment::LowerCenter, Alignment::LowerRight};
    return Sides[static_cast<size_t>(alignment) % std::size(Sides)];
}

} // namespace

void SubtitleRenderer::ShowTitle(const std::string& text, float duration) {
    ShowTitle(text, duration, fontColor, fontStyle, alignment);
}

void SubRendererOnGUI::ShowTitle(const std::string& text, float duration, const Color& color, FontStyle fontStyle,
                                 Alignment alignment) {
    // An empty text leaves the previous subtitle and its time as they are.
    if (text.empty()) return;
    text_ = text;
    style_.normal.text = color;
    style_.fontStyle = fontStyle;
    style_.font = font;
    style_.alignment = AtBottom(alignment);
    // A new fontSizeFactor takes effect only after the screen's size has changed. With 0.24, 1920
    // x 1080 gives 0.24 * 3000 * 0.1 = 72.
    if (screenSizeChange_.IsChanged()) {
        const auto size = static_cast<float>(screenSizeChange_.width() + screenSizeChange_.height());
        style_.fontSize = Round::Down(fontSizeFactor * size * 0.1f);
    }
    showWatch_.Begin(duration);
}

void SubRendererOnGUI::DeveloperStep() {
    if (!showWatch_.isEnabledButNotOver()) return;
    DeveloperScreen::setDepth(guiDepth);
    const auto [left, right, top, bottom] = screenBorder;
    const Vector2 size = Display::area().size();
    const Rect place(static_cast<float>(left), static_cast<float>(top), size.x - static_cast<float>(left + right),
                     size.y - static_cast<float>(top + bottom));
    DeveloperControls::Label(place, {text_}, &style_);
}

} // namespace Olvex::Framework
