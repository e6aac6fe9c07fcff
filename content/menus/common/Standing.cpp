/*
 * Builds widgets that show the player's own standing: name, portrait, power, money, statistics,
 * league and squad. Most functions make an empty label, picture or bar with the helpers from
 * Displays.h and then add a game component to it that supplies the content, so the caller passes a
 * place and at most a choice such as a mode or currency. Some components need several widgets;
 * these get references to them as soon as they are built. Where a list is involved, one cell is
 * dressed as a pattern and handed to the component.
 */
#include "content/menus/common/Standing.h"

#include "content/widgets/Signals.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Content::Pictures::Size;

namespace Olvex::Content::Menus {

namespace {

constexpr int DivisionCount = 8;

// The icons of the statistics, in the order of StatsMode and SquadStatsMode.
// clang-format off
constexpr auto PlayerIcons = std::to_array({
    "Page/Skirmish", "Achievement/WinRankedPvP", "Accolade/RevengeKill", "Value/WinStreak", "Value/Kills",
    "Value/Accuracy", "Page/Units", "Page/Warcards", "Value/MultiKill", "Value/Crate", "Accolade/VehicleDestroyed",
    "WeaponType/AssaultRifle", "WeaponType/SMG", "WeaponType/LMG", "WeaponType/Minigun", "WeaponType/SniperRifle",
    "WeaponType/Shotgun", "WeaponType/Grenade", "WeaponType/RocketLauncher", "WeaponType/GrenadeLauncher",
    "WeaponType/Handgun", "Value/XP", "Value/Time", "Page/Assignments", "Value/Medals", "Achievement/PromotedToLeague",
    "Value/Power", "Value/SquadPoints", "Achievement/UnlockWeapons", "Achievement/UpgradeWeapons",
    "Achievement/UnlockUnits", "Achievement/TrainSoldierUnits", "Page/Equipment"});
// The first mode has the value 1, so End - 1 modes need an icon. Add a mode without an icon, and
// this stops the build; the order still has to be kept by hand.
static_assert(PlayerIcons.size() == static_cast<size_t>(StatsMode::End) - 1);
// No assertion guards this table, so extend it together with SquadStatsMode. IconOf's checked
// access throws for a mode beyond its end.
constexpr auto SquadIcons = std::to_array({
    "Page/Skirmish", "Achievement/WinRankedPvP", "Accolade/RevengeKill", "Value/WinStreak", "Page/Squad",
    "Value/SquadPoints", "Value/Power", "Value/Medals"});
// clang-format on

// Keeps the player's portrait up to date. His record is replaced when a save is loaded, and loses its pictures when he
// changes his clothes.
class OwnPortrait : public Component {
public:
    // Compares the record itself and not its contents, so a newly loaded save is noticed even if
    // it holds the same values. In most frames nothing differs and the loader is left alone.
    void FrameStep() override {
        auto& loader = object().Need<SoldierIconLoader>();
        const std::shared_ptr<UserData>& player = SaveGame::profile().player();
        // An enabled image without a sprite has lost its picture. A disabled image doesn't count,
        // so it causes no new SetData as long as the record is the same.
        const bool isStale = loader.icon()->enabled() && !loader.icon()->sprite();
        if (loader.data() != player || isStale) loader.SetData(player);
    }
};

// Hides the time of the season for rookies, whose season has no end.
class HidesWithoutSeason : public Component {
public:
    Ref<Object> season;

    void FrameStep() override { season->setActive(LeagueManager::player()->timeToEnd() > 0); }
};

// Puts the component on the gauge's fill, which is the image it has to change. The caller chooses
// the type, so player and squad share this layout.
template <class RankBar>
RankBar& AddRankBar(Object& parent, const Spot& spot, const Color& color) {
    const Gauge gauge = AddGauge(parent, spot, color);
    auto& bar = gauge.fill.object().Add<RankBar>();
    // The height is known here just for a spot whose two shares are equal, since then its offsets
    // alone decide it. A spot that stretches with its parent counts as thick and gets its text.
    const bool isThin = spot.down.beginShare == spot.down.endShare && spot.down.end - spot.down.begin < ThickBar;
    // On a thin bar, the component's text stays unset, as there is no room for one.
    if (!isThin) bar.text = &gauge.text;
    return bar;
}

template <class Mode>
Picture IconOf(Mode mode, const auto& icons) {
    // Modes count from 1 and the table from 0, so mode 1 takes the first icon. Mode 0 would wrap
    // round to a huge index, which at() rejects with an exception.
    return Pictures::Icon(icons.at(static_cast<size_t>(mode) - 1));
}

template <class Name>
void AddTypedName(Object& parent, std::string name, const Spot& spot, const TextLook& look) {
    AddPlayerText(parent, std::move(name), spot, look).object().Add<Name>();
}

} // namespace

// ---- The player ----

void AddOwnName(Object& parent, const Spot& spot, const TextLook& look) {
    AddTypedName<PlayerName>(parent, "Own name", spot, look);
}

void AddOwnPortrait(Object& parent, const Spot& spot, IconPose pose) {
    // OwnPortrait must be on the same object as the loader, since it looks for it there at each
    // step.
    AddSoldierPortrait(parent, spot, pose).object().Add<OwnPortrait>();
}

void AddOwnRankIcon(Object& parent, const Spot& spot, Size size) {
    auto& icon = AddIconOf<RankIcon>(parent, spot);
    icon.high = size == Size::Large;
    icon.object().Add<PlayerRankIcon>();
}

PlayerRankBar& AddOwnRankBar(Object& parent, const Spot& spot) {
    return AddRankBar<PlayerRankBar>(parent, spot, Hue::Go);
}

void AddOwnPower(Object& parent, const Spot& spot, PowerType type) {
    // The type is copied into the function, which sets it while the component is being added.
    AddValueOf<PowerText>(parent, spot, Pictures::Icon("Value/Power"), {.style = TextStyle::Value, .color = Hue::Power},
                          [=](PowerText& text) { text.powerType = type; });
}

Button& AddOwnPurse(Object& parent, const Span& across, CurrencyType currency) {
    // The name serves twice, for the object and for the icon's path. Each currency that is shown
    // here therefore needs a picture of that name in "Currency".
    const std::string name(TextFormat::NameOf(currency));
    const Purse purse = AddPurse(parent, name, across, Pictures::Icon("Currency/" + name), "");
    purse.amount.object().Add<CurrencyText>().currency = currency;
    return purse.button;
}

void AddOwnStatistic(Object& parent, const Spot& spot, StatsMode mode) {
    const Statistic row = AddStatistic(parent, spot, IconOf(mode, PlayerIcons));
    // The item goes on the plate that holds the title, so this relies on AddStatistic making the
    // title a direct child of it.
    row.title.object().parent()->Add<PlayerStatsItem>([&](PlayerStatsItem& item) {
        item.mode = mode;
        item.title = &row.title;
        item.value = &row.value;
    });
}

// ---- On buttons ----

Button& LockedUntil(Button& button, int rank) {
    // The negative distances let the lock hang over the button's corner, by 8 at the end and by 10
    // at the top, so that it covers less of the caption.
    Image& lock = AddPicture(button.object(), {End(-8, 36), Top(-10, 36)}, Pictures::Icon("Value/Locked"));
    // The gate gets the lock as a whole object and the button itself, so it can change both when
    // the player reaches the rank. The caller gets its button back and can go on configuring it.
    button.object().Add<RankLockButton>([&](RankLockButton& gate) {
        gate.rank = rank;
        gate.button = &button;
        gate.lock = &lock.object();
    });
    return button;
}

Button& OpensInALeague(Button& button, Framework::MenuPage& page) {
    auto& opener = button.object().Add<PlayerLeagueButton>();
    // Copies the page's menu at this moment, so the page must already belong to one.
    opener.menu = page.menu;
    opener.page = &page;
    button.clicked.Wire(&opener, &PlayerLeagueButton::Click);
    return button;
}

// ---- Leagues ----

void AddOwnLeagueIcon(Object& parent, const Spot& spot, Size size) {
    // The component is first bound to the player's league and then told which size of picture to
    // use.
    OfOwnLeague(AddIconOf<LeagueIcon>(parent, spot)).high = size == Size::Large;
}

void AddOwnLeagueName(Object& parent, const Spot& spot, const TextLook& look) {
    OfOwnLeague(AddTextOf<LeagueName>(parent, spot, look)).object().name = "Own league";
}

void AddOwnLeagueTimer(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Season watch", spot);
    Object& season = AddBox(box, "Season");
    // The component sits on the outer box and switches the inner one. If it hid its own object, it
    // could stop running and never show the season again.
    box.Add<HidesWithoutSeason>().season = &season;
    Object& timer = AddTimer(season, {}, {.style = TextStyle::Small, .color = Hue::Muted}).object();
    timer.Add<PlayerLeagueTimer>();
    timer.Add<LeagueListener>();
}

LeagueScoreText& AddLeagueRewards(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "League rewards", spot);
    // The component sits on the label of the first amount and gets the second label as a
    // reference. The spot must be 76 high, as AddCaptioned demands.
    auto& rewards = AddCaptioned(box, Share(0, 2), "BattleWB", "Currency/Cash").object().Add<LeagueScoreText>();
    rewards.squad = &AddCaptioned(box, Share(1, 2), "SquadPoints", "Value/SquadPoints");
    return rewards;
}

void AddMedalStakes(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Medal stakes", spot);
    // Index 0 is the left half and 1 the right. Each call makes a well with a medal and an empty
    // value, and returns the value's label for the component to fill.
    const auto add = [&](int index, const Color& color) {
        return &AddValue(AddWell(box, {Share(index, 2)}), {}, Pictures::Icon("Value/Medals"), "",
                         {.style = TextStyle::Value, .color = color});
    };
    auto& stakes = box.Add<WinLoseMedalInfo>();
    stakes.win = add(0, Hue::Gain);
    stakes.lose = add(1, Hue::TooDear);
}

GetMedalToAdvanceLeagueHeader& AddAdvanceTip(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Advance tip", spot);
    AddPlate(box, {}, Plates::Flat(8), Hue::Buy.withAlpha(0.25f));
    Object& line = AddLine(box, {Inside()});
    const TextLook look{.style = TextStyle::Value, .color = Hue::Gain};
    auto& tip = box.Add<GetMedalToAdvanceLeagueHeader>();
    // The line holds a text, the medal and another text, in the order in which they are added. So
    // the sentence can go on after the icon, and a change of this order would change how it reads.
    tip.getText = &AddToLine(line, "", look);
    tip.icon = &AddToLine(line, Pictures::Icon("Value/Medals"), 30);
    tip.text = &AddToLine(line, "", look);
    return tip;
}

DivisionIcon& AddDivision(Object& parent, const Spot& spot) {
    constexpr float ArrowSize = 24;
    Object& box = AddBox(parent, "Division", spot);
    auto& division = box.Add<DivisionIcon>();
    // Leaves 24 free at the bottom, which is exactly the height of the arrows.
    division.name = &AddLabel(box, {{}, Between(0, ArrowSize)}, "", ValueLook);
    // Eight arrows of 24 make a box of 192, so each share below is a square without gaps.
    Object& arrows = AddBox(box, "Arrows", {Middle(DivisionCount * ArrowSize), Bottom(0, ArrowSize)});
    for (int i = 0; i < DivisionCount; ++i) {
        const Spot place{Share(i, DivisionCount, 0, 0)};
        // Two arrows share each place: a dim one that stays, and a gold one above it. The division
        // gets the gold ones alone, so when one of them is hidden, the dim arrow shows in its
        // place.
        AddPicture(arrows, place, Pictures::Icon("Arrow/Up")).setColor(Hue::Raised);
        division.arrows.emplace_back(&AddPicture(arrows, place, Pictures::Icon("Arrow/Up")))->setColor(Hue::Gold);
    }
    return division;
}

// ---- Squads ----

void AddOwnSquadIcon(Object& parent, const Spot& spot) {
    AddIconOf<SquadIcon>(parent, spot).object().Add<PlayerSquadIcon>();
}

void AddOwnSquadName(Object& parent, const Spot& spot, const TextLook& look) {
    AddTypedName<SquadName>(parent, "Own squad", spot, look);
}

void AddOwnSquadMembers(Object& parent, const Spot& spot) {
    AddValueOf<SquadMemberText>(parent, spot, Pictures::Icon("Page/Friends"));
}

SquadRankBar& AddOwnSquadRankBar(Object& parent, const Spot& spot) {
    // The same rule as for the player's bar applies: a thin spot gives a bar without text.
    return AddRankBar<SquadRankBar>(parent, spot, Hue::Plain);
}

void AddOwnSquadStatistic(Object& parent, const Spot& spot, SquadStatsMode mode) {
    Object& well = AddWell(parent, spot);
    well.Add<SquadStatsItem>([&](SquadStatsItem& item) {
        item.mode = mode;
        // The title takes the top of the well, down to 33, and the value gets the rest, so a
        // higher spot enlarges the value alone.
        item.title = &AddLabel(well, {Inside(6), Top(3, 30)}, "", {.color = Hue::Muted});
        item.value = &AddValue(well, {{}, Between(32, 4)}, IconOf(mode, SquadIcons), "");
    });
}

// The order of the layers matters: well, emblem, frame of the selection, and the lock on top,
// whose dark plate must cover the others. The frame and the lock are passed on as whole objects,
// so each can be switched at once.
SquadEmblemItem& DressEmblem(Object& cell) {
    auto& item = cell.Add<SquadEmblemItem>();
    MakeTappable(cell).clicked.Wire(&item, &SquadEmblemItem::Select);
    AddWell(cell, {});
    item.icon = &AddIconOf<SquadIcon>(cell, Inset(8));
    item.selected = &AddPlate(cell, {}, Plates::Frame(8, 4), Hue::Chosen).object();
    // Plate, picture and rank are all children of this box, so hiding it removes the entire lock.
    item.lock = &AddBox(cell, "Lock");
    AddPlate(*item.lock, {}, Plates::Flat(8), Hue::Ink.withAlpha(0.7f));
    // Ends 40 above the bottom, while the rank below it reaches up to 6 + 28 = 34, so they don't
    // touch.
    AddPicture(*item.lock, {{}, Between(14, 40)}, Pictures::Icon("Value/Locked"));
    item.unlockRank = &AddLabel(*item.lock, {{}, Bottom(6, 28)}, "", {.style = TextStyle::Small});
    return item;
}

SquadEmblemSelector& AddEmblemPicker(Object& parent, std::string name, const Spot& spot) {
    Object& box = AddBox(parent, std::move(name), spot);
    auto& picker = box.Add<SquadEmblemSelector>();
    picker.content = &AddGrid(box, "Grid", {}, EmblemCell);
    // The pattern is a child of the box and not of the grid, so it takes up no cell there. The
    // picker gets its object as the prefab for the emblems.
    picker.prefab = &DressEmblem(AddPattern(box, "Emblem")).object();
    return picker;
}

// A simpler row than DressPlayerRow makes: it has no online badge and no rank icon, and leaves
// those references unset. Otherwise it fills the same members, and a tap goes to the same
// PlayerRow::Click.
TopDamageMemberItem& DressTopDamageMember(Object& row) {
    constexpr float DamageWidth = 130;
    auto& item = row.Add<TopDamageMemberItem>();
    MakeTappable(row).clicked.Wire(&item, &PlayerRow::Click);
    item.playerBorder = &AddRow(row, "Own", {}, true);
    item.position = &AddLabel(row, {Start(6, 48)}, "", {.style = TextStyle::Button});
    item.icon = &AddSoldierPortrait(row, {Start(60, 48), Middle(48)});
    // The name begins 12 after the portrait, which ends at 60 + 48 = 108. It stops one Gap before
    // the damage, as that well is itself a Gap from the row's end; hence twice the Gap.
    item.name =
        &AddPlayerText(row, "Player", {Between(120, DamageWidth + 2 * Gap)}, {.side = Side::Start, .wraps = true});
    item.damages = &AddValue(AddWell(row, {End(Gap, DamageWidth), Middle(44)}), {}, Pictures::Icon("Value/Attack"), "");
    return item;
}

} // namespace Olvex::Content::Menus
