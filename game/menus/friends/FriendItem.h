// The rows of the friends page.
#pragma once

#include "game/widgets/player/PlayerRow.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class PlayWithFriendsPage;

// A friend, or one with whom the player has fought lately.
struct FriendEntry {
    std::shared_ptr<UserData> user;
    int wins = 0; // of the player against him
    int loses = 0;
    bool isInFriends = false;
};

class FriendItem : public PlayerRow {
public:
    Engine::Ref<Engine::Label> wins, loses;
    Engine::Ref<Engine::Button> btnPlay; // while he is online
    Engine::Ref<Engine::Object> selectedBorder;

    void SetData(PlayWithFriendsPage& page, std::shared_ptr<FriendEntry> data);
    void UpdateState(); // whether he is online, and whether the page has selected him

    void Click() override; // selects him
    void Play();
    void CancelFriendship(); // or takes him off the last battles

    void Destroyed() override;

private:
    Engine::Ref<PlayWithFriendsPage> page_;
    std::shared_ptr<FriendEntry> data_;
};

} // namespace Olvex::Game
