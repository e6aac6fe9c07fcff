// What the controls of the developer screen look like.
#pragma once

#include <string>

#include "engine/canvas/layout/Layout.h"
#include "engine/canvas/text/Font.h"
#include "engine/math/Color.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

struct DeveloperContent {
    std::string text;
    Ref<Texture> picture; // before the text
    std::string tooltip;  // shown while the mouse rests over it
};

struct DeveloperStyle {
    struct Look {
        Color text = Color::White;
        Color back = Color::Clear; // multiplies the picture, if there is one
        Ref<Texture> picture;
    };
    Look normal;
    Look hover;  // the mouse is over it
    Look active; // being pressed
    Look on;     // a toggle that is on, the chosen one of several

    Ref<Font> font; // none: the default font
    FontStyle fontStyle = FontStyle::Normal;
    int fontSize = 16;
    Alignment alignment = Alignment::MiddleCenter;
    bool wraps = false;

    Padding padding;       // around the content
    Padding overflow;      // how far the background extends beyond the control
    float fixedWidth = 0;  // 0: as wide as its place
    float fixedHeight = 0; // 0: as high as its place
};

class DeveloperSkin : public Asset {
public:
    DeveloperSkin(); // plain colours

    DeveloperStyle box, label, button, toggle, textField, textArea, window;
    DeveloperStyle horizontalSlider, horizontalSliderThumb, verticalSlider, verticalSliderThumb;
    DeveloperStyle horizontalScrollbar, horizontalScrollbarThumb, verticalScrollbar, verticalScrollbarThumb;
};

} // namespace Engine
