// The recipes of the kit, by what they are for. Rows of one name are the takes of one sound.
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

// The takes of a recipe, so many semitones higher.
Clips Transposed(std::string_view name, float semitones);

// Two parts of metal meet; the lower, the heavier they are.
Mixing::Layers Clack(float pitch);
// Something hollow is struck.
Mixing::Layer Knock(float pitch);
// Air that something moves through.
Mixing::Layer Whoosh(float from, float to, float seconds);

} // namespace Olvex::Content::Sounds
