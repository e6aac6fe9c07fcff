// The subtitles of a voice recording.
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
    float time = 0; // seconds from the start of the clip
    float duration = 0;
    std::string titleKey; // the text's key

    bool overrideStyle = false; // use the style below instead of the common one
    Engine::Color fontColor;
    Engine::FontStyle fontStyle{};
    Engine::Alignment alignment{};
};

struct AudioClipSubtitle {
    Engine::Ref<Engine::SoundClip> clip;
    std::vector<Subtitle> titles;
};

} // namespace Olvex::Framework
