/*
 * Builds the button for the golden case, whose GoldenCaseButton gets the clicks and two signs to
 * show on one plate, the word that it is free or the timer.
 */
#include "content/catalogue/Goals.h"
#include "content/menus/common/Displays.h"
#include "content/menus/store/Store.h"
#include "content/pictures/Plates.h"
#include "game/menus/store/GoldenCaseButton.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

// The button for a free case of gold. A plate beside it tells when the next one is available.
void AddGoldenCase(Home& home) {
    Button& button = AddExtra(home, "Golden case", Pictures::Icon("Page/GoldenCase"));
    AddRewardGenerator(button.object(), "GoldenCaseRewards");
    auto& goldenCase = button.object().Add<GoldenCaseButton>();
    button.clicked.Wire(&goldenCase, &GoldenCaseButton::Click);

    // A negative offset puts the plate outside the button: its far edge is 164 beyond the button's
    // end and it is 158 wide, which leaves 6 between them.
    Object& plate = AddBox(button.object(), "State", {End(-164, 158), Middle(44)});
    AddPlate(plate, {}, Plates::Flat(10), Hue::Night.withAlpha(0.85f));
    CatchTouches(plate);
    goldenCase.available = &AddBox(plate, "Available");
    Keyed(AddValue(*goldenCase.available, Inset(4), Pictures::Icon("Page/Video"), "",
                   {.style = TextStyle::Value, .color = Hue::Gain}),
          Key{"Free"});
    goldenCase.timer =
        &AddTextOf<TimerText>(plate, Inset(4), {.style = TextStyle::Value, .color = Hue::Muted}, [](TimerText& timer) {
            timer.underHour = timer.realtime = true;
            timer.shortTime = false;
        });
    // The picture is a child of the timer, so it is hidden and shown with it.
    AddPicture(goldenCase.timer->object(), {Start(0, 30), Middle(30)}, Pictures::Icon("Page/Video"));
}

} // namespace Olvex::Content::Menus
