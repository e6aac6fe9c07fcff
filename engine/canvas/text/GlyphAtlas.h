// The pictures of all characters that canvases show, on textures that they share.
#pragma once

#include <cstdint>

#include "engine/canvas/text/Font.h"
#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

class GlyphAtlas {
public:
    struct Entry {
        Ref<Texture> page; // white, covered by its alpha; none when there is nothing to see
        Rect uv;
        Rect place; // from where the character begins, in parts of the font size
    };

    // Drawn when it is first asked for, as sharp as so many pixels a line allow.
    static const Entry& Find(const Font& font, char32_t character, FontStyle style, float pixels);

    // When there is no more room the atlas starts afresh: what was made with another generation holds for this frame
    // only.
    static uint32_t generation();
};

} // namespace Engine
