// A developer's scene with all that is seen and heard, a sheet for each family. The arrow keys turn the sheets.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Olvex::Content {

struct Sheet {
    std::string name;
    std::function<void()> build; // makes its objects, with a camera
};
using Sheets = std::vector<Sheet>;

namespace Kit {

Sheets AllSheets();

// The sheet that the scene shows when it is next built; with "/Black" behind its name, its models as black shapes.
// An unknown name throws ArgumentError, which lists the known ones.
void Choose(const std::string& name);

void Build();

} // namespace Kit

} // namespace Olvex::Content
