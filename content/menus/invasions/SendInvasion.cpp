/*
 * Builds the panel in which the player picks an invader from a grid, sees the cost and sends him.
 * The grid's cells come from one pattern, whose InvaderItem takes the tap, while the back and send
 * buttons call the panel itself. The panel starts inactive and covers the body that it is added
 * to.
 */
#include "content/menus/common/Standing.h"
#include "content/menus/invasions/Invasions.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/menus/invasions/SendInvasionPanel.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr Vector2 CellSize{264, 146};

// Makes the pattern that the panel keeps as itemPrefab. The icon, the name and the frame are
// stored in the cell's own InvaderItem, so each cell can be filled without searching for its
// parts.
Object& AddInvaderPattern(Object& panel) {
    constexpr float FootHeight = 40;
    Object& cell = AddPattern(panel, "Invader");
    auto& item = cell.Add<InvaderItem>();
    MakeTappable(cell).clicked.Wire(&item, &InvaderItem::Select);
    AddPlate(cell, {}, Plates::Card(Hue::Danger));
    // The foot is 40 high and the picture ends 32 above the bottom, so 8 of it are hidden. The
    // foot must therefore be added after the picture.
    constexpr Span picture = Between(4, FootHeight - 8); // its faded edge lies behind the foot
    item.icon = &AddPicture(cell, {Inside(4), picture}, Pictures::Icon("Transparent"));
    StandOnFoot(*item.icon);
    Object& foot = AddBox(cell, "Foot", {{}, Bottom(0, FootHeight)});
    AddPlate(foot, {}, Plates::Foot(12), Hue::Night);
    item.name = &AddLabel(foot, {Inside(6), {}}, "", {.style = TextStyle::Value});
    item.selectAnim = &AddPlate(cell, {}, Plates::Frame(12, 4), Hue::Chosen).object();
    return cell;
}

// Both notices use the same 32 at the top of the foot, so they would overlap if they were active
// together.
Object& AddNotice(Object& foot, const char* key) {
    return AddText(foot, {{}, Top(0, 32)}, Key{key}, {.color = Hue::TooDear}).object();
}

} // namespace

SendInvasionPanel& AddSendInvasionPanel(Object& body) {
    // From top to bottom: a notice of 32, a gap, and the row with the cost and the button.
    constexpr float FootHeight = 32 + Gap + LargeButton;
    Object& box = AddBox(body, "Send invasion");
    box.setActive(false);
    AddPlate(box, Inset(-8), Plates::Flat(12), Hue::Night).catchesTouches = true; // covers the squad's data
    auto& panel = box.Add<SendInvasionPanel>();
    // Leaves 68 free on both sides, which clears the arrow of 56 and keeps the title in the
    // middle.
    AddText(box, {Inside(68), Top(0, 56)}, Key{"SendInvasion"}, TitleLook);
    AddArrowButton(box, "Back to squad", {Widgets::Start(0, 56), Top(0, 56)}, Side::Start)
        .clicked.Wire(&panel, &SendInvasionPanel::CancelSendInvasion);

    // The grid fills what the heading of 56 and the foot leave over, with a gap to each.
    const Spot choice{{}, Between(56 + Gap, FootHeight + Gap)};
    panel.invaderContent = &AddGrid(box, "Invaders", choice, CellSize);
    panel.itemPrefab = &AddInvaderPattern(box);
    panel.loading = &AddSpinner(box, {Middle(200), choice.down});

    Object& foot = AddBox(box, "Foot", {{}, Bottom(0, FootHeight)});
    panel.notEnough = &AddNotice(foot, "NoEnoughRes");
    panel.failed = &AddNotice(foot, "FailedCreateIV");
    // The cost takes the first half less half a gap, and the button below takes the second half in
    // the same way, so one whole gap lies between them.
    Object& cost = AddWell(foot, {{0, 0.5f, 0, -Gap / 2}, Bottom(0, LargeButton)});
    panel.costPanel = &cost;
    AddText(cost, {Between(PanelPadding, 150), {}}, Key{"SendInvasionCost"}, CaptionLook);
    panel.costValue =
        &AddValue(cost, {End(PanelPadding, 130)}, Pictures::Icon("Currency/Gold"), "", {.style = TextStyle::Title});
    Button& send = Keyed(AddButton(foot, "Send invader", {{0.5f, 1, Gap / 2, 0}, Bottom(0, LargeButton)}, Tone::Go, ""),
                         Key{"SendInvasion"});
    send.object().Add<Costly>();
    send.clicked.Wire(&panel, &SendInvasionPanel::ConfirmSendInvasion);
    panel.sendButton = &send;
    return panel;
}

} // namespace Olvex::Content::Menus
