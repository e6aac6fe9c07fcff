// All stands of the showroom, family by family.
#pragma once

#include "content/showroom/Showroom.h"

namespace Olvex::Content {

Stands ToolkitStands(); // panels, controls, windows, dialogs and menus for developers
Stands TrackStands();   // sequences with tracks and keys
Stands EffectStands();  // water, blasts, weather and backdrops
Stands ModuleStands();  // small components, vehicles, roads
Stands ScreenStands();  // components for screens
Stands ToolStands();    // test accounts, a hidden panel, test drivers, battles and menu pages
Stands AdvertStands();  // banners, news and a splash film

struct StandFamily {
    const char* title;
    Stands (*stands)();
};
inline constexpr StandFamily StandFamilies[] = {{"Developers' toolkit", ToolkitStands},
                                                {"Screens", ScreenStands},
                                                {"Sequences", TrackStands},
                                                {"Effects", EffectStands},
                                                {"Modules", ModuleStands},
                                                {"Tools", ToolStands},
                                                {"Advertisements", AdvertStands}};

} // namespace Olvex::Content
