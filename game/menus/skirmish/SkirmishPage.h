// The page of the shooting range, where the player wins rewards.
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

// The scene of the range. Its object is active only while the page is shown.
class SkirmishScene : public Engine::Component {
public:
    using Targets = std::vector<Engine::Ref<HumanTarget>>;

    Targets targets; // at least as many as there are slots
    Engine::Ref<Engine::Object> cameraPosition, playerPosition;
    Engine::Ref<Cover> playerCover;

    Targets GetRandomTarget(int count) const; // all different
};

// The player's soldier automatically shoots one target for each filled slot. The rewards grow with the number of
// targets and with the player's rank. If all slots are filled, there is a bonus.
class SkirmishPage : public FadePage {
public:
    Engine::Ref<SkirmishScene> scene;
    Engine::Ref<FlashScreen> flash;
    Engine::Ref<Engine::SoundClip> clip; // played at the end of a round

    Engine::Ref<Engine::Object> ui; // hidden while the soldier shoots
    Engine::Ref<Engine::Label> title, retryText, retryPrice;
    std::array<Engine::Ref<SkirmishRewardSlot>, 3> rewards; // experience, cash and the bonus

    void TryAgain(); // pays for filling all slots, and starts again
    void GenerateRewards();

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isSkirmishing_ && FadePage::AllowBack(); }
    bool AllowHideBy(const BasePage&) override { return false; }
    void FrameStep() override;

private:
    Engine::Routine ShowSkirmish();
    void PlaceSoldier();
    void OfferStore();
    static Engine::Routine ComeBack(Engine::Ref<SkirmishPage> page, bool fromStore);
    Engine::Routine DoSkirmish();
    Engine::Routine Shoot(Engine::Ref<HumanTarget> target, bool isFirst);

    Engine::Ref<Engine::Object> playerObject_;
    Engine::Ref<WalkerLocomotion> player_;
    Framework::LerpSmoothing3 target_; // the point at which the soldier aims
    bool isSkirmishing_ = false;
    int count_ = 0; // the number of targets in this round
};

} // namespace Olvex::Game
