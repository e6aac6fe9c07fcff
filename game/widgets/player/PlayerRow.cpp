/*
 * Fills a row of a list from a player's record and can lead the eye to such a row. The row shares
 * ownership of the record, and later online updates and the dialog go back to it. Since PointAtRow
 * runs over several frames, it tests its list or row again after each wait.
 */
#include "game/widgets/player/PlayerRow.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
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
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::RowData;

namespace Olvex::Game {

using Framework::Format::Convert;

void PlayerRow::SetUser(std::shared_ptr<UserData> user) {
    user_ = std::move(user);
    // From here on only user_ may be read, as the argument has been moved from. The record must
    // not be null.
    const int hisRank = GameDatabase::instance()->RankOfXp(user_->xp());
    name->setText(user_->shownName());
    if (icon) icon->SetData(user_);
    if (rankIcon) rankIcon->setRank(hisRank);
    if (rank) rank->setText(Convert(hisRank));
    if (power) power->setText(Convert(user_->allPower()));
    if (playerBorder) playerBorder->setActive(user_->isPlayer());
    UpdateOnlineState();
}

bool PlayerRow::SetUser(const std::string& userId, std::span<const uint8_t> data, bool isOnline) {
    const Profile& profile = SaveGame::profile();
    if (userId == profile.userId()) {
        // The own row shares the profile's record, so neither data nor isOnline is used for it.
        SetUser(profile.player());
        return true;
    }
    auto record = ListedPlayers::ReadRecord(userId, data);
    if (!record) {
        // Gives the row a record with the new id, so that user() no longer returns the player it
        // had before.
        user_ = ListedPlayers::MakeRecord(userId, {});
        return false;
    }
    // Must precede SetUser, which shows the state at its end.
    record->setOnline(isOnline);
    SetUser(std::move(record));
    return true;
}

void PlayerRow::ShowPlace(int place, int lastPlace) {
    // With a lastPlace of 100, place 100 is shown as it is, while 101, and also 0, get a plus sign
    // and the order of 100.
    const bool isListed = place >= 1 && place <= lastPlace;
    position->setText(isListed ? TextFormat::GetOrder(place) : "+" + TextFormat::GetOrder(lastPlace));
}

void PlayerRow::UpdateOnlineState() {
    if (online && user_) online->SetOnline(user_->isOnline());
}

void PlayerRow::setOnline(bool isOnline) {
    // Changes the record itself, so others who share it find the new state too.
    if (user_) user_->setOnline(isOnline);
    UpdateOnlineState();
}

void PlayerRow::Click() {
    const GameMainMenu* menu = GameMainMenu::instance();
    if (user_ && menu) menu->userInfo->ShowDialog(user_);
}

void PlayerRow::ShowPop() { GameMainMenu::instance()->indicator->Show(object().Find<CanvasRect>()); }

// A list that was just filled is laid out one frame later, and creates the rows to which it scrolls after another one.
// The page may still be moving, so this waits until the row is at its final position.
Routine PointAtRow(Ref<DynamicScrollView> list, RowData item) {
    co_await NextFrame();
    if (!list) co_return;
    list->ScrollTo(item);
    co_await NextFrame();
    // Looked up only now, as the list may have gone or changed during the wait; both cases end
    // below.
    const int index = list ? list->IndexOf(item) : -1;
    if (index < 0 || !list->GetObject(index)) co_return;
    const Ref<PlayerRow> row = list->GetObject(index)->Find<PlayerRow>();
    // Stops once a frame finds the row where the frame before left it: one that moves from 40 to
    // 10 is released when 10 is seen twice. It also stops if the row goes away.
    for (Vector3 seen; row && row->place().position() != seen;) {
        seen = row->place().position();
        co_await NextFrame();
    }
    if (row) row->ShowPop();
}

} // namespace Olvex::Game
