// Plays sounds with the user's volume for their category.
#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "framework/core/app/SoundCategory.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

// None if there is no `Global`, which has the settings.
std::optional<float> UserVolume(SoundCategory category);

// Plays in addition to the source's present sound. Without `Global`, volumeFactor alone is the volume.
void PlayOneShot(const Engine::Ref<Engine::SoundSource>& source, const Engine::Ref<Engine::SoundClip>& clip,
                 SoundCategory category, float volumeFactor = 1);

} // namespace Olvex::Framework
