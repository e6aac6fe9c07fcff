// The sheets of the kit, family by family, each in a file of its own.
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

// In the order in which they are turned.
constexpr Sheets (*Families[])() = {
    &ShapeSheets,   &MarkerSheets,  &FigureSheets,  &ClipSheets,   &WeaponSheets, &EffectSheets,
    &MachineSheets, &ScenerySheets, &PictureSheets, &WidgetSheets, &PageSheets,   &SoundSheets,
};

} // namespace Olvex::Content
