/*
 * Fills three independent labels from the battle's state and the saved profile. The values are
 * read only on activation, so a label that stays active keeps its text when they change.
 */
#include "game/hud/frame/BattleTexts.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using Engine::Label;
using Framework::Format::Convert;

void OpponentName::Enabled() {
    const UserData& named = GameBoard::opponent() ? *GameBoard::opponent() : *SaveGame::profile().player();
    object().Need<Label>().setText(named.shownName());
}

void WaitForOpponentText::Enabled() {
    // Every mode except CoopDaily gets the opponent's wording.
    const bool isFriend = BattleManager::gameMode == GameMode::CoopDaily;
    object().Need<Label>().setText(isFriend ? Texts::WaitingForFriend() : Texts::WaitingForOpponent());
}

void WinStreakText::Enabled() {
    // A label that is already set is kept; otherwise the one found here is reused at later
    // activations.
    if (!text) text = &object().Need<Label>();
    const UserData& player = *SaveGame::profile().player();
    // Streaks of 3 and 5 give "3(5)".
    const std::string streaks = Convert(player.winstreak()) + "(" + Convert(player.absWinstreak()) + ")";
    text->setText(TextFormat::WithColon(Texts::WinStreak(), streaks));
}

} // namespace Olvex::Game
