// The helmets, glasses and accessories that commanders can wear.
#pragma once

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// Registers the templates "Helmets/Game/…" and "Helmets/Menu/…", and the same for "Glasses" and "Accessories".
void RegisterWornItems();

// Adds a child "Wardrobe" to the figure, with loaders for its three slots. The hair is coloured, and hidden below a
// helmet.
void AddWardrobe(const Skeleton& skeleton, bool inBattle);

} // namespace Olvex::Content
