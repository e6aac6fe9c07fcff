/*
 * Builds one scene with a start page, whose tiles and buttons open the other pages, and with the
 * dialogs and the tutorial that go with them. Load prepares the career, registers Build and loads
 * the scene; Build makes the menu, adds the pages to it and wires the buttons. The page, dialog
 * and row classes keep references to the widgets that a click or a refill changes later. Functions
 * that make a page return it, so that Build can connect it to its button. The career has to come
 * first, because the squad page fills its list from the loaded squad while it is built.
 */
#include "tests/player/sample/SampleMenu.h"

#include "content/menus/common/Chrome.h"
#include "content/menus/common/Hosts.h"
#include "content/menus/common/Standing.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/state/player/UserData.h"
#include "tests/player/sample/SampleCareer.h"
#include "tests/player/sample/SamplePages.h"
#include "tests/player/sample/SampleWidgets.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Testing {

namespace {

using Pictures::Icon;

// ---- The army: cards, values, and a question over a dialog ----

class CardDialog : public FadeDialog {
public:
    Ref<Dialog> question;

    void Drop() {
        // A second click while the question is still busy is ignored, so one question is not
        // started over another. The answer comes back later through Answered.
        if (question->isBusy()) return;
        question->ShowDialog(Localization::GetText("AYS"), Localization::GetText("AYSDropWarcardMSG"),
                             {this, &CardDialog::Answered});
    }
    void Answered(DialogResult result) {
        if (result == DialogResult::Yes) ++dropped;
        // The badge runs in a circle and does not reach zero: after one drop it shows 2, after two
        // 1, and after three 3 again. After any answer but Yes the same number is shown once more.
        count->Show(3 - dropped % 3);
    }

    Ref<Number> count;
    int dropped = 0;
};

Dialog& AddCardDialog(MenuManager& menu) {
    // The dialog gets its count and its question right after it is made, because Drop and Answered
    // use both without a check for null. The question is a dialog of the menu, not a part of the
    // card dialog, so it can be shown while this one is open.
    auto [dialog, body] = AddMenuDialog<CardDialog>(menu, "Card", {.title = {"Reward"}, .bodyHeight = 400});
    AddRays(body, {Middle(300), Top(-20, 300)});
    Object& card = AddWarcard(body, {Middle(171), Top(12, 228)}, Pictures::Of(WarcardNames{20}), WarcardType::Gold);
    dialog.count = &Number::Add(AddCountBadge(card, ""), 3);
    dialog.count->object().name = "Count";
    dialog.question = &AddQuestion(menu, "Question", {Answers::No, Answers::Yes});
    const Spot drop{Middle(320), Bottom(MediumButton + Gap, SmallButton)};
    AddTextButton(body, "Drop", drop, Tone::Danger, Key{"DropWarcard"}).clicked.Wire(&dialog, &CardDialog::Drop);
    AddAnswers(body, {Answers::Ok});
    return dialog;
}

class ArmyPage : public FadePage {
public:
    Ref<StarContainerWithBar> stars;

    // The stars are set at each show and not just when the page is built. The base class goes
    // first, so the page is already being shown when the count is set.
    void Show(bool wasInStack) override {
        FadePage::Show(wasInStack);
        stars->SetCount(3, 0.6f);
    }
    void Upgrade() {
        InfoDialog::Show(Localization::GetText("Upgrade"), Localization::GetText("PleaseWait"), Icon("Value/Time"));
    }
};

void AddUnitCards(Object& panel) {
    using enum UnitNames;
    constexpr std::tuple<const char*, UnitNames, UnitCategory> units[] = {
        {"ShooterLMGSoldier", ShooterLMGSoldier, UnitCategory::Shooter},
        {"DefenderRifleSoldier", DefenderRifleSoldier, UnitCategory::Defender},
        {"ShooterSniperSoldier", ShooterSniperSoldier, UnitCategory::Shooter},
        {"DefenderToyota", DefenderToyota, UnitCategory::Defender},
        {"ShooterHelicopter", ShooterHelicopter, UnitCategory::Shooter},
        {"ExplosiveTank", ExplosiveTank, UnitCategory::Explosive}};
    // The index is raised only in the last statement of the body, since the place, the look and
    // the chosen state need the old value. The fifth card has i = 4: column 1, row 1 and a last
    // look argument of 1 + 4 / 2 = 3. The sixth card is the locked one, because i has become 6 by
    // then.
    for (int i = 0; const auto& [name, id, category] : units) {
        const Spot spot{Share(i % 3, 3, PanelPadding), Share(i / 3, 2, PanelPadding)};
        ItemCard& card = AddItemCard(panel, name, spot, UnitLook(category, Pictures::Of(id), "", 1 + i / 2));
        Keyed(*card.title, Key{std::string("Unit_") + name, Localization::ItemTexts});
        card.setChosen(i == 0);
        card.setLocked(++i == 6);
    }
}

MenuPage& AddArmy(MenuManager& menu) {
    auto [page, body] = AddMenuPage<ArmyPage>(menu, "Army page");
    AddPrice(AddHead(page, Key{"Army"}), {End(0, 160)}, Icon("Currency/Cash"), 24'860);
    AddUnitCards(AddPanel(body, "Units", {Between(0, 360 + Gap)}));

    Object& details = AddPanel(body, "Details", {End(0, 360)});
    AddText(details, {Inside(), Top(PanelPadding, 46)}, Key{"Unit_ShooterLMGSoldier", Localization::ItemTexts},
            TitleLook);
    page.stars = &AddTierStars(details, {Inside(), Top(72, 27)}, Side::Start);
    AddHelp(details, "Explain", {End(PanelPadding, 36), Top(68, 36)}, Key{"Power"}, Key{"TopWinStreaksDesc"},
            Side::Start);
    // The start value belongs to the loop, which steps down by 76 for each figure: captions at
    // 120, 196 and 272, with each bar 34 below its caption. The first pair is spelled out so that
    // the compiler can deduce the type of the others.
    for (float top = 120;
         const auto& [key, share] : {std::pair("UnitAttack", 0.6f), {"Health", 0.35f}, {"Power", 0.8f}}) {
        AddText(details, {Inside(), Top(top, 30)}, Key{key}, CaptionLook);
        AddBar(details, {Inside(), Top(top + 34, ThickBar)}, share).setGain(0.1f);
        top += 76;
    }
    // The offset from the bottom is the height of the upgrade button plus its padding and a gap,
    // so this button stays right above that one if the sizes change.
    const Spot cards{Inside(), Bottom(PanelPadding + LargeButton + Gap, SmallButton)};
    Opens(AddTextButton(details, "Cards", cards, Tone::Plain, Key{"DailyWarcards"}), AddCardDialog(menu));
    const Spot foot{Inside(), Bottom(PanelPadding, LargeButton)};
    Keyed(AddPriceButton(details, "Upgrade", foot, Tone::Go, " ", Icon("Currency/Gold"), 250).button, Key{"Upgrade"})
        .clicked.Wire(&page, &ArmyPage::Upgrade);
    return page;
}

// ---- The ranking: tabs and a long list ----

class RankingRow : public Component {
public:
    Ref<SoldierIconLoader> portrait;
    Ref<RankIcon> rank;
    Ref<Label> player;
    Ref<Number> medals;
    Ref<Button> invite;

    // The button can be pressed once; after that it no longer reacts, which shows that the
    // invitation was made.
    void Invite() { invite->setInteractable(false); }
};

class RankingPage : public FadePage {
public:
    // Far fewer players than rows, because loading a portrait for each row would take too long.
    std::vector<std::shared_ptr<UserData>> players;

    // Writes the content for one index into a row that DressRow has furnished. The players repeat,
    // so with 11 of them row index 11 shows the same one as index 0. The list of players must not
    // be empty, as the remainder of a division by zero is undefined.
    void Fill(Object& object, int index, const RowData&) {
        const std::shared_ptr<UserData>& player = players[static_cast<size_t>(index) % players.size()];
        object.name = "Row " + std::to_string(index + 1);
        auto& row = object.Need<RankingRow>();
        AddPlace(object, {Widgets::Start(Gap, 84), Middle(52)}, index + 1);
        row.portrait->SetData(player);
        // The remainder is taken before the subtraction, so the result stays between 1 and
        // RankCount: index 0 gives RankCount, index 1 gives three less.
        row.rank->setRank(Pictures::RankCount - index * 3 % Pictures::RankCount);
        row.player->setText(player->playerName());
        // The medals fall by 9 from row to row, from 9000 in the first of the 1000 rows to 9 in
        // the last, so the order of the list agrees with the figures.
        row.medals->Show(9 * (SampleMenu::PlayerCount - index));
    }
};

// Adds the widgets with empty or zero content and keeps them in the RankingRow component, where
// Fill finds them again. A widget that depends on the index has to be set in Fill, not here.
void DressRow(Object& object) {
    auto& row = object.Add<RankingRow>();
    row.portrait = &AddSoldierPortrait(object, {Start(108, 52), Middle(52)});
    row.rank = &AddIconOf<RankIcon>(object, {Start(170, 48), Middle(48)});
    row.player = &AddPlayerText(object, "Player", {Between(228, 380)});
    row.medals = AddPrice(AddWell(object, {End(200, 160), Middle(44)}), {}, Icon("Value/Medals"), 0).amount;
    row.invite = &AddTextButton(object, "Invite", {End(Gap, 170), Middle(50)}, Tone::Plain, Key{"Invite"});
    row.invite->clicked.Wire(&row, &RankingRow::Invite);
}

MenuPage& AddRanking(MenuManager& menu) {
    auto [page, body] = AddMenuPage<RankingPage>(menu, "Ranking page");
    AddHead(page, Key{"LEADERBOARDS"});
    TabPanel& panel = AddTabPanel(body, {}, {{"Global"}, {"Friends"}});

    auto [list, row] = AddList(*panel.tabs[0], "Players", {});
    DressRow(row);
    list.initialize.Wire(&page, &RankingPage::Fill);
    for (int number = 0; number < 11; ++number) page.players.push_back(MakeSamplePlayer(number));
    // The entries matter only by their number. Fill leaves its RowData unread and works from the
    // index alone, so the numbers stored here are not shown.
    for (int index = 0; index < SampleMenu::PlayerCount; ++index) list.Add(std::make_shared<int>(index));

    Object& friends = AddPanel(*panel.tabs[1], "Nobody", {});
    AddGlow(friends, {Middle(420), Middle(320, -70)}, Hue::Plain.withAlpha(0.5f));
    AddPicture(friends, {Middle(160), Middle(160, -70)}, Icon("Page/Friends"));
    AddStars(friends, {Middle(200), Middle(30, 150)}, 2, 5);
    AddText(friends, {Middle(360), Middle(100, 80)}, Key{"TopWinStreaksDesc"}, {.wraps = true});
    return page;
}

// ---- The settings: all that can be set ----

class SettingsPage : public FadePage {
public:
    Ref<ServerConnectErrorDialog> failure;

    void Connect() {
        if (!failure->isBusy()) failure->ShowDialog();
    }
    void SwitchLanguage() {
        // Switches between two languages by the direction of the script: from a right-to-left
        // language to English, from any other to Persian.
        Localization::setSelectedLanguage(Localization::isRightToLeft() ? Language::English : Language::Persian);
    }
};

// Makes the row with its icon and caption, and returns the empty box at its end, into which the
// caller puts the control. Rows start 96 apart and are 84 high, which leaves 12 between them;
// index 5 starts at 480.
Object& AddSetting(Object& body, int index, const char* key, const char* icon) {
    Object& row = AddRow(body, std::string(key) + " row", {Middle(800), Top(96 * static_cast<float>(index), 84)});
    AddPicture(row, {Start(PanelPadding, 48), Middle(48)}, Icon(icon));
    AddText(row, {Start(80, 300)}, Key{key}, {.style = TextStyle::Button, .side = Side::Start});
    return AddBox(row, "Value", {End(Margin, 340), Middle(SmallButton)});
}

MenuPage& AddSettings(MenuManager& menu) {
    auto [page, body] = AddMenuPage<SettingsPage>(menu, "Settings page");
    AddTextOf<GameVersionText>(AddHead(page, Key{"Settings"}), {End(0, 300)}, {.color = Hue::Muted, .side = Side::End});
    AddSwitch(AddSetting(body, 0, "Sound", "Setting/Sound"), "Sound", {End(0, SwitchWidth)}, true);
    Object& music = AddSetting(body, 1, "Music", "Setting/Music");
    auto& volume = AddTextOf<SliderText>(music, {End(0, 64)});
    volume.slider = &AddSlider(music, "Music", {Between(0, 70)}, 0.6f);
    // The slider runs in fractions, the text in percent without decimals: its first value of 0.6
    // reads as 60.
    volume.multiplier = 100;
    volume.format = "{0:F0}";
    Keyed(AddField(AddSetting(body, 2, "Name", "Page/Profile"), "Name", {}, ""), Key{"EnterName"}).limit = 15;
    AddButton(AddSetting(body, 3, "Language", "Setting/Language"), "Language", {}, Tone::Plain, "EN / FA")
        .clicked.Wire(&page, &SettingsPage::SwitchLanguage);
    AddOptionBox(AddSetting(body, 4, "Quality", "Setting/Quality"), "Quality", {}, {"Low", "Medium", "High"});
    AddTextButton(AddSetting(body, 5, "CloudSave", "Setting/StoreAccount"), "Connect", {}, Tone::Quiet, Key{"Enable"})
        .clicked.Wire(&page, &SettingsPage::Connect);
    // The dialog is stored after the button was wired, which is enough because Connect reads it
    // only on a click. It must be set before the page can be used, as Connect does not check for
    // null.
    page.failure = &AddServerErrorDialog(menu);
    return page;
}

// ---- The start page, and the tutorial that leads away from it ----

class Guide : public Tutorial {
public:
    bool IsAvailable() override { return true; }
};

// The width is shared by eight tiles, so the index has to be from 0 to 7. The key serves as the
// name of the object as well as for its text.
Button& AddTile(Object& tiles, int index, const char* key, const char* icon, Tone tone = Tone::Quiet) {
    return Keyed(AddTileButton(tiles, key, {Share(index, 8)}, tone, Icon(icon), ""), Key{key});
}

// Returns the button for help.
Button& AddStanding(Object& bar) {
    AddOwnPortrait(bar, {Start(0, 58), Middle(58)});
    AddOwnName(bar, {Start(72, 250), Top(6, 32)});
    AddTextOf<PlayerRankText>(bar, {Start(322, 60), Top(6, 32)}, {TextStyle::Value, Hue::Muted, Side::End})
        .object()
        .name = "Own rank";
    AddOwnRankBar(bar, {Start(72, 310), Top(44, 16)});
    AddOwnRankIcon(bar, {Start(390, 60), Middle(60)});
    AddOwnPower(bar, {End(492, 150)});
    AddOwnPurse(bar, End(258, 220), CurrencyType::Cash);
    AddOwnPurse(bar, End(76, 170), CurrencyType::Gold);
    return AddIconButton(bar, "Help", {End(0, 64), Middle(SmallButton)}, Tone::Quiet, Icon("Sign/Info"));
}

void AddCommander(Object& panel, MenuPage& statistics) {
    Object& middle = AddBox(panel, "Middle", {Inside(), Middle(432)});
    AddOwnPortrait(middle, {Start(0, 432)}, IconPose::Big);
    Object& side = AddBox(middle, "Powers", {Between(432 + Margin, 0)});
    AddText(side, {{}, Top(0, 46)}, Key{"YourPower"}, TitleLook);
    // The exchange in the loop hands out the old position and moves on by 96 in one step, so the
    // wells start at 62, 158 and 254. The last one ends at 338, which leaves the foot of the box,
    // 432 high, to the button.
    for (float top = 62;
         const auto& [key, type] :
         {std::pair("RankPower", PowerType::Rank), {"WpsPower", PowerType::Weapon}, {"UnitsPower", PowerType::Unit}}) {
        Object& well = AddWell(side, {{}, Top(std::exchange(top, top + 96), 84)});
        AddText(well, {Inside(), Top(8, 30)}, Key{key}, {.color = Hue::Muted});
        AddOwnPower(well, {{}, Bottom(6, 40)}, type);
    }
    Opens(AddTextButton(side, "Statistics", {{}, Bottom(0, MediumButton)}, Tone::Plain, Key{"Stats"}), statistics);
}

void AddLeaguePanel(Object& panel, MenuPage& league) {
    Object& middle = AddBox(panel, "Middle", {Inside(), Middle(432)});
    AddRays(middle, {Middle(320), Top(-44, 320)});
    AddOwnLeagueIcon(middle, {{}, Top(16, 200)});
    AddOwnLeagueName(middle, {{}, Top(230, 46)});
    AddOwnLeagueTimer(middle, {{}, Top(284, 36)});
    OpensInALeague(AddTextButton(middle, "League", {{}, Bottom(0, LargeButton)}, Tone::Go, Key{"League"}), league);
}

// The order follows what each part needs: the menu before its pages, and a page before the button
// that opens it. The pages are made once here and stay in the menu; a click only shows them.
void Build() {
    constexpr float LeagueWidth = 340, TileHeight = 116;
    MakeIconHost();
    MakeIconMaker();
    auto& menu = MakeMenu<SampleMenu>("Menu");
    AddMenuBackground(menu.object());
    // ArmyPage::Upgrade calls InfoDialog::Show without naming a dialog, so the menu has to hold
    // one.
    AddInfoDialog(menu);
    auto [page, body] = AddMenuPage(menu, "Start page");
    menu.startPage = &page;
    Button& help = AddStanding(AddTopBar(page.object()));

    constexpr Span above = Between(0, TileHeight + 2 * Gap);
    AddCommander(AddPanel(body, "Commander", {Between(0, LeagueWidth + Gap), above}), AddStatistics(menu));
    AddLeaguePanel(AddPanel(AddWhileInALeague(body, {End(0, LeagueWidth), above}), "Panel", {}), AddLeague(menu));

    Object& tiles = AddBox(body, "Tiles", {{}, Bottom(0, TileHeight)});
    // The ranking is built ahead of its tile and kept by name, because the tutorial below needs
    // the page as well as the button that leads to it.
    MenuPage& ranking = AddRanking(menu);
    Opens(Counting<UnitsActionCount>(AddTile(tiles, 0, "Army", "Page/Units")), AddArmy(menu));
    Opens(Counting<WeaponsActionCount>(AddTile(tiles, 1, "Enemy", "Page/Weapons")), AddOpponent(menu));
    Opens(LockedUntil(AddTile(tiles, 2, "WarCards", "Page/Warcards"), 6), AddWarcards(menu));
    Opens(AddTile(tiles, 3, "Squad", "Page/Squad"), AddSquad(menu));
    Button& toRanking = Opens(AddTile(tiles, 4, "Medalists", "Page/Leaderboards"), ranking);
    // This tile has a lock but no page, so it is the one tile without a call to Opens.
    LockedUntil(AddTile(tiles, 5, "Invasion", "Page/Invasion"), 30);
    Opens(AddTile(tiles, 6, "Results", "Page/DailyRewards", Tone::Buy), AddResults(menu));
    Opens(AddTile(tiles, 7, "Settings", "Page/Settings"), AddSettings(menu));

    auto& guide = MakeTutorial<Guide>("Guide");
    AddStep(guide, toRanking.object(), Key{"TopWinStreaksDesc"}, Edge::Top);
    // The tab is looked up by the name it got in AddRanking, and the result is used without a
    // check for null. A new name for that tab has to be entered here too. The step before points
    // at the tile that leads to this page, so the two must stay in this order.
    AddStep(guide, *ranking.object().FindNamed("Friends"), Key{"PlayWithFriends"});
    help.clicked.Wire(&guide, &Tutorial::Show);
}

} // namespace

SampleMenu& SampleMenu::Load() {
    // The build reads the state that this call sets up, so it cannot be moved below the loading of
    // the scene. The menu is searched for right after Scenes::Load, which relies on the scene
    // being built by the time that call returns.
    BeginSampleCareer();
    Scenes::Register("Sample menu", &Build);
    Scenes::Load("Sample menu");
    return *Ref(World::Current().Find<SampleMenu>());
}

} // namespace Olvex::Testing
