// A developer's scene with stands. Each shows some components at work, most of which the game itself doesn't use.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Olvex::Content {

struct Stand {
    std::string name;
    std::function<void()> build; // makes the stand's objects and a camera
};
using Stands = std::vector<Stand>;

namespace Showroom {

Stands AllStands();

// Chooses the stand that the scene shows when it is next built. An empty name, as at first, means the list of all
// stands. An unknown name throws ArgumentError, which lists the known ones.
void Choose(const std::string& name);

void Build(); // Escape leads from a stand to the list

} // namespace Showroom

} // namespace Olvex::Content
