// A picture from a file that a view shows, and that goes with it.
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

    void Take(const Engine::Ref<Engine::Texture>& picture); // in place of the last one; none shows nothing
    void Clear();
    const Engine::Ref<Engine::Sprite>& sprite() const { return sprite_; } // or none

private:
    Engine::Ref<Engine::Texture> texture_;
    Engine::Ref<Engine::Sprite> sprite_;
};

} // namespace Olvex::Advertisement
