// The lines that are shown while a voice speaks.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

namespace Engine {
class SoundClip;
enum class Alignment : uint8_t;
enum class FontStyle : uint8_t;
} // namespace Engine

namespace Olvex::Framework {

struct Subtitle {
    float time = 0; // seconds into the clip
    float duration = 0;
    std::string titleKey; // of the text

    bool overrideStyle = false; // the following count, not the common style
    Engine::Color fontColor;
    Engine::FontStyle fontStyle{};
    Engine::Alignment alignment{};
};

struct AudioClipSubtitle {
    Engine::Ref<Engine::SoundClip> clip;
    std::vector<Subtitle> titles;
};

} // namespace Olvex::Framework
