/*
 * Builds a dialog with two equal columns, one for a unit's level with its attack and health, the
 * other for its ability. Both columns have a head, a middle and an upgrade option at the bottom.
 * The functions create the widgets and store their addresses in game components such as
 * TrainUnitDialog and UnitUpgradeOption. No unit is read here: labels that depend on the unit
 * start empty, and clicks go straight to the components.
 */
#include "content/menus/common/Pieces.h"
#include "content/menus/common/Standing.h"
#include "content/menus/units/UnitScreens.h"
#include "content/menus/upgrades/TaskPanels.h"
#include "content/pictures/Plates.h"
#include "game/menus/units/TrainUnitDialog.h"
#include "game/menus/units/UnitPanels.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// The heights of the parts in each of the two columns, from top to bottom.
constexpr float HeadHeight = 96, MiddleHeight = 132, OptionHeight = 136;
// The middle begins 8 below the head and ends at 96 + 8 + 132 = 236, while the option, placed from
// the bottom, begins at 228 + Gap. A Gap below 8 would make the two overlap.
constexpr float BodyHeight = HeadHeight + MiddleHeight + OptionHeight + 2 * Gap;
constexpr Spot MiddleSpot{Inside(Gap), Top(HeadHeight + 8, MiddleHeight)};
constexpr Spot OptionSpot{Inside(Gap), Bottom(Gap, OptionHeight)};
constexpr Spot ButtonSpot{{}, Bottom(0, LargeButton)};

constexpr TextLook Missing{.style = TextStyle::Value, .color = Hue::TooDear};

// Holds references, so the address of a member is that of the widget itself and stays good after
// this struct is gone.
struct Head {
    Image& icon;
    Label& title;
    Label& level;
    StarContainer& stars;
};

// The stars and the level text share a line: the stars stop 112 before the end, which leaves room
// for the 100 of the level text. The icon starts as the level sign; the level column keeps it, the
// ability column hands it to its component.
Head AddColumnHead(Object& column, const Color& color) {
    constexpr Span Beside = Between(96, Gap);
    Object& badge = AddBox(column, "Badge", {Start(Gap, 72), Top(Gap, 72)});
    AddPlate(badge, {}, Plates::Badge(Hue::Darker(color, 0.3f)));
    return {AddPicture(badge, Inset(8), Icon("Value/Level")), AddLabel(column, {Beside, Top(10, 36)}, "", NameLook),
            AddLabel(column, {End(Gap, 100), Top(48, 36)}, "",
                     {.style = TextStyle::Value, .color = Hue::Go, .side = Side::End}),
            AddStarRow(column, {Between(96, 112), Top(56, 19)}, Side::Start)};
}

// The promotion and its lock both use ButtonSpot, as does the Train button from AddOption. The
// three cover one another, so UnitUpgradeOption gets their objects to switch them.
void AddPromotion(Object& box, UnitUpgradeOption& option) {
    Object& promote = *(option.promote = &AddBox(box, "Promotion"));
    option.promoteTier = &AddLabel(promote, {Start(4, 140), Top(6, 34)}, "", NameLook);
    option.promoteTierStar = &AddStarRow(promote, {Between(148, 4), Top(12, 22)}, Side::End);
    const auto [button, cost] = AddCostButton(promote, "Promote", ButtonSpot, Tone::Buy, Key{"Promote"});
    // The promotion is free, so the currency sign is hidden and the amount shows a word in place
    // of a number.
    cost.currency.object().setActive(false);
    Keyed(cost.amount, Key{"Free"});
    button.clicked.Wire(&option, &UnitUpgradeOption::PromoteClick);
    option.promoteFree = &button.object();

    Object& lock = *(option.promoteLock = &AddWell(box, ButtonSpot));
    AddPicture(lock, {Start(Gap, 40), Middle(40)}, Icon("Value/Locked"));
    option.promoteUnlockRank = &AddLabel(lock, {End(8, 112), Bottom(6, 34)}, "", Missing);
    Object& tier = *(option.promoteTierLock = &AddBox(lock, "Tier", {Between(60, 8)}));
    option.promoteUnlockTier = &AddLabel(tier, {{}, Top(8, 34)}, "", {.side = Side::Start});
    option.promoteUnlockStars = &AddStarRow(tier, {Between(0, 112), Bottom(14, 18)}, Side::Start);
}

UnitUpgradeOption& AddOption(Object& column) {
    Object& box = AddBox(column, "Option", OptionSpot);
    auto& option = box.Add<UnitUpgradeOption>();
    const auto [button, cost] = AddCostButton(box, "Start", ButtonSpot, Tone::Go, Key{"Train"});
    button.clicked.Wire(&option, &UnitUpgradeOption::BuyClick);
    option.buy = &button.object();
    option.priceIcon = &cost.currency;
    option.price = &cost.amount;
    AddPromotion(box, option);
    return option;
}

// The key serves twice, as the object's name and as the caption's text key. The gain takes the
// last 60 and the value ends 64 before the end, which leaves 4 between them.
MyUnitStateBarShort& AddGain(Object& parent, const char* key, const char* icon, const Span& down) {
    Object& row = AddBox(parent, key, {{}, down});
    auto& bar = row.Add<MyUnitStateBarShort>();
    AddPicture(row, {Start(2, 36), Middle(36)}, Icon(icon));
    AddText(row, {Between(50, 160)}, Key{key}, {.side = Side::Start});
    bar.value = &AddLabel(row, {End(64, 92)}, "", {.style = TextStyle::Value, .side = Side::End});
    bar.plus = &AddLabel(row, {End(0, 60)}, "", {.style = TextStyle::Value, .color = Hue::Gain, .side = Side::End});
    return bar;
}

void AddLevelColumn(Object& column, TrainUnitDialog& dialog) {
    const Head head = AddColumnHead(column, Hue::Plain);
    Keyed(head.title, Key{"UnitLevel"});
    Object& middle = AddBox(column, "Gains", MiddleSpot);
    dialog.power = &column.Add<UnitPowerLevelInfo>();
    dialog.power->level = &head.level;
    dialog.power->tierStar = &head.stars;
    dialog.power->fill = AddBar(middle, {{}, Top(0, ThinBar)}, 0, {.color = Hue::Go}).fill;
    dialog.attack = &AddGain(middle, "Attack", "Value/Attack", Top(28, 48));
    dialog.health = &AddGain(middle, "Health", "Value/Health", Top(80, 48));
    dialog.powerOption = &AddOption(column);
}

void AddAbilityColumn(Object& column, TrainUnitDialog& dialog) {
    const Head head = AddColumnHead(column, Hue::Shooter);
    Object& middle = AddBox(column, "Effect", MiddleSpot);
    auto& ability = *(dialog.abilityDescription = &column.Add<AbilityDescriptionUI>());
    ability.icon = &head.icon;
    ability.title = &head.title;
    ability.level = &head.level;
    ability.stars = &head.stars;
    // Begins 8 above the top of the middle, at 104 - 8 = 96, just where the head ends. The text so
    // gets 132 + 8 - 48 = 92 of height.
    ability.desc =
        &AddLabel(middle, {{}, Between(-8, 48)}, "", {.color = Hue::Muted, .side = Side::Start, .wraps = true});
    AddText(middle, {Between(0, 130), Top(80, 48)}, Key{"Ability"}, {.side = Side::Start});
    ability.percent = &AddLabel(middle, {End(0, 120), Top(80, 48)}, "",
                                {.style = TextStyle::Title, .color = Hue::Power, .side = Side::End});
    dialog.abilityOption = &AddOption(column);

    // Has the same bottom edge as the option and covers the lower 112 of its 136, so the two are
    // to be shown in turn.
    Object& inactive = *(dialog.abilityNotActive = &AddWell(column, {Inside(Gap), Bottom(Gap, 112)}));
    AddText(inactive, {Inside(8), Top(6, 34)}, Key{"AbNotActive"}, Missing);
    dialog.abilityUnlockTier = &AddLabel(inactive, {Inside(8), Top(40, 32)}, "");
    dialog.abilityUnlockStars = &AddStarRow(inactive, {{}, Bottom(Gap, 24)});
}

} // namespace

TrainUnitDialog& AddTrainDialog(Object& page) {
    Object& root = AddBox(page, "Train dialog");
    // Switched off before the dialog's component is added, so the dialog starts hidden.
    root.setActive(false);
    AddFading(root);
    auto& dialog = root.Add<TrainUnitDialog>();
    const DialogParts parts = AddDialog(root, "Shade", "", BodyHeight, DialogWidth::Wide);
    parts.title.object().Add<MyUnitName>();
    parts.close.clicked.Wire(&dialog, &TrainUnitDialog::Close);

    Object& level = AddWell(parts.body, {Share(0, 2)});
    level.name = "Level";
    AddLevelColumn(level, dialog);
    Object& ability = AddWell(parts.body, {Share(1, 2)});
    ability.name = "Ability";
    AddAbilityColumn(ability, dialog);
    return dialog;
}

} // namespace Olvex::Content::Menus
