// The archer.
#pragma once

#include <string>

#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// From behind low walls the archer shoots one arrow at a time at the nearest enemy. His ability makes him draw faster
// and wait less.
class DefenderArcher : public FootSoldier {
public:
    float changeCoverFactor = 0.3f;       // chance that he changes his cover after an arrow
    Framework::MinMax lookDuration{2, 4}; // seconds of aiming, from the last level to the first
    Framework::MinMax fireInterval{1, 3}; // seconds after an arrow, from the best ability to none

    Engine::Ref<Engine::Object> arrowPreview; // the arrow in his hand
    Engine::Ref<Engine::Object> placePreview; // the point to which he pulls the string
    std::string placeBoneName = "L1";         // the bone in the middle of the bow's string

    UnitNames unitId() const override { return UnitNames::DefenderArcher; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override;

    // ---- For his tree ----

    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override; // also sets the wait after an arrow
    virtual Result SelectCover();
    Result WaitReachCover(bool begin) override { return WaitUntilSettled(begin); }
    bool NoTarget() const override; // no enemy is left
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override;
    virtual Result Fire(bool begin);
    virtual bool NeedChangeTarget() const; // he leaves his cover, and picks a target from the next

    // ---- For the clip of his draw ----

    void PickArrow();
    void ArrowPlaced();

    void FrameStep() override;
    void LateStep() override;

protected:
    Tree TakeTree() override;
    void Steer() override;
    void Reboot() override;
    void SetUp(GameWeapon& bow) override;
    void OnShot(GameWeapon& bow) override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void LetGoOfString();
    void PutArrowAway();

    bool isHeadshot_ = false;
    Framework::TimeWatch aimWatch_;
    Framework::TimeWatch drawWatch_;   // when it is over, he gives up the shot
    Framework::TimeWatch loosedWatch_; // since the last arrow left the bow

    bool draws_ = false; // his clip is playing, which releases the arrow
    Engine::Ref<Engine::Object> nock_;
    Engine::Vector3 nockAtRest_; // its position on the bow
    Framework::TimeWatch arrowWatch_;
    Framework::TimeWatch stringWatch_;
};

} // namespace Olvex::Game
