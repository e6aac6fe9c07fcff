// The dialogs around the invitation to a battle against or beside another player.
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

// Shows it to either side. The answers are Yes and No; to be invited never again is Ignore.
class InvitePlayerBattleDialog : public FadeDialog {
public:
    enum class Side : uint8_t { Inviting, Invited };

    Engine::Ref<Engine::Toggle> equality;
    Engine::Ref<Engine::Object> settings; // around it: a mission has no such choice
    Engine::Ref<Engine::Label> power, medals;
    Engine::Ref<SoldierIconLoader> soldierIcon;
    Engine::Ref<Engine::Object> ignoreButton;

    // The other player. Only who invites can change the equality.
    void ShowDialog(const std::shared_ptr<UserData>& user, bool equalSettings, Side side,
                    Zub::MPServer::InviteBattleMode mode, Response response);
    bool equalSettings() const;
};

// Waits for the answer, and gives up by itself. The back key can't close it.
class WaitingForAnswerDialog : public FadeDialog {
public:
    Engine::Ref<TimerText> timer;

    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    Framework::TimeWatch patience_;
};

} // namespace Olvex::Game
