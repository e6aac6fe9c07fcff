// Plays the menus' sounds and the music.
#include "content/sounds/Sounds.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/presentation/audio/SoundManager.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Sounds {

namespace {

// For each piece, the seconds in which the previous music fades out and this one fades in.
constexpr struct {
    const char* name;
    float fadeOut, fadeIn;
} Cues[] = {
    {"Menu", 0.8f, 0.5f},
    {"Battle", 0.3f, 0.05f},
    {"BattleEnd", 0.5f, 4}, // begins softly while the fanfare ends
    {"Loading", 0.6f, 0.3f},
};

// Makes a state with one transition to each cue other than itself, set off by the trigger of the
// same name. For "Silence", which is no cue, that makes four ways out and none back, and its null
// clip turns looping off.
AudioState StateOf(const std::string& name, const Clip& clip) {
    AudioState state;
    state.name = name;
    state.clip = clip;
    state.loop = static_cast<bool>(clip);
    state.category = SoundCategory::None; // the controller already applies the volume of the music
    for (const auto& cue : Cues) {
        if (cue.name == name) continue;
        // Both times come from the row of the destination: from Menu to Battle the old music takes
        // 0.3 seconds to fade out and the new one 0.05 to fade in; on the way back it is 0.8 and
        // 0.5.
        state.transitions.push_back({.destination = cue.name,
                                     .trigger = cue.name,
                                     .fadeIn = cue.fadeIn,
                                     .fadeOut = cue.fadeOut,
                                     .waitForBreakPoint = false});
    }
    return state;
}

constexpr std::string_view SignalFamily = "Menu/";

// Keeps the order of Names, on which SignalIndex relies: the position of a name here is also its
// position in the manager's clips.
std::vector<std::string> Signals() {
    std::vector<std::string> signals;
    for (const std::string& name : Names()) {
        if (name.starts_with(SignalFamily)) signals.push_back(name.substr(SignalFamily.size()));
    }
    return signals;
}

} // namespace

void AddSoundManager(Object& object) {
    if (!object.Find<SoundSource>()) object.Add<SoundSource>();
    object.Add<SoundManager>([&](SoundManager& manager) {
        for (const std::string& name : Signals()) {
            manager.clips.push_back({name, Of(std::string(SignalFamily) + name)});
        }
    });
}

int SignalIndex(std::string_view name) {
    // Built once, at the first call. It stays in step with the SoundManager because the list
    // behind Names doesn't change afterwards.
    static const std::vector<std::string> signals = Signals();
    return ArrayUtil::IndexOf(signals, name);
}

void AddMusic(Object& object) {
    object.Add<AudioController>([](AudioController& music) {
        music.defaultState = "Silence";
        music.states.push_back(StateOf(music.defaultState, nullptr));
        for (const auto& cue : Cues) {
            music.triggers.push_back(cue.name);
            music.states.push_back(StateOf(cue.name, Of(std::string("Music/") + cue.name)));
        }
    });
    object.Add<DynamicSoundVolume>([](DynamicSoundVolume& volume) { volume.category = SoundCategory::Music; });
}

} // namespace Olvex::Content::Sounds
