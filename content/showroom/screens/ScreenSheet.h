// What the sheets of pictures and widgets share.
#pragma once

#include "content/showroom/Kit.h"
#include "content/widgets/Widgets.h"

namespace Olvex::Content {

// A canvas over the backdrop. Models that the camera sees stand between the two.
struct ScreenSheet {
    ScreenSheet();

    Engine::Object& behind;
    Engine::Object& canvas;
};

// One sheet of this name in English, and one in Persian. The player's own language comes back afterwards.
void AddInBothLanguages(Sheets& sheets, const std::string& name, void (*build)());

} // namespace Olvex::Content
