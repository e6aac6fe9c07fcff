// What the game says of itself, and what the web service says of it. Both follow from the same tables.
#pragma once

#include <string>

namespace Olvex::Content {

// A part of the lasting objects: the app's names, the player's options, and who calls the web service. This build is
// the version with the highest code in Versions.tsv.
void BuildApp();

std::string AppIdentifier(); // by which lists and stores know the game

// The texts for a web service to hand out.
std::string MakeVersionTable();
std::string MakePriceTable(); // with the catalogue's own prices, and no discount; main thread only

} // namespace Olvex::Content
