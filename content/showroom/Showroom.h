// A developer's scene for all that no scene of the game uses: each stand shows something at work.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Olvex::Content {

struct Stand {
    std::string name;
    std::function<void()> build; // makes its objects, with a camera
};
using Stands = std::vector<Stand>;

namespace Showroom {

Stands AllStands();

// The stand that the scene shows when it is next built; at first, and with an empty name, the list of all. An unknown
// name throws ArgumentError, which lists the known ones.
void Choose(const std::string& name);

void Build(); // Escape leads from a stand to the list

} // namespace Showroom

} // namespace Olvex::Content
