// The cyborg.
#pragma once

#include "game/battle/ai/soldiers/ShooterSoldier.h"

namespace Olvex::Game {

class FastLocomotion;

// He fires one burst from each cover and is off to the next. With his ability he dashes there.
class ShooterCyborg : public BurstShooter {
public:
    Framework::MinMax maxAcceleration{12, 20}; // of his run, by how smart he is

    UnitNames unitId() const override { return UnitNames::ShooterCyborg; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override { return isInBurst(); }

    // ---- For his tree ----

    virtual Result SelectCover();

    void FrameStep() override;

protected:
    Tree TakeTree() override;
    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    Cover* FindCover() const;

    Engine::Ref<FastLocomotion> dash_;
    Engine::Ref<Cover> next_; // to which he was ordered last
    bool dashes_ = false;     // as soon as he sets off
};

} // namespace Olvex::Game
