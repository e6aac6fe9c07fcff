/*
 * Builds the button with a price and the panel for a running upgrade. The panel has two states,
 * running and due, which fill the same box and start switched off; the caller gets both with their
 * buttons and switches between them. The running state also carries a button that opens an offer
 * to shorten the upgrade by a video, handled by UpgradeReduceMovieButton.
 */
#include "content/menus/upgrades/TaskPanels.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/common/VideoButton.h"
#include "content/menus/store/Store.h"
#include "content/pictures/Pictures.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/UpgradeDialogs.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

namespace {

using Game::UpgradeReduceMovieButton;

void DressOffer(UpgradeReduceMovieButton& reduce, Object& panel) {
    constexpr float CloseSize = 56;
    constexpr Spot foot{Inside(), Bottom(PanelPadding, MediumButton)};
    reduce.title = &AddLabel(panel, {Between(PanelPadding, CloseSize + Gap), Top(8, 64)}, "",
                             {.style = TextStyle::Value, .side = Side::Start, .wraps = true});
    AddIconButton(panel, "Close", {End(6, CloseSize), Top(6, CloseSize)}, Tone::Quiet, Pictures::Icon("Sign/Close"))
        .clicked.Wire(&reduce, &UpgradeReduceMovieButton::Close);
    reduce.upTo = &AddLabel(panel, {Inside(), Top(80, 34)}, "", {.side = Side::Start});
    reduce.minimum = &AddLabel(panel, {Inside(), Top(114, 30)}, "", CaptionLook);

    // The timer's well and the button to watch a video take the same place at the foot, so the
    // component gets both to show one or the other.
    reduce.nextInfo = &AddWell(panel, foot);
    reduce.nextTimer = &AddTimer(*reduce.nextInfo, Inset(8));
    Button& watch = AddVideoButton(panel, "Watch video", foot, Key{"WatchVideo"}, TextStyle::Button);
    watch.clicked.Wire(&reduce, &UpgradeReduceMovieButton::Show);
    reduce.watchButton = &watch.object();
}

// Beside the panel is a button, which opens an offer above it: watching a video shortens the upgrade.
UpgradeReduceMovieButton& AddReduceMovie(Object& running) {
    // The box of the running state lies PanelPadding inside the side panel. Going back by
    // PanelPadding and then Gap places the button and the offer outside the panel, with Gap
    // between. Both are children of the running state, so they vanish with it.
    constexpr float Beside = PanelPadding + Gap;
    constexpr float ButtonBottom = LargeButton + Gap, ButtonWidth = 104;
    constexpr float OfferWidth = 392, OfferHeight = 240;
    auto& reduce = running.Add<UpgradeReduceMovieButton>();
    // The menu is looked for above this object and dereferenced at once, so the box must already
    // hang below a GameMainMenu when the panel is built.
    reduce.timeBoosterDialog = &AddTimeBoosterDialog(*running.FindAbove<Game::GameMainMenu>());

    // Begins Beside + 104 before the box and is 104 wide, so it ends exactly Beside before it. The
    // offer uses the same sum with 392, and its bottom is Gap above the top of this button.
    const Spot spot{Start(-Beside - ButtonWidth, ButtonWidth), Bottom(ButtonBottom, LargeButton)};
    Button& offer =
        Keyed(AddTileButton(running, "Speed up", spot, Tone::Buy, Pictures::Icon("Page/Video"), ""), Key{"Watch"});
    offer.clicked.Wire(&reduce, &UpgradeReduceMovieButton::Open);
    reduce.openButton = &offer.object();

    Object& panel =
        AddPanel(running, "Shorter upgrade",
                 {Start(-Beside - OfferWidth, OfferWidth), Bottom(ButtonBottom + LargeButton + Gap, OfferHeight)});
    AddFading(panel);
    // Finds the canvas that AddFading has just put on the panel, so the two lines cannot change
    // places.
    reduce.panel = panel.Find<Framework::FadingCanvas>();
    DressOffer(reduce, panel);
    return reduce;
}

} // namespace

// The price plate takes 164 of the width, 12 from the end, and runs from 18% to 82% of the face's
// height. The caption stops Gap before the plate.
CostButton AddCostButton(Object& parent, std::string name, const Spot& spot, Tone tone, const Key& key) {
    constexpr float Width = 164, Rim = 12;
    constexpr Spot Tag{End(Rim, Width), {0.18f, 0.82f}};
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    Object& face = FaceOf(button);
    AddText(face, {Between(Gap, Width + Rim + Gap)}, key, TextOn(tone, TextStyle::Title));
    return {button, AddCost(AddPricePlate(face, Tag), {})};
}

TaskPanelParts AddTaskPanel(Object& box) {
    constexpr float DeliverWidth = 132;
    auto& panel = box.Add<Game::TaskPanel>();

    Object& running = AddBox(box, "Running");
    Object& well = AddWell(running, {Between(0, DeliverWidth + 8)});
    panel.state = &AddLabel(well, {Inside(8), Between(4, 30)}, "", {.wraps = true});
    panel.progress = &AddGauge(well, {Inside(Gap), Bottom(14, ThinBar)}, Hue::Go).fill;

    Button& deliver = AddBareButton(running, "Deliver now", {End(0, DeliverWidth)}, Tone::Buy);
    AddText(FaceOf(deliver), {Inside(8), Top(6, 30)}, Key{"DeployNow"}, TextOn(Tone::Buy, TextStyle::Body));
    Object& plate = AddPricePlate(FaceOf(deliver), {Inside(8), Bottom(8, 38)});
    panel.price = &AddValue(plate, {}, Pictures::Icon("Currency/Gold"), "");

    Object& due = AddBox(box, "Due");
    Button& activate = Keyed(AddButton(due, "Activate", {}, Tone::Go, "", TextStyle::Title), Key{"Activate"});
    AddShine(FaceOf(activate), Inset(4));

    panel.reduceMovie = &AddReduceMovie(running);
    // Neither state shows until the caller picks one.
    running.setActive(false);
    due.setActive(false);
    return {panel, running, deliver, due, activate};
}

} // namespace Olvex::Content::Menus
