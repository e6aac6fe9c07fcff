/*
 * Maps a kind of line to the clips of one voice, and finds the voice's shared template by name.
 */
#include "game/presentation/sounds/HumanSounds.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"

namespace Olvex::Game {

const Framework::SoundClips& HumanSounds::GetSounds(HumanSoundType type) const {
    static const Framework::SoundClips none;
    // Must keep the order of HumanSoundType, whose value is the index: Name is 4 and gives
    // `comradeNames`. A new type needs an entry at the same place.
    const std::array lines = {&reloads,      &startFires, &throwGrenades, &incomingGrenades,
                              &comradeNames, &laughs,     &takingFires,   &watchIts};
    const auto index = static_cast<size_t>(type);
    return index < lines.size() ? *lines[index] : none;
}

HumanSounds* HumanSounds::Load(const std::string& name) {
    const Engine::Object* voice = Engine::Templates::Find(name);
    return voice ? voice->Find<HumanSounds>() : nullptr;
}

} // namespace Olvex::Game
