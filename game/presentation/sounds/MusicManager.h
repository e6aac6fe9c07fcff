// Says when which music plays.
#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class AudioController;
}

namespace Olvex::Game {

// One lasts for the whole run, with a copy of the template "Audio/Music". It sets one trigger of that at a time; how
// the pieces follow each other is up to the template. The music of battles comes by itself.
class MusicManager : public Engine::Component {
public:
    int musicCount = 1; // a note of the designer's

    static bool hasInstance() { return static_cast<bool>(instance_); }

    // Nothing happens before a manager's first frame.
    static void Menu() { Cue("Menu"); }
    static void Loading() { Cue("Loading"); }

    void Created() override;
    void Started() override;

private:
    static void Cue(std::string_view trigger); // all others are reset
    void OnBattleStarted();
    void OnWaveStarted();
    void OnBattleEnded() { Cue("BattleEnd"); }

    static inline Engine::Ref<MusicManager> instance_;
    Engine::Ref<Framework::AudioController> audio_;
};

// For a scene that begins with the menus' music.
class BeginMusicTrigger : public Engine::Component {
public:
    void Started() override { MusicManager::Menu(); }
};

class LoadingMusic : public Engine::Component {
public:
    void Started() override { MusicManager::Loading(); }
};

} // namespace Olvex::Game
