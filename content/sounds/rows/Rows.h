// The recipes of all sounds, by their use. Rows with the same name are variants of the same sound.
#pragma once

#include <vector>

#include "content/sounds/Sounds.h"
#include "content/sounds/mixing/Recipe.h"

namespace Olvex::Content::Sounds {

using Recipes = std::vector<Mixing::Recipe>;

Recipes WeaponRecipes();
Recipes FieldRecipes();
Recipes UnitRecipes();
Recipes SignalRecipes();
Recipes VoiceRecipes();

inline Recipes Joined(std::initializer_list<Recipes> families) {
    Recipes all;
    for (const Recipes& family : families) all.insert(all.end(), family.begin(), family.end());
    return all;
}

// All variants of a sound, raised by so many semitones.
Clips Transposed(std::string_view name, float semitones);

// Two pieces of metal hit each other. Heavier ones have a lower pitch.
Mixing::Layers Clack(float pitch);
// A blow on something hollow.
Mixing::Layer Knock(float pitch);
// Something moves fast through the air.
Mixing::Layer Whoosh(float from, float to, float seconds);

} // namespace Olvex::Content::Sounds
