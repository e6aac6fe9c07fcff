// All stands of the showroom, family by family.
#pragma once

#include "content/showroom/Showroom.h"

namespace Olvex::Content {

Stands ToolkitStands(); // the developers' toolkit: panels, controls, windows, dialogs, menus
Stands TrackStands();   // sequences with tracks and keys
Stands EffectStands();  // water, blur, weather, batches
Stands ModuleStands();  // small components, vehicles, roads
Stands ScreenStands();  // what screens can be made of
Stands ToolStands();    // test accounts, drivers, hidden panels, the music
Stands AdvertStands();  // banners, notes, films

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
