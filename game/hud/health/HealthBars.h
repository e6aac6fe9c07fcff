// The health of the two commanders, at the top of the screen.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class Health;
struct HealthChangeEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Stretches the rectangle of its object over a share of the parent's. It begins full.
class HudHealthBar : public Engine::Component {
public:
    bool inverse = false; // it holds to the right edge

    float percent() const { return percent_; }
    void setPercent(float share); // 1 is all; it is not held to that

    void Created() override { setPercent(1); }

private:
    float percent_ = 1;
};

// It stays full until its commander has joined the battle, which he does a frame after the director has made him.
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

// Writes the invader's health into the label of its object: he has too much of it for a bar to show a hit. In other
// battles it switches its object off.
class OppHealthPercent : public Engine::Component {
public:
    void Created() override;
    void FrameStep() override;

private:
    float preHealth_ = 0; // as last shown
};

Framework::Health* CommanderHealth(bool player);    // or none
float HealthShare(const Framework::Health& health); // of its maximum; 0 when that is 0

} // namespace Olvex::Game
