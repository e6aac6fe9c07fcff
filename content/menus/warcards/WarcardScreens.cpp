/*
 * Builds the warcards page with its three tabs, and adds the deck to the search for an opponent
 * and the packs to the store. AddWarcardScreens makes the dialogs first, because the collection
 * and crafting tabs keep pointers to them, and then links the pack dialog back to the finished
 * collection. Each tab carries one view component, to which the card list and the slots are
 * attached. Slots are numbered in the order in which they are added, so code that picks one by its
 * index, such as the VIP slot, has to run after the loop that adds them.
 */
#include "content/menus/warcards/WarcardScreens.h"

#include "content/menus/common/Standing.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/common/VideoButton.h"
#include "content/menus/warcards/Faces.h"
#include "content/menus/warcards/Packs.h"
#include "content/widgets/Signals.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/warcards/Crafting.h"
#include "game/menus/warcards/WarcardLocks.h"
#include "game/menus/warcards/WarcardsDeck.h"
#include "game/widgets/player/PlayerWidgets.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// Each tab has a list at the start, and a panel at the end.
constexpr float PanelWidth = 372;
// Leaves the width of the side panel and a Gap free at the end. The mask of the crafting tab
// repeats that inset, so the two have to change together.
constexpr Spot ListSpot{Between(-Plates::Overhang, PanelWidth + Gap), Between(-Plates::Overhang, 0)};
constexpr float SlotHeight = 140; // three side by side in that panel
constexpr int SlotsInARow = 3;
// The buddy's slot is the last one, so its index plus one is the number of slots.
constexpr int DeckSlots = Warcards::BuddyCardIndex + 1;

constexpr TextLook HintLook{.color = Hue::Muted, .wraps = true};

// Returns the box below the title, so whatever is put in it counts its top from 60 below the
// panel's edge.
Object& AddSidePanel(Object& tab, const Key& title) {
    Object& panel = AddPanel(tab, "Side", {End(0, PanelWidth)});
    AddText(panel, {Inside(), Top(Gap, 40)}, title, {.style = TextStyle::Button, .outlined = true});
    return AddBox(panel, "Inside", {Inside(), Between(60, PanelPadding)});
}

// ---- The deck ----

// Opens the pages where the player can unlock further slots.
class SlotOffers : public Component {
public:
    // The menu is asked for at the moment of the tap, so this component has no field to be set.
    void ShowVIP() { GameMainMenu::instance()->ShowVIP(); }
    void ShowValuePack() { GameMainMenu::instance()->ShowValuePackStore(); }
};

void AddDeckSlot(WarcardsDeck& deck, Object& parent, const Spot& spot) {
    // Has to be read before AddSlot, which makes the list longer: while the size equals the
    // buddy's index, the next slot is the buddy's.
    const bool isBuddys = deck.slots.size() == Warcards::BuddyCardIndex;
    AddSlot(deck, parent, spot, isBuddys ? "Page/Squad" : "Page/Warcards");
}

// The cover is a child of the slot and is added after the slot's own parts. The caller keeps it in
// the deck, which can then show or hide it as a whole.
Object& AddSlotCover(WarcardSlot& slot, std::string name, const char* icon, const Span& iconsPlace) {
    Object& cover = AddBox(slot.object(), std::move(name), Inset(3));
    AddPlate(cover, {}, Plates::Card(Hue::Offer));
    AddPicture(cover, {{0.18f, 0.82f}, iconsPlace}, Icon(icon));
    AddPicture(cover, {End(-4, 26), Top(-6, 26)}, Icon("Value/Locked"));
    return cover;
}

// The key is both the name of the cover and the key of its text. The whole cover becomes the
// button, not just the picture or the text.
Button& AddSlotOffer(WarcardSlot& slot, const char* key, const char* icon) {
    Object& cover = AddSlotCover(slot, key, icon, Between(8, 56));
    AddText(cover, {Inside(4), Bottom(4, 54)}, Key{key}, {.style = TextStyle::Small, .outlined = true, .wraps = true});
    return MakeTappable(cover);
}

void AddDeckTab(Object& tab) {
    auto& deck = tab.Add<WarcardsDeck>();
    AddCardList(deck, ListSpot, true);
    Object& side = AddSidePanel(tab, Key{"BattleDeck"});
    for (int i = 0; i < DeckSlots; ++i) {
        // The division is done in whole numbers before the cast, which gives the row: slot 4 is in
        // row 1 and column 1, so its top is 140 plus a Gap.
        const float top = static_cast<float>(i / SlotsInARow) * (SlotHeight + Gap);
        AddDeckSlot(deck, side, {Share(i % SlotsInARow, SlotsInARow), Top(top, SlotHeight)});
    }
    // Begins where a third row of slots would, so it has room only as long as there are at most
    // six slots.
    AddText(AddWell(side, {{}, Between(2 * (SlotHeight + Gap), 0)}), Inset(8), Key{"BattleDeckHint"}, HintLook);

    auto& offers = side.Add<SlotOffers>();
    // Both covers need their slots to exist, so this comes after the loop. One SlotOffers on the
    // side panel serves both buttons.
    Button& vip = AddSlotOffer(*deck.slots[Warcards::VIPCardIndex], "GetVIP", "VIP");
    vip.clicked.Wire(&offers, &SlotOffers::ShowVIP);
    deck.getVIP = &vip.object();
    Button& pack = AddSlotOffer(*deck.slots[Warcards::ValuePackCardIndex], "UnlockSlot", "Pack/ValuePack");
    pack.clicked.Wire(&offers, &SlotOffers::ShowValuePack);
    deck.unlockSlot = &pack.object();
}

// The deck on the page of the search. Its locked slots only show what unlocks them, since no other page may cover the
// search.
void AddDeckStrip(Object& box) {
    // The arrow and the strip of cards are placed from this width; the strip begins 42 after it,
    // at 492.
    constexpr float SlotsWidth = 450;
    auto& deck = box.Add<WarcardsDeck>();
    AddText(box, {Start(Gap, SlotsWidth), Top(6, 34)}, Key{"BattleDeck"}, ValueLook);
    Object& slots = AddBox(box, "Slots", {Start(Gap, SlotsWidth), Bottom(10, 98)});
    for (int i = 0; i < DeckSlots; ++i) AddDeckSlot(deck, slots, {Share(i, DeckSlots, 0, 2)});
    // These covers go into the same fields as the tappable ones on the deck tab, so WarcardsDeck
    // can treat both alike. They differ in having no button and no text, which is why the picture
    // may take the whole height.
    deck.getVIP = &AddSlotCover(*deck.slots[Warcards::VIPCardIndex], "Closed", "VIP", {});
    deck.unlockSlot = &AddSlotCover(*deck.slots[Warcards::ValuePackCardIndex], "Closed", "Pack/ValuePack", {});
    // Points from the strip of cards towards the slots, the way a card goes into the deck.
    AddArrow(box, {Start(SlotsWidth + Gap, 26), Bottom(40, 36)}, Side::Start).setColor(Hue::Chosen);
    AddCardStrip(deck, AddWell(box, {Between(SlotsWidth + 42, 10), Inside(10)}), {});
}

void AddSearchDeck(Object& box) {
    AddPlate(box, {}, Plates::Panel());
    auto& panel = box.Add<MyWarcardsPanel>();
    panel.unlocked = &AddBox(box, "Unlocked");
    // The unlocked and the locked state fill the same box, so one of them has to start hidden.
    panel.unlocked->setActive(false);
    AddDeckStrip(*panel.unlocked);

    panel.locked = &AddBox(box, "Locked");
    AddPicture(*panel.locked, {Start(Margin, 124), Inside()}, Icon("SilverPack"));
    // Spans 116 to 160, over the end of the pack's picture, and so stays 24 clear of the texts,
    // which begin at 184.
    AddPicture(*panel.locked, {Start(116, 44), Bottom(Gap, 44)}, Icon("Value/Locked"));
    constexpr Span beside = Between(184, Margin);
    panel.texts = {
        &AddTextOf<WarcardLockTitle>(*panel.locked, {beside, Top(26, 44)}, {TextStyle::Button, Hue::White, Side::Start})
             .object(),
        &AddText(*panel.locked, {beside, Top(70, 58)}, Key{"WarcardsAreSpecialBounces"},
                 {.color = Hue::Muted, .side = Side::Start, .wraps = true})
             .object()};
}

// ---- The collection ----

// The button for a free card, which the player gets for watching a video. While there is none, a timer takes its place.
void AddFreeCard(MyWarcadsTab& collection, Object& side, CraftedWarcard& crafted) {
    Object& box = AddWell(side, {{}, Bottom(RowHeight + Gap, MediumButton)});
    box.name = "Free card";
    auto& free = box.Add<RandomWarcard>();
    free.warcads = &collection;
    // The crafting tab gets the same dialog, so a free card and a crafted one are turned over in
    // the same place.
    free.craftedWarcard = &crafted;
    free.timer = &AddTextOf<TimerText>(box, {Inside(Gap)}, {TextStyle::Value, Hue::White, Side::End});
    free.timer->realtime = true;
    free.timer->shortTime = false;
    // The picture and the text are children of the timer's object, so hiding that object hides
    // them too and leaves the box to the button.
    AddPicture(free.timer->object(), {Start(0, 40), Middle(40)}, Icon("Page/Warcards"));
    AddText(free.timer->object(), {Between(50, 118)}, Key{"RandomWarcard"},
            {.color = Hue::Muted, .side = Side::Start, .wraps = true});
    Button& button = AddVideoButton(box, "Free card button", {}, Key{"RandomWarcard"});
    button.clicked.Wire(&free, &RandomWarcard::GetRandomWarcard);
    free.button = &button.object();
}

MyWarcadsTab& AddCollectionTab(Object& tab, CardpackDialog& packs, CraftedWarcard& crafted) {
    auto& collection = tab.Add<MyWarcadsTab>();
    AddCardList(collection, ListSpot, true);
    Object& side = AddSidePanel(tab, Key{"GetMoreWarcards"});
    // The side panel is stacked from the bottom: the buddies take RowHeight, then come a Gap, the
    // free card with MediumButton and another Gap. The packs get what is left above that sum, so a
    // change to one height has to be made here too.
    AddPackRows(AddBox(side, "Packs", {{}, Between(0, RowHeight + MediumButton + 2 * Gap)}), packs);
    AddFreeCard(collection, side, crafted);

    Object& buddies = AddWell(side, {{}, Bottom(0, RowHeight)});
    buddies.name = "Buddies";
    AddPicture(buddies, {Start(Gap, 40), Middle(40)}, Icon("Page/Squad"));
    AddText(buddies, {Between(62, 110)}, Key{"BuddyCard"}, CaptionLook);
    AddTextOf<BuddyCardsCountText>(buddies, {End(Gap, 98)}, {TextStyle::Value, Hue::White, Side::End});
    return collection;
}

// ---- Crafting ----

void AddCraftResult(CraftWarcadsTab& craft, Object& row) {
    Object& way = AddBox(row, "Way", {Between(Margin, 150), Top(14, 48)});
    AddSwipeArrows(way, {});
    // AddSwipeArrows isn't asked for its component, so it is looked up below the box. It starts
    // disabled, which keeps the arrows still until the tab enables it.
    craft.arrowAnimation = way.FindBelow<SwipeArrows>(true);
    craft.arrowAnimation->setEnabled(false);

    // The last of three shares, so the result lies right below the third slot.
    Object& result = AddWell(row, {Share(SlotsInARow - 1, SlotsInARow)});
    craft.resultSlot = &AddPicture(result, {}, Icon("Transparent"));
    // The result starts with a transparent picture, so at first only this sign is to be seen in
    // the well.
    AddPicture(result, {Middle(56), Middle(56, -4)}, Icon("Sign/Unknown"));
}

// Several buttons in the same place, of which one is shown at a time.
void AddCraftButtons(CraftWarcadsTab& craft, Object& foot) {
    // The key serves as the object's name and as the key of the text. Both buttons call
    // ResultClick, so the tab has to know from its own state whether it is to craft or to claim.
    const auto add = [&](const char* key, Tone tone) {
        Button& button = AddTextButton(foot, key, {}, tone, Key{key});
        button.clicked.Wire(&craft, &CraftWarcadsTab::ResultClick);
        return &button.object();
    };
    craft.craftButton = add("Craft", Tone::Go);
    craft.claimButton = add("Claim", Tone::Buy);
    craft.timerObject = &AddWell(foot, {});
    craft.timerObject->name = "Craft time";
    craft.craftTimer = &AddTimer(*craft.timerObject, {{}, Middle(44)}, {.style = TextStyle::Button});
    craft.craftTimer->shortTime = false;
}

void AddCraftingTab(Object& tab, CraftedWarcard& crafted) {
    constexpr float ResultHeight = 128;
    auto& craft = tab.Add<CraftWarcadsTab>();
    craft.craftedWarcard = &crafted;
    AddCardList(craft, ListSpot, false);
    // Added after the list, so it lies over the cards. It ends a SmallButton and a Gap above the
    // bottom, which leaves the switches below the list uncovered.
    craft.craftingMask = &AddBox(tab, "Busy", {Between(0, PanelWidth + Gap), Between(0, SmallButton + Gap)});
    AddPlate(*craft.craftingMask, Inset(-2), Plates::Flat(16), Hue::Ink.withAlpha(0.3f));

    Object& side = AddSidePanel(tab, Key{"Crafting"});
    for (int i = 0; i < SlotsInARow; ++i) AddSlot(craft, side, {Share(i, SlotsInARow), Top(0, SlotHeight)});
    // The slots end at 140, so this row spans 148 to 276. The description below is placed from the
    // same two heights.
    Object& middle = AddBox(side, "Result", {{}, Top(SlotHeight + 8, ResultHeight)});
    AddCraftResult(craft, middle);
    craft.description = &AddLabel(side, {{}, Between(SlotHeight + ResultHeight + Gap, MediumButton + 4)}, "", HintLook);
    craft.description->object().name = "Craft state";
    AddCraftButtons(craft, AddBox(side, "Foot", {{}, Bottom(0, MediumButton)}));

    Button& all = AddTextButton(middle, "Craft all", {Between(0, 124), Bottom(0, SmallButton)}, Tone::Plain,
                                Key{"CraftAsPossible"});
    all.clicked.Wire(&craft, &CraftWarcadsTab::ResultClickAssPossible);
    craft.craftAsPossible = &all.object();
}

// ---- The button on the main page ----

Button& AddWarcardsTile(Home& home) {
    Button& tile = LockedUntil(AddTile(home, Tile::Warcards), Warcards::UnlockAtRank);
    Object& sign = AddWell(tile.object(), {Inside(4), Top(6, 58)});
    AddPlate(sign, {}, Plates::Flat(10), Hue::Night);
    tile.object().Add<WarcardsButton>([&](WarcardsButton& button) {
        button.lock = &sign;
        button.unlock = &AddLabel(sign, {Between(4, 22)}, "", {.color = Hue::Gold, .wraps = true}); // beside the lock
    });
    // The sign was added to the tile after the lock and would cover it, so the lock is moved to
    // the end again. Anything else added to the tile has to come before this.
    tile.object().Need<RankLockButton>().lock->MoveLast();
    return tile;
}

} // namespace

void AddWarcardScreens(Home& home) {
    GameMainMenu& menu = home.menu;
    auto [page, body] = AddMenuPage(menu, "Warcards page");
    AddHead(page, Key{"WarCards"});
    Opens(AddWarcardsTile(home), page);

    CardpackDialog& packs = AddPackDialogs(menu);
    CraftedWarcard& crafted = AddCraftedDialog(menu);
    // The tabs come in the order of these keys, so tabs[0] is the collection, tabs[1] crafting and
    // tabs[2] the deck.
    const auto& tabs = AddTabPanel(body, {}, {Key{"Collection"}, Key{"Crafting"}, Key{"Deck"}}).tabs;
    MyWarcadsTab& collection = AddCollectionTab(*tabs[0], packs, crafted);
    AddCraftingTab(*tabs[1], crafted);
    AddDeckTab(*tabs[2]);
    // AddPackDialogs made this dialog before there was a collection, so the link can only be set
    // now.
    menu.cardpackDialog->warcads = &collection;

    // The page of the search must already have an object named "Deck", since the result is used
    // without a test.
    AddSearchDeck(*menu.findOpponent->object().FindNamed("Deck"));
    AddPackOffers(*menu.store->tabs->tabs[StorePage::CardPackTab], packs);
}

} // namespace Olvex::Content::Menus
