// The plain widgets that screens are put together from, one call each. A call takes the parent and the spot in it, and
// gives what the screen goes on with. All follow the language: its typeface, and the direction in which it is read.
//
//     Object& panel = AddPanel(page.body, "Details", {End(0, 360)});
//     AddLabel(panel, {Inside(), Top(PanelPadding, 44)}, Texts::Units(), {.style = TextStyle::Title});
//     const Spot foot{Inside(), Bottom(PanelPadding, LargeButton)};
//     AddButton(panel, "Train", foot, Tone::Go, Texts::Train()).clicked.Wire(&details, &Details::Train);
//
// Only controls, and the shade behind a dialog, catch touches.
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
