/*
 * Builds the dialogs in which packs are bought and new cards are turned over, and the buttons that
 * lead to them. AddPackDialogs comes first, because the rows and the store panels both need the
 * CardpackDialog that it returns, and each of their buttons keeps a pointer to it along with its
 * tier. That dialog in turn points to the one for the opened cards. The dialogs for turning cards
 * start from AddTable, then add their own cards, hints and buttons. Labels made with an empty text
 * are stored in the dialogs' fields, through which they can be filled later.
 */
#include "content/menus/warcards/Packs.h"

#include "content/menus/common/Displays.h"
#include "content/menus/warcards/Faces.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/menus/shell/GameMainMenu.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// Tiers run from 0 to 2. The same number is an index into WarcardTypeNames and Hue::Metals and is
// cast to WarcardType, so these three have to keep the same order.
constexpr int PackCount = 3; // one for each metal
constexpr size_t DailyCards = 2;

// The name goes into object names, picture names and text keys: "Bronze" gives "Bronze pack",
// "SmallBronzePack" and "BronzeCardPack". Renaming a type therefore also changes which pictures
// and texts are looked up.
std::string MetalOf(int tier) { return std::string(WarcardTypeNames[static_cast<size_t>(tier)]); }

// ---- Turning cards over ----

// The common parts of these dialogs, which cover the whole screen: a title, the cards, and space for a button.
template <class Dialog>
struct Table {
    // Callers take the table apart by position, as in auto [dialog, body, cells], so the order of
    // these members counts. They are references, so copying a Table copies no objects.
    Dialog& dialog;
    Object& body;
    Object& cells;
};

// Takes the base class, since nothing here depends on the kind of dialog; AddTable passes in the
// derived one.
Object& DressTable(Framework::Dialog& dialog) {
    Object& root = dialog.object();
    AddPlate(root, {}, Plates::Solid(), Hue::Night).catchesTouches = true;
    // Reaches a tenth of the size past each edge, so the glow is 1.2 times as wide and high as the
    // screen.
    AddGlow(root, {{-0.1f, 1.1f}, {-0.1f, 1.1f}}, Hue::Offer.withAlpha(0.6f));
    Object& body = AddWithinMargins(root, "Body");
    dialog.title = &AddLabel(body, {{}, Top(0, 56)}, "", {.style = TextStyle::Title, .outlined = true});
    return body;
}

template <class Dialog>
Table<Dialog> AddTable(GameMainMenu& menu, std::string name) {
    Dialog& dialog = AddBareScreen<Dialog>(menu, std::move(name));
    Object& body = DressTable(dialog);
    return {dialog, body, AddGrid(body, "Cards", {Inside(-Gap), Middle(NewCardCell.y + 44, 4)}, NewCardCell)};
}

void AddHint(Object& body, const Key& key) { AddText(body, {{}, Top(54, 34)}, key, {.color = Hue::Muted}); }

Button& AddContinue(Object& body) {
    Button& button = AddTextButton(body, "Continue", {Middle(320), Bottom(0, LargeButton)}, Tone::Go, Key{"Continue"});
    button.object().Add<Framework::DialogButton>().result = DialogResult::OK;
    return button;
}

// The list's own size is the counter, so a count of 2 gives "Card 1" and "Card 2", and 0 gives an
// empty list. The whole cell is the button, and a tap on it calls Show of its own card.
NewWarcards AddCardsToTap(Object& cells, size_t count) {
    NewWarcards cards;
    while (cards.size() < count) {
        Object& cell = AddBox(cells, "Card " + std::to_string(cards.size() + 1));
        NewWarcard& card = DressNewCard(cell);
        CatchTouches(cell);
        cell.Add<Button>().clicked.Wire(&card, &NewWarcard::Show);
        cards.emplace_back(&card);
    }
    return cards;
}

CardpackResultDialog& AddResultDialog(GameMainMenu& menu) {
    auto [dialog, body, cells] = AddTable<CardpackResultDialog>(menu, "Opened pack");
    AddHint(body, Key{"TapToRevealWCs"});
    // The number comes from the dialog's class, so the cards made here can't get out of step with
    // it.
    dialog.cards = AddCardsToTap(cells, CardpackResultDialog::Positions);
    dialog.continueButton = &AddContinue(body);
    return dialog;
}

DailyVIPWarcardsDialog& AddDailyDialog(GameMainMenu& menu) {
    auto [dialog, body, cells] = AddTable<DailyVIPWarcardsDialog>(menu, "Daily warcards");
    // This title is fixed. AddTable has stored the label in the dialog, so the pointer is taken
    // out again and the field left null; the label stays in the body with its text from the key.
    Keyed(*std::exchange(dialog.title, nullptr), Key{"DailyWarcards"});
    AddHint(body, Key{"TapToRevealYourVIPWCs"});
    dialog.cards = AddCardsToTap(cells, DailyCards);
    AddPicture(body, {Middle(LargeButton), Bottom(0, LargeButton)}, Icon("BigVIP"));
    return dialog;
}

// ---- Buying ----

void MakePackButton(Button& button, int tier, CardpackDialog& dialog) {
    // The component sits on the button's own object and is the target of its click, so a button
    // needs nothing besides its tier and the dialog.
    auto& pack = button.object().Add<WarcardPackButton>();
    pack.packType = static_cast<WarcardType>(tier);
    pack.dialog = &dialog;
    button.clicked.Wire(&pack, &WarcardPackButton::Click);
}

void AddPackOffer(Object& parent, int tier, CardpackDialog& dialog) {
    Object& panel = AddPanel(parent, "Offer", {Share(tier, PackCount, Plates::Overhang), Inside(Plates::Overhang)});
    Object& picture = AddBox(panel, "Picture", {Inside(), Between(58, 262)});
    AddRays(picture, {{}, Inside(-Gap)}, Hue::Metals[tier]);
    AddPicture(picture, {}, Icon(MetalOf(tier) + "Pack"));

    Button& button = AddBareButton(panel, MetalOf(tier) + " pack", {Inside(), Bottom(Gap, MediumButton)}, Tone::Buy);
    MakePackButton(button, tier, dialog);
    button.object().Add<WarcardPackStoreItem>([&](WarcardPackStoreItem& item) {
        item.title = &AddLabel(panel, {Inside(), Top(Gap, 44)}, "",
                               {.style = TextStyle::Button, .color = Hue::Metals[tier], .outlined = true});
        // Lies above the button, with a Gap below and above the latter. The four labels fill its
        // 166: they span 6 to 40, 40 to 70, 70 to 100 and 102 to 160, which leaves 6 at the
        // bottom, as at the top.
        Object& well = AddWell(panel, {Inside(), Bottom(MediumButton + 2 * Gap, 166)});
        item.contains = &AddLabel(well, {Inside(8), Top(6, 34)}, "", ValueLook);
        item.cards1 = &AddLabel(well, {Inside(8), Top(40, 30)}, "", {.color = Hue::Metals[tier]});
        item.cards2 = &AddLabel(well, {Inside(8), Top(70, 30)}, "");
        item.chance = &AddLabel(well, {Inside(8), Top(102, 58)}, "", {.color = Hue::Muted, .wraps = true});
        Object& line = AddLine(AddPricePlate(FaceOf(button), {Middle(178), Middle(40)}), {});
        item.priceIcon = &AddToLine(line, Icon("Currency/Gold"), 40);
        item.price = &AddToLine(line, "", TextOn(Tone::Buy));
    });
}

} // namespace

CardpackDialog& AddPackDialogs(GameMainMenu& menu) {
    // Has to be set before the end of this function, where the offer's result is read from this
    // field.
    menu.cardpackDialog = &AddResultDialog(menu);
    menu.dailyVIPWarcards = &AddDailyDialog(menu);

    constexpr float PictureWidth = 260;
    auto [dialog, body] =
        AddMenuDialog<CardpackDialog>(menu, "Pack on offer", {.bodyHeight = 310, .width = DialogWidth::Wide});
    constexpr Spot picture{Start(0, PictureWidth), Middle(PictureWidth)};
    constexpr Span beside = Between(PictureWidth + Margin, 0);
    AddRays(body, picture);
    dialog.icon = &AddPicture(AddBox(body, "Pack", picture), Inset(Gap), Icon("BronzePack"));
    dialog.message = &AddLabel(body, {beside, Top(0, 144)}, "", {.wraps = true});
    Object& line = AddLine(AddWell(body, {beside, Top(154, SmallButton)}), {});
    line.name = "Price";
    dialog.priceIcon = &AddToLine(line, Icon("Currency/Gold"), 40);
    dialog.price = &AddToLine(line, "", {.style = TextStyle::Button});

    Button& buy = AddButton(body, "Buy", {beside, Bottom(0, LargeButton)}, Tone::Buy, "");
    buy.object().Add<Costly>();
    buy.object().Add<Framework::DialogButton>().result = DialogResult::OK;
    // The button was made with an empty text, and AddButton returns the button rather than its
    // label, so the label is looked up below it.
    dialog.button = buy.object().FindBelow<Label>(true);
    dialog.result = menu.cardpackDialog;
    return dialog;
}

CraftedWarcard& AddCraftedDialog(GameMainMenu& menu) {
    auto [dialog, body, cells] = AddTable<CraftedWarcard>(menu, "Crafted cards");
    // Going back gives the same result as the continue button.
    dialog.backResult = DialogResult::OK;
    dialog.content = &cells;
    // No cards are made in advance here. The pattern lies in the body rather than among the cells,
    // so it takes up no place in the grid.
    dialog.warcardPrefab = &DressNewCard(AddPattern(body, "Card")).object();
    dialog.continueButton = &AddContinue(body).object();
    return dialog;
}

void AddPackRows(Object& parent, CardpackDialog& dialog) {
    for (int tier = 0; tier < PackCount; ++tier) {
        Button& button = AddBareButton(parent, MetalOf(tier) + " pack", {{}, Share(tier, PackCount)}, Tone::Quiet);
        MakePackButton(button, tier, dialog);
        AddPicture(FaceOf(button), {Start(Gap, 104), Inside(6)}, Icon("Small" + MetalOf(tier) + "Pack"));
        // Starts after the picture's width of 104 and a Gap on either side of it.
        AddText(FaceOf(button), {Between(104 + 2 * Gap, Gap)}, Key{MetalOf(tier) + "CardPack"},
                {.style = TextStyle::Button, .side = Side::Start, .outlined = true, .wraps = true});
    }
}

void AddPackOffers(Object& parent, CardpackDialog& dialog) {
    for (int tier = 0; tier < PackCount; ++tier) AddPackOffer(parent, tier, dialog);
}

} // namespace Olvex::Content::Menus
