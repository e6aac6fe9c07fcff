/*
 * Gives the clip to the movie player and ties playback to the page being enabled; without a player
 * nothing happens.
 */
#include "framework/core/scenes/SplashVideo.h"

#include "engine/picture/MoviePlayer.h"

namespace Olvex::Framework {

void SplashVideo::Created() {
    player_ = Find<Engine::MoviePlayer>();
    if (!player_) return;
    player_->playsAtStart = false;
    player_->movie = clip;
}

void SplashVideo::Enabled() {
    if (player_) player_->Play();
}

void SplashVideo::Disabled() {
    if (player_) player_->Stop();
}

} // namespace Olvex::Framework
