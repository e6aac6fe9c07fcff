/*
 * Tells the player where he stands in the leagues. CheckEnterLeagueDialog opens the dialog after a
 * battle that moved him up; the dialog chooses one of two panels by his league, and the panel
 * fills itself in when it is activated. The panels and the title ask the LeagueManager for the
 * league, while the decision to open rests on the GameBoard's states before and after the battle.
 */
#include "game/menus/results/EnterLeagueDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/time/TimeSpan.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Localization;
using Framework::Format::Convert;
using NumberText::Format;
using TextFormat::GetPercent;

namespace {

constexpr const char* Highlight = "00A7FF";

LeagueId OwnLeague() { return LeagueManager::player()->leagueId(); }

// From some leagues nobody is relegated, and from the highest one nobody advances.
std::vector<std::string> RulesOf(const Zub::Service::LeagueDesc& league) {
    // The result has one line for a league below Bronze3 and three for the others. Both branches
    // below keep to that: one adds a second line, the other also replaces the first.
    std::vector<std::string> rules{Texts::ToNormalLeagueHint1()};
    if (league.id < LeagueId::Bronze3) return rules;
    const std::string up = GetPercent(league.advanceValue), down = GetPercent(league.demotePercent);
    if (league.id < LeagueId::Gold3 || league.demotePercent < 1) {
        rules.push_back(Format(Texts::ToNormalLeagueHint2(), up));
    } else {
        const bool isHighest = league.advanceValue < 1;
        rules[0] = isHighest ? Localization::GetText("HighestLeague") : Format(Texts::XOfPlayersGetsPromoted(), up);
        rules.push_back(Format(Texts::XOfPlayersGetsRelegated(), down));
    }
    rules.push_back(Format(Texts::ToNormalLeagueHint3(), LeagueName::GetName(league.id, true),
                           Framework::Format::TimeShort(TimeSpan::FromDays(league.durationDays))));
    return rules;
}

} // namespace

void BasicLeagueInfo::Enabled() {
    const int missing = LeagueManager::player()->requiredMedalsToNextLeague();
    requiredMedals->setActive(OwnLeague() < LeagueId::Champion && missing > 0);
    // The next league is found as id + 1 below, so Champion must not get past here.
    if (!requiredMedals->active()) return;

    const auto next = static_cast<LeagueId>(static_cast<int>(OwnLeague()) + 1);
    requiredMedalsMessage->setText(
        Format(Texts::MoreMedalsToNextLeagueFormat(), Highlight, Convert(missing), LeagueName::GetName(next, false)));
    nextLeague->setShownId(next);
    const int own = SaveGame::profile().player()->medals(), goal = own + missing;
    // With 300 medals and 100 missing the goal is 400, the bar is 0.75 full and the text reads 300
    // / 400.
    position->setFillAmount(Math::Clamp01(static_cast<float>(own) / static_cast<float>(std::max(goal, 1))));
    medals->setText(Convert(own) + " / " + Convert(goal));
}

void NormalLeagueInfo::Enabled() {
    const Zub::Service::LeagueDesc* rules = Zub::Service::LeagueDesc::GetDesc(OwnLeague());
    if (!rules) return;
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->setText(TextFormat::GetOrder(static_cast<int>(i) + 1));
    cash->setText(Framework::Format::ConvertPrice(rules->battleCashReward));
    squadPoint->setText(Convert(rules->squadPointReward));
    const std::vector<std::string> lines = RulesOf(*rules);
    // at() throws if there are fewer labels than lines, so three are needed for a league from
    // Bronze3 on. Further labels keep their text.
    for (size_t i = 0; i < lines.size(); ++i) texts.at(i)->setText(lines[i]);
}

void EnterLeagueDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    title2->setText(Format(Texts::EnterLeagMsgFormat(), Highlight, LeagueName::GetName(OwnLeague(), false)));
    basicInfo->setActive(OwnLeague() < LeagueId::Bronze3);
    // The two conditions exclude each other, so exactly one panel is switched on.
    normalInfo->setActive(OwnLeague() >= LeagueId::Bronze3);
}

void CheckEnterLeagueDialog::Started() {
    const GameBoard& board = *GameBoard::instance();
    if (board.preState.league < board.currentState.league) dialog->ShowDialog();
}

} // namespace Olvex::Game
