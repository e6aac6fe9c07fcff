// Chooses the music for the menus, the loading screens and the battles.
#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class AudioController;
}

namespace Olvex::Game {

// The manager lives until the end of the run. It sets one trigger at a time on a copy of the template "Audio/Music",
// which decides how the pieces follow each other. The music of battles starts by itself.
class MusicManager : public Engine::Component {
public:
    int musicCount = 1; // not used by the game

    static bool hasInstance() { return static_cast<bool>(instance_); }

    // No effect before the manager's first frame.
    static void Menu() { Cue("Menu"); }
    static void Loading() { Cue("Loading"); }

    void Created() override;
    void Started() override;

private:
    static void Cue(std::string_view trigger); // sets this trigger and resets all others
    void OnBattleStarted();
    void OnWaveStarted();
    void OnBattleEnded() { Cue("BattleEnd"); }

    static inline Engine::Ref<MusicManager> instance_;
    Engine::Ref<Framework::AudioController> audio_;
};

// Starts the menus' music when its scene starts.
class BeginMusicTrigger : public Engine::Component {
public:
    void Started() override { MusicManager::Menu(); }
};

class LoadingMusic : public Engine::Component {
public:
    void Started() override { MusicManager::Loading(); }
};

} // namespace Olvex::Game
