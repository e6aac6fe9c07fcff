// How an invasion has ended for the player.
#pragma once

#include <string>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class InvasionFinish;
class SquadIcon;

// Only its button closes it, which takes the reward.
class InvasionFinishedDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Image> invaderIcon;
    Engine::Ref<Engine::Label> invaderName;
    Engine::Ref<SquadIcon> squadIcon; // the invader's, as all that follows
    Engine::Ref<Engine::Label> squadName;
    Engine::Ref<Engine::Label> placeText, reward, rewardHeader;
    Engine::Ref<Engine::Object> rewardGolds; // only headquarters' own invasions have a reward
    Engine::Ref<Engine::Object> button;
    Engine::Ref<Engine::Label> buttonText;
    Engine::Ref<Engine::Object> jail; // for a player who was taken hostage

    using FadeDialog::Show;
    void Show(const InvasionFinish& result);
    void Take();
    void ShowSquadInfo();

private:
    void ShowInvader(const InvasionFinish& result);
    void ShowSender(const InvasionFinish& result);
    Engine::Routine TakeAndClose();

    int reward_ = 0; // gold that is still to be taken
    std::string senderSquad_;
};

} // namespace Olvex::Game
