// The commander's bodyguard.
#pragma once

#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// The bodyguard attacks the unit nearest to his commander, rushers first, from the nearest cover that has this unit in
// front of it. His ability is stronger ammunition.
class DefenderShotgunSoldier : public FootSoldier {
public:
    Framework::MinMax fireTime{0.8f, 1.2f}; // seconds for which he holds the trigger
    Framework::MinMax fireInterval{1, 2};   // seconds between two bursts
    Framework::MinMax fireRate{0.7f, 1};    // seconds between two shots, from the smartest soldier to the least smart

    UnitNames unitId() const override { return UnitNames::DefenderShotgunSoldier; }
    bool coverFight() const override { return true; }

    // ---- For his tree ----

    virtual Result SelectCover();
    Result WaitReachCover(bool begin) override { return WaitUntilSettled(begin); }
    Result SelectTarget() override;
    bool NoTarget() const override; // true when the other side has no commander left
    virtual bool NeedReload() const;
    virtual bool IsBehindOfTarget() const; // only if there is also a cover to step back to
    virtual bool NeedChangeCover();        // also selects a new target
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override;
    void Reboot() override;
    void SetUp(GameWeapon& shotgun) override;
    void OnFireStarted(GameWeapon& shotgun) override;
    void OnShot(GameWeapon& shotgun) override;

private:
    Actor* FindThreatTo(const Actor& commander) const; // or none
    Cover* FindBestCover() const;                      // or none

    float neckChance_ = 0;
    Engine::Ref<Cover> betterCover_; // found while he fought
    Framework::TimeWatch lookAroundWatch_;
};

} // namespace Olvex::Game
