// The cyborg.
#pragma once

#include "game/battle/ai/soldiers/ShooterSoldier.h"

namespace Olvex::Game {

class FastLocomotion;

// The cyborg fires one burst from each cover and moves on to the next. His ability is to get there in a dash.
class ShooterCyborg : public BurstShooter {
public:
    Framework::MinMax maxAcceleration{12, 20}; // of his run, from the least smart to the smartest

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
    Engine::Ref<Cover> next_; // the cover to which he was last ordered
    bool dashes_ = false;     // he will dash as soon as he sets off
};

} // namespace Olvex::Game
