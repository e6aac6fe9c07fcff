// Sounds at the volume that the user has set for their category.
#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "framework/core/app/SoundCategory.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

// None while there is no `Global`, which has the settings.
std::optional<float> UserVolume(SoundCategory category);

// Over whatever the source plays; without `Global` at the factor alone.
void PlayOneShot(const Engine::Ref<Engine::SoundSource>& source, const Engine::Ref<Engine::SoundClip>& clip,
                 SoundCategory category, float volumeFactor = 1);

} // namespace Olvex::Framework
