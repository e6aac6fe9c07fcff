// Shows a sprite in the scene, facing back along its object's z axis.
#pragma once

#include "engine/picture/materials/Sprite.h"
#include "engine/picture/renderers/Renderer.h"

namespace Engine {

class SpriteRenderer : public Renderer {
public:
    Color color = Color::White;

    const Ref<Sprite>& sprite() const { return sprite_; }
    void setSprite(const Ref<Sprite>& sprite) { sprite_ = sprite; }

    std::optional<Box> bounds() const override;

private:
    bool flows() const override { return true; } // the sprite's size may change

    Ref<Sprite> sprite_;
};

} // namespace Engine
