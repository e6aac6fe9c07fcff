/*
 * Builds the page of daily missions, the dialog that starts one, the entry on the main page, and
 * the panel with a mission's result. The page has two panels: one for the day, with solo and co-op
 * lists beside a column of rewards, and one for the heroic chain, which starts hidden. Most
 * widgets are handed to the page or the dialog, while Tally and HeroicPrizes read the record of
 * the day themselves. The menu's playWithFriends and transaction are copied during the build, so
 * they must be set before it.
 */
#include "content/menus/missions/Missions.h"

#include "content/menus/common/Displays.h"
#include "content/menus/missions/MissionRow.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/app/FeatureObjects.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/missions/DailyMissionDialog.h"
#include "game/menus/missions/DailyMissionsPage.h"
#include "game/menus/missions/RewardDialog.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TimerText.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Format::Convert;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float SideWidth = 300;
constexpr float HeadingHeight = 40;
constexpr TextLook Heading{.style = TextStyle::Button, .outlined = true};

// Asks for the profile on each call and returns a reference into it, so callers work on the
// current record and not on a copy.
DailyMissionData& day() { return SaveGame::profile().dailyMissions; }

// ---- The dialog ----

// Hides the mark of an ability for units without one, which have no ability level.
class AbilityMark : public Component {
public:
    Ref<Label> level;

    // Decided once, when the card starts, so the level must be written by then. A text that comes
    // later would not bring the mark back.
    void Started() override { object().setActive(!level->text().empty()); }
};

Object& AddEnemyPattern(Object& body) {
    Object& card = AddPattern(body, "Enemy");
    auto& size = card.Add<LayoutElement>();
    // Lets the cards move closer when there are many enemies. Seven cards with the line's spacing
    // of 10 would like 900 but fit into 7 * 84 + 6 * 10 = 648.
    size.setMinWidth(84);
    size.setPreferredWidth(120);

    auto& enemy = card.Add<DailyMissionEnemyUnit>();
    AddPlate(card, {}, Plates::Card(Hue::Danger));
    enemy.icon = &AddPicture(card, {Inside(4), Between(4, 32)}, Icon("Transparent"));
    StandOnFoot(*enemy.icon);
    Object& foot = AddBox(card, "Foot", {{}, Bottom(0, 32)});
    AddPlate(foot, {}, Plates::Foot(12), Hue::Night);
    enemy.level = &AddValue(foot, Inset(2), Icon("Value/Level"), "");

    Object& mark = AddBox(card, "Ability", {End(4, 42), Top(4, 28)});
    AddPlate(mark, {}, Plates::Flat(6), Hue::Offer);
    enemy.abLevel = &AddLabel(mark, {}, "", {.style = TextStyle::Small});
    mark.Add<AbilityMark>().level = enemy.abLevel;
    return card;
}

// The items that are shown share the width.
DailyMissionRewardItem& AddRewardItem(Object& parent, const char* name, const char* icon) {
    Object& box = AddBox(parent, name);
    box.Add<LayoutElement>().setFlexibleWidth(1);
    Object& well = AddWell(box, {});
    auto& item = box.Add<DailyMissionRewardItem>();
    constexpr Spot sign{Widgets::Start(Gap, 52), Inside(8)};
    item.active = &AddPicture(well, sign, Icon(icon)).object();
    // The same picture on the same spot, at a quarter of its strength. The item gets the bright
    // one as active and this one as deactive, and neither is hidden here.
    Image& dimmed = AddPicture(well, sign, Icon(icon));
    dimmed.setColor(Hue::White.withAlpha(0.25f));
    item.deactive = &dimmed.object();
    item.count = &AddLabel(well, {Between(76, Gap)}, "", {.style = TextStyle::Button, .side = Side::Start});
    return item;
}

DailyMissionDialog& AddMissionDialog(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<DailyMissionDialog>(
        menu, "Mission dialog", {.title = {}, .bodyHeight = 470, .width = DialogWidth::Wide});
    dialog.message = &AddLabel(body, {{}, Top(0, 64)}, "", {.style = TextStyle::Button, .wraps = true});

    AddText(body, {{}, Top(68, 32)}, Key{"EnemyUnits"}, CaptionLook);
    dialog.enemyContent = &AddLine(body, {{}, Top(104, 136)}, Side::Middle, 10);
    // The pattern hangs on the body and not on the line for the cards, so it takes up no place
    // among them.
    dialog.enemyPrefab = &AddEnemyPattern(body);

    AddText(body, {{}, Top(254, 32)}, Key{"Rewards"}, CaptionLook);
    Object& rewards = AddLine(body, {{}, Top(290, 68)}, Side::Start, Gap);
    dialog.cash = &AddRewardItem(rewards, "Cash reward", "Currency/Cash");
    dialog.xp = &AddRewardItem(rewards, "XP reward", "Value/XP");
    dialog.gold = &AddRewardItem(rewards, "Gold reward", "Currency/Gold");
    dialog.heroic = &AddRewardItem(rewards, "Heroic reward", "Value/Boss");
    // The heroic gate and the heroic panel carry the same component, which ties this reward to
    // them.
    dialog.heroic->object().Add<HeroicDailyMissionObject>();

    AddTextButton(body, "Start", {Middle(320), Bottom(0, LargeButton)}, Tone::Go, Key{"Play"})
        .clicked.Wire(&dialog, &DailyMissionDialog::Play);
    // Copies the pointer as it is now. A page that is set in the menu later would not reach the
    // dialog.
    dialog.playWithFriends = menu.playWithFriends;
    return dialog;
}

// ---- The lists ----

DailyMissionsPage::Rows AddRows(Object& list, int count) {
    DailyMissionsPage::Rows rows;
    for (int i = 0; i < count; ++i) {
        // The index gives the row its place in the list, while the name counts from 1: index 0 is
        // "Mission 1", in the top third of a list of three.
        rows.emplace_back(&AddMissionRow(list, "Mission " + std::to_string(i + 1), {{}, Share(i, count)}));
    }
    return rows;
}

// The lists that are shown share the width.
Object& AddList(Object& lists, const char* key, const char* icon, DailyMissionsPage::Rows& rows) {
    // The key does double duty as the name of the box and as the key of the heading's text.
    Object& list = AddBox(lists, key);
    list.Add<LayoutElement>().setFlexibleWidth(1);
    Object& heading = AddLine(list, {{}, Top(0, HeadingHeight)}, Side::Start, Gap);
    AddToLine(heading, Icon(icon), HeadingHeight);
    // The label is created empty and then tied to its key, as AddToLine takes finished text and no
    // key.
    Keyed(AddToLine(heading, "", Heading), Key{key});
    // Replaces what the caller's list held. Solo and co-op both have three rows, and Tally counts
    // on this number.
    rows = AddRows(AddBox(list, "Rows", {{}, Between(HeadingHeight + Gap, 0)}), 3);
    return list;
}

// ---- The column beside the lists ----

void AddSoloReward(DailyMissionsPage& page, Object& column) {
    Object& panel = AddOfferPanel(column, "Solo reward", {});
    // Takes the height that the heroic gate leaves over in the column, as the gate asks for no
    // more than its minimum.
    panel.Add<LayoutElement>().setFlexibleHeight(1);
    Object& light = AddBox(panel, "Light", Inset(4));
    light.Add<Mask>();
    AddRays(light, {Middle(460), Middle(460, -50)});
    AddText(panel, {Inside(), Top(Gap, HeadingHeight)}, Key{"Reward"}, Heading);

    // The 192 are exactly the picture's 144 and the 48 of the text below it.
    Object& prize = AddBox(panel, "Prize", {Inside(), Middle(192, -46)});
    constexpr Spot picture{Middle(170), Top(0, 144)};
    page.soloRewardIcon = &AddPicture(prize, picture, Icon("Transparent"));
    // A child of the reward's picture, so it disappears together with it.
    page.unknownCard =
        &AddPicture(page.soloRewardIcon->object(), {Middle(56), Middle(56, -4)}, Icon("Sign/Unknown")).object();
    page.soloReward = &AddLabel(prize, {{}, Bottom(0, 48)}, "", {.style = TextStyle::Title, .outlined = true});
    // Lies over the middle of the whole prize. Like the unknown card it isn't hidden here; both
    // are handed to the page as objects to be switched.
    Image& sign = AddPicture(prize, {Middle(150), {}}, Icon("Sign/Check"));
    sign.setColor(Hue::Gain);
    page.soloRewardSign = &sign.object();
    page.soloRewardSign->name = "Taken";
    Entrance::Add(sign.object(), Entrance::Kind::Pop);

    page.soloDescription = &AddLabel(panel, {Inside(), Bottom(88, 64)}, "", {.wraps = true});
    Object& well = AddWell(panel, {Inside(Gap), Bottom(Gap, 70)});
    AddText(well, {Inside(Gap), Top(2, 30)}, Key{"ResetIn"}, {.color = Hue::Muted});
    page.remainTime = &AddTimer(well, {{}, Bottom(4, 34)});
    page.remainTime->object().name = "Time left";
}

Object& AddHeroicGate(DailyMissionsPage& page, Object& column) {
    Object& panel = AddPanel(column, "Heroic gate", {});
    panel.Add<LayoutElement>().setMinHeight(184);
    AddText(panel, {Inside(), Top(8, HeadingHeight)}, Key{"HeroicPoint"}, Heading);
    page.destSkullScale = &AddPicture(panel, {Widgets::Start(Gap, 44), Top(52, 44)}, Icon("Value/Boss")).object();
    // The same picture as destSkullScale, this time as its rectangle. The page thus has one handle
    // for the object and one for its position.
    page.destSkull = &page.destSkullScale->Need<CanvasRect>();
    Entrance::Add(*page.destSkullScale, Entrance::Kind::Pop);
    // Placed so that the gauge and the skull are level: 59 + 15 and 52 + 22 both give 74.
    const Gauge gauge = AddGauge(panel, {Between(64, PanelPadding), Top(59, 30)}, Hue::Danger);
    page.heroicFill = &gauge.fill;
    page.heroicPoint = &gauge.text;

    // The lock and the button share this spot and would cover each other, so the page gets both to
    // show the one that fits.
    constexpr Spot foot{Inside(), Bottom(PanelPadding, SmallButton)};
    page.heroicLock = &AddPicture(panel, foot, Icon("Value/Locked")).object();
    Button& play = AddTextButton(panel, "Heroic", foot, Tone::Danger, Key{"Heroic"});
    play.clicked.Wire(&page, &DailyMissionsPage::EnterHeroicMissions);
    page.heroicPlay = &play.object();
    return panel;
}

void AddPanelOfTheDay(DailyMissionsPage& page, Object& body) {
    page.panel = &AddBox(body, "Day");
    // Keeps the column's width and a margin free at the end. The heroic panel is divided in the
    // same way.
    Object& lists = AddLine(*page.panel, {Between(0, SideWidth + Margin)}, Side::Start, PanelPadding);
    AddList(lists, "Solo", "Page/Missions", page.solo);
    Object& coop = AddList(lists, "COOP", "Page/Friends", page.coop);
    coop.Add<CoopObject>();

    Object& column = AddBox(*page.panel, "Column", {End(0, SideWidth)});
    auto& stack = column.Add<ColumnGroup>();
    // The parts of the column are not stretched alike, so it is the reward above with its flexible
    // height that grows, and the gate stays small.
    stack.fillsHeight = false;
    stack.setSpacing(Gap);
    AddSoloReward(page, column);
    Object& gate = AddHeroicGate(page, column);
    gate.Add<HeroicDailyMissionObject>();
    // The two parts of this panel that have a feature component of their own, in this order.
    page.contents = {&coop, &gate};
}

// ---- The heroic chain ----

// Shows the last enemy of the heroic missions, and the rewards for beating him.
class HeroicPrizes : public Component {
public:
    Ref<Image> boss, packIcon;
    Ref<HeroicRewardItem> gold, pack, boxes;

    // Runs each time the panel is shown, so the prizes follow the record when a new day brings
    // others.
    void Enabled() override {
        // An unknown unit leaves the picture as it is, which at first is the general boss icon.
        if (const UnitEntity* unit = Units::instance()->GetUnit(day().heroicBoss())) boss->setSprite(unit->icon.Load());
        constexpr const char* Packs[] = {"BronzePack", "SilverPack", "GoldPack"};
        // The reward's value picks the pack: 0 is bronze, 1 silver and 2 gold. Values outside are
        // moved to the nearest end, so 5 would also show gold instead of reading past the array.
        packIcon->setSprite(Icon(Packs[std::clamp(static_cast<int>(day().heroicWarcardReward()), 0, 2)]));
        gold->value->setText(Convert(day().heroicGoldReward()));
        pack->value->setText(Convert(1));
        boxes->value->setText(Convert(day().heroicLootboxReward()));
        // Clears the check marks on each showing. The page has the same objects in
        // heroicRewardPass, so whatever sets them must do so after this.
        for (const Ref<HeroicRewardItem>& item : {gold, pack, boxes}) item->pass->setActive(false);
    }
};

HeroicRewardItem& AddPrize(DailyMissionsPage& page, Object& list, const char* icon) {
    // The number of prizes added so far is the position of this one. The order of the calls
    // therefore decides both the place in the list and the index in heroicRewardPass, and there is
    // room for three.
    Object& well = AddWell(list, {{}, Share(static_cast<int>(page.heroicRewardPass.size()), 3, 0, 8)});
    auto& item = well.Add<HeroicRewardItem>();
    // AddHeroicPanel looks the picture up by this name, to let the pack's icon change with the
    // reward.
    AddPicture(well, {Widgets::Start(Gap, 64), Inside(6)}, Icon(icon)).object().name = "Icon";
    item.value = &AddLabel(well, {Between(92, 64)}, "", {.style = TextStyle::Title, .side = Side::Start});
    Image& pass = AddPicture(well, {End(Gap, 44)}, Icon("Sign/Check"));
    pass.setColor(Hue::Gain);
    Entrance::Add(pass.object(), Entrance::Kind::Pop);
    item.pass = &pass.object();
    page.heroicRewardPass.push_back(item.pass);
    return item;
}

void AddHeroicPanel(DailyMissionsPage& page, Object& body) {
    page.heroicPanel = &AddBox(body, "Heroic chain");
    // Hidden until the page shows it. HeroicPrizes uses its fields when it is enabled, and by then
    // the lines below have set them.
    page.heroicPanel->setActive(false);
    page.heroicPanel->Add<HeroicDailyMissionObject>();
    page.heroic = AddRows(AddBox(*page.heroicPanel, "Rows", {Between(0, SideWidth + Margin)}), 5);

    Object& panel = AddOfferPanel(*page.heroicPanel, "Prizes", {End(0, SideWidth)});
    auto& prizes = panel.Add<HeroicPrizes>();
    prizes.boss = &AddPortrait(panel, {Middle(180), Top(Margin, 180)}, Icon("Value/Boss"), Hue::Danger);
    AddText(panel, {Inside(), Top(210, 84)}, Key{"UltimatePVEChallenges"}, {.wraps = true});
    AddText(panel, {Inside(), Bottom(244, HeadingHeight)}, Key{"HeroicRewards"}, Heading);
    Object& list = AddBox(panel, "List", {Inside(), Bottom(PanelPadding, 222)});
    prizes.gold = &AddPrize(page, list, "Currency/Gold");
    // The bronze icon is just a start; HeroicPrizes sets the right one through packIcon.
    prizes.pack = &AddPrize(page, list, "BronzePack");
    prizes.boxes = &AddPrize(page, list, "Page/LootBoxes");
    prizes.packIcon = &prizes.pack->object().Child("Icon")->Need<Image>();
}

void AddFloatingSkull(DailyMissionsPage& page) {
    // Covers the whole page and is added after both panels, so the skull doesn't belong to either
    // and isn't hidden along with them.
    Object& sky = AddBox(page.object(), "Sky");
    sky.Add<KeepsSides>();
    Object& skull = AddPicture(sky, {}, Icon("Value/Boss")).object();
    // Waits unseen until the page needs it. The fading and the motion are attached to the skull
    // itself, so the page has to keep just this one pointer.
    skull.setActive(false);
    skull.Add<Framework::Fading>().fadeInTime = 0.6f;
    skull.Add<Framework::InOutTransform>();
    page.floatingSkull = &skull.Need<CanvasRect>();
}

// ---- On the main page ----

// Shows how many of today's solo missions are won. Yesterday's are ignored: they stay in the record until the missions
// page replaces them.
class Tally : public FollowsLanguage {
public:
    Ref<Image> fill;
    Ref<Label> text;

    void FrameStep() override {
        // Counts from the start of the recorded day. With two missions won and a start 25 hours
        // ago the tally shows 0 / 3.
        const bool isOver = (Framework::UniversalTime::now() - day().startTime()).totalHours() > 24;
        const int won = isOver ? 0 : day().completeSolo();
        // Stores the new number and compares the old one in a single step, so the widgets are
        // touched only after a change. An empty shown_ equals no number, which makes the first
        // step write in any case.
        if (std::exchange(shown_, won) == won) return;
        // Two missions won fill two thirds of the bar. The 3 here and in the text must match the
        // number of solo rows.
        fill->setFillAmount(static_cast<float>(won) / 3);
        text->setText(Convert(won) + " / " + Convert(3));
    }

private:
    // Forgets the number, so that the next step writes the text again in the new language.
    void Follow() override { shown_.reset(); }

    std::optional<int> shown_;
};

void AddWayToMissions(Home& home, DailyMissionsPage& page) {
    const EntryParts entry = AddEntry(home, Entry::Missions);
    entry.button.object().Add<DailyMissionObject>();
    auto& way = entry.button.object().Add<DailyMissionsButton>();
    // The page must exist already, which is why the entry is added last in AddDailyMissions.
    way.page = &page;
    const Gauge gauge = AddGauge(entry.line, {{}, Middle(ThickBar + 4)});
    auto& tally = entry.line.Add<Tally>();
    tally.fill = &gauge.fill;
    tally.text = &gauge.text;
    // This is the line with the gauge, not the button that is clicked.
    way.button = &entry.line;
    way.lock = &AddBox(entry.button.object(), "Lock");
    AddPicture(*way.lock, {Widgets::Start(52, 36), Bottom(6, 36)}, Icon("Value/Locked"));
    way.lockTitle = &AddLabel(*way.lock, {Between(94, Gap), Between(44, Gap)}, "", CaptionLook);
    // The click goes to the component beside the lock and not straight to the page.
    entry.button.clicked.Wire(&way, &DailyMissionsButton::Click);
}

} // namespace

void AddDailyMissions(Home& home) {
    auto [page, body] = AddMenuPage<DailyMissionsPage>(home.menu, "Missions page");
    AddHead(page, Key{"DailyMissions"});
    AddPanelOfTheDay(page, body);
    AddHeroicPanel(page, body);
    AddFloatingSkull(page);
    page.dailyDialog = &AddMissionDialog(home.menu);
    home.menu.dailyMissions = &page;
    // Belongs to the menu's object, not to the page, and takes over the transaction as it is at
    // this moment.
    home.menu.object().Add<RewardDialog>().transaction = home.menu.transaction;
    AddWayToMissions(home, page);
}

Object& AddMissionVerdict(Object& parent, const Spot& spot) {
    Object& well = AddWell(parent, spot);
    well.name = "Mission verdict";
    auto& info = well.Add<DailyMissionResultInfo>();
    info.title = &AddLabel(well, {Inside(), Top(8, 32)}, "", {.color = Hue::Muted});

    // Both signs are made on the same spot, and the result info gets each as an object, so that it
    // can show the one that applies.
    const auto addSign = [&](const char* icon, const Color& color) -> Object& {
        Image& sign = AddPicture(well, {Middle(72), Top(46, 72)}, Icon(icon));
        sign.setColor(color);
        return sign.object();
    };
    info.completedIcon = &addSign("Sign/Check", Hue::Gain);
    info.failedIcon = &addSign("Sign/Close", Hue::TooDear);
    // Has the icon of the co-op list's heading, whatever the field's name suggests.
    info.headSkull2 = &AddPicture(well, {End(Gap, 48), Top(58, 48)}, Icon("Page/Friends")).object();
    info.result = &AddLabel(well, {Inside(), Top(122, 48)}, "", {.style = TextStyle::Title, .outlined = true});
    // Takes the height that is left below 174, so the spot given by the caller must be clearly
    // higher than 182.
    info.description = &AddLabel(well, {Inside(), Between(174, 8)}, "", {.wraps = true});
    return well;
}

} // namespace Olvex::Content::Menus
