// How the controls of developer screens look.
#pragma once

#include "engine/canvas/Layout.h"
#include "engine/storage/Asset.h"

namespace Engine {

struct ControlStyle {
    int fontSize = 0;      // 0: that of the font
    float fixedWidth = 0;  // pixels; 0: as its place is
    float fixedHeight = 0; // the same
    Padding overflow;      // how far it is drawn beyond its place
};

class DeveloperSkin : public Asset {
public:
    ControlStyle box, button, toggle, label, textField, textArea;
    ControlStyle horizontalSlider, horizontalSliderThumb, verticalSlider, verticalSliderThumb;
    ControlStyle horizontalScrollbar, verticalScrollbar;
};

} // namespace Engine
