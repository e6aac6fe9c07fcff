// The picture of an item.
#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Game {

// The catalogue only names its pictures, so that none is painted before a screen needs it.
struct Icon {
    std::string asset; // "{0}" at its end is replaced by the colour of the player's hair

    Engine::Ref<Engine::Sprite> Load() const; // none when there is no such picture
};

} // namespace Olvex::Game
