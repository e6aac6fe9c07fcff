// The dialogs for invitations to a battle with another player.
#pragma once

#include <memory>

#include "framework/core/TimeWatch.h"
#include "game/widgets/FadePage.h"
#include "game/wire/relay/LobbyMessages.h"

namespace Engine {
class Toggle;
}

namespace Olvex::Game {

class SoldierIconLoader;
class TimerText;
class UserData;

// Shown to both players. The answers are Yes and No, and Ignore for no further invitations from this player.
class InvitePlayerBattleDialog : public FadeDialog {
public:
    enum class Side : uint8_t { Inviting, Invited };

    Engine::Ref<Engine::Toggle> equality;
    Engine::Ref<Engine::Object> settings; // the parent of `equality`; hidden for missions
    Engine::Ref<Engine::Label> power, medals;
    Engine::Ref<SoldierIconLoader> soldierIcon;
    Engine::Ref<Engine::Object> ignoreButton;

    // `user`: the other player. Only the inviting player can change `equality`.
    void ShowDialog(const std::shared_ptr<UserData>& user, bool equalSettings, Side side,
                    Zub::MPServer::InviteBattleMode mode, Response response);
    bool equalSettings() const;
};

// Waits for the other player's answer and closes by itself after a while. The back key doesn't close it.
class WaitingForAnswerDialog : public FadeDialog {
public:
    Engine::Ref<TimerText> timer;

    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    Framework::TimeWatch patience_;
};

} // namespace Olvex::Game
