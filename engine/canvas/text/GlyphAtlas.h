// The pictures of all characters that canvases show, on shared textures.
#pragma once

#include <cstdint>

#include "engine/canvas/text/Font.h"
#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

class GlyphAtlas {
public:
    struct Entry {
        Ref<Texture> page; // white, with the glyph as alpha; none for a character without a picture, such as a space
        Rect uv;
        Rect place; // relative to the character's start on the base line, for font size 1
    };

    // Draws the glyph if it is new, for a font size of this many pixels.
    static const Entry& Find(const Font& font, char32_t character, FontStyle style, float pixels);

    // When the atlas is full it starts again with a new generation. Entries of an older generation are valid only until
    // the end of the frame.
    static uint32_t generation();
};

} // namespace Engine
