// The battle against the commander who invades the player's squad. What counts is the damage that he takes.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/battle/flow/modes/UnitStream.h"

namespace Engine {
struct Vector3;
}
namespace Olvex::Framework {
class Health;
class HitEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Holds the invader back at first, sends his units, even during the intro, and ends the battle when its time is up. In
// other battles it deactivates its object.
class InvasionManager : public Engine::Component {
public:
    // What the HUD shows of the invasion.
    struct Display {
        bool isIncomingShown = false;
        float incoming = 0; // 0 to 1, while he is held back
        bool isDamageShown = false;
        std::string damage;
    };

    static InvasionManager* instance() { return instance_.get(); } // none outside an invasion

    // These values stay after the battle, until the next invasion.
    static inline float deltDamage = 0;       // damage that his armour has let through
    static inline int reportedDamage = 0;     // the part of it that the service has counted
    static inline bool invaderEnable = false; // the invader has joined the fight
    static void ResetDamage();

    const Display& display() const { return display_; }

    void End(); // only the first counts

    void Created() override;
    void FrameStep() override;

private:
    Engine::Routine LetInvaderIn();
    Engine::Routine HoldBack();
    void OnInvaderDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit);
    void ShowDamage();
    void Spawn();

    static inline Engine::Ref<InvasionManager> instance_;

    Display display_;
    UnitStream stream_;
    Framework::TimeWatch updateWatch_;
    Framework::TimeWatch spawnWatch_;
    Engine::Ref<Framework::Health> invaderHealth_; // set once the invader can be hurt
    bool ended_ = false;
};

} // namespace Olvex::Game
