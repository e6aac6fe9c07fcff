/*
 * Measures the sprite's box in the world.
 */
#include "engine/picture/renderers/SpriteRenderer.h"

#include "engine/objects/Object.h"

namespace Engine {

std::optional<Box> SpriteRenderer::bounds() const {
    if (!sprite_ || (!sprite_->texture && !sprite_->unpainted())) return std::nullopt;
    const Vector2 size = sprite_->size();
    // Puts the pivot at the object's origin: a pivot of (0.5, 0) and a size of 2 by 4 give the
    // center (0, 2, 0).
    const Vector3 center((0.5f - sprite_->pivot.x) * size.x, (0.5f - sprite_->pivot.y) * size.y, 0);
    return Box(center, Vector3(size)).Transformed(place().toWorld());
}

} // namespace Engine
