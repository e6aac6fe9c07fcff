// Everything that the game has saved about its player, read without the game's own classes.
#pragma once

#include <map>
#include <string>

namespace Olvex::Testing {

// Each value in the save by its path: "/Root/PS/I0/PUI/Cash" is "250", and "/Root/PS/I0/PUI/Units/9/Level" the
// level of unit 9. The economy is a document inside the document, and is included.
std::map<std::string, std::string> StoredValues();

} // namespace Olvex::Testing
