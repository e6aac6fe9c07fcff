#include "game/hud/frame/BattleTexts.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Label;
namespace Format = Framework::Format;
namespace NumberText = Engine::NumberText;

void OpponentName::Enabled() {
    const UserData& named = GameBoard::opponent() ? *GameBoard::opponent() : *SaveGame::profile().player();
    object().Need<Label>().setText(named.shownName());
}

void WaitForOpponentText::Enabled() {
    const bool isFriend = BattleManager::gameMode == GameMode::CoopDaily;
    object().Need<Label>().setText(isFriend ? Texts::WaitingForFriend() : Texts::WaitingForOpponent());
}

void WinStreakText::Enabled() {
    if (!text) text = &object().Need<Label>();
    const UserData& player = *SaveGame::profile().player();
    const int32_t streak = player.winstreak(), absolute = player.absWinstreak();
    const char* format = Framework::Localization::isRightToLeft() ? "{1}({2}) :{0}" : "{0}: {1}({2})";
    text->setText(NumberText::Format(format, Texts::WinStreak(), Format::Convert(streak), Format::Convert(absolute)));
}

} // namespace Olvex::Game
