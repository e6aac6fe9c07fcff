// The drone that brings a score box.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/props/Bonus.h"

namespace Olvex::Game {

class FlyerLocomotion;
class ScoreBox;

// The drone hovers in front of the commander of its tag's side, and flies back when the box has been shot down or its
// time is over. On the guest's device the host's messages steer it, but it leaves by its own timer, since the host
// doesn't report a lost box. It can't be damaged.
class ScoreBoxDrone : public Actor {
public:
    using Result = Framework::AI::BehaviorResult;

    float maxTime = 20;                    // seconds that it stays
    float offset = 7;                      // metres in front of the commander
    float flyHeight = 8;                   // varies by a metre
    Engine::Ref<Engine::Object> boxSlot;   // where the box hangs
    Engine::Ref<Engine::Object> boxPrefab; // a template

    bool isPlayer() const;
    FlyerLocomotion& flyer() const { return *flyer_; }

    // The id and the content of its box.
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
    Result Vanish(); // takes its box along if that still hangs there

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void LoadBox();

    Engine::Ref<FlyerLocomotion> flyer_;
    Engine::Ref<ScoreBox> scoreBox_; // none once the box has landed
    Bonus bonus_;
    uint16_t boxId_ = 0;

    Engine::Vector3 startPosition_;
    bool isIncoming_ = true; // it has not reached its first position
    Framework::TimeWatch stayWatch_;
    Framework::TimeWatch waitWatch_;
};

} // namespace Olvex::Game
