// All stands of the showroom, family by family.
#pragma once

#include "content/showroom/Showroom.h"

namespace Olvex::Content {

Stands ToolkitStands(); // the developers' toolkit: panels, controls, windows, dialogs, menus
Stands BrowserStands(); // of files and of sounds
Stands TrackStands();   // sequences with tracks and keys
Stands EffectStands();  // water, blur, weather, batches
Stands ModuleStands();  // small components, vehicles, roads
Stands ToolStands();    // test accounts, drivers, hidden panels, the music
Stands AdvertStands();  // banners, notes, films

inline constexpr Stands (*StandFamilies[])() = {ToolkitStands, BrowserStands, TrackStands, EffectStands,
                                                ModuleStands,  ToolStands,    AdvertStands};

} // namespace Olvex::Content
