// The sounds of one voice.
#pragma once

#include <cstdint>
#include <string>

#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Game {

enum class HumanSoundType : int32_t {
    Reload,
    StartFire,
    ThrowGrenade,
    IncomingGrenade,
    Name, // calls the name of a comrade who has fallen
    Laugh,
    TakingFire,
    WatchIt
};

// Belongs on a template, which all figures with this voice share.
class HumanSounds : public Engine::Component {
public:
    static constexpr int UnitVoices = 8;
    static constexpr int InvaderVoices = 4;

    Framework::SoundClips reloads;
    Framework::SoundClips startFires;
    Framework::SoundClips throwGrenades;
    Framework::SoundClips incomingGrenades;
    Framework::SoundClips comradeNames;
    Framework::SoundClips laughs;
    Framework::SoundClips takingFires;
    Framework::SoundClips watchIts;

    const Framework::SoundClips& GetSounds(HumanSoundType type) const; // empty for an unknown type

    // The names of the templates; the voices' numbers begin with 1.
    static std::string UnitVoice(int number) { return "Audio/Unit" + std::to_string(number); }
    static std::string InvaderVoice(int number) { return "Audio/ISIS" + std::to_string(number); }

    static HumanSounds* Load(const std::string& name); // or none
};

} // namespace Olvex::Game
