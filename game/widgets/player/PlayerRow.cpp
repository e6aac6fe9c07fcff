#include "game/widgets/player/PlayerRow.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/menus/profiles/UserInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/ItemIndicator.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/player/OnlineState.h"

namespace Olvex::Game {

using Framework::Format::Convert;

void PlayerRow::SetUser(std::shared_ptr<UserData> user) {
    user_ = std::move(user);
    isOwnCopy_ = false;
    const int hisRank = GameDatabase::instance()->RankOfXp(user_->xp());
    name->setText(user_->playerName());
    if (icon) icon->SetData(user_);
    if (rankIcon) rankIcon->setRank(hisRank);
    if (rank) rank->setText(Convert(hisRank));
    if (power) power->setText(Convert(user_->allPower()));
    if (playerBorder) playerBorder->setActive(user_->isPlayer());
    UpdateOnlineState();
}

void PlayerRow::SetUser(const std::string& userId, std::span<const uint8_t> data, bool isOnline) {
    const Profile& profile = SaveGame::profile();
    const bool isOwn = userId == profile.userId();
    auto record = isOwn ? profile.player() : ListedPlayers::MakeRecord(userId, data);
    record->setOnline(isOnline);
    SetUser(std::move(record));
    isOwnCopy_ = !isOwn;
}

void PlayerRow::UpdateOnlineState() {
    if (online && user_) online->SetOnline(user_->isOnline());
}

void PlayerRow::setOnline(bool isOnline) {
    if (user_) user_->setOnline(isOnline);
    UpdateOnlineState();
}

void PlayerRow::Click() {
    if (user_) GameMainMenu::instance()->userInfo->ShowDialog(user_);
}

void PlayerRow::ShowPop() { GameMainMenu::instance()->indicator->Show(object().Find<Engine::CanvasRect>()); }

void PlayerRow::Destroyed() {
    if (isOwnCopy_) user_->DestroyIcons();
}

} // namespace Olvex::Game
