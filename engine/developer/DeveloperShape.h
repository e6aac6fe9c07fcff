// One shape that was drawn on the developer screen.
#pragma once

#include <optional>
#include <string>

#include "engine/canvas/layout/Layout.h"
#include "engine/canvas/text/Font.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

class CanvasPen;
class TextBlock;
struct DeveloperStyle;

struct DeveloperShape {
    Rect place;               // all positions here have y pointing down
    Matrix4 toScreen;         // from its units to pixels from the top left
    std::optional<Rect> clip; // in pixels of the screen; nothing outside it is drawn
    Color color;
    int depth = 0;    // lower ones lie in front
    size_t order = 0; // of drawing: of two with the same depth, the later one lies in front

    // A part of a texture, or a plain rectangle without one...
    Ref<Texture> texture;
    Rect uv{0, 0, 1, 1}; // from the texture's bottom left
    bool solid = false;  // ignores the texture's alpha

    // ... or a text.
    std::string text;
    Ref<Font> font; // none: the default font
    FontStyle fontStyle = FontStyle::Normal;
    int fontSize = 0;
    Alignment alignment = Alignment::UpperLeft;
    bool wraps = false;

    void Write(std::string_view newText, const DeveloperStyle& style); // sets the text, with the style's font
    // Lays out the text in `place`, with y pointing up.
    void SetText(TextBlock& block) const;
    void Draw(CanvasPen& pen) const; // in pixels of the screen from the bottom left
};

} // namespace Engine
