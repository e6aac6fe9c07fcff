/*
 * Builds the scrolling list of units: a row pattern, a tier heading pattern and the tab that uses
 * them. A row carries two components that work together. MyUnitItemComplex holds the row's state
 * and handles its click, and its refreshed signal passes the unit to RowLook, which sets the
 * title, the colours and the category sign.
 */
#include "content/menus/common/Displays.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/units/UnitScreens.h"
#include "content/pictures/Plates.h"
#include "engine/canvas/GreyMaterial.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/database/army/UnitEntity.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/units/MyUnitsTab.h"
#include "game/widgets/player/PlayerWidgets.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float RowLength = 112;
constexpr float PhotographWidth = 156;
constexpr Span Beside = Between(PhotographWidth + Gap, Gap);

// Shows the unit's name, and colours the row for its category. Rows of locked units are grey.
class RowLook : public Component {
public:
    Ref<Image> back, photograph, kind;
    Ref<Label> title;

    // A bought unit is never shown as locked, even if isLocked() is still true for it. Both
    // outcomes set the card, the material and the title's colour, so a row that was grey turns
    // normal again when it shows another unit.
    void Show(const UnitEntity& unit) {
        const bool isLocked = !unit.isBought() && unit.isLocked();
        const ItemLook look = UnitLook(unit.category, nullptr, unit.uiName());
        back->setSprite(Plates::Card(isLocked ? Hue::Off : look.color));
        photograph->setMaterial(isLocked ? GreyMaterial() : nullptr);
        kind->setSprite(look.kind);
        title->setText(look.title);
        title->setColor(isLocked ? Hue::Muted : Hue::White);
    }
};

Object& AddHeading(Object& list) {
    Object& row = AddPattern(list, "Tier");
    auto& group = row.Add<TierGroup>();
    group.name = &AddLabel(row, {Start(2, 84), Middle(30)}, "",
                           {.style = TextStyle::Value, .color = Hue::Muted, .side = Side::Start});
    group.stars = &AddStarRow(row, {Between(90, 0), Middle(22)}, Side::Start);
    return row;
}

// The item's name field is the text of this offer line; the unit's own name is in the title of
// RowLook. The coin's box has a fixed preferred width of 32, which keeps its place in the line.
void AddOffer(Object& card, MyUnitItemComplex& item) {
    Object& offer = AddLine(card, {Beside, Bottom(6, 32)}, Side::Start);
    offer.name = "Offer";
    Object& coin = AddBox(offer, "Currency");
    coin.Add<LayoutElement>().setPreferredWidth(32);
    item.currency = &AddIconOf<CurrencyIcon>(coin, {});
    item.name = &AddToLine(offer, "", {.style = TextStyle::Value, .color = Hue::Go});
}

Object& AddActiveMark(Object& card) {
    Object& mark = AddBox(card, "Active");
    AddPlate(mark, {}, Plates::Panel(Hue::OwnRow, Hue::Plain, 12));
    Keyed(AddValue(mark, {Beside, Bottom(6, 32)}, Icon("Sign/Check"), "", {.color = Hue::Gain, .side = Side::Start}),
          Key{"InYourArmy"});
    return mark;
}

// The wiring of refreshed must be in place before the item is first refreshed, or the row keeps
// its neutral card and empty title. The active mark is added first and so lies behind the other
// parts; its text takes the same place as the offer.
void DressRow(Object& row) {
    auto& item = row.Add<MyUnitItemComplex>();
    auto& look = row.Add<RowLook>();
    item.refreshed.Wire(&look, &RowLook::Show);
    row.Add<ActionCountNotifier>();
    CatchTouches(row);
    row.Add<Button>().clicked.Wire(&item, &MyUnitItemComplex::Click);

    Object& card = AddPounding(row);
    item.blueBack = &AddActiveMark(card);
    Object& picture = AddBox(card, "Photograph", {Start(3, PhotographWidth - 3), Inside(3)});
    look.back = &AddPlate(picture, {}, Plates::Card(Hue::Neutral));
    AddGlow(picture, {}, Hue::White.withAlpha(0.35f));
    // One image serves both components: the item has it as its icon, and RowLook turns it grey.
    item.icon = look.photograph = &AddPicture(picture, Inset(1), Icon("Transparent"));
    StandOnFoot(*item.icon);
    look.kind = &AddPicture(picture, {Start(5, 28), Top(6, 28)}, Icon("Transparent"));
    item.lock = &AddPicture(picture, {End(5, 28), Top(6, 28)}, Icon("Value/Locked")).object();

    look.title = &AddLabel(card, {Beside, Top(8, 34)}, "", {.style = TextStyle::Value, .side = Side::Start});
    item.stars = &AddTierStars(card, {Beside, Top(47, 20)}, Side::Start);
    AddOffer(card, item);

    item.selectedBorder = &AddBox(card, "Chosen");
    AddPlate(*item.selectedBorder, Inset(-2), Plates::Frame(13, 8), Hue::Chosen.withAlpha(0.35f));
    AddPlate(*item.selectedBorder, Inset(1), Plates::Frame(11, 4), Hue::Chosen);
    item.notificationText = &AddCountBadge(AddBox(card, "Corner", {Between(0, 14), Bottom(0, 32)}), "");
    item.notification = item.notificationText->object().parent();
}

} // namespace

MyUnitsTab& AddUnitList(Object& panel) {
    auto [view, row] = AddList(panel, "Unit list", Inset(8), RowLength);
    DressRow(row);
    auto& tab = view.object().Add<MyUnitsTab>();
    tab.scrollView = &view;
    tab.headerPrefab = &AddHeading(view.object());
    view.object().Add<MyUnitsPageListener>();
    return tab;
}

} // namespace Olvex::Content::Menus
