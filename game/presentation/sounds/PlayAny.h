// Functions that play one of several versions of a sound.
#pragma once

#include "engine/time/Random.h"
#include "framework/presentation/audio/RandomSound.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Game {

// Sounds are chosen with separate random numbers. So a battle with the same seed runs the same, whatever the sound
// options are.
inline int DrawForEar(int first, int last) {
    const Engine::Random::ForShow apart;
    return Engine::Random::Range(first, last + 1);
}

// Returns an empty value if the list is empty.
template <class T>
T DrawForEar(const std::vector<T>& list) {
    return list.empty() ? T() : list[static_cast<size_t>(DrawForEar(0, static_cast<int>(list.size()) - 1))];
}

inline void PlayAny(const Engine::Ref<Engine::SoundSource>& source, const Framework::SoundClips& clips,
                    Framework::SoundCategory category) {
    Framework::PlayOneShot(source, DrawForEar(clips), category);
}

} // namespace Olvex::Game
