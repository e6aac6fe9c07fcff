#include "engine/picture/MoviePlayer.h"

#include "engine/time/Time.h"

namespace Engine {

void MoviePlayer::Play() { startedAt_ = Time::exactRealNow(); }
void MoviePlayer::Stop() { startedAt_ = -1.0; }

float MoviePlayer::time() const { return playing() ? static_cast<float>(Time::exactRealNow() - *startedAt_) : 0; }

bool MoviePlayer::playing() const {
    return *startedAt_ >= 0 && movie && Time::exactRealNow() - *startedAt_ < static_cast<double>(movie->length);
}

void MoviePlayer::Enabled() {
    if (playsAtStart) Play();
}

void MoviePlayer::Disabled() { Stop(); }

} // namespace Engine
