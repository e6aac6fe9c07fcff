/*
 * Builds the widgets that show a player's assignments: the dialog, the short progress on the main
 * page's entry and a progress view for a tab. The builders lay out empty labels, bars and buttons
 * and store pointers to them in the game's components, which supply the contents later. Regular
 * and starter assignments are built next to each other, both inactive, and an AssignmentPanel on
 * their common parent gets hold of the two. Clicks go straight from the buttons to methods of
 * those components. The views have to exist before the dialog and its Ok button can be connected
 * to them.
 */
#include "content/hud/HudParts.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/rewards/Rewards.h"
#include "content/pictures/Plates.h"
#include "game/menus/rewards/AssignmentsDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr int Starters = 9;
constexpr float HeadHeight = 92;
constexpr TextLook Words{.side = Side::Start, .wraps = true};

Object& AddFlash(Object& row) {
    Object& flash = AddPlate(row, {}, Plates::Flat(10), Hue::White.withAlpha(0.35f)).object();
    Huds::ShowsFor(flash, 0.3f);
    return flash;
}

// Returns the parts in chain order, so index 0 is the first assignment. The short chain has no
// check or digits, but its sign and number boxes are still created, empty, so that a part has the
// same fields set in both variants.
AssignmentBarPart::Parts AddChain(Object& parent, const Spot& spot, float gap, bool numbered) {
    Object& chain = AddBox(parent, "Chain", spot);
    AssignmentBarPart::Parts parts;
    for (int i = 0; i < Starters; ++i) {
        Object& box = AddBox(chain, "Part", {Share(i, Starters, 0, gap)});
        auto& part = box.Add<AssignmentBarPart>();
        part.deactive = &AddPlate(box, {}, Plates::Flat(numbered ? 8 : 3), Hue::Ink.withAlpha(0.7f)).object();
        part.active = &AddPlate(box, {}, Plates::Flat(numbered ? 8 : 3), Hue::Buy).object();
        part.completedSign = &AddBox(box, "Completed");
        part.number = &AddBox(box, "Number");
        if (numbered) {
            AddPicture(*part.completedSign, Inset(6), Icon("Sign/Check"));
            // Numbers shown to the player start at 1: the part at index 0 reads 1, the last one,
            // at index 8, reads 9.
            Number::Add(AddLabel(*part.number, {}, "", ValueLook), i + 1);
        }
        parts.emplace_back(&part);
    }
    return parts;
}

// ---- Regular assignments ----

AssignmentItem& AddSlot(Object& parent, int slot, const Spot& spot) {
    // Widths of the two columns at the end of the row. The prizes reach 140 + Gap + 124 inwards
    // and the words stop at 140 + 124 + 2 * Gap, so one Gap stays between them.
    constexpr float Buttons = 140, Prizes = 124;
    Object& well = AddWell(parent, spot);
    well.name = "Assignment " + std::to_string(slot + 1);
    auto& item = well.Add<AssignmentItem>();
    // Hangs on the well and not on the "Valid" box, so it can still be seen while that box is
    // hidden.
    item.timer = &AddTextOf<TimerText>(well, Inset(Gap), {.color = Hue::Muted});
    item.timer->realtime = true;

    Object& valid = *(item.valid = &AddBox(well, "Valid"));
    item.icon = &AddPicture(valid, {Start(Gap, 60), Middle(60)}, Icon("Transparent"));
    const Span words = Between(84, Buttons + Prizes + 2 * Gap);
    item.description = &AddLabel(valid, {words, Between(4, 18)}, "", Words);
    item.description->object().name = "Description";
    const Gauge bar = AddGauge(valid, {words, Bottom(6, ThinBar)}, Hue::White);
    // The gauge is reached through its text's parent, so that hiding barObject takes the text
    // along with the bar.
    item.barObject = bar.text.object().parent();
    item.barFill = &bar.fill.object().Add<Framework::ImageFillLinearValue>();

    const Span prizes = End(Buttons + Gap, Prizes);
    const Cost cost = AddCost(valid, {prizes, Middle(34, -19)});
    item.reward = &cost.amount;
    item.rewardIcon = &cost.currency;
    item.assignmentReward = &AddValue(valid, {prizes, Middle(34, 19)}, Icon("Page/Assignments"), "");

    // Wires the click to the item and returns the button's object, since the item's fields hold
    // objects that can be shown and hidden. The operation is generic so that one helper serves
    // Claim, Skip and ShowMoreInfo.
    const auto addButton = [&](Button& button, auto operation) {
        button.clicked.Wire(&item, operation);
        return &button.object();
    };
    const Span line = Middle(SmallButton);
    item.claimButton = addButton(AddTextButton(valid, "Claim", {End(Gap, Buttons - Gap), line}, Tone::Buy, {"Claim"}),
                                 &AssignmentItem::Claim);
    // The field skipButton refers to this box around both small buttons, so hiding it removes Help
    // as well as Skip. They lie where Claim lies: Help reaches 82 + 58 = 140 inwards, the full
    // width of the button column, so either Claim or this box should show.
    Object& open = *(item.skipButton = &AddBox(valid, "Open"));
    addButton(AddIconButton(open, "Skip", {End(Gap, 58), line}, Tone::Quiet, Icon("Sign/Delete")),
              &AssignmentItem::Skip);
    item.questionButton = addButton(AddIconButton(open, "Help", {End(82, 58), line}, Tone::Quiet, Icon("Sign/Info")),
                                    &AssignmentItem::ShowMoreInfo);
    item.skipAnimation = &AddFlash(well);
    return item;
}

// Stays inactive, like the starter view, so that neither appears before one has been chosen.
NormalAssignments& AddNormal(Object& parent) {
    Object& box = AddBox(parent, "Normal");
    box.setActive(false);
    auto& view = box.Add<NormalAssignments>();
    Object& head = AddOfferPanel(box, "Mega reward", {{}, Top(0, HeadHeight)});
    AddPicture(head, {Start(Gap, 68), Middle(68)}, Icon("GoldPack"));
    AddText(head, {Start(92, 220), Top(10, 36)}, Key{"MegaReward"}, {.style = TextStyle::Button, .side = Side::Start});
    const Gauge points = AddGauge(head, {Between(92, PanelPadding), Bottom(PanelPadding, ThickBar)});
    view.fill = &points.fill;
    view.state = &points.text;

    Object& prizes = *(view.rewards = &AddLine(head, {Between(316, PanelPadding), Top(10, 36)}, Side::End));
    // Adds an icon and an empty amount to the line and returns the amount alone, as the icon does
    // not change. The order of the calls is the order on the line.
    const auto addPrize = [&](const char* icon) {
        AddToLine(prizes, Icon(icon), 32);
        return &AddToLine(prizes, "", ValueLook);
    };
    view.cashRewards = addPrize("Currency/Cash");
    view.goldRewards = addPrize("Currency/Gold");
    view.vipRewards = addPrize("VIP");
    view.allDone = &AddShine(head, {Start(Gap, 68), Middle(68)}).object();

    Object& slots = AddBox(box, "Slots", {{}, Between(HeadHeight + Gap, 0)});
    // The view decides how many slots there are. The item must be taken by reference, or the
    // pointer would be stored in a copy and the view's own entry would stay unset.
    for (int slot = 0; auto& item : view.items) {
        item = &AddSlot(slots, slot, {{}, Share(slot, std::ssize(view.items), 0, 8)});
        ++slot;
    }
    return view;
}

// ---- The first assignments of a new player ----

void AddCurrentStarter(StarterAssignments& view, Object& well) {
    AddPlate(well, {Start(Gap, 60), Middle(60)}, Plates::Badge(Hue::Plain));
    view.activeNumber = &AddLabel(well, {Start(Gap, 60), Middle(60)}, "", {.style = TextStyle::Title});
    // Ends 280 before the edge, as the cost next to it reaches 150 + 124 = 274 inwards.
    view.description = &AddLabel(well, {Between(88, 280), Inside(4)}, "", Words);
    view.description->object().name = "Description";
    const Cost cost = AddCost(well, {End(150, 124), Middle(36)});
    view.rewardCount = &cost.amount;
    view.rewardCurrency = &cost.currency;
    Button& claim = AddTextButton(well, "Claim", {End(Gap, 128), Middle(SmallButton)}, Tone::Buy, Key{"Claim"});
    // Claims through the view itself, because this single row stands for whichever starter
    // assignment is current.
    claim.clicked.Wire(&view, &StarterAssignments::Claim);
    view.claimButton = &claim.object();
    view.skipAnimation = &AddFlash(well);
}

// Stacks the parts from the top: the description to 60, the chain from 66 to 106, the current
// assignment from 116 to 208, then the prizes from 220. The prizes leave 34 at the bottom for the
// time.
StarterAssignments& AddStarter(Object& parent) {
    Object& box = AddBox(parent, "Starter");
    box.setActive(false);
    auto& view = box.Add<StarterAssignments>();
    view.completeDescription = &AddLabel(box, {{}, Top(0, 60)}, "", {.wraps = true});
    view.parts = AddChain(box, {{}, Top(66, 40)}, 8, true);
    AddCurrentStarter(view, AddWell(box, {{}, Top(116, 92)}));

    Object& prizes = AddOfferPanel(box, "Rewards", {{}, Between(220, 34)});
    // The names bind to the view's own entries, so assigning to icon and name fills view.rewards
    // directly.
    for (int i = 0; auto& [icon, name] : view.rewards) {
        Object& prize = AddBox(prizes, "Reward", {Share(i++, std::ssize(view.rewards), 8, 4), Inside(8)});
        icon = &AddPicture(prize, {Inside(8), Between(0, 60)}, Icon("Transparent"));
        name = &AddLabel(prize, {{}, Bottom(0, 58)}, "", {.wraps = true});
    }
    view.allDone = &AddShine(prizes, {Middle(110), Top(0, 110)}).object();
    view.completeTime = &AddLabel(box, {{}, Bottom(-4, 32)}, "", {.color = Hue::Muted});
    return view;
}

// Holds references, so even a const Views lets its user change the views, on which
// AddAssignments() and AddAssignmentProgress() rely.
struct Views {
    NormalAssignments& normal;
    StarterAssignments& starter;
};
Views AddViews(Object& box) {
    // Braces evaluate from left to right, so the regular view is created before the starter view.
    const Views views{AddNormal(box), AddStarter(box)};
    auto& panel = box.Add<AssignmentPanel>();
    panel.normal = &views.normal.object();
    panel.starter = &views.starter.object();
    return views;
}

// ---- On the main page ----

void AddShortViews(Object& line) {
    // The same component as in the dialog, here given the short views, so one rule chooses between
    // regular and starter in both places.
    auto& panel = line.Add<AssignmentPanel>();
    Object& starter = *(panel.starter = &AddBox(line, "Starter"));
    starter.setActive(false);
    starter.Add<StarterAssignmentsShortView>().parts = AddChain(starter, {{}, Middle(16)}, 4, false);

    Object& normal = *(panel.normal = &AddBox(line, "Normal"));
    normal.setActive(false);
    auto& view = normal.Add<NormalAssignmentsShortView>();
    const Gauge points = AddGauge(normal, {{0, 0.6f}, Middle(ThickBar)});
    view.fill = &points.fill;
    view.state = &points.text;
    for (int slot = 0; auto& item : view.items) {
        // The slots are stacked in the last 35 percent of the width; the gauge for the big reward
        // takes the first 60 percent.
        Object& box = AddBox(normal, "Slot", {{0.65f, 1}, Share(slot++, std::ssize(view.items), 0, 2)});
        item = &box.Add<AssignmentShortItem>();
        item->barFill = &AddGauge(box, {}, Hue::Gain).fill;
    }
}

} // namespace

void AddAssignments(Home& home) {
    auto [dialog, body] = AddMenuDialog<AssignmentsDialog>(home.menu, "Assignments dialog",
                                                           {.title = {"Assignments"},
                                                            .bodyHeight = 520,
                                                            .width = DialogWidth::Wide,
                                                            .leaving = Framework::DialogResult::None});
    const auto [normal, starter] = AddViews(AddBox(body, "Views", {{}, Between(0, MediumButton + Gap)}));
    dialog.normal = &normal;
    dialog.starter = &starter;
    Button& ok = AddButton(body, "Ok", {Middle(320), Bottom(0, MediumButton)}, Tone::Go, " ");
    ok.clicked.Wire(&dialog, &AssignmentsDialog::Ok);
    // Both views get the label of the one button they share, not the button, so that either can
    // set its caption, which is blank until then.
    normal.okButton = starter.okButton = ok.object().FindBelow<Label>(true);
    home.page.assignments = &dialog;

    const EntryParts entry = AddEntry(home, Entry::Assignments);
    entry.button.clicked.Wire(&home.page, &MainPage::ShowAssignments);
    AddShortViews(entry.line);
    Object& way = entry.button.object();
    // The sign is the parent of the "!" label, so the badge is switched together with its text.
    way.Add<CompletedAssignmentsIcon>().sign = AddCountBadge(way, "!").object().parent();
}

// Makes a further set of views, independent of the dialog's. The regular one is marked as
// progress, and okButton is left alone, since no Ok button is built here.
void AddAssignmentProgress(Object& tab) { AddViews(AddBox(tab, "Views", Inset(PanelPadding))).normal.progress = true; }

} // namespace Olvex::Content::Menus
