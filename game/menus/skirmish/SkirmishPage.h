// The shooting range of the menu.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class SoundClip;
}

namespace Olvex::Game {

class Cover;
class FlashScreen;
class HumanTarget;
class SkirmishRewardSlot;
class WalkerLocomotion;

// The range itself. Its object is switched on only while the page is shown.
class SkirmishScene : public Engine::Component {
public:
    using Targets = std::vector<Engine::Ref<HumanTarget>>;

    Targets targets; // at least one for each slot
    Engine::Ref<Engine::Object> cameraPosition, playerPosition;
    Engine::Ref<Cover> playerCover;

    Targets GetRandomTarget(int count) const; // different ones
};

// The player's soldier shoots a target for each filled slot, by himself. The rewards grow with their number and with
// the player's rank, and a full run adds a bonus.
class SkirmishPage : public FadePage {
public:
    Engine::Ref<SkirmishScene> scene;
    Engine::Ref<FlashScreen> flash;
    Engine::Ref<Engine::SoundClip> clip; // at the end of a run

    Engine::Ref<Engine::Object> ui; // hidden while he shoots
    Engine::Ref<Engine::Label> title, retryText, retryPrice;
    std::array<Engine::Ref<SkirmishRewardSlot>, 3> rewards; // experience, cash and the bonus

    void TryAgain(); // buys all slots
    void GenerateRewards();

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isSkirmishing_ && FadePage::AllowBack(); }
    bool AllowHideBy(const BasePage&) override { return false; }
    void FrameStep() override;

private:
    Engine::Routine ShowSkirmish();
    void PlaceSoldier();
    Engine::Routine DoSkirmish();
    Engine::Routine Shoot(Engine::Ref<HumanTarget> target, bool isFirst);

    Engine::Ref<Engine::Object> playerObject_;
    Engine::Ref<WalkerLocomotion> player_;
    Framework::LerpSmoothing3 target_; // of his aim
    bool isSkirmishing_ = false;
    int count_ = 0; // targets of this run
};

} // namespace Olvex::Game
