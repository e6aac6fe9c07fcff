/*
 * Shows what the last battle brought. ResultsInfoRows passes the amounts from the GameBoard's
 * results to its ResultRows, which count them up in a routine of their own. ResultsXPBar goes from
 * the experience before the battle to that after it, one rank at a time, and waits for the
 * RankUpDialog in between. The medals and squad points are written once, at the start of their
 * widgets.
 */
#include "game/menus/results/Earnings.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Colors.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::LinearText;
using Framework::Format::Convert;
using Framework::Format::ConvertSigned;

namespace {

constexpr int SlowestCount = 100; // units per second for small amounts; larger ones take one second in all
constexpr float FillsPerSecond = 0.8f;
constexpr float Breath = 0.5f; // seconds between two steps of the bar

const GameBoardResults& Results() { return GameBoard::instance()->results; }

Color ForVip(const Color& color) {
    return SaveGame::profile().playerInfo()->vip().enable() ? color : Colors::GrayText.normal;
}

} // namespace

// ---- Money ----

std::array<std::pair<LinearText*, int>, 4> ResultRow::amounts() const {
    return {{{&*value, value_}, {&*vipValue, vipValue_}, {&*golds, golds_}, {&*vipGolds, vipGolds_}}};
}

void ResultRow::SetData(int cash, int vipCash, int gold, int vipGold) {
    value_ = cash;
    vipValue_ = vipCash;
    golds_ = gold;
    vipGolds_ = vipGold;
    // An amount of 40 runs at 100 per second and takes 0.4 seconds; 2500 runs at 2500 and takes
    // one. The minimum also keeps the speed above 0 for an amount of 0.
    for (const auto& [text, amount] : amounts()) text->speed = static_cast<float>(std::max(amount, SlowestCount));
    goldsPanel->setActive(golds_ > 0);
}

Routine ResultRow::Count() {
    for (const auto& [text, amount] : amounts()) text->Reset(0);
    co_await Seconds(0.4);
    // The amounts are read again after the wait, so a SetData during it still counts. A later one
    // changes the speeds and the gold panel, but not the numbers shown.
    for (const auto& [text, amount] : amounts()) {
        text->setValue(amount);
        if (golds_ > 0) Enlarge(*text);
    }
    vipValue->component()->setColor(ForVip(Color::White));
    vipGolds->component()->setColor(ForVip(Color::White));
    goldsPanel->setActive(golds_ > 0);
}

void ResultRow::Enlarge(LinearText& text) {
    CanvasRect& rect = text.component()->rect();
    rect.Set({rect.anchorMin().x, 0}, {rect.anchorMax().x, 1}, {rect.offsetMin().x, 0}, {rect.offsetMax().x, 0});
}

void ResultsInfoRows::Enabled() {
    const GameBoardResults& won = Results();
    if (leagueBounce) leagueBounce->SetData(won.leagueCashRewards, won.leagueCashRewardsVIP());
    if (battleRewards) {
        battleRewards->SetData(won.battleCashRewards(), won.battleCashRewardsVIP(), won.battleGoldRewards(),
                               won.battleGoldRewardsVIP());
    }
    if (winStreak) winStreak->SetData(won.winStreakCashReward, won.winStreakCashRewardVIP());
    if (totalEarnings) {
        totalEarnings->SetData(won.totalCashReward(), won.totalCashRewardVIP(), won.totalGoldRewards(),
                               won.totalGoldRewardsVIP());
    }

    const UserData& player = *SaveGame::profile().player();
    winstreaksCount->setText(Convert(player.winstreak()) + "(" + Convert(player.absWinstreak()) + ")");
    for (const Ref<Image>& element : vipElements) element->setColor(ForVip(Colors::VIP.normal));
}

// ---- Experience ----

Routine ResultsXPBar::Play() {
    const int64_t before = GameBoard::instance()->preState.xp, after = GameBoard::instance()->currentState.xp;
    const int lastRank = GameDatabase::instance()->RankOfXp(after);
    rank_ = std::max(GameDatabase::instance()->RankOfXp(before), 1); // without experience RankOfXp returns 0

    co_await FillRank(static_cast<double>(before), static_cast<double>(after));
    while (rank_ < lastRank) {
        if (rankUp) co_await Congratulate(rank_ + 1);
        // rank_++ hands over the finished rank but leaves the bar at the next one, whose lower
        // limit is this same top, so it starts empty. From rank 3 to 5 the bar fills three times,
        // with the dialogs for 4 and 5 in between.
        const double top = GameDatabase::instance()->MaxXpOfRank(rank_++);
        co_await FillRank(top, static_cast<double>(after));
    }
    co_await Seconds(Breath);
    (BattleManager::isDailyMission() ? dailyNext : next)->setActive(true);
}

Routine ResultsXPBar::FillRank(double fromXp, double toXp) {
    const double low = GameDatabase::instance()->MaxXpOfRank(rank_ - 1);
    double top = GameDatabase::instance()->MaxXpOfRank(rank_);
    if (rank_ == GameDatabase::MaxRank) top = std::max(top, toXp); // experience goes on, and the bar ends full
    // Stops at the end of this rank; Play carries the rest on. In a rank from 1000 to 1500, going
    // from 1200 to 1350 moves the fill from 0.4 to 0.7.
    toXp = std::min(toXp, top);
    const auto fillAt = [=](double xp) { return static_cast<float>((xp - low) / (top - low)); };
    const float from = fillAt(fromXp), to = fillAt(toXp);

    // The text must be exact at the end, though a fill is a float. ImageFillText rounds down, so half a point is added.
    const double gained = toXp - fromXp, gainedPerFill = to > from ? gained / (to - from) : 0;
    // In the same example, 150 points over 0.3 of the bar make 500 per fill, so min is -199.5 and
    // max 300.5: the text starts at 0.5, shown as 0, and ends at 150.5, shown as 150.
    text->min = gained + 0.5 - gainedPerFill * to;
    text->max = text->min + gainedPerFill;
    fill->Reset(from);
    co_await Seconds(Breath);

    fill->setValue(to);
    // The speed grows with the distance, so a step takes 1 / 0.8 = 1.25 seconds however far the
    // bar moves.
    fill->speed = std::abs(to - from) * FillsPerSecond;
    while (std::abs(fill->delta()) > 0.0001f) co_await Seconds(0.1);
}

// Begins with ranks from before the battle that nobody has celebrated yet: the dialog pays for its own rank only, and
// the main page goes on after the highest one.
Routine ResultsXPBar::Congratulate(int newRank) {
    const int celebrated = SaveGame::profile().player()->lastRankReward();
    // With rank 4 celebrated and 7 reached, the dialogs are for 5, 6 and 7. Without a celebrated
    // rank, or with one not below newRank, there is just the one for newRank.
    const int first = celebrated > 0 ? std::min(celebrated + 1, newRank) : newRank;
    for (int rank = first; rank <= newRank; ++rank) {
        rankUp->rank = rank;
        rankUp->ShowDialog();
        // The ranks share one dialog, so the next one waits until it is no longer busy.
        do {
            co_await Seconds(Breath);
        } while (rankUp->isBusy());
    }
}

// ---- Standings ----

void ResultMedalsText::Started() { object().Need<Label>().setText(ConvertSigned(Results().medals)); }

void ResultSquadPoints::Started() {
    points->setText(ConvertSigned(Results().squadPoints));
    total->setText(Convert(LeagueManager::squad()->points()));
}

} // namespace Olvex::Game
