// The drone that brings a score box.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/props/Bonus.h"

namespace Olvex::Game {

class FlyerLocomotion;
class ScoreBox;

// It hovers here and there before the commander of its tag's side, and flies back when the box has been shot down or
// its time is up. On a guest the host steers it, but it leaves by its own clock: the host doesn't say that a box has
// gone. It can't be hurt.
class ScoreBoxDrone : public Actor {
public:
    using Result = Framework::AI::BehaviorResult;

    float maxTime = 20;                    // seconds that it stays
    float offset = 7;                      // metres before the commander
    float flyHeight = 8;                   // give or take a metre
    Engine::Ref<Engine::Object> boxSlot;   // where the box hangs
    Engine::Ref<Engine::Object> boxPrefab; // a template

    bool isPlayer() const;
    FlyerLocomotion& flyer() const { return *flyer_; }

    // Of its box.
    const Bonus& bonus() const { return bonus_; }
    void setBonus(const Bonus& bonus) { bonus_ = bonus; }
    uint16_t boxId() const { return boxId_; }
    void setBoxId(uint16_t id);

    ActorType actorType() const override { return ActorType::None; }
    float distanceToPlayer() const override;
    Engine::Vector3 velocity() const override;

    // ---- For its tree ----

    bool JobFinished() const;
    Result SelectNextPosition();
    Result GoToPosition(bool begin);
    Result Wait(bool begin);
    Result SelectOutPosition();
    Result Vanish(); // with its box, if that still hangs

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void LoadBox();

    Engine::Ref<FlyerLocomotion> flyer_;
    Engine::Ref<ScoreBox> scoreBox_; // none once it has landed
    Bonus bonus_;
    uint16_t boxId_ = 0;

    Engine::Vector3 startPosition_;
    bool isIncoming_ = true; // it has not reached its first spot
    Framework::TimeWatch stayWatch_;
    Framework::TimeWatch waitWatch_;
};

} // namespace Olvex::Game
