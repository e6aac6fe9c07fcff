// Holds the game while the player looks at something else.
#pragma once

#include <optional>

#include "engine/sound/Sound.h"
#include "engine/time/Time.h"

namespace Olvex::Advertisement {

// From here until it ends or goes, game time stands still and nothing sounds. Then both are as they were before.
class StillGame {
public:
    StillGame() : timeScale_(Engine::Time::scale()), volume_(Engine::Sound::volume()) {
        Engine::Time::setScale(0);
        Engine::Sound::setVolume(0);
    }
    StillGame(const StillGame&) = delete;
    ~StillGame() { End(); }

    void End() {
        if (isOver_) return;
        isOver_ = true;
        Engine::Time::setScale(timeScale_);
        Engine::Sound::setVolume(volume_);
    }

private:
    float timeScale_;
    float volume_;
    bool isOver_ = false;
};

} // namespace Olvex::Advertisement
