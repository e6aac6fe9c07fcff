// Tests the small widgets that many screens share: timers, icons, statistics and standings.
#include "content/menus/common/Chrome.h"
#include "content/menus/common/Standing.h"
#include "content/menus/common/Stirs.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/NameTable.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/colors/ColorBank.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/League.h"
#include "game/menus/store/Till.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/InfoButton.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/items/ArmyItems.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/widgets/leagues/PlayerLeague.h"
#include "game/widgets/leagues/SquadEmblems.h"
#include "game/widgets/leagues/SquadWidgets.h"
#include "game/widgets/player/PlayerStatsItem.h"
#include "game/widgets/player/PlayerWidgets.h"
#include "game/widgets/texts/SmallTexts.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"
#include "tests/content/screens/WithHosts.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::Content::Widgets;
using namespace Zub::Service;
namespace Menus = Olvex::Content::Menus;
using Olvex::Framework::Fading, Olvex::Framework::Language, Olvex::Framework::Localization;
using Rehearsal::Frame, Rehearsal::Frames;

namespace {

class CommonWidgets : public WithHosts {
protected:
    // Loads a division whose squad has the same id as the one written to the player, with "me" as
    // its leader and first member. At least that one member is there, even if fewer are asked for.
    void JoinSquad(int members, int64_t xp = 0) {
        player().squadId = "ours";
        DivisionData division{.id = DivisionId::Division8, .endTime = InHours(3), .isEnabled = true};
        division.playerSquad = {.squadId = "ours", .name = "Foxes", .leaderUserId = "me"};
        division.playerSquad.xp = xp;
        division.playerSquad.battleWins = 7;
        division.playerSquad.members = {{.userId = "me"}};
        // Fills the squad up with members named after their index: for three members the ids are
        // "me", "1" and "2", so none occurs twice.
        while (std::ssize(division.playerSquad.members) < members) {
            division.playerSquad.members.push_back({.userId = std::to_string(division.playerSquad.members.size())});
        }
        Load(squad(), division);
    }
};

TEST_F(CommonWidgets, WordsStandInTheOrderOfTheLanguage) {
    using namespace TextFormat;
    // Division ids run against the numbers shown: id 8 is Division 1.
    EXPECT_EQ(GetDivision(8) + "," + GetLevel(3) + "," + GetHours(2), "Division 1,Level 3,2\u00A0hours");
    EXPECT_EQ(GetUnlockAtRank(6), "Unlocks at <color=#00E1FF>rank 6</color>");
    // Channels are held to the range from 0 to 1 before they become hexadecimal: 2 gives FF, -1
    // gives 00, and 0.5 is rounded up from 127.5 to 128, which is 80.
    EXPECT_EQ(ColoredText({2, -1, 0.5f}, "x"), "<color=#FF0080>x</color>");
    // The player's own type of card has no word, so only the currency's name is left of the two.
    EXPECT_EQ(GetWarcardType(WarcardType::Player) + GetCurrency(CurrencyType::Gold), "Gold");
    EXPECT_EQ(LeagueName::GetName(LeagueId::Gold2, false), "Gold\u00A0II");
    EXPECT_EQ(WithColon("Win Streak", "5"), "Win Streak: 5");

    Localization::setSelectedLanguage(Language::French);
    // French has a space before the colon, and it must be one at which the line cannot break.
    EXPECT_EQ(WithColon("Série", "5"), "Série\u00A0: 5");

    Localization::setSelectedLanguage(Language::Persian);
    // The text is compared in its displayed order, in which the value stands to the left of the
    // colon and the word to the right.
    EXPECT_EQ(WithColon("برد", "5"), "5 :برد");
    EXPECT_EQ(GetLevel(3), "٣ " + Texts::Level());
    EXPECT_EQ(GetHours(3), Texts::Hour() + "\u00A0٣");
    for (const Language language : {Language::Persian, Language::English}) {
        Localization::setSelectedLanguage(language);
        for (int id = 1; id < static_cast<int>(LeagueId::Champion); ++id) {
            // Leagues come in threes that count down to I: id 1 gives III, id 2 gives II, id 3
            // gives I, and id 4 starts again with III. The second argument of GetName leaves the
            // numeral out.
            const std::string word = LeagueName::GetName(LeagueId(id), true), numeral(3 - (id - 1) % 3, 'I');
            EXPECT_EQ(LeagueName::GetName(LeagueId(id), false),
                      language == Language::Persian ? numeral + "\u00A0" + word : word + "\u00A0" + numeral);
        }
        // The champion's league stands outside the groups of three and has a name without a
        // numeral.
        EXPECT_EQ(LeagueName::GetName(LeagueId::Champion, true), Texts::Champion());
    }
}

TEST_F(CommonWidgets, ATimerCountsTicksOrFollowsTheServersClock) {
    auto &ticking = Make<TimerText>(), &real = Make<TimerText>();
    ticking.justNumber = ticking.emptyOnZero = true;
    ticking.format = "[{0}]";
    real.realtime = real.underHour = real.deactiveOnZero = true;
    real.shortTime = false;
    ticking.setElapsedTime(3);
    real.setElapsedTime(130);
    // The ticking timer has already taken one tick off its 3, while the one on the clock still
    // shows the full 130 seconds as two minutes and ten.
    EXPECT_EQ(TextOf(ticking) + TextOf(real), "[2]02:10");
    Pass(100);
    // However long the pass, the ticking timer loses one tick, from 2 to 1; the other loses the
    // 100 seconds and has 30 left.
    EXPECT_EQ(TextOf(ticking) + TextOf(real), "[1]00:30");
    Pass(31);
    EXPECT_EQ(TextOf(ticking), "[]");
    // Both ends are checked in one go: the ticking timer has switched itself off and stays visible
    // with an empty number, and the other has hidden its object.
    EXPECT_FALSE(ticking.enabled() || real.object().active());
}

TEST_F(CommonWidgets, ATimerGoesOnIfTheClockIsSetBack) {
    auto& timer = Make<TimerText>();
    timer.justNumber = true;
    timer.setElapsedTime(9);
    // The clock jumps back by an hour while the timer runs. After five passes of a second the 9
    // must have fallen below 6, so a timer that waited for the clock to catch up would fail.
    device.utc -= TimeSpan::FromHours(1);
    for (int second = 0; second < 5; ++second) Pass(1);
    EXPECT_LT(std::stoi(TextOf(timer)), 6);
}

TEST_F(CommonWidgets, IconsAreHeldToTheirLists) {
    auto& rank = Make<RankIcon, Image>();
    rank.setRank(0);
    // Ranks outside the list take the nearest end of it: 0 shows the picture of rank 1, and 500
    // that of rank 70.
    EXPECT_EQ(PictureOf(rank), "Icons/Rank/1");
    rank.high = true;
    rank.setRank(500);
    EXPECT_EQ(PictureOf(rank), "Ranks/70");
    // For no currency and for an unknown one the result is empty, unlike the accolades and squads
    // below, which fall back to a picture.
    EXPECT_FALSE(IconHost::GetCurrencyIcon(CurrencyType::None) || IconHost::GetCurrencyIcon(CurrencyType(-1)));
    EXPECT_EQ(IconHost::GetAccoladIcon(200)->name, "Icons/Accolade/AllAccolads");
    // The log is emptied first, so that the single message counted below comes from this one call.
    Log::Forget();
    EXPECT_EQ(IconHost::GetSquadIcon(148)->name, "Squads/menu-squad-1");
    EXPECT_TRUE(Rehearsal::LoggedOnce("Invalid squad id: '148'"));

    auto& badge = Make<LeagueIcon, Image>();
    badge.high = true;
    // Ids 1 and 19 lie within the league pictures; 0 and 20 lie just outside and have to clear the
    // picture that the id before them has set.
    for (const auto& [id, picture] : {std::pair(19, "LeagueIcons/19"), {20, ""}, {1, "LeagueIcons/1"}, {0, ""}}) {
        badge.setShownId(LeagueId(id));
        EXPECT_EQ(PictureOf(badge), picture);
    }
}

TEST_F(CommonWidgets, ThePlayersWidgetsKeepUpWithHim) {
    auto& money = Make<CurrencyText>([](CurrencyText& each) { each.currency = CurrencyType::Gold; });
    auto& bar = Make<PlayerRankBar, Image>();
    bar.text = NewLabel();
    auto& rank = Make<PlayerRankText>();
    auto& power = Make<PowerText>([](PowerText& each) { each.powerType = PowerType::All; });
    Frame();
    ASSERT_EQ(player().xp(), 0);
    EXPECT_EQ(TextOf(rank), "1");
    EXPECT_EQ(bar.text->text(), "0/" + std::to_string(static_cast<int>(database().MaxXpOfRank(1))));
    const std::string weak = TextOf(power);

    // Adds the difference to what the player has, so that he ends with 1077 whatever he began
    // with.
    database().AddCurrency(CurrencyType::Gold, 1'077 - int64_t{gold()});
    // 25 points beyond the limit of rank 11 make him rank 12, and the bar counts from that limit,
    // hence its text starts with 25.
    player().xp = static_cast<int64_t>(database().MaxXpOfRank(11)) + 25;
    // The event is raised between the change of the experience and the frame after which the power
    // has to read differently.
    GameEvents::RaisePowerChanged();
    Frame();
    EXPECT_EQ(TextOf(money) + " " + TextOf(rank), "1077 12");
    EXPECT_TRUE(bar.text->text().starts_with("25/")) << bar.text->text();
    EXPECT_NE(TextOf(power), weak);

    const auto top = static_cast<int64_t>(database().MaxXpOfRank(GameDatabase::MaxRank));
    // Far more experience than the last rank can hold. The bar then names the width of that rank
    // on both sides of the slash: with limits of 900 and 1000 it would read 100/100.
    player().xp = 3 * top;
    Frame();
    const std::string width = std::to_string(top - int64_t(database().MaxXpOfRank(GameDatabase::MaxRank - 1)));
    EXPECT_EQ(bar.text->text(), width + "/" + width);
    EXPECT_EQ(bar.object().Need<Image>().fillAmount(), 1) << "it stays in its frame";
    Localization::setSelectedLanguage(Language::Persian);
    EXPECT_EQ(TextOf(money), "١٠٧٧");
}

TEST_F(CommonWidgets, APriceIsRedWhileThePlayerLacksTheMoney) {
    Button& button = AddBareButton(*canvas, "Buy", {}, Tone::Buy);
    Label& price = AddLabel(FaceOf(button), {}, "", TextOn(Tone::Buy));
    // Runs a frame before it looks, so that the price can react, and takes any colour but white
    // for red.
    const auto isRed = [&] {
        Frame();
        return price.color() != Color::White;
    };
    database().SetCurrencyCount(CurrencyType::Gold, 89);
    Till::ShowPrice(price, {90, CurrencyType::Gold});
    EXPECT_TRUE(isRed());
    button.setInteractable(false);
    EXPECT_FALSE(isRed()) << "it is grey, as its button is";
    button.setInteractable(true);
    // With 89 and one more he has exactly the 90 asked for, and that is enough.
    database().AddCurrency(CurrencyType::Gold, 1);
    EXPECT_FALSE(isRed());

    // The purse falls from 90 to 0, which is too little again, but the red is held back for a
    // moment; a second later it has to be there.
    database().AddCurrency(CurrencyType::Gold, -90);
    EXPECT_FALSE(isRed()) << "he has just paid, and the button is leaving";
    Pass(1);
    EXPECT_TRUE(isRed()) << "the button has stayed";
    Till::ShowPrice(price, {1, CurrencyType::ValuePack});
    EXPECT_FALSE(isRed()) << "this is paid with real money";
    // The purse is still at 0. The new price has to turn red at once, so the delay after a payment
    // must not pass to another price on the same label.
    Till::ShowPrice(price, {1, CurrencyType::Gold});
    EXPECT_TRUE(isRed()) << "this is another price, not the one that he has paid";
}

TEST_F(CommonWidgets, EveryStatisticHasItsTitleAndValue) {
    info().stats.totalBattles = 5;
    info().stats.totalLoses = 2;
    info().stats.accuracy = 45;
    info().stats.handgunKills = 9;
    info().stats.bestLeagueId = 11;
    auto& row = Make<PlayerStatsItem>();
    row.title = NewLabel();
    row.value = NewLabel();
    std::map<StatsMode, std::string> values;
    std::set<std::string> titles;
    constexpr int end = static_cast<int>(StatsMode::End);
    // End is taken in as well. That makes as many rounds as End says, and one title fewer is
    // expected, so exactly one title occurs twice.
    for (int mode = 1; mode <= end; ++mode) {
        row.mode = StatsMode(mode);
        row.UpdateText();
        titles.insert(row.title->text());
        values[row.mode] = row.value->text();
    }
    EXPECT_EQ(titles.size(), size_t{end - 1});
    using enum StatsMode;
    // Worked out from the numbers above: 5 battles less 2 lost are 3 wins, 3 to 2 is 1.50, an
    // accuracy of 45 is written as 0.45, and league 11 is the second one of Gold.
    for (const auto& [mode, value] : {std::pair(Wins, "3"),
                                      {WinLossRatio, "1.50"},
                                      {Accuracy, "0.45"},
                                      {HandgunKills, "9"},
                                      {BestLeague, "Gold\u00A0II"}}) {
        EXPECT_EQ(values[mode], value);
    }
}

TEST_F(CommonWidgets, LeagueWidgetsFollowAReload) {
    auto& name = Make<LeagueName>();
    name.object().Add<PlayerLeagueIdDepended>();
    name.object().Add<LeagueListener>();
    auto& timer = Make<TimerText>().object().Add<PlayerLeagueTimer>();
    timer.object().Add<LeagueListener>();
    // No league is loaded yet, so the timer shows what the format makes of an empty span of time.
    EXPECT_EQ(TextOf(timer), Olvex::Framework::Format::TimeShort({}));

    // The name and the timer made above live through both loads and have to follow them. The tier
    // is made anew each time, and its numeral is that of the player's own league, II for Gold II.
    for (const auto& [own, silver] :
         {std::pair(LeagueId::Rookie1, "Silver\u00A0I"), {LeagueId::Gold2, "Silver\u00A0II"}}) {
        Load(league(), LeagueData{own, true, InHours(5), {{.userId = "me"}}});
        Frame();
        EXPECT_EQ(name.shownId(), own);
        auto& tier = Make<LeagueName>();
        Make<PlayerLeaguesInfo>([&](PlayerLeaguesInfo& each) { each.silver = {&tier}; });
        EXPECT_EQ(TextOf(tier), silver);
        // A brace in the text would be a placeholder that nothing has filled in.
        EXPECT_EQ(TextOf(Make<PlayerLeagueDesc>()).find('{'), std::string::npos);
    }
    // Five hours were given and some frames have run since, so a little less than five is left.
    EXPECT_TRUE(TextOf(timer).starts_with("Ends in 4h")) << TextOf(timer);
}

TEST_F(CommonWidgets, RewardsAreThoseOfTheLeagueOrDivisionAndEmptyWithoutOne) {
    const League& gold = *LeagueManager::GetLeague(LeagueId::Gold2);
    LeagueScoreText& score = Menus::AddLeagueRewards(*canvas, {});
    const auto shown = [&](LeagueId id) {
        score.setShownId(id);
        return TextOf(score) + " " + score.squad->text();
    };
    using std::to_string;
    EXPECT_EQ(shown(LeagueId::Gold2), to_string(gold.battleCashReward()) + " " + to_string(gold.squadPointReward()));
    // The same league again, now with the reward for the first place instead of that for a battle,
    // and with a plus before both numbers.
    score.suspend = score.withSign = true;
    EXPECT_EQ(shown(LeagueId::Gold2),
              "+" + to_string(gold.firstPlaceCashReward()) + " +" + to_string(gold.squadPointReward()));
    // Without a league both labels are empty, and just the space that joins them here is left.
    EXPECT_EQ(shown(LeagueId::None), " ");

    DivisionIcon& icon = Menus::AddDivision(*canvas, {});
    auto& number = Make<DivisionNumberText>();
    auto& reward = Make<DivisionRewardText>();
    // The number shown is 9 less the id: Division1 has id 8, Division8 has id 1, and the unknown
    // id 9 gives 0. The arrows go by the id itself, held to 8, and only the unknown division has
    // no reward.
    for (const auto& [id, place, arrows] :
         {std::tuple(DivisionId::Division1, "1", 8), {DivisionId::Division8, "8", 1}, {DivisionId(9), "0", 8}}) {
        for (auto* each : std::initializer_list<DivisionIdDepended*>{&icon, &number, &reward}) each->setShownId(id);
        EXPECT_EQ(TextOf(number), place);
        EXPECT_EQ(std::ranges::count_if(icon.arrows, [](const auto& arrow) { return arrow->enabled(); }), arrows);
        EXPECT_EQ(TextOf(reward).empty(), id > DivisionId::Division1);
    }
}

TEST_F(CommonWidgets, TheWayToTheLeagueOpensWithItAndMedalsAreAtStakeOnlyInARankedBattle) {
    auto& manager = canvas->Add<Olvex::Framework::MenuManager>();
    auto& page = Menus::AddMenuPage(manager, "League").page;
    Button& button = Menus::OpensInALeague(AddBareButton(*canvas, "League", {}, Tone::Go), page);
    Object& season = AddBox(*canvas, "Season");
    season.setActive(false);
    Make<LeagueObject>([&](LeagueObject& watch) { watch.objects = {&season}; }).object().Add<LeagueListener>();
    // The mode is static and is set before the stakes are added, which have to stay hidden in a
    // battle with a friend.
    BattleManager::gameMode = GameMode::FriendBattle;
    Menus::AddMedalStakes(*canvas, {});
    Frame();
    button.clicked();
    // Nothing is loaded so far: the click must lead nowhere, and the season's object and the
    // medals must both be hidden.
    EXPECT_FALSE(manager.topPage() || season.active() || canvas->Child("Medal stakes")->active());

    for (const bool runs : {true, false}) {
        Load(league(), LeagueData{LeagueId::Gold2, runs, InHours(5), {{.userId = "me"}}});
        Frame();
        EXPECT_EQ(season.active(), runs);
    }
    // The last league loaded is not running, yet the button now opens the page, while the season's
    // object was hidden again by the same load.
    button.clicked();
    EXPECT_EQ(manager.topPage(), &page);
}

TEST_F(CommonWidgets, SquadWidgetsWaitForTheSquadWhoseRankLocksEmblems) {
    auto& members = Make<SquadMemberText>();
    // Before the squad is loaded there are question marks for the numbers and an empty name.
    EXPECT_EQ(TextOf(members) + TextOf(Make<SquadName>()), "? / ?");
    EXPECT_FALSE(IconHost::IsSquadIconLocked(147));
    JoinSquad(12);
    Frame();
    EXPECT_EQ(TextOf(members) + TextOf(Make<SquadName>()), "12 / 12Foxes");
    auto& ratio = Make<SquadStatsItem>([&](SquadStatsItem& each) {
        each.mode = SquadStatsMode::WinLossRatio;
        each.title = NewLabel();
        each.value = NewLabel();
    });
    // JoinSquad writes seven wins and leaves the losses at their default, for which 1.00 is
    // expected.
    EXPECT_EQ(ratio.value->text(), "1.00");

    auto& picker = Menus::AddEmblemPicker(*canvas, "Emblems", {});
    Frame();
    const auto items = picker.object().FindAllBelow<SquadEmblemItem>();
    ASSERT_EQ(items.size(), 48u);
    EXPECT_TRUE(items[0]->selected->active());
    // Emblems count from 1, so the item at index 5 stands for emblem 6. Choosing it has to take
    // the mark from the first one.
    items[5]->Select();
    EXPECT_TRUE(items[5]->selected->active() && !items[0]->selected->active());
    // The first item is given an emblem that this squad may not use yet. Selecting it must change
    // nothing: 6 stays chosen, and the item names the rank that is needed.
    items[0]->SetData(picker, 147);
    items[0]->Select();
    EXPECT_EQ(picker.selectedEmblem(), 6);
    EXPECT_EQ(items[0]->unlockRank->text(), "Rank 12");
}

TEST_F(CommonWidgets, TheSquadsBarIsFullAtTheExperienceThatItNames) {
    const SquadRankBar& bar = Menus::AddOwnSquadRankBar(*canvas, {});
    const struct {
        int64_t xp;
        // The text counts all the experience, but the bar begins at the last rank's limit: 15000
        // lies 5000 into the 20000 between 10000 and 30000, which fills a quarter. At 5000 of the
        // first 10000 both agree on a half.
        const char* text;
        float fill;
    } cases[] = {{0, "0/10000", 0}, {5'000, "5000/10000", 0.5f}, {15'000, "15000/30000", 0.25f}};
    for (const auto& [xp, text, fill] : cases) {
        JoinSquad(1, xp);
        Frame();
        EXPECT_EQ(bar.text->text(), text);
        EXPECT_NEAR(bar.object().Need<Image>().fillAmount(), fill, 0.01f) << text;
    }
}

TEST_F(CommonWidgets, AnInfoPopupOpensAtItsButtonAndOutlivesAnEarlierClosing) {
    canvas->Add<Olvex::Framework::MenuManager>();
    Object& page = AddBox(*canvas, "Page");
    page.Add<CanvasGroup>();
    page.Add<Olvex::Framework::MenuPage>();
    Object& mark = AddPicture(page, {Start(300, 40), Top(160, 40)}, nullptr).object();
    auto& button = mark.Add<Button>();
    auto& help = mark.Add<InfoButton>();
    help.popupPrefab = &Templates::at("Menus/Info popup");
    help.titleKey = "Power";
    Frame();
    button.clicked();
    Object& popup = help.popup()->object();
    EXPECT_EQ(TextOf(*help.popup()->title), Texts::Power());
    // The mark is 40 wide and high, so in a screen 720 high its middle is at 300 + 20 and 720 -
    // 160 - 20. The popup's upper left corner has to be there.
    EXPECT_TRUE(Rehearsal::Near(popup.Need<CanvasRect>().worldCorners()[1], {320, 540, 0}, 0.1f));
    EXPECT_EQ(popup.Need<CanvasRect>().width(), 420);

    // Closes the popup and opens it again with no frame between, so the closing is still under
    // way. After two seconds the popup must be fully visible, which fails if the earlier closing
    // still hides it at its end.
    button.clicked();
    Localization::setSelectedLanguage(Language::Persian);
    button.clicked();
    Frames(20, 0.1);
    EXPECT_TRUE(popup.active() && popup.Need<CanvasGroup>().alpha() == 1);
    // The language changed before the popup was opened again, and in Persian it hangs from its
    // right corner instead of the left.
    EXPECT_EQ(popup.Need<CanvasRect>().pivot(), Vector2(1, 1));
    button.clicked();
    Frames(10, 0.1);
    EXPECT_FALSE(popup.active());
}

TEST_F(CommonWidgets, ANoticeIsShownAndClosedByItsButton) {
    auto& manager = canvas->Add<Olvex::Framework::MenuManager>();
    const auto& notices = Olvex::Content::Menus::AddInfoDialog(manager);
    Olvex::Framework::InfoDialog::Show("Title", "Text", Olvex::Framework::InfoDialog::DialogSize::Medium);
    // Gives the dialog two seconds to come up before its text is read and its button is used.
    Frames(20, 0.1);
    ASSERT_EQ(manager.topDialog(), notices.mediumDialog.get());
    EXPECT_EQ(notices.mediumDialog->message->text(), "Text");
    notices.mediumDialog->object().FindNamed("Ok")->Need<Button>().clicked();
    Frames(5, 0.1);
    EXPECT_FALSE(manager.topDialog() || notices.mediumDialog->object().active());
}

TEST_F(CommonWidgets, AButtonRestsAfterAClickButNeverForGood) {
    auto& button = Make<ButtonClickInterval, Button>().object().Need<Button>();
    button.clicked();
    // After 0.9 seconds the button still rests, after 1.1 it is free, so the pause lasts about a
    // second.
    Frames(9, 0.1);
    EXPECT_FALSE(button.interactable());
    Frames(2, 0.1);
    EXPECT_TRUE(button.interactable());
    // The object is switched off in the middle of a pause. On its return the button has to be
    // usable at once, without waiting for a countdown that was broken off.
    button.clicked();
    button.object().setActive(false);
    button.object().setActive(true);
    EXPECT_TRUE(button.interactable());
}

TEST_F(CommonWidgets, OnePanelLeavesBeforeTheNextComes) {
    using Olvex::Framework::InOutTransform;
    const auto panel = [&]() -> InOutTransform& {
        return Make<Fading, Image>([](Fading& each) { each.startValue = 0; }).object().Add<InOutTransform>();
    };
    InOutTransform &leaving = panel(), &coming = panel();
    auto& schedule = Make<InOutSchedule>();
    schedule.Schedule(leaving, &coming);
    // At 1.9 seconds the second panel must not even be active; at 4.4 it has to be.
    Frames(19, 0.1);
    EXPECT_FALSE(coming.object().active());
    Frames(25, 0.1);
    EXPECT_TRUE(coming.object().active() && coming.fading()->alpha() == 0 && leaving.fading()->alpha() == 1);

    schedule.Schedule(coming, &leaving);
    Frames(5, 0.1);
    // Cancelled half a second into the change back. Both panels then have to come to rest at the
    // same value, so that neither is left halfway.
    schedule.Cancel();
    Frames(25, 0.1);
    EXPECT_TRUE(coming.fading()->alpha() == 0 && leaving.fading()->alpha() == 0);
}

TEST_F(CommonWidgets, TargetsTakeTurnsAndTheComingTrailsTheGoing) {
    // Static, because the functions of the local struct below cannot reach the test's ordinary
    // variables.
    static std::string aimed;
    struct Noting : Olvex::Framework::ComponentAnimation {
        // Notes who is aimed at what: "+a" means that the animation for coming has been given
        // target a.
        void SetTarget(Object& target) override { aimed += object().name + target.name + " "; }
        void EvaluateValue(float) override {}
    };
    auto& turns = Make<ScheduledSwitch>();
    turns.inDelay = 0.5f;
    turns.in = {&Object::Make("+").Add<Noting>()};
    turns.out = {&Object::Make("-").Add<Noting>()};
    turns.targets = {&Object::Make("a"), &Object::Make("b")};
    Rehearsal::Pass(0.25);
    // At the start a comes in, b is put away, and a begins to leave. The exchange empties the
    // notes, so the next check sees only what follows.
    EXPECT_EQ(std::exchange(aimed, ""), "+a -b -a ");
    Rehearsal::Pass(2.5);
    // The coming one trails by inDelay: half a second after "-a" comes "+b", then b leaves and a
    // is next again.
    EXPECT_EQ(aimed, "+b -b +a ");
}

TEST_F(CommonWidgets, WhatStirsComesBackToWhereItWas) {
    Object& row = AddBox(*canvas, "Row");
    const Place& pounded = Menus::AddPounding(row).place();
    const ScheduledSwitch& turns = Menus::AddTurns(*canvas, {}, 3);
    // One digit for each target, its rounded alpha, so "010" says that just the second is visible.
    const auto shown = [&] {
        std::string alphas;
        for (const auto& each : turns.targets) alphas += std::to_string(std::lround(each->Need<CanvasGroup>().alpha()));
        return alphas;
    };
    Frame(0.02);
    row.Need<PoundSmallController>().pound->Set();
    Frames(4, 0.02);
    EXPECT_LT(pounded.localScale().x, 0.98f);
    for (const char* expected : {"010", "001", "100"}) {
        // A turn takes two seconds. The look falls after the first of them, away from the moments
        // at which the targets change.
        Frames(50, 0.02);
        EXPECT_EQ(shown(), expected);
        Frames(50, 0.02);
    }
    // Six seconds after the pounding the scale has to be exactly 1 again, without a remainder of
    // the movement.
    EXPECT_EQ(pounded.localScale(), Vector3::One);
}

TEST_F(CommonWidgets, AButtonUnderADialogKeepsItsColourUnlessItIsOffItself) {
    auto& manager = canvas->Add<Olvex::Framework::MenuManager>();
    auto [page, body] = Menus::AddMenuPage(manager, "Page");
    Button& button = AddBareButton(body, "Go", {}, Tone::Go);
    const auto plate = [&] { return dynamic_cast<const Image&>(*button.colored).sprite(); };
    manager.ShowPage(page);
    Frames(5, 0.1);
    const Ref<Sprite> amber = plate();
    Menus::AddQuestion(manager, "Question", {Menus::Answers::Ok}).ShowDialog();
    Frames(5, 0.1);
    ASSERT_FALSE(button.usable());
    // The dialog makes the button unusable, but its plate stays as it was; only the button's own
    // switch, used next, may change the picture.
    EXPECT_EQ(plate(), amber);
    button.setInteractable(false);
    EXPECT_NE(plate(), amber);
}

TEST_F(CommonWidgets, BadgesAndLocksLookAtThePlayerWhenTheyAreSwitchedOn) {
    auto& badge = Make<UnitsActionCount>([&](UnitsActionCount& each) {
        each.count = NewLabel();
        each.actions = &each.count->object();
    });
    auto& gate = badge.object().Add<RankLockButton>([&](RankLockButton& each) {
        each.rank = 20;
        each.button = &canvas->MakeChild().Add<Button>();
        each.lock = &canvas->MakeChild();
    });
    // One condition for three things at the start: no badge, a button that cannot be used, and a
    // lock that is visible.
    EXPECT_FALSE(badge.actions->active() || gate.button->interactable() || !gate.lock->active());
    SetRank(20);
    // Off and on again is what makes both look at the new rank; no frame has to run for it.
    badge.object().setActive(false);
    badge.object().setActive(true);
    EXPECT_TRUE(badge.actions->active() && gate.button->interactable() && !gate.lock->active());
    EXPECT_GT(std::stoi(badge.count->text()), 1);
}

// An upgrade may end while the player looks at the main page.
TEST_F(CommonWidgets, ABadgeRecountsWhileItIsShown) {
    auto& badge = Make<UnitsActionCount>([&](UnitsActionCount& each) {
        each.count = NewLabel();
        each.actions = &each.count->object();
    });
    // The object is never switched off here, so the notifier alone has to bring about the new
    // count within one and a half seconds.
    badge.object().Add<ActionCountNotifier>();
    ASSERT_FALSE(badge.actions->active());
    SetRank(20);
    Frames(3, 0.5);
    EXPECT_TRUE(badge.actions->active());
}

TEST_F(CommonWidgets, AllMarkedBadgesRecountAtOnce) {
    static int recounts = 0;
    struct Badge : Component {
        void Recount() { ++recounts; }
        const NameTable* names() const override {
            // The notifier's type knows nothing of this struct, so the operation is offered under
            // a name.
            static const NameTable table =
                NameTable(Component::names()).Operation("UpdateActionCount", &Badge::Recount);
            return &table;
        }
    };
    // Called first while no badge exists, which it has to bear.
    ActionCountNotifier::UpdateAll();
    Make<Badge>();
    for (int i = 0; i < 2; ++i) Make<Badge>().object().Add<ActionCountNotifier>();
    ActionCountNotifier::UpdateAll();
    // Three badges exist but just two carry a notifier, and the one without it must not be
    // counted.
    EXPECT_EQ(recounts, 2);
}

TEST_F(CommonWidgets, AHighlightGetsItsHashOnlyWhereTheTextHasNone) {
    for (const char* key : {"DogTagsFullMsg", "PlayerLeaguesDesc"}) {
        const auto& label = Make<HighlitedLocalizedText>([&](HighlitedLocalizedText& each) { each.key = key; });
        const std::string text = TextOf(label);
        // A second hash would make the tag read "##00E1FF", and a missing one "00E1FF"; neither
        // would be found by this search.
        EXPECT_NE(text.find("<color=#00E1FF>"), text.npos) << text;
    }
}

TEST_F(CommonWidgets, AHandIsAsLargeBesideEveryTarget) {
    for (const float size : {72.0f, 288.0f}) {
        Object& pointer = AddBox(AddBox(*canvas, "Target", {Middle(size), Middle(size)}), "Pointer");
        pointer.Add<UIHandScale>().hand = &AddBox(pointer, "Hand").Need<CanvasRect>();
        Frames(4, 0.01);
        // The scale makes up for the size of the target: the product is 144, so beside a target of
        // 72 it is 2 and beside one of 288 it is 0.5.
        EXPECT_NEAR(pointer.place().localScale().y * size, 0.2f * 720, 0.1f);
    }
}

TEST_F(CommonWidgets, TheMainBackButtonLeadsBackUnlessTheScreenIsDisabled) {
    auto& manager = canvas->Add<Olvex::Framework::MenuManager>();
    Object& cover = Menus::AddDisableScreen(*canvas);
    for (const char* name : {"First", "Second"}) {
        manager.ShowPage(Menus::AddMenuPage(manager, name).page);
        Frames(5, 0.1);
    }
    Menus::AddMainBackButton(*canvas, {Middle(76), Middle(56)}, manager);
    // Finds what a touch in the middle of the screen would meet, after a frame in which changes
    // can take effect.
    const auto foremost = [&] {
        Frame();
        return &Canvas::PickFromAll({640, 360})->object();
    };
    // The touch may meet a part of the button, so the button is sought from there upwards. Its
    // click has to leave the second page for the first.
    foremost()->FindAbove<Button>()->clicked();
    Frames(5, 0.1);
    EXPECT_EQ(manager.topPage()->object().name, "First");
    cover.setActive(true);
    EXPECT_EQ(foremost(), &cover);
}

TEST_F(CommonWidgets, AWaveRunsAlongTheArrowsWithAPause) {
    Object& row = canvas->MakeChild();
    for (int i = 0; i < 3; ++i) row.MakeChild().Add<Fading>();
    row.Add<SwipeArrows>([](SwipeArrows& each) { each.interval = 0.25f; });
    std::string rising;
    for (int step = 0; step < 5; ++step) {
        // A step is four frames of 1/16, exactly the interval of 0.25, and the look falls in its
        // middle. Sixteenths add up without rounding, so it does not drift towards the edge of a
        // step.
        Frames(2, 1.0 / 16);
        for (const Object* arrow : row.children()) rising += arrow->Need<Fading>().isFadeOut() ? '>' : '.';
        rising += ' ';
        Frames(2, 1.0 / 16);
    }
    // The wave goes through the second and third arrow, rests for one step and starts again at the
    // first.
    EXPECT_EQ(rising, ".>. ..> ... >.. .>. ");
}

TEST_F(CommonWidgets, ACounterCountsCharactersNotBytes) {
    auto& counter = Make<TextCounter>();
    counter.text = NewLabel();
    Frame();
    EXPECT_EQ(TextOf(counter), "(0/100)");
    // Four letters that take eight bytes in UTF-8, so a count of bytes would give 8.
    counter.text->setText("سلام");
    Frame();
    EXPECT_EQ(TextOf(counter), "(4/100)");
}

TEST_F(CommonWidgets, StarsShowTheTierAndTheWayToTheNext) {
    using Row = Olvex::Framework::SequentialLayoutGroup;
    auto& stars = Make<StarContainerWithBar, Row>();
    stars.starPrefab = &Templates::at("Menus/Star");
    stars.barPrefab = &Templates::at("Menus/Star bar");
    const auto shown = [&](int count, float progress) {
        stars.SetCount(count, progress);
        std::string signs;
        for (const Object* each : stars.object().children()) {
            // Writes the row as signs: a digit for the bar, in quarters of its fill, a dot for a
            // star with a material of its own and an asterisk for one without.
            const auto* bar = each->Find<StarBar>();
            signs += bar                              ? std::to_string(int(bar->fill->fillAmount() * 4))
                     : each->Need<Image>().material() ? "."
                                                      : "*";
        }
        return signs;
    };
    EXPECT_EQ(shown(0, 0.25f), "........1");
    // The row fills from its end: seven full stars, before them the bar at two quarters, and one
    // empty star.
    EXPECT_EQ(shown(7, 0.5f), ".2*******");
    EXPECT_EQ(shown(7, 0.75f), ".3*******");
    // A full bar counts as the next star, so seven become eight and the bar is gone.
    EXPECT_EQ(shown(7, 1), "********");

    auto& unit = Make<EnemyUnitItem>();
    unit.name = NewLabel();
    unit.level = NewLabel();
    unit.stars = &Make<StarContainer, Row>([&](StarContainer& each) { each.starPrefab = stars.starPrefab; });
    UnitState unknown;
    unknown.id = 250;
    unknown.level = 12;
    // The tier falls from 5 to 3 on the same item, so the stars that are no longer needed have to
    // be removed. Unlike the row with the bar, this one has no empty stars.
    for (const uint8_t tier : {5, 3}) {
        unknown.tier = tier;
        unit.SetData(unknown);
        EXPECT_EQ(unit.stars->object().children().size(), tier);
    }
    // No unit has this id, so its name stays empty and only the level is left.
    EXPECT_EQ(unit.name->text() + unit.level->text(), "Level 12");
}

TEST_F(CommonWidgets, TheBankHasThePalette) {
    using Olvex::Framework::ColorBank;
    EXPECT_EQ(ColorBank::FindColor(ColorBank::instance().colors, "VIP")->color, Colors::VIP);
    // An id that is not in the bank gives an empty result instead of some colour.
    EXPECT_FALSE(ColorBank::FindColor(ColorBank::instance().colors, 0));
}

TEST_F(CommonWidgets, ACardFaceKeepsNothingOfTheCardBefore) {
    auto& face = Templates::at("Menus/Card face").Copy(*canvas).Need<WarcardInfo>();
    BuddyCardEntity& buddy = *Warcards::instance()->buddyCards().front();
    buddy.setUserId("me");
    face.SetData(&buddy);
    EXPECT_EQ(face.background->color(), Colors::Warcard.normal);
    // The frame lets the buddy's face begin its work before the next card takes its place.
    Frame();

    WarcardEntity& gold = *Warcards::instance()->GetCards(WarcardType::Gold).front();
    face.SetData(&gold);
    Frames(10, 0.01);
    // The player's icon is there by now, yet the face must show the picture of the gold card and
    // not that of the buddy before it.
    EXPECT_TRUE(player().GetIcon(0));
    EXPECT_EQ(PictureOf(*face.icon) + PictureOf(*face.background), gold.icon.asset + "Icons/SmallGolden");
    EXPECT_EQ(face.background->color(), Color::White);
    face.SetData(nullptr);
    EXPECT_EQ(PictureOf(*face.icon), "Icons/Sign/Unknown");
}

} // namespace
