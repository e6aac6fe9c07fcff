// Plays the sounds of menus and of the start screen.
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

// Plays clips by name or index on its object's SoundSource, with the user's volume for effects. The static operations
// use the manager that was created last. Without a manager or the clip they do nothing.
class SoundManager : public Engine::Component {
public:
    struct Clip {
        std::string name;
        Engine::Ref<Engine::SoundClip> audio;
    };

    static void Play(int index);
    static void Play(std::string_view name); // the first one with that name
    static void Play(const Engine::Ref<Engine::SoundClip>& clip);

    std::vector<Clip> clips;
    float volumeScale = 1;

    void Created() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework
