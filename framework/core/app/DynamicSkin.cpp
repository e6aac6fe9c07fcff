/*
 * Resizes the fonts, sliders and scroll bars of a developer skin when the screen size changes.
 * FrameStep derives one unit from the screen and multiplies the configured factors by it, so
 * repeated changes don't add up in the skin.
 */
#include "framework/core/app/DynamicSkin.h"

#include "engine/developer/DeveloperStyle.h"
#include "engine/math/Round.h"

namespace Olvex::Framework {

namespace {

Engine::Padding Scale(const Engine::Padding& padding, float factor) {
    const auto scale = [&](int side) { return Engine::Round::Down(static_cast<float>(side) * factor); };
    return {scale(padding.left), scale(padding.right), scale(padding.top), scale(padding.bottom)};
}

void SetSize(Engine::DeveloperStyle& style, const Engine::Vector2& size) {
    style.fixedWidth = size.x;
    style.fixedHeight = size.y;
}

} // namespace

void DynamicSkin::FrameStep() {
    if (!skin || !screen_.IsChanged()) return;
    // A screen of 1920 by 1080 gives a unit of 300, so a font factor of 0.1 becomes size 30.
    const float unit = static_cast<float>(screen_.width() + screen_.height()) * 0.1f;

    skin->box.fontSize = Engine::Round::Down(unit * boxFontSize);
    skin->button.fontSize = Engine::Round::Down(unit * buttonFontSize);
    skin->toggle.fontSize = Engine::Round::Down(unit * toggleFontSize);
    skin->label.fontSize = Engine::Round::Down(unit * labelFontSize);
    skin->textField.fontSize = Engine::Round::Down(unit * textFieldFontSize);
    skin->textArea.fontSize = Engine::Round::Down(unit * textAreaFontSize);

    // With a unit of 300 the factor is 3, so a padding side of 2 becomes 6.
    skin->horizontalSlider.overflow = Scale(horizontalSliderOverflow, unit * 0.01f);
    skin->verticalSlider.overflow = Scale(verticalSliderOverflow, unit * 0.01f);
    SetSize(skin->horizontalSliderThumb, unit * horizontalSliderThumbSize);
    SetSize(skin->verticalSliderThumb, unit * verticalSliderThumbSize);
    skin->verticalScrollbar.fixedWidth = unit * scrollbarSize.x;
    skin->horizontalScrollbar.fixedHeight = unit * scrollbarSize.y;
}

} // namespace Olvex::Framework
