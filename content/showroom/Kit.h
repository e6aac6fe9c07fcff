// A developer's scene that shows the game's models, pictures and sounds, one sheet at a time. The left and right arrow
// keys go to the previous and the next sheet.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Olvex::Content {

struct Sheet {
    std::string name;
    std::function<void()> build; // makes the sheet's objects and a camera
};
using Sheets = std::vector<Sheet>;

namespace Kit {

Sheets AllSheets();

// Chooses the sheet that the scene shows when it is next built. With "/Black" behind the name, its models are black
// silhouettes. An unknown name throws ArgumentError, which lists the known ones.
void Choose(const std::string& name);

void Build();

} // namespace Kit

} // namespace Olvex::Content
