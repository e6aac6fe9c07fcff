/*
 * Builds the main page and the menu's top bar, and offers functions that add the buttons to other
 * screens. AddHome comes first: it sets menu.topBar and returns the Home that the other functions
 * place their buttons in. Tiles, entries and shortcuts take their place from their enum's value,
 * so they may be added in any order, while extras are stacked in the order of the calls. While the
 * page is open, OwnFigures and BusyNotice check the player's record and the server's state on each
 * frame and update the widgets.
 */
#include "content/menus/shell/Home.h"

#include "content/menus/common/Standing.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/app/watches/ServerState.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr float ColumnWidth = 300;
constexpr float FirstTop = 8; // of both columns, from the top of the page's body
constexpr float TileHeight = 102;
constexpr float EntryHeight = 82;
constexpr float ExtraSize = 64;
// AddShortcut places its row right below this height, and the last line of the league panel ends
// at 226 + 34 = 260, so both depend on it.
constexpr float LeagueHeight = 268;
constexpr float StreakHeight = 40;

// The object's name, the key of its text, and its icon. The name and the key may differ, as in
// "Offer" and "ValuePack".
struct Way {
    const char* name;
    const char* key;
    const char* icon;
};
// Indexed by the value of Tile, so the order must be that of the enum. The same holds for the
// tables below and their enums.
constexpr Way Tiles[] = {{"Units", "Units", "Page/Units"},          {"Weapons", "Weapons", "Page/Weapons"},
                         {"Soldiers", "Soldiers", "Page/Soldiers"}, {"Warcards", "WarCards", "Page/Warcards"},
                         {"Squad", "Squad", "Page/Squad"},          {"Store", "Store", "Page/Store"}};
constexpr Way Entries[] = {{"Missions", "DailyMissions", "Page/Missions"},
                           {"Assignments", "Assignments", "Page/Assignments"},
                           {"LootBoxes", "LootBoxes", "Page/LootBoxes"},
                           {"Offer", "ValuePack", "Page/Offer"}};
constexpr const char* Shortcuts[] = {"Friends", "Inbox", "Leaderboards"};
// MakeButtonOf looks objects up by these names, so they must match the names given when the page
// and the bar are built.
constexpr const char* Showings[] = {"Profile", "League", "Cash", "Gold"};

// Updates the numbers of the player's record that may change while the page is open.
class OwnFigures : public Framework::FollowsLanguage {
public:
    Ref<Label> place;
    Ref<Label> medals;
    Ref<Label> streak;
    Ref<Object> streakBar; // only visible during a win streak

    void FrameStep() override {
        const UserData& player = *SaveGame::profile().player();
        // A streak that is over counts as 0 even if the record still holds its number, so the bar
        // disappears.
        const int wins = SaveGame::profile().isWinstreakOver() ? 0 : player.winstreak();
        const std::array figures{player.playerLeagueOrder, player.medals(), wins};
        // Stores the new figures and compares them with the old in one step, so the texts are
        // written only after a change. An empty shown_ equals no figures, which makes the first
        // frame write them.
        if (std::exchange(shown_, figures) == figures) return;
        // A place of 0 or less means no place to show, so a dash stands in.
        place->setText(player.playerLeagueOrder > 0 ? TextFormat::GetOrder(player.playerLeagueOrder) : "-");
        medals->setText(Number::TextOf(player.medals()));
        streak->setText(Number::TextOf(wins));
        streakBar->setActive(wins > 0);
    }

private:
    // The text of the place depends on the language. Forgetting the shown figures makes the next
    // frame write them again, even though the numbers are the same.
    void Follow() override { shown_.reset(); }

    std::optional<std::array<int, 3>> shown_;
};

// Hides the purse through the parent of its face and disables the button as well, so that the
// hidden purse takes no clicks.
void SwitchPurse(Button& purse, bool on) {
    purse.setEnabled(on);
    FaceOf(purse).parent()->setActive(on);
}

// ---- The bars ----

Object& AddMainTopBar(GameMainMenu& menu) {
    Object& root = AddBox(menu.object(), "Top bar", {{}, Top(0, TopBarHeight)});
    menu.topBar = &root.Add<TopBar>();
    menu.topBar->menu = &menu;

    Object& bar = AddWithinMargins(root, "Inside", Between(0, 2));
    // Measured from the end of the bar: the settings button takes 0 to 64, gold 76 to 266, cash
    // 272 to 470 and the power 666 to 784. Widening one means moving those beyond it.
    AddOwnPower(bar, {End(666, 118)});
    // Both purses start switched off. MakeButtonOf turns one on when a screen is attached to it.
    SwitchPurse(AddOwnPurse(bar, End(272, 198), CurrencyType::Cash), false);
    SwitchPurse(AddOwnPurse(bar, End(76, 190), CurrencyType::Gold), false);
    return bar;
}

// This bar belongs to the main page, while the one from AddMainTopBar hangs on the menu itself.
// The profile therefore goes away with the page.
void AddProfile(MainPage& page) {
    Object& profile = AddBox(AddTopBar(page.object()), "Profile", {Start(0, 440)});
    page.playerIcon = &AddSoldierPortrait(profile, {Start(0, 58), Middle(58)});
    AddOwnName(profile, {Start(72, 296), Top(6, 32)});
    AddOwnRankBar(profile, {Start(72, 246), Top(44, 16)});
    AddTextOf<PlayerRankText>(profile, {Start(324, 48), Top(36, 32)}, {TextStyle::Value, Hue::Muted}).object().name =
        "Own rank";
    AddOwnRankIcon(profile, {Start(374, 60), Middle(60)});
}

// ---- The column at the end ----

void AddLeaguePanel(Object& column, OwnFigures& figures) {
    Object& panel = AddPanel(column, "League", {{}, Top(FirstTop, LeagueHeight)});
    AddRays(panel, {Middle(200), Top(-24, 200)}).setColor(Hue::Gold.withAlpha(0.3f));
    AddOwnLeagueIcon(panel, {Inside(), Top(12, 124)});
    AddOwnLeagueName(panel, {Inside(), Top(132, 46)});
    // The name serves both for the well and for the icon, so "Place" needs a picture
    // "Value/Place". The index picks the left or right half.
    const auto addFigure = [&](int index, const char* name) {
        Object& well = AddWell(panel, {Share(index, 2, PanelPadding), Top(180, 42)});
        well.name = name;
        return &AddValue(well, {}, Pictures::Icon(std::string("Value/") + name), "");
    };
    figures.place = addFigure(0, "Place");
    figures.medals = addFigure(1, "Medals");
    AddOwnLeagueTimer(panel, {Inside(6), Top(226, 34)});
}

void AddStreakBar(Object& column, OwnFigures& figures) {
    // The location button is measured from the column's bottom, so its begin is negative, and
    // subtracting it gives the height of its top edge. With a begin of -180 the bar would stand at
    // 180 + Gap, one gap above the button.
    Object& bar = AddBox(column, "Win streak", {{}, Bottom(Gap - LocationSpot.down.begin, StreakHeight)});
    AddPlate(bar, {}, Plates::Flat(8), Hue::Ink.withAlpha(0.8f));
    AddPicture(bar, {Start(8, 32), Middle(32)}, Pictures::Icon("Value/WinStreak"));
    AddText(bar, {Between(46, 70)}, Key{"WinStreak"}, NameLook);
    figures.streak = &AddLabel(bar, {End(PanelPadding, 54)}, "", {TextStyle::Button, Hue::Go, Side::End});
    figures.streakBar = &bar;
}

// While the service is busy, the button's text is a notice for the player. It then has a dark ground, and doesn't fade
// as a disabled button's text does.
class BusyNotice : public Component {
public:
    Ref<Object> ground;

    // Runs late, so that its alpha replaces what was set earlier in the frame. When the service
    // isn't busy it leaves the alpha alone, and the button fades as usual.
    void LateStep() override {
        const bool isBusy = ServerState::isServerBusy();
        ground->setActive(isBusy);
        if (isBusy) object().Need<CanvasGroup>().setAlpha(1);
    }
};

void AddBattleButton(Object& column, MainPage& page) {
    Button& button = AddBareButton(column, "Battle", {{}, Bottom(0, BattleButtonHeight)}, Tone::Go);
    button.object().Add<Costly>(); // a dogtag
    button.clicked.Wire(&page, &MainPage::StartBattle);
    page.battleButton = &button;
    // The ground is added before the text, so that it lies behind it.
    FaceOf(button).Add<BusyNotice>().ground =
        &AddPlate(FaceOf(button), {Inside(8), Top(6, 74)}, Plates::Flat(8), Hue::Ink).object();
    page.battleButtonText = &AddLabel(FaceOf(button), {Inside(Gap), Top(4, 78)}, "",
                                      {.style = TextStyle::Hero, .outlined = true, .wraps = true});
    // Read once while the page is built, so the caption stays as it is until the menu is built
    // again.
    const bool trains = SaveGame::profile().bootcamp() < BootcampState::Completed;
    AddText(FaceOf(button), {Inside(Gap), Bottom(4, 28)}, Key{trains ? "BootCamp" : "RankedBattle"},
            TextOn(Tone::Go, TextStyle::Small));
}

// Darkens the village behind the buttons.
void AddShade(Object& page) {
    constexpr Span beyondTheSides{-0.5f, 1.5f};
    Object& shade = AddBox(page, "Shade");
    // The body is already there, so the shade must move to the first place to be drawn behind it.
    shade.MoveFirst();
    // The glows are centred on the page's edges: one from -520 to 520 is strongest at the edge and
    // fades towards the middle. They reach half a page beyond the corners, so their ends aren't
    // seen.
    for (const Spot& spot : {Spot{Start(-520, 1040), beyondTheSides}, Spot{End(-520, 1040), beyondTheSides},
                             Spot{beyondTheSides, Bottom(-300, 600)}}) {
        AddGlow(shade, spot, Hue::Ink.withAlpha(0.8f));
    }
}

Object& AddVeil(Object& page) {
    Object& veil = AddBox(page, "Veil");
    AddPlate(veil, {}, Plates::Solid(), Hue::Ink.withAlpha(0.7f));
    AddSpinner(veil, {Middle(200), Middle(200)});
    return veil;
}

} // namespace

Home AddHome(GameMainMenu& menu) {
    auto [page, body] = AddMenuPage<MainPage>(menu, "Main page");
    menu.startPage = &page;
    page.background = MenuBackground::BackgroundType::MainMenu;
    AddShade(page.object());
    AddProfile(page);

    Object& column = AddBox(body, "Column", {End(0, ColumnWidth)});
    auto& figures = column.Add<OwnFigures>();
    AddLeaguePanel(column, figures);
    AddStreakBar(column, figures);
    AddBattleButton(column, page);
    // Added after the body and the profile, so that it covers both while loading.
    page.loading = &AddVeil(page.object());
    return {menu, page, body, column, AddMainTopBar(menu)};
}

// ---- The buttons to other screens ----

Button& AddTile(Home& home, Tile tile) {
    // Every call makes its own box over the same strip and uses one of its six shares, so a tile
    // left out leaves a gap and doesn't shift the others.
    const int index = static_cast<int>(tile);
    const auto& [name, key, icon] = Tiles[index];
    Object& row = AddBox(home.body, "Tiles", {Between(0, ColumnWidth + 2 * Gap), Bottom(0, TileHeight)});
    const Tone tone = tile == Tile::Store ? Tone::Buy : Tone::Quiet;
    return Keyed(AddTileButton(row, name, {Share(index, std::ssize(Tiles), 0, 10)}, tone, Pictures::Icon(icon), ""),
                 Key{key});
}

EntryParts AddEntry(Home& home, Entry entry) {
    const auto& [name, key, icon] = Entries[static_cast<int>(entry)];
    const bool isOffer = entry == Entry::Offer;
    // The place depends on the entry and not on the call: the third one, LootBoxes, starts at 8 +
    // 2 * (82 + Gap).
    const float top = FirstTop + static_cast<float>(entry) * (EntryHeight + Gap);
    const Spot spot{Start(0, ColumnWidth), Top(top, EntryHeight)};
    Object& panel = isOffer ? AddOfferPanel(home.body, name, spot) : AddPanel(home.body, name, spot);
    AddPicture(panel, {Start(Gap, 72), Inside(8)}, Pictures::Icon(icon));

    constexpr Span beside = Between(94, PanelPadding);
    // The "Line" box is left empty for the caller to fill. It is 82 - 40 - 10 = 32 high.
    return {MakeTappable(panel), AddText(panel, {beside, Top(8, 32)}, Key{key}, NameLook),
            AddBox(panel, "Line", {beside, Between(40, 10)})};
}

Button& AddExtra(Home& home, std::string name, const Picture& icon) {
    // Counts up with each call: the first extra starts at 8, the second at 72 + Gap. They stand in
    // a column of their own beside the entries.
    const float top = FirstTop + static_cast<float>(home.extras++) * (ExtraSize + Gap);
    const Spot spot{Start(ColumnWidth + PanelPadding, ExtraSize), Top(top, ExtraSize)};
    return AddIconButton(home.body, std::move(name), spot, Tone::Quiet, icon);
}

Button& AddShortcut(Home& home, Shortcut shortcut) {
    const int index = static_cast<int>(shortcut);
    const std::string name = Shortcuts[index];
    const Spot spot{Share(index, std::ssize(Shortcuts)), Top(FirstTop + LeagueHeight + Gap, 62)};
    return AddIconButton(home.column, name, spot, Tone::Quiet, Pictures::Icon("Page/" + name));
}

// Profile and League are plain boxes on the page and become tappable here. Cash and the showings
// after it are purses in the bar that already have a button and only need switching on, so the
// enum must keep the purses last.
Button& MakeButtonOf(Home& home, Showing showing) {
    const char* name = Showings[static_cast<int>(showing)];
    if (showing < Showing::Cash) return MakeTappable(*home.page.object().FindNamed(name));
    auto& purse = home.bar.FindNamed(name)->Need<Button>();
    SwitchPurse(purse, true);
    return purse;
}

Button& AddSettingsButton(Home& home) {
    const Spot spot{End(0, 64), Middle(SmallButton)};
    home.page.settings = &AddIconButton(home.bar, "Settings", spot, Tone::Quiet, Pictures::Icon("Page/Settings"));
    return *home.page.settings;
}

} // namespace Olvex::Content::Menus
