// The helmets, glasses and accessories that commanders wear.
#pragma once

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// "Helmets/Game/…", "Helmets/Menu/…", and the same for "Glasses" and "Accessories".
void RegisterWornItems();

// Gives a figure the child "Wardrobe" with its three slot loaders. Its hair is dyed, and gives way to a helmet.
void AddWardrobe(const Skeleton& skeleton, bool inBattle);

} // namespace Olvex::Content
