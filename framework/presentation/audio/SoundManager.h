// The sounds of menus and start-up.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

// Plays named clips once, at the user's volume of effects, on the source of its own object. The latest manager serves
// everybody; what it doesn't have, or without a manager, plays nothing.
class SoundManager : public Engine::Component {
public:
    struct Clip {
        std::string name;
        Engine::Ref<Engine::SoundClip> audio;
    };

    static void Play(int index);
    static void Play(std::string_view name); // the first clip of that name
    static void Play(const Engine::Ref<Engine::SoundClip>& clip);

    std::vector<Clip> clips;
    float volumeScale = 1;

    void Created() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework
