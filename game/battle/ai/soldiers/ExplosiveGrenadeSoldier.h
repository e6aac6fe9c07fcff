// The grenadier.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

class GrenadeWeapon;

// From covers on the ground he throws at machines, at units before him, or at a commander. His ability shortens the
// fuse. Killed in the midst of a throw, he drops a live grenade.
class ExplosiveGrenadeSoldier : public FootSoldier {
public:
    Framework::MinMax fireInterval{3, 5}; // seconds before each throw but the first
    float changeCoverFactor = 0.3f;       // the chance that he moves on after one

    UnitNames unitId() const override { return UnitNames::ExplosiveGrenadeSoldier; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override { return thrownWatch_.isEnabledButNotOver(); }

    // ---- For his tree ----

    virtual Result SelectCover(); // fails when he has one, and there is no other
    Result SelectTarget() override;
    bool NoTarget() const override;
    virtual Result WaitFireInterval(bool begin);
    virtual Result Fire(bool begin); // until the grenade has left his hand
    virtual bool NeedChangeCover() const;

protected:
    Tree TakeTree() override;
    void Steer() override {} // he aims once, as the throw begins
    void SetUp(GameWeapon& weapon) override;
    void OnShot(GameWeapon& weapon) override;

private:
    Actor* FindUnitBefore(const Cover& cover) const; // or none
    void BeginThrow();

    Engine::Ref<GrenadeWeapon> grenade_;
    bool isFirstThrow_ = true; // of this object, not of each life
    Framework::TimeWatch thrownWatch_;
};

using GreateGrenader = VeteranOf<ExplosiveGrenadeSoldier, UnitNames::GreateGrenader>;
using InvaderGrenadeSoldier = InvaderOf<ExplosiveGrenadeSoldier, UnitNames::ISISExplosiveGrenadeSoldier>;

} // namespace Olvex::Game
