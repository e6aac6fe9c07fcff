// Includes all plain widgets for screens. Each is added with one call: it takes the parent and the place within it, and
// returns what the screen needs. All widgets adapt to the font and the direction of reading of the current language.
//
//     Object& panel = AddPanel(page.body, "Details", {End(0, 360)});
//     AddLabel(panel, {Inside(), Top(PanelPadding, 44)}, Texts::Units(), {.style = TextStyle::Title});
//     const Spot foot{Inside(), Bottom(PanelPadding, LargeButton)};
//     AddButton(panel, "Train", foot, Tone::Go, Texts::Train()).clicked.Wire(&details, &Details::Train);
//
// Only controls, and the shade behind dialogs, catch touches.
#pragma once

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Basics.h"
#include "content/widgets/Buttons.h"
#include "content/widgets/Cards.h"
#include "content/widgets/Inputs.h"
#include "content/widgets/Motion.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Surfaces.h"
#include "content/widgets/Values.h"
