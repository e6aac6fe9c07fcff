/*
 * Gives a new skin its plain colours by filling in a few styles and copying them to related ones.
 * A copy takes over what its source holds at that moment, so the order of the assignments matters.
 */
#include "engine/developer/DeveloperStyle.h"

namespace Engine {

DeveloperSkin::DeveloperSkin() {
    const auto grey = [](float brightness, float alpha = 0.8f) {
        return DeveloperStyle::Look{Color::White, {brightness, brightness, brightness, alpha}, nullptr};
    };
    const Padding inset{4, 4, 2, 2};
    // Black with the default alpha of 0.8, so the scene still shows through a little.
    box.normal = box.hover = box.active = box.on = grey(0);
    box.alignment = Alignment::UpperCenter;
    box.padding = inset;
    label.alignment = Alignment::UpperLeft;
    label.wraps = true;

    button.normal = grey(0.25f);
    button.hover = grey(0.35f);
    button.active = button.on = grey(0.5f);
    button.padding = inset;
    toggle = button;
    toggle.alignment = Alignment::MiddleLeft;

    textField.normal = textField.hover = grey(0.1f);
    textField.active = textField.on = grey(0.15f);
    textField.alignment = Alignment::MiddleLeft;
    textField.padding = inset;
    textArea = textField;
    textArea.alignment = Alignment::UpperLeft;
    textArea.wraps = true;
    window = box;

    horizontalSlider = verticalSlider = horizontalScrollbar = verticalScrollbar = textField;
    horizontalSliderThumb = button;
    horizontalSliderThumb.normal = grey(0.6f);
    horizontalSliderThumb.hover = grey(0.7f);
    horizontalSliderThumb.active = grey(0.9f);
    // These copies come before the fixed sizes are set, so the 12 pixels of one slider thumb's
    // width don't reach the others.
    verticalSliderThumb = horizontalScrollbarThumb = verticalScrollbarThumb = horizontalSliderThumb;
    horizontalSliderThumb.fixedWidth = verticalSliderThumb.fixedHeight = 12;
    horizontalScrollbar.fixedHeight = verticalScrollbar.fixedWidth = 16;
}

} // namespace Engine
