// The app's settings, and the tables of versions and prices for the web service. Both are made from the same tables.
#pragma once

#include <string>

namespace Olvex::Content {

// Makes the objects that hold the app's names and the player's options and call the web service. They exist until the
// game ends. The game's own version number is the highest one in Versions.tsv.
void BuildApp();

std::string AppIdentifier(); // the id of the game in lists and stores

// The texts that a web service sends to the game.
std::string MakeVersionTable();
std::string MakePriceTable(); // uses the catalogue's prices without a discount; main thread only

} // namespace Olvex::Content
