/*
 * Holds the state shared by all sound: a clock that stands still in pauses, the output settings,
 * the playing sources, the latest one-shots and a movie's sound that plays apart. The methods
 * record and report this state and play nothing themselves. It lives in a single State, made at
 * first use.
 */
#include "engine/sound/Sound.h"

#include "engine/picture/Film.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr size_t KeptOneShots = 100;

struct State {
    std::vector<Ref<SoundSource>> playing; // may include some that have ended
    std::vector<OneShot> oneShots;         // up to twice as many as are kept, so that old ones are seldom removed
    double pausedFor = 0;                  // in total, without the current pause
    std::optional<double> pausedAt;
    float volume = 1;
    int outputRate = 48'000;
    Speakers speakers = Speakers::Stereo;
    bool audible = false;
    std::optional<Sound::Apart> apart;
};

State& state() {
    static auto* state = new State; // never deleted: static objects may still use it after main
    return *state;
}

void ForgetEnded() {
    // An empty reference is dropped before it could be asked whether it plays.
    std::erase_if(state().playing, [](const Ref<SoundSource>& source) { return !source || !source->playing(); });
}

} // namespace

// Paused at device time 10 after 3 seconds of earlier pauses, it stays at 7; resumed at 15, the
// total becomes 8 and it goes on from 7.
double Sound::now() { return state().pausedAt.value_or(DeviceClock::audio()) - state().pausedFor; }

bool Sound::paused() { return state().pausedAt.has_value(); }

void Sound::setPaused(bool paused) {
    // Pausing again must not move `pausedAt`, and resuming needs one to read.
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

Speakers Sound::speakers() { return state().speakers; }
void Sound::setSpeakers(Speakers speakers) { state().speakers = speakers; }

bool Sound::audible() { return state().audible; }
void Sound::setAudible(bool audible) { state().audible = audible; }

std::vector<Ref<SoundSource>> Sound::playing() {
    ForgetEnded();
    return state().playing;
}

void Sound::Join(SoundSource& source) {
    std::vector<Ref<SoundSource>>& all = state().playing;
    if (std::find(all.begin(), all.end(), &source) != all.end()) return;
    ForgetEnded();
    all.push_back(&source);
}

void Sound::PlayApart(std::shared_ptr<const std::vector<uint8_t>> movie) {
    // The clip was created below for the last movie alone, so it is unloaded here.
    if (state().apart) Assets::Unload(state().apart->clip);
    state().apart.reset();
    if (!movie) return;
    const double longest = 3600; // the samples determine the real end
    // The lambda shares ownership of the movie's bytes, so they last as long as the clip may read
    // them.
    state().apart = {Assets::Create<SoundClip>(longest, [movie] { return Film::Sound(movie); }), now()};
}

const std::optional<Sound::Apart>& Sound::apart() { return state().apart; }

std::span<const OneShot> Sound::oneShots() {
    const std::span<const OneShot> all = state().oneShots;
    return all.last(std::min(all.size(), KeptOneShots));
}

void Sound::Note(const OneShot& oneShot) {
    std::vector<OneShot>& all = state().oneShots;
    all.reserve(2 * KeptOneShots);
    // At 200 entries the oldest 100 go, which leaves all that `oneShots` shows. Its span looks
    // into this vector, so it should be read before the next Note shifts the entries.
    if (all.size() == 2 * KeptOneShots) all.erase(all.begin(), all.begin() + KeptOneShots);
    all.push_back(oneShot);
}

} // namespace Engine
