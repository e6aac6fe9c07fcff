// Pauses and mutes the game while the player looks at something else.
#pragma once

#include <optional>

#include "engine/sound/Sound.h"
#include "engine/time/Time.h"

namespace Olvex::Advertisement {

// Pauses and mutes from its construction until End or its destruction, and then restores the time scale and volume.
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
