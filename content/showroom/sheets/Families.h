// The functions that list the kit's sheets, one for each family.
#pragma once

#include "content/showroom/Kit.h"

namespace Olvex::Content {

Sheets FigureSheets();
Sheets ClipSheets();
Sheets MarkerSheets();
Sheets ShapeSheets();
Sheets WeaponSheets();
Sheets EffectSheets();
Sheets ScenerySheets();
Sheets MachineSheets();
Sheets SoundSheets();
Sheets PictureSheets();
Sheets WidgetSheets();
Sheets PageSheets();

// In the order in which the arrow keys go through them.
constexpr Sheets (*Families[])() = {
    &ShapeSheets,   &MarkerSheets,  &FigureSheets,  &ClipSheets,   &WeaponSheets, &EffectSheets,
    &MachineSheets, &ScenerySheets, &PictureSheets, &WidgetSheets, &PageSheets,   &SoundSheets,
};

} // namespace Olvex::Content
