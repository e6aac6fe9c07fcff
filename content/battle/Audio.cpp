/*
 * Registers templates for the music and the spoken lines, and gives maps and figures their steps
 * and cries of pain. FamilyOf builds the prefix under which the sounds of one voice are found. It
 * serves both the registered lines and, through VoiceOf, the cries, so a change to its format
 * affects both.
 */
#include "content/battle/Audio.h"

#include "content/Templates.h"
#include "content/sounds/Sounds.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/PainSound.h"
#include "framework/presentation/audio/PitchListener.h"
#include "game/presentation/sounds/FootStepSound.h"
#include "game/presentation/sounds/HumanSounds.h"

using namespace Engine;

namespace Olvex::Content {

using Game::HumanSounds;
using Sounds::TakesOf;

namespace {

// Numbers start at 1 here. The slash is part of the result, so a caller appends the sound's name
// directly: FamilyOf(3, false) + "Pain" gives "Unit3/Pain".
std::string FamilyOf(int number, bool invader) { return (invader ? "Invader" : "Unit") + std::to_string(number) + "/"; }

void RegisterVoice(const std::string& name, const std::string& family) {
    RegisterTemplate(name, [family](Object& root) {
        auto& voice = root.Add<HumanSounds>();
        voice.reloads = TakesOf(family + "Reload");
        voice.startFires = TakesOf(family + "StartFire");
        voice.throwGrenades = TakesOf(family + "ThrowGrenade");
        voice.incomingGrenades = TakesOf(family + "IncomingGrenade");
        voice.comradeNames = TakesOf(family + "Name");
        voice.laughs = TakesOf(family + "Laugh");
        voice.takingFires = TakesOf(family + "TakingFire");
        voice.watchIts = TakesOf(family + "WatchIt");
    });
}

} // namespace

void RegisterAudio() {
    RegisterTemplate("Audio/Music", &Sounds::AddMusic);
    // The last number is included, because VoiceOf yields 1 up to and including the count of
    // voices.
    for (int i = 1; i <= HumanSounds::UnitVoices; ++i) RegisterVoice(HumanSounds::UnitVoice(i), FamilyOf(i, false));
    for (int i = 1; i <= HumanSounds::InvaderVoices; ++i)
        RegisterVoice(HumanSounds::InvaderVoice(i), FamilyOf(i, true));
}

void AddFootSteps(Object& object) {
    object.Add<Game::FootStepSoundManager>([](Game::FootStepSoundManager& ground) {
        ground.steps = TakesOf("Step/Walk");
        ground.lands = TakesOf("Step/Land");
    });
}

std::string VoiceOf(int number, bool invader) {
    const int voices = invader ? HumanSounds::InvaderVoices : HumanSounds::UnitVoices;
    // The remainder lets any number of figures share the voices. With 4 voices, figure 3 gets
    // voice 4, and figure 4 gets voice 1 again. The number must not be negative.
    return FamilyOf(number % voices + 1, invader);
}

void AddBodySounds(Object& figure, int number, bool invader) {
    auto& source = figure.Add<SoundSource>();
    source.spatialBlend = 1;
    source.priority = 160; // less important than shots and spoken lines
    figure.Add<Framework::PitchListener>();
    figure.Add<Game::FootStepSound>().jumps = TakesOf("Step/Jump");

    const std::string family = VoiceOf(number, invader);
    auto& cries = figure.Add<Framework::PainSound>();
    cries.small = TakesOf(family + "Pain");
    cries.die = TakesOf(family + "Die");
    cries.interval = {1.5f, 3};
}

} // namespace Olvex::Content
