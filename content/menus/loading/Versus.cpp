/*
 * Builds the comparison of the player and his opponent: nameplates at the top, and below them the
 * units in the middle with a column of weapons on either side. Positions are written for the
 * player's side, and Party mirrors them for the opponent. Nameplates read the two records
 * themselves when they start. Units and weapons are built as empty items and handed to compare
 * components, one for each army category and one for the weapons, which hold both sides' items for
 * filling.
 */
#include "content/menus/loading/Versus.h"

#include "content/menus/common/Displays.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/battle/flow/GameBoard.h"
#include "game/hud/loading/Comparison.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float HeadHeight = 84;
constexpr float WeaponsWidth = 250, UnitWidth = 250;

// The two halves of the screen. The player's is at the start; the opponent's is its mirror image.
struct Party {
    // Also picks the source of the nameplate's data, not just the side of the screen.
    bool isPlayer;
    const char* name;
    Color color;

    // Swaps the two ends and counts them from the other edge, so the width stays the same. The
    // nameplate's {0, 0.5, 0, -90} becomes {0.5, 1, 90, 0}: from the middle plus 90 to the far
    // edge. Only the horizontal span of a spot may go through this; the vertical one is the same
    // for both parties.
    Span operator()(const Span& span) const {
        return isPlayer ? span : Span{1 - span.endShare, 1 - span.beginShare, -span.end, -span.begin};
    }
    // A mirrored span moves a text's box but not the text within it. Labels therefore also need
    // the side, so that their words keep to the edge of the screen, or to the middle with inner().
    Side outer() const { return isPlayer ? Side::Start : Side::End; }
    Side inner() const { return isPlayer ? Side::End : Side::Start; }
};
constexpr Party Own{true, "Player", Hue::Plain};
constexpr Party Enemy{false, "Opponent", Hue::Danger};

// ---- Commanders ----

class Nameplate : public Component {
public:
    bool isPlayer = true;
    Ref<SoldierIconLoader> portrait;
    Ref<RankIcon> rank;
    Ref<Label> name;
    Ref<Number> power;

    // Without a record the whole plate disappears and its widgets are left alone. The builder sets
    // the fields after adding the component, so this may run only when the builder is done.
    void Started() override {
        const std::shared_ptr<UserData> record = isPlayer ? SaveGame::profile().player() : GameBoard::opponent();
        if (!record) return object().setActive(false);
        portrait->SetData(record);
        rank->setRank(record->rank());
        name->setText(record->shownName());
        power->Show(record->allPower());
    }
};

void AddNameplate(Object& head, const Party& at) {
    // Each plate stops 90 before the middle. The 180 between the two plates hold the "Versus"
    // text, which is 160 wide, with 10 to spare on each side.
    Object& box = AddBox(head, at.name, {at({0, 0.5f, 0, -90})});
    AddPlate(box, {}, Plates::Panel(Hue::Darker(at.color, 0.5f), at.color));
    auto& plate = box.Add<Nameplate>();
    plate.isPlayer = at.isPlayer;
    plate.portrait = &AddSoldierPortrait(box, {at(Start(8, 68)), Middle(68)}, IconPose::Default, at.color);
    // The 88 clear the portrait, which ends at 8 + 68 = 76, and the 84 clear the rank icon at the
    // other end.
    plate.name = &AddPlayerText(box, "Name", {at(Between(88, 84)), Top(6, 38)},
                                {.style = TextStyle::Button, .side = at.outer(), .outlined = true});
    plate.power = &Number::Add(AddValue(box, {at(Between(88, 84)), Bottom(8, 32)}, Icon("Value/Power"), "",
                                        {.style = TextStyle::Value, .color = Hue::Power, .side = at.outer()}),
                               0);
    plate.rank = &AddIconOf<RankIcon>(box, {at(End(Gap, 64)), Middle(64)});
}

void AddCommanders(Object& versus) {
    Object& head = AddBox(versus, "Commanders", {{}, Top(0, HeadHeight)});
    AddGlow(head, {Middle(300), Middle(160)}, Hue::Go.withAlpha(0.4f));
    AddNameplate(head, Own);
    AddNameplate(head, Enemy);
    AddText(head, {Middle(160)}, Key{"Versus"}, {.style = TextStyle::Hero, .color = Hue::Go, .outlined = true});
}

// ---- Units ----

Object& AddColumn(Object& panel, const char* name, const Span& across) {
    Object& box = AddBox(panel, name, {across, Inside(Gap)});
    // The cells keep their own heights and stand together in the middle, so a short column has its
    // free space above and below.
    auto& column = box.Add<ColumnGroup>();
    column.fillsHeight = false;
    column.setSpacing(4);
    column.setChildAlignment(Alignment::MiddleCenter);
    return box;
}

// A place for one unit. The fewer units there are, the higher the cells.
Object& AddCell(Object& column, const char* name) {
    Object& cell = AddBox(column, name);
    auto& size = cell.Add<LayoutElement>();
    // The column may press a cell down from 88 to 52 when space is short. Six cells, for example,
    // would like 6 * 88 + 5 * 4 = 548 but can do with 332.
    size.setMinHeight(52);
    size.setPreferredHeight(88);
    return cell;
}

// Starts hidden and lies on the same spot as the unit's card. The item gets both, so it can swap
// one for the other.
Object& AddVacancy(Object& cell, const Spot& spot, const Picture& kind) {
    Object& box = AddBox(cell, "Vacancy", spot);
    box.setActive(false);
    AddPlate(box, Inset(2), Plates::Frame(11, 2), Hue::Line);
    AddPicture(box, {Middle(36), Middle(36)}, kind).setColor(Hue::Line);
    return box;
}

LoadingUnitItem& AddUnit(Object& column, const Party& at, UnitCategory category) {
    Object& cell = AddCell(column, "Unit");
    auto& item = cell.Add<LoadingUnitItem>();
    AddWell(cell, {});
    const Spot place{at(Start(0, 88))};
    // No unit is known yet. The category alone gives the two things used here: the picture for the
    // vacancy and the colour of the card.
    const ItemLook look = UnitLook(category, nullptr, "");
    item.vacancy = &AddVacancy(cell, place, look.kind);
    Object& card = AddBox(cell, "Card", place);
    item.card = &card;
    AddPlate(card, {}, Plates::Card(look.color));
    item.icon = &AddPicture(card, Inset(2), Icon("Transparent"));
    StandOnFoot(*item.icon);
    // To the right of the 88 wide card, or to its left for the opponent, the stars stand above the
    // middle of the cell and the ability below it.
    item.tier = &AddStarRow(cell, {at(Between(96, 4)), Middle(16, -14)}, at.outer());
    item.abilityIcon = &AddPicture(cell, {at(Start(96, 22)), Middle(22, 10)}, Icon("Transparent"));
    item.abilityPower = &AddLabel(cell, {at(Start(122, 40)), Middle(28, 10)}, "",
                                  {.style = TextStyle::Small, .color = Hue::Muted, .side = at.outer()});
    item.power =
        &AddLabel(cell, {at(End(Gap, 76)), Middle(30, 9)}, "", {.style = TextStyle::Value, .side = at.inner()});
    return item;
}

LoadingUnitBar& AddBalance(Object& column) {
    // Uses the same kind of cell as the units. Since each row adds one cell to each of the three
    // columns, a bar stays level with the two units it compares.
    Object& cell = AddCell(column, "Balance");
    Object& track = AddBox(cell, "Bar", {{}, Middle(ThickBar)});
    AddPlate(track, {}, Plates::Solid(), Hue::Muted);
    auto& bar = cell.Add<LoadingUnitBar>();
    bar.fill1 = &AddFill(track, Hue::White, Side::Start);
    bar.fill2 = &AddFill(track, Hue::Raised, Side::End);
    // Marks the middle of the bar, the point at which the two fills would be equally long.
    AddPlate(track, {Middle(2)}, Plates::Solid(), Hue::Ink.withAlpha(0.8f));
    AddPlate(track, {}, Plates::BarFrame());
    return bar;
}

void AddUnits(Object& body) {
    Object& panel = AddPanel(body, "Units", {Inside(WeaponsWidth + Gap)});
    Object& mine = AddColumn(panel, Own.name, Start(Gap, UnitWidth));
    Object& bars = AddColumn(panel, "Bars", Inside(UnitWidth + 2 * Gap));
    Object& his = AddColumn(panel, Enemy.name, End(Gap, UnitWidth));
    for (const UnitCategory category : ArmyCategories) {
        auto& compare = panel.Add<LoadingCompareUnits>();
        compare.type = category;
        for (LoadingCompareUnits::Row& row : compare.rows) {
            // The order of the three pointers is that of the row's fields: the player's unit, the
            // opponent's, then the bar between them.
            row = {&AddUnit(mine, Own, category), &AddUnit(his, Enemy, category), &AddBalance(bars)};
        }
    }
    // Comes after the loop, when the panel already has its compare component for each category.
    panel.Add<LoadingUnitsArranger>();
}

// ---- Weapons ----

LoadingWeaponItem& AddWeapon(Object& column, const Party& at, int index) {
    constexpr Span foot = Bottom(8, 30);
    Object& box = AddRow(column, std::string(WeaponClassNames[index]), {{}, Share(index, std::size(WeaponClassNames))});
    auto& item = box.Add<LoadingWeaponItem>();
    // The index serves as position, name and class at once, so the entries of WeaponClassNames
    // must be in the order of WeaponClassType.
    item.weaponClass = static_cast<WeaponClassType>(index);
    AddGlow(box, {Inside(4), Between(0, 24)}, at.color.withAlpha(0.45f));
    item.icon = &AddPicture(box, {at(Between(Gap, 76)), Between(4, 36)}, Icon("Transparent"));
    item.type = &AddLabel(box, {at(Between(Gap, 92)), foot}, "",
                          {.style = TextStyle::Small, .color = Hue::Muted, .side = at.outer()});
    item.level = &AddValue(box, {at(End(Gap, 68)), Top(10, 26)}, Icon("Value/Level"), "",
                           {.style = TextStyle::Small, .side = at.inner()});
    item.powerBg = &AddPlate(box, {at(End(8, 80)), foot}, Plates::Flat(8), Hue::White.withAlpha(0.18f));
    item.power = &AddLabel(box, {at(End(8, 80)), foot}, "", ValueLook);
    return item;
}

LoadingCompareWeapons::Items AddWeapons(Object& parent, const Party& at) {
    Object& column = AddBox(parent, at.name, {at(Start(0, WeaponsWidth))});
    LoadingCompareWeapons::Items items;
    // The array's size sets how many boxes are made, but AddWeapon divides the height by the
    // number of class names. The two must agree, or the column is not filled exactly and names
    // could be missing.
    for (size_t i = 0; i < items.size(); ++i) items[i] = &AddWeapon(column, at, static_cast<int>(i));
    return items;
}

} // namespace

Object& AddVersus(Object& parent, const Spot& spot) {
    Object& versus = AddBox(parent, "Versus", spot);
    versus.Add<KeepsSides>(); // the player is on the left, as in the battle
    AddCommanders(versus);
    Object& body = AddBox(versus, "Armies", {{}, Between(HeadHeight + Gap, 0)});
    AddUnits(body);
    // This box covers the units' panel as well. The columns added to it stand at its two ends, in
    // the space that AddUnits left free.
    auto& weapons = AddBox(body, "Weapons").Add<LoadingCompareWeapons>();
    weapons.myWeapons = AddWeapons(weapons.object(), Own);
    weapons.opWeapons = AddWeapons(weapons.object(), Enemy);
    return versus;
}

} // namespace Olvex::Content::Menus
