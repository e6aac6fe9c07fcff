// One of several takes of a sound.
#pragma once

#include "engine/time/Random.h"
#include "framework/presentation/audio/RandomSound.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Game {

// What is only heard is drawn apart from the battle's chance: a seed plays the same, whatever the options of sound.
inline int DrawForEar(int first, int last) {
    const Engine::Random::ForShow apart;
    return Engine::Random::Range(first, last + 1);
}

// An empty value from an empty list.
template <class T>
T DrawForEar(const std::vector<T>& list) {
    return list.empty() ? T() : list[static_cast<size_t>(DrawForEar(0, static_cast<int>(list.size()) - 1))];
}

inline void PlayAny(const Engine::Ref<Engine::SoundSource>& source, const Framework::SoundClips& clips,
                    Framework::SoundCategory category) {
    Framework::PlayOneShot(source, DrawForEar(clips), category);
}

} // namespace Olvex::Game
