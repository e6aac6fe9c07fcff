/*
 * Ties one row of the friends page to a FriendEntry and hands the player's clicks back to the
 * page. SetData has to run first, because the other methods work on the page and the entry that it
 * stores.
 */
#include "game/menus/friends/FriendItem.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

using Framework::Format::Convert;

void FriendItem::SetData(PlayWithFriendsPage& page, std::shared_ptr<FriendEntry> data) {
    page_ = &page;
    data_ = std::move(data);
    SetUser(data_->user);
    wins->setText(Convert(data_->wins));
    loses->setText(Convert(data_->loses));
    UpdateState();
}

void FriendItem::UpdateState() {
    UpdateOnlineState();
    btnPlay->setInteractable(data_->user->isOnline());
    // Compares pointers, not user ids: the border shows if the page has selected this very entry.
    selectedBorder->setActive(page_->selectedFriend() == data_);
}

void FriendItem::Click() { page_->Select(data_); }
void FriendItem::Play() { page_->Play(data_->user); }

void FriendItem::CancelFriendship() {
    const UserData& user = *data_->user;
    if (data_->isInFriends) {
        page_->CancelFriendship(user.userId(), user.shownName());
    } else {
        page_->RemoveFromLastBattles(user.userId(), user.shownName());
    }
}

} // namespace Olvex::Game
