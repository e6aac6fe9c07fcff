// The health bars of the two commanders, at the top of the screen.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class Health;
struct HealthChangeEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Shows a share by stretching its rectangle within the parent. Begins full.
class HudHealthBar : public Engine::Component {
public:
    bool inverse = false; // the bar is aligned to the right edge

    float percent() const { return percent_; }
    void setPercent(float share); // 1 is full; the value is not clamped

    void Created() override { setPercent(1); }

private:
    float percent_ = 1;
};

// Shows a commander's health. Stays full until the commander has joined the battle, one frame after his creation.
class HumanHealthBar : public HudHealthBar {
public:
    void Started() override;

protected:
    virtual Framework::Health* GetHealth() const = 0; // or none

private:
    Engine::Routine Bind();
    void UpdateBar(Framework::Health& health, const Framework::HealthChangeEventArgs&);
};

class PlayerHealthBar : public HumanHealthBar {
    Framework::Health* GetHealth() const override;
};

class OpponentHealthBar : public HumanHealthBar {
    Framework::Health* GetHealth() const override;
};

// Writes the invader's health in percent into the label of its object, since he has too much health for a bar to show a
// single hit. In other battles the object is deactivated.
class OppHealthPercent : public Engine::Component {
public:
    void Created() override;
    void FrameStep() override;

private:
    float preHealth_ = 0; // the health that was shown last
};

Framework::Health* CommanderHealth(bool player);    // or none
float HealthShare(const Framework::Health& health); // as a share of the maximum; 0 if the maximum is 0

} // namespace Olvex::Game
