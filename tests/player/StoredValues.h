// All that the game has saved of its player, whatever the code makes of it.
#pragma once

#include <map>
#include <string>

namespace Olvex::Testing {

// Each value in the save with its way there: "/Root/PS/I0/PUI/Cash" is "250". The economy is a document in the
// document.
std::map<std::string, std::string> StoredValues();

} // namespace Olvex::Testing
