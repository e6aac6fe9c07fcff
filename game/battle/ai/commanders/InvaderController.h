// The commander who invades the camp of the player's squad.
#pragma once

#include "game/battle/ai/commanders/OpponentController.h"

namespace Olvex::Game {

// The squad's invasion sets the invader's only weapon, how smart he is, and the health that earlier battles have left
// him.
class InvaderController : public OpponentController {
public:
    OppType oppType() const override { return OppType::Invader; }
    Cover* startCover() const override;
    float maxSmartFactor() const override;
    bool seeksCloseCombat() const override;

    Result SelectWeapon(bool begin) override;

    void Started() override;

protected:
    void FillHealth() override;
    float experience() const override;

private:
    WeaponClassType weaponType_ = WeaponClassType::Primary;
};

} // namespace Olvex::Game
