// The rows of the friends page.
#pragma once

#include "game/widgets/player/PlayerRow.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class PlayWithFriendsPage;

// A friend, or a recent opponent.
struct FriendEntry {
    std::shared_ptr<UserData> user;
    int wins = 0; // battles that the player has won against him
    int loses = 0;
    bool isInFriends = false;
};

class FriendItem : public PlayerRow {
public:
    Engine::Ref<Engine::Label> wins, loses;
    Engine::Ref<Engine::Button> btnPlay; // usable while the friend is online
    Engine::Ref<Engine::Object> selectedBorder;

    void SetData(PlayWithFriendsPage& page, std::shared_ptr<FriendEntry> data);
    void UpdateState(); // refreshes the online state and the selection

    void Click() override; // selects the row
    void Play();
    void CancelFriendship(); // or removes a recent opponent from the list

private:
    Engine::Ref<PlayWithFriendsPage> page_;
    std::shared_ptr<FriendEntry> data_;
};

} // namespace Olvex::Game
