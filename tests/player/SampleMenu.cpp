/*
 * Builds a small menu in code, out of the game's own widgets, as a place for the scripted player
 * to practise. SampleMenu::Load registers Build as a scene and loads it; Build makes the menu and
 * its start page, then the army, ranking and settings pages, each by its own function, and links
 * them by tiles. Buttons are wired to methods of the page or dialog classes, which hold the little
 * state there is. The guide comes last, because its steps point at a tile and a tab that must
 * exist by then.
 */
#include "tests/player/SampleMenu.h"

#include "content/menus/Screens.h"
#include "content/menus/common/Hosts.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/ui/pages/InfoDialog.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;
using Pictures::Icon;

namespace Olvex::Testing {

namespace {

constexpr TextLook Caption{.color = Hue::Muted, .side = Side::Start};
constexpr TextLook Heading{.style = TextStyle::Title, .outlined = true};

// ---- The army: cards, values, and a question over a dialog ----

class CardDialog : public FadeDialog {
public:
    Ref<Dialog> question;

    void Drop() {
        // While the question is still busy, a further press is ignored, so one question gets one
        // answer.
        if (question->isBusy()) return;
        question->ShowDialog(Localization::GetText("AYS"), Localization::GetText("AYSDropWarcardMSG"),
                             {this, &CardDialog::Answered});
    }
    // An answer other than Yes leaves the number as it was. The count runs 3, 2, 1 and then starts
    // again at 3, because 3 - 3 % 3 is 3, so it never shows 0.
    void Answered(DialogResult result) {
        if (result == DialogResult::Yes) ++dropped;
        count->Show(3 - dropped % 3);
    }

    Ref<Number> count;
    int dropped = 0;
};

Dialog& AddCardDialog(MenuManager& menu) {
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
    // Only shows a notice; no state of the page changes, so the price isn't taken here either.
    void Upgrade() {
        InfoDialog::Show(Localization::GetText("Upgrade"), Localization::GetText("PleaseWait"), Icon("Value/Time"));
    }
};

void AddUnitCards(Object& panel) {
    using enum UnitNames;
    // The string is the object's name and, with "Unit_" before it, the key of the title among the
    // item texts.
    constexpr std::tuple<const char*, UnitNames, UnitCategory> units[] = {
        {"ShooterLMGSoldier", ShooterLMGSoldier, UnitCategory::Shooter},
        {"DefenderRifleSoldier", DefenderRifleSoldier, UnitCategory::Defender},
        {"ShooterSniperSoldier", ShooterSniperSoldier, UnitCategory::Shooter},
        {"DefenderToyota", DefenderToyota, UnitCategory::Defender},
        {"ShooterHelicopter", ShooterHelicopter, UnitCategory::Shooter},
        {"ExplosiveTank", ExplosiveTank, UnitCategory::Explosive}};
    for (int i = 0; const auto& [name, id, category] : units) {
        // Three columns and two rows: the card with i = 4 lies in column 1, row 1, counted from 0.
        // The last value of its look, 1 + i / 2, is 3; the six cards get 1, 1, 2, 2, 3, 3.
        const Spot spot{Share(i % 3, 3, PanelPadding), Share(i / 3, 2, PanelPadding)};
        ItemCard& card = AddItemCard(panel, name, spot, UnitLook(category, Pictures::Of(id), "", 1 + i / 2));
        Keyed(*card.title, Key{std::string("Unit_") + name, Localization::ItemTexts});
        card.setChosen(i == 0);
        // Raises `i` here, after its last use as an index, so the sixth card alone is locked.
        card.setLocked(++i == 6);
    }
}

MenuPage& AddArmy(MenuManager& menu) {
    auto [page, body] = AddMenuPage<ArmyPage>(menu, "Army page");
    AddPrice(AddHead(page, Key{"Army"}), {End(0, 160)}, Icon("Currency/Cash"), 24'860);
    AddUnitCards(AddPanel(body, "Units", {Between(0, 360 + Gap)}));

    Object& details = AddPanel(body, "Details", {End(0, 360)});
    AddText(details, {Inside(), Top(PanelPadding, 46)}, Key{"Unit_ShooterLMGSoldier", Localization::ItemTexts},
            Heading);
    AddStars(details, {Inside(), Top(70, 30)}, 2, 5);
    AddHelp(details, "Explain", {End(PanelPadding, 36), Top(68, 36)}, Key{"Power"}, Key{"TopWinStreaksDesc"},
            Side::Start);
    // Each value takes 76: a caption of 30, and a bar that begins 34 below the caption's top. The
    // captions stand at 120, 196 and 272.
    for (float top = 120;
         const auto& [key, share] : {std::pair("UnitAttack", 0.6f), {"Health", 0.35f}, {"Power", 0.8f}}) {
        AddText(details, {Inside(), Top(top, 30)}, Key{key}, Caption);
        AddBar(details, {Inside(), Top(top + 34, ThickBar)}, share).setGain(0.1f);
        top += 76;
    }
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
    Ref<Number> place;
    Ref<Image> portrait;
    Ref<Image> rank;
    Ref<Label> player;
    Ref<Number> medals;
    Ref<Button> invite;

    void Invite() { invite->setInteractable(false); }
};

class RankingPage : public FadePage {
public:
    // Writes the data of one player into a row that DressRow has prepared. `As<int>` must match
    // the type that AddRanking puts into the list.
    void Fill(Object& object, int, const RowData& data) {
        constexpr const char* names[] = {"Arash", "Rostam", "Sohrab", "<b>Kaveh", "Bahram", "Dariush", "Farhad"};
        const int index = *data.As<int>();
        object.name = "Row " + std::to_string(index + 1);
        auto& row = object.Need<RankingRow>();
        row.place->Show(index + 1);
        row.portrait->setSprite(Pictures::Of(static_cast<SoldierNames>(1 + index % 8)));
        // `*` and `%` bind before `-`, so the remainder runs from 0 to RankCount - 1 and the rank
        // from RankCount down to 1, never 0.
        row.rank->setSprite(Pictures::Rank(Pictures::RankCount - index * 3 % Pictures::RankCount));
        row.player->setText(names[index % 7]);
        // Falls by 9 from place to place and ends at 9, so the order of the medals agrees with the
        // places.
        row.medals->Show(9 * (SampleMenu::PlayerCount - index));
    }
};

// Builds the parts of a row and keeps references to them, with empty pictures and 0 as numbers,
// until Fill puts in a player's data.
void DressRow(Object& object) {
    auto& row = object.Add<RankingRow>();
    row.place = &Number::Add(AddLabel(object, {Start(Gap, 84)}, "", {.style = TextStyle::Button}), 0);
    row.portrait = &AddPortrait(object, {Start(108, 48), Middle(48)}, nullptr);
    row.rank = &AddPicture(object, {Start(168, 48), Middle(48)}, nullptr);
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
    for (int index = 0; index < SampleMenu::PlayerCount; ++index) list.Add(std::make_shared<int>(index));

    Object& friends = AddPanel(*panel.tabs[1], "Nobody", {});
    AddPicture(friends, {Middle(160), Middle(160, -70)}, Icon("Page/Friends"));
    AddText(friends, {Middle(360), Middle(100, 80)}, Key{"TopWinStreaksDesc"}, {.wraps = true});
    return page;
}

// ---- The settings: all that can be set ----

class SettingsPage : public FadePage {
public:
    void SwitchLanguage() {
        // Goes by the direction of the script, not by the language: any right-to-left language
        // turns into English, any other into Persian.
        Localization::setSelectedLanguage(Localization::isRightToLeft() ? Language::English : Language::Persian);
    }
};

// Returns the box at the row's end, into which the caller puts the control. Rows are 84 high and
// 96 apart, so 12 stay free between them.
Object& AddSetting(Object& body, int index, const char* key, const char* icon) {
    // The added word keeps the row's name apart from that of the control, which callers name after
    // the same key.
    Object& row = AddRow(body, std::string(key) + " row", {Middle(800), Top(96 * static_cast<float>(index), 84)});
    AddPicture(row, {Start(PanelPadding, 48), Middle(48)}, Icon(icon));
    AddText(row, {Start(80, 300)}, Key{key}, {.style = TextStyle::Button, .side = Side::Start});
    return AddBox(row, "Value", {End(Margin, 340), Middle(SmallButton)});
}

MenuPage& AddSettings(MenuManager& menu) {
    auto [page, body] = AddMenuPage<SettingsPage>(menu, "Settings page");
    AddHead(page, Key{"Settings"});
    AddSwitch(AddSetting(body, 0, "Sound", "Setting/Sound"), "Sound", {End(0, SwitchWidth)}, true);
    AddSlider(AddSetting(body, 1, "Music", "Setting/Music"), "Music", {}, 0.6f);
    Keyed(AddField(AddSetting(body, 2, "Name", "Page/Profile"), "Name", {}, ""), Key{"EnterName"}).limit = 15;
    AddButton(AddSetting(body, 3, "Language", "Page/Chat"), "Language", {}, Tone::Plain, "EN / FA")
        .clicked.Wire(&page, &SettingsPage::SwitchLanguage);
    return page;
}

// ---- The start page, and the tutorial that leads away from it ----

class Guide : public Tutorial {
public:
    bool IsAvailable() override { return true; }
};

Button& AddTile(Object& tiles, int index, const char* key, const char* icon, MenuPage& page) {
    return Opens(Keyed(AddTileButton(tiles, key, {Share(index, 3)}, Tone::Plain, Icon(icon), ""), Key{key}), page);
}

void Build() {
    auto& menu = MakeMenu<SampleMenu>("Menu");
    auto [page, body] = AddMenuPage(menu, "Start page");
    menu.startPage = &page;
    AddInfoDialog(menu);
    Object& bar = AddTopBar(page.object());
    AddText(bar, {Start(0, 400)}, Key{"GameTitle"}, {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
    Number::Add(AddPurse(bar, "Gold", End(76, 170), Icon("Currency/Gold"), "").amount, 385);
    Button& help = AddIconButton(bar, "Help", {End(0, 60), Middle(SmallButton)}, Tone::Quiet, Icon("Sign/Info"));

    Object& crest = AddBox(body, "Crest", {{}, Between(0, 170)});
    AddGlow(crest, {Middle(640), Middle(480)}, Hue::Plain.withAlpha(0.6f));
    AddPicture(crest, {Middle(420), Middle(300)}, Pictures::Of(Zub::Service::LeagueId::Gold1, Pictures::Size::Large));

    Object& tiles = AddBox(body, "Tiles", {Middle(780), Bottom(0, 150)});
    // Kept by name because the guide's second step looks for a tab inside this page.
    MenuPage& ranking = AddRanking(menu);
    AddTile(tiles, 0, "Army", "Page/Units", AddArmy(menu));
    Button& toRanking = AddTile(tiles, 1, "LEADERBOARDS", "Page/Leaderboards", ranking);
    AddTile(tiles, 2, "Settings", "Page/Settings", AddSettings(menu));

    auto& guide = MakeTutorial<Guide>("Guide");
    // The guide leads from the ranking tile to the tab "Friends". FindNamed's result is
    // dereferenced at once, so renaming that tab breaks the scene.
    AddStep(guide, toRanking.object(), Key{"TopWinStreaksDesc"}, Edge::Top);
    AddStep(guide, *ranking.object().FindNamed("Friends"), Key{"PlayWithFriends"});
    help.clicked.Wire(&guide, &Tutorial::Show);
}

} // namespace

SampleMenu& SampleMenu::Load() {
    Scenes::Register("Sample menu", &Build);
    Scenes::Load("Sample menu");
    // Relies on Load having run Build at once, since the menu is looked for in the current world
    // right away.
    return *Ref(World::Current().Find<SampleMenu>());
}

} // namespace Olvex::Testing
