// A few large textures that painted pictures share, so that a canvas draws many of them in one go.
#pragma once

#include <optional>

#include "engine/math/Rect.h"
#include "engine/picture/materials/Texture.h"
#include "engine/picture/painting/Bitmap.h"

namespace Engine::PictureAtlas {

struct Entry {
    Ref<Texture> page;
    Rect area; // in pixels of the page
};

// Adds a picture for as long as the program runs. One that is larger than a page gets a texture of its own.
Entry Add(Bitmap picture);

// The part of an area in which a texture has visible pixels; none if all are clear. Both are in texture coordinates.
// Pictures are often clear around what they show, and to draw that costs as much as the rest. For textures that aren't
// pages the part is the whole area.
std::optional<Rect> VisiblePart(const Texture& texture, const Rect& area);

// Making a new page takes as long as painting several pictures. Callers can do it in advance, in a frame of its own.
bool hasRoom(); // for all but the largest pictures
void MakeRoom();

} // namespace Engine::PictureAtlas
