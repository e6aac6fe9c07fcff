/*
 * Builds the tab of a squad's page where members lend each other warcards, and two panels over
 * that page: one for lending, one for taking a card. The code creates objects, wires buttons to
 * the panels' methods and stores references in the fields of the components, which do the work at
 * run time. AddCardPool is the way in: it dresses the row template of the member list, then adds
 * both panels to the page rather than the tab, so that they cover the whole page. Both begin with
 * AddCover, which leaves them inactive until they are opened.
 */
#include "content/menus/cardpool/CardPool.h"

#include "content/hud/HudParts.h"
#include "content/menus/common/Pieces.h"
#include "content/menus/common/PlayerRows.h"
#include "content/menus/common/Standing.h"
#include "content/menus/warcards/Faces.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/cards/BuddyCards.h"
#include "game/menus/cardpool/DonateWarcads.h"
#include "game/menus/cardpool/WithdrawWarcads.h"
#include "game/menus/squad/SquadPage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

// Without the figure, which has a place of its own. The lending panel divides this by four as
// whole numbers, so keep it a multiple of four: with 10 it would reserve two rows while its loop
// fills a third.
constexpr int CardsOfAMember = 8;

// Cards are three by four: a width of 132 gives a height of 176.
constexpr float HeightOfCard(float width) { return width * 4 / 3; }

// ---- Panels over the squad's page ----

struct PanelParts {
    // `root` is what is switched on and off, `body` takes the content, `bar` the title and the way
    // out. Since these are references, the objects can be changed even through a `const auto`
    // binding.
    Object& root;
    Object& body;
    Object& bar;
};

// The common ground of both panels. The plate can't be seen, but takes the touches that would
// otherwise reach the page beneath. The root is entered in `preventBacks`, which keeps the page
// from being left while the panel is open.
PanelParts AddCover(SquadPage& page, const char* name) {
    Object& root = AddBox(page.object(), name);
    root.setActive(false);
    AddFading(root);
    AddBackdrop(root);
    AddPlate(root, {}, Plates::Solid(), Color::Clear).catchesTouches = true;
    page.preventBacks.emplace_back(&root);
    // Braces are evaluated from left to right, so the bar is added after the page and lies in
    // front of it.
    return {root, AddPage(root, "Page").body, AddTopBar(root)};
}

// The panel's type needs a Close method that a click can call. The button's object is returned for
// panels that must hide it: the one for taking a card keeps it, the one for lending doesn't.
template <class Panel>
Object& AddWayOut(Panel& panel, Object& bar) {
    Button& button = AddArrowButton(bar, "Close", {Start(0, 76), Middle(SmallButton)}, Side::Start);
    button.clicked.Wire(&panel, &Panel::Close);
    return button.object();
}

// The arrow button ends at 76, so the title begins 16 after it.
constexpr Spot TitleSpot{Start(92, 480)};
constexpr TextLook PanelTitle{.style = TextStyle::Title, .side = Side::Start, .outlined = true};

Object& AddSaving(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Saving", spot);
    AddSpinner(box, {Middle(110), Top(0, 110)});
    AddText(box, {{}, Top(104, 36)}, Key{"SaveChanges"}, {.color = Hue::Muted});
    return box;
}

// ---- Taking a card ----

void AddTakenCard(WithdrawWarcads& panel, Object& body) {
    auto& taken = AddCardFace(body, {Middle(290), Middle(400, 2)}, CardKind::Large);
    taken.object().name = "Taken card";
    auto& fading = taken.object().Add<Framework::Fading>();
    fading.fadeInTime = fading.fadeOutTime = 0.5f;
    fading.smoothStep = true;
    // Both ends of the flight begin as the card's own place in the layout. Until one of them is
    // changed, the card has no way to go.
    taken.object().Add<Framework::InOutTransform>([&](Framework::InOutTransform& flight) {
        flight.inData.CopyFrom(taken.object().Need<CanvasRect>());
        flight.outData = flight.inData;
    });
    panel.selectedWarcard = &taken;
}

// The body holds two stages, the choice among a donor's cards and the confirmation afterwards.
// Each has its own fading, so that one can give way to the other.
WithdrawWarcads& AddWithdrawPanel(SquadPage& page) {
    const auto [root, body, bar] = AddCover(page, "Withdraw panel");
    auto& panel = root.Add<WithdrawWarcads>();
    panel.leaveButton = &AddWayOut(panel, bar);
    AddText(bar, TitleSpot, Key{"WarcardWithdraw"}, PanelTitle);
    panel.selectPanel = &AddBox(body, "Choice");
    AddFading(*panel.selectPanel);
    // `row` is the template of an offered card, so it is dressed once here and not for each card.
    auto [list, row] = AddList(*panel.selectPanel, "Cards", {{}, Between(92, 0)}, 220, Axis::Horizontal);
    DressOfferedCard(row);
    panel.scrollView = &list;

    Object& donor = AddBox(*panel.selectPanel, "Donor", {{}, Top(0, 80)});
    panel.icon = &AddSoldierPortrait(donor, {Start(8, 76), Middle(76)});
    panel.name = &AddPlayerText(donor, "Player", {Start(100, 460)}, {TextStyle::Title, Hue::White, Side::Start});
    AddText(donor, {Between(580, 0)}, Key{"YouCanWithdrawAnyWarcard"}, {.color = Hue::Muted, .side = Side::End});

    // Stands for the donor's figure, which isn't one of the cards in the game's collection.
    panel.buddyEntity = &AddPattern(root, "Buddy card").Add<BuddyCardEntity>();
    panel.buddyEntity->type = WarcardType::Buddy;

    panel.selectedPanel = &AddBox(body, "Chosen");
    AddFading(*panel.selectedPanel);
    AddText(*panel.selectedPanel, {{}, Top(0, 50)}, Key{"WarcardWithdrawed"}, {TextStyle::Title, Hue::Gain});
    panel.fromName = &AddPlayerText(*panel.selectedPanel, "From", {{}, Top(48, 34)}, ValueLook);
    // The card is added to the body and not to one of the stages, so that it doesn't fade with
    // either of them.
    AddTakenCard(panel, body);
    // The note about saving and the Done button are alternatives and therefore share this spot.
    constexpr Spot foot{Middle(300), Bottom(0, LargeButton)};
    panel.saving = &AddText(body, foot, Key{"SaveChanges"}, {.color = Hue::Muted}).object();
    Button& close = AddTextButton(body, "Done", foot, Tone::Go, Key{"Done"});
    close.clicked.Wire(&panel, &WithdrawWarcads::Close);
    panel.closeButton = &close.object();
    return panel;
}

// ---- Lending ----

DonateWarcads& AddDonatePanel(SquadPage& page) {
    constexpr float SideWidth = 400, TitleHeight = 60;
    constexpr int SlotsInARow = 4, SlotRows = CardsOfAMember / SlotsInARow;
    // Four slots and the three gaps between them fill the width inside the padding. That is why
    // one gap is added before the division and one is taken off each slot after it.
    constexpr float SlotWidth = (SideWidth - 2 * PanelPadding + Gap) / SlotsInARow - Gap;
    constexpr float SlotStep = HeightOfCard(SlotWidth) + Gap, FigureWidth = 132;
    const auto [root, body, bar] = AddCover(page, "Donate panel");
    auto& panel = root.Add<DonateWarcads>();
    AddCardList(panel, {Between(-Plates::Overhang, SideWidth + Gap), Between(-Plates::Overhang, 0)}, false);
    // AddCardList builds below the panel's own object. The list is moved into the body, so that
    // its spot is measured from there and not from the root, which also holds the bar.
    root.FindNamed("Cards")->SetParent(&body, false);
    AddFigureRow(panel);
    AddWayOut(panel, bar);
    AddText(bar, TitleSpot, Key{"DonateWarcards"}, PanelTitle);

    Object& side = AddPanel(body, "Side", {End(0, SideWidth)});
    AddText(side, {Inside(), Top(Gap, 40)}, Key{"YourDonatedWCs"}, {.style = TextStyle::Button, .outlined = true});
    Object& cards = AddBox(side, "Donation", {Inside(), Top(TitleHeight, SlotRows * SlotStep)});
    for (int i = 0; i < CardsOfAMember; ++i) {
        // The quotient is the row and the remainder the column: slot 5 is the second one in the
        // second row.
        const Span down = Top(static_cast<float>(i / SlotsInARow) * SlotStep, SlotStep - Gap);
        AddSlot(panel, cards, {Share(i % SlotsInARow, SlotsInARow), down});
    }
    // The figure's well gets what is left between the rows of slots and the button at the bottom.
    constexpr Span rest = Between(TitleHeight + SlotRows * SlotStep, PanelPadding + SmallButton + Gap);
    Object& figure = AddWell(side, {Inside(), rest});
    AddSlot(panel, figure, {Start(Gap, FigureWidth), Middle(HeightOfCard(FigureWidth))}, "Page/Squad");
    AddText(figure, {Between(FigureWidth + 2 * Gap, Gap)}, Key{"DonateYourWarcards"},
            {.side = Side::Start, .wraps = true});

    Button& all = AddTextButton(side, "Take back all", {Inside(), Bottom(PanelPadding, SmallButton)}, Tone::Quiet,
                                Key{"WithdrawAll"});
    all.clicked.Wire(&panel, &DonateWarcads::WithdrawAll);
    panel.withdrawAllButton = &all.object();

    // Added last and to the root, so that it lies over everything in the panel, the bar included,
    // and takes the touches while a change is being saved.
    panel.saving = &AddBox(root, "Busy");
    AddPlate(*panel.saving, {}, Plates::Solid(), Hue::Ink.withAlpha(0.6f)).catchesTouches = true;
    AddSaving(*panel.saving, {Middle(400), Middle(150)});
    return panel;
}

// ---- The members ----

Object& AddRowSign(Object& values, const char* key) {
    // The label's parent is the badge. Returning that lets a row hide the whole sign and not just
    // its word.
    Label& word = Keyed(AddWordBadge(values, {End(0, 124), Middle(36)}, ""), Key{key});
    return *word.object().parent();
}

// Dresses the template of a member's row. The last 136 are for the signs, which share one spot
// because a row offers one or the other. Before them the cards get 8 * 46 for the slots, 56 for
// the figure and a gap.
void DressMember(Object& row) {
    constexpr float SignWidth = 136, CardWidth = 46, FigureWidth = 56;
    constexpr float CardsWidth = CardsOfAMember * CardWidth + FigureWidth + Gap;
    auto& item = row.Add<CardPoolMemberItem>();
    Object& values = DressPlayerRow(item, CardsWidth + SignWidth);
    item.donateButton = &AddRowSign(values, "Donate");
    item.withdrawButton = &AddRowSign(values, "Withdraw");

    constexpr Spot cardsSpot{End(SignWidth, CardsWidth)};
    // This text and the box with the cards take the same spot, as alternatives.
    item.notDonated = &AddText(values, cardsSpot, Key{"DonatedNoWCs"}, {.color = Hue::Muted}).object();
    item.donated = &AddBox(values, "Donated", cardsSpot);
    item.figure = &AddBox(*item.donated, "Figure", {Start(0, 52), Middle(52)});
    item.buddyCard = &AddSoldierPortrait(*item.figure, {}, IconPose::Default, Hue::Offer);
    Object& cards = AddBox(*item.donated, "Cards", {Between(FigureWidth + Gap, 0), Inside(8)});
    for (int i = 0; i < CardsOfAMember; ++i) {
        auto& card = AddBox(cards, "Card", {Share(i, CardsOfAMember, 0, 4)}).Add<WarcardSlot>();
        DressCardFace(card, CardKind::Small);
        // The object named Room is made by DressCardFace, so this must come after it.
        card.face = card.object().FindNamed("Room");
        item.cards.emplace_back(&card);
    }
}

void AddRule(Object& tab) {
    Object& head = AddBox(tab, "Rule", {{}, Top(0, 44)});
    AddText(head, {Between(8, 440)}, Key{"WithdrawRule"}, CaptionLook);
    // The component is on the head and not on the well, so that the well can be hidden without
    // stopping the component.
    auto& watch = head.Add<CardPoolWithdrawTimer>();
    watch.panel = &AddWell(head, {End(6, 420)});
    watch.panel->name = "Next card";
    watch.timer = &AddTimer(*watch.panel, {});
}

// Shown for 2.5 seconds and then gone by itself, so it needs no button.
Object& AddNotice(Object& tab) {
    Object& notice = AddBox(tab, "Notice", {Middle(640), Middle(92)});
    AddPlate(notice, {}, Plates::Panel(Hue::Panel, Hue::Chosen));
    AddText(notice, Inset(PanelPadding), Key{"NothingToWithdraw"}, {.style = TextStyle::Value, .wraps = true});
    Entrance::Add(notice, Entrance::Kind::Grow);
    Huds::ShowsFor(notice, 2.5f);
    return notice;
}

} // namespace

void AddCardPool(Object& tab, SquadPage& page) {
    tab.Add<LeagueListener>().leagueType = LeagueType::Squad;
    AddRule(tab);
    auto& pool = tab.Add<CardPool>();
    // The list begins at 52, below the rule, which is 44 high.
    auto [list, row] = AddList(tab, "Members", {{}, Between(52, 0)}, 76);
    DressMember(row);
    pool.scrollView = &list;
    // The spinner and the notice are added after the list, so that they are in front of it.
    pool.loading = &AddSpinner(tab, {Middle(160), Middle(160)});
    pool.notifyTime = &AddNotice(tab);
    pool.donate = &AddDonatePanel(page);
    pool.withdraw = &AddWithdrawPanel(page);
}

} // namespace Olvex::Content::Menus
