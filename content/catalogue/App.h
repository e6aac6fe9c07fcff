// The app's settings, and the tables of versions and prices for the web service. Both are made from the same tables.
#pragma once

#include <string>

namespace Olvex::Content {

// Builds the lasting objects for the app's names, the player's options and the calls to the web service. This build is
// the version with the highest code in Versions.tsv.
void BuildApp();

std::string AppIdentifier(); // the id of the game in lists and stores

// The texts that a web service sends to the game.
std::string MakeVersionTable();
std::string MakePriceTable(); // uses the catalogue's prices without a discount; main thread only

} // namespace Olvex::Content
