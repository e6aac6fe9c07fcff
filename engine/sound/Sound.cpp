#include "engine/sound/Sound.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr size_t KeptOneShots = 100;

struct State {
    std::deque<OneShot> oneShots;
    double pausedFor = 0; // before the present pause
    std::optional<double> pausedAt;
    float volume = 1;
};

State& state() {
    static auto* state = new State; // never destroyed: static objects may still ask
    return *state;
}

} // namespace

double Sound::now() { return state().pausedAt.value_or(DeviceClock::audio()) - state().pausedFor; }

bool Sound::paused() { return state().pausedAt.has_value(); }

void Sound::setPaused(bool paused) {
    if (paused == Sound::paused()) return;
    const double device = DeviceClock::audio();
    if (paused) {
        state().pausedAt = device;
    } else {
        state().pausedFor += device - *state().pausedAt;
        state().pausedAt.reset();
    }
}

float Sound::volume() { return state().volume; }
void Sound::setVolume(float volume) { state().volume = std::clamp(volume, 0.0f, 1.0f); }

const std::deque<OneShot>& Sound::oneShots() { return state().oneShots; }

void Sound::Note(const OneShot& oneShot) {
    state().oneShots.push_back(oneShot);
    if (state().oneShots.size() > KeptOneShots) state().oneShots.pop_front();
}

} // namespace Engine
