// Owns the texture and sprite of a picture that a view shows, and unloads them with the view.
#pragma once

#include "engine/base/Ref.h"

namespace Engine {
class Sprite;
class Texture;
} // namespace Engine

namespace Olvex::Advertisement {

class ShownPicture {
public:
    ShownPicture() = default;
    ShownPicture(const ShownPicture&) = delete;
    ShownPicture& operator=(const ShownPicture&) = delete;
    ~ShownPicture() { Clear(); }

    void Take(const Engine::Ref<Engine::Texture>& picture); // replaces the last picture; a missing one clears it
    void Clear();
    const Engine::Ref<Engine::Sprite>& sprite() const { return sprite_; } // may be missing

private:
    Engine::Ref<Engine::Texture> texture_;
    Engine::Ref<Engine::Sprite> sprite_;
};

} // namespace Olvex::Advertisement
