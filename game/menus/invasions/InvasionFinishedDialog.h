// The dialog that shows how an invasion has ended for the player.
#pragma once

#include <string>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class InvasionFinish;
class SquadIcon;

// Can only be closed with its button, which also takes the reward.
class InvasionFinishedDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Image> invaderIcon;
    Engine::Ref<Engine::Label> invaderName;
    Engine::Ref<SquadIcon> squadIcon; // the squad that has sent the invader
    Engine::Ref<Engine::Label> squadName;
    Engine::Ref<Engine::Label> placeText, reward, rewardHeader;
    Engine::Ref<Engine::Object> rewardGolds; // shown for invasions by headquarters; others give no reward
    Engine::Ref<Engine::Object> button;
    Engine::Ref<Engine::Label> buttonText;
    Engine::Ref<Engine::Object> jail; // shown if the player was taken hostage

    using FadeDialog::Show;
    void Show(const InvasionFinish& result);
    void Take();
    void ShowSquadInfo();

private:
    void ShowInvader(const InvasionFinish& result);
    void ShowSender(const InvasionFinish& result);
    Engine::Routine TakeAndClose();

    int reward_ = 0; // gold that was not taken yet
    std::string senderSquad_;
};

} // namespace Olvex::Game
