#include "engine/sound/Sound.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr size_t KeptOneShots = 100;

struct State {
    std::vector<Ref<SoundSource>> playing; // and some that have ended since
    std::deque<OneShot> oneShots;
    double pausedFor = 0; // before the present pause
    std::optional<double> pausedAt;
    float volume = 1;
    int outputRate = 48'000;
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

int Sound::outputRate() { return state().outputRate; }
void Sound::setOutputRate(int rate) { state().outputRate = std::clamp(rate, 8'000, 192'000); }

std::vector<Ref<SoundSource>> Sound::playing() {
    std::erase_if(state().playing, [](const Ref<SoundSource>& source) { return !source || !source->playing(); });
    return state().playing;
}

void Sound::Join(SoundSource& source) {
    playing();
    std::vector<Ref<SoundSource>>& all = state().playing;
    if (std::find(all.begin(), all.end(), &source) == all.end()) all.push_back(&source);
}

const std::deque<OneShot>& Sound::oneShots() { return state().oneShots; }

void Sound::Note(const OneShot& oneShot) {
    state().oneShots.push_back(oneShot);
    if (state().oneShots.size() > KeptOneShots) state().oneShots.pop_front();
}

} // namespace Engine
