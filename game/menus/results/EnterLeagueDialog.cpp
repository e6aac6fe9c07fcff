#include "game/menus/results/EnterLeagueDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/time/TimeSpan.h"
#include "framework/text/Format.h"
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
using Framework::Format::Convert;
using NumberText::Format;
using TextFormat::GetPercent;

namespace {

constexpr const char* Highlight = "00A7FF";

LeagueId OwnLeague() { return LeagueManager::player()->leagueId(); }

} // namespace

void BasicLeagueInfo::Enabled() {
    const int missing = LeagueManager::player()->requiredMedalsToNextLeague();
    requiredMedals->setActive(OwnLeague() < LeagueId::Champion && missing > 0);
    if (!requiredMedals->active()) return;

    const auto next = static_cast<LeagueId>(static_cast<int>(OwnLeague()) + 1);
    requiredMedalsMessage->setText(
        Format(Texts::MoreMedalsToNextLeagueFormat(), Highlight, Convert(missing), LeagueName::GetName(next, false)));
    nextLeague->setShownId(next);
    const int own = SaveGame::profile().player()->medals(), goal = own + missing;
    position->setFillAmount(Math::Clamp01(static_cast<float>(own) / static_cast<float>(std::max(goal, 1))));
    medals->setText(Convert(own) + " / " + Convert(goal));
}

void NormalLeagueInfo::Enabled() {
    const Zub::Service::LeagueDesc* rules = Zub::Service::LeagueDesc::GetDesc(OwnLeague());
    if (!rules) return;
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->setText(TextFormat::GetOrder(static_cast<int>(i) + 1));
    texts.at(0)->setText(Texts::ToNormalLeagueHint1());
    cash->setText(Framework::Format::ConvertPrice(rules->battleCashReward));
    squadPoint->setText(Convert(rules->squadPointReward));
    if (OwnLeague() < LeagueId::Bronze3) return;

    if (OwnLeague() < LeagueId::Gold3) {
        texts.at(1)->setText(Format(Texts::ToNormalLeagueHint2(), GetPercent(rules->advanceValue)));
    } else {
        texts.at(0)->setText(Format(Texts::XOfPlayersGetsPromoted(), GetPercent(rules->advanceValue)));
        texts.at(1)->setText(Format(Texts::XOfPlayersGetsRelegated(), GetPercent(rules->demotePercent)));
    }
    texts.at(2)->setText(Format(Texts::ToNormalLeagueHint3(), LeagueName::GetName(OwnLeague(), true),
                                Framework::Format::TimeShort(TimeSpan::FromDays(rules->durationDays))));
}

void EnterLeagueDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    title2->setText(Format(Texts::EnterLeagMsgFormat(), Highlight, LeagueName::GetName(OwnLeague(), false)));
    basicInfo->setActive(OwnLeague() < LeagueId::Bronze3);
    normalInfo->setActive(OwnLeague() >= LeagueId::Bronze3);
}

void CheckEnterLeagueDialog::Started() {
    const GameBoard& board = *GameBoard::instance();
    if (board.preState.league < board.currentState.league) dialog->ShowDialog();
}

} // namespace Olvex::Game
