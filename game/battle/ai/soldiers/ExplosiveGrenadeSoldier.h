// The grenadier.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

class GrenadeWeapon;

// From covers on the ground the grenadier throws at machines, at units in front of him, or at a commander. His ability
// is a shorter fuse. If he is killed during a throw, he drops a live grenade.
class ExplosiveGrenadeSoldier : public FootSoldier {
public:
    Framework::MinMax fireInterval{3, 5}; // seconds before each throw but the first
    float changeCoverFactor = 0.3f;       // chance that he changes his cover after a throw

    UnitNames unitId() const override { return UnitNames::ExplosiveGrenadeSoldier; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override { return thrownWatch_.isEnabledButNotOver(); }

    // ---- For his tree ----

    virtual Result SelectCover(); // fails if he already has a cover and there is no other
    Result SelectTarget() override;
    bool NoTarget() const override;
    virtual Result WaitFireInterval(bool begin);
    virtual Result Fire(bool begin); // runs until the grenade has left his hand
    virtual bool NeedChangeCover() const;

protected:
    Tree TakeTree() override;
    void Steer() override {} // he aims only once, when the throw begins
    void SetUp(GameWeapon& weapon) override;
    void OnShot(GameWeapon& weapon) override;

private:
    Actor* FindUnitBefore(const Cover& cover) const; // or none
    void BeginThrow();

    Engine::Ref<GrenadeWeapon> grenade_;
    bool isFirstThrow_ = true; // of this pooled object, not of each life
    Framework::TimeWatch thrownWatch_;
};

using GreateGrenader = VeteranOf<ExplosiveGrenadeSoldier, UnitNames::GreateGrenader>;
using InvaderGrenadeSoldier = InvaderOf<ExplosiveGrenadeSoldier, UnitNames::ISISExplosiveGrenadeSoldier>;

} // namespace Olvex::Game
