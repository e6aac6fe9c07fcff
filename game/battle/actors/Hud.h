// What the battle's code needs of the HUD and the player's controls.
#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/math/Vector3.h"

namespace Olvex::Game {

class Actor;
class UserData;
enum class BonusType : uint8_t;

// The component that draws the HUD derives from this class and sets itself as `current` when it is created. A battle
// also runs without one: then no enemy is ever picked, and calls that show something do nothing.
class Hud {
public:
    static inline Engine::Ref<Hud> current; // or none
    static Hud& Get();                      // the current one, or one that does nothing

    // ---- The player's aim ----
    virtual Actor* selectedEnemy() const { return nullptr; }
    bool hasTarget() const { return selectedEnemy() != nullptr; }
    virtual Engine::Vector3 target() const { return {}; } // the aim point on that enemy, ahead of it if it moves
    virtual float lockPercent() const { return 0; }       // 0 to 1, while a slow weapon locks on; else 1

    // ---- The records of the buddies that the sides' cards call; none until they are loaded ----
    virtual std::shared_ptr<UserData> playerBuddy() const { return nullptr; }
    virtual std::shared_ptr<UserData> opponentBuddy() const { return nullptr; }

    // ---- The intro's captions ----
    virtual void ShowOpponent() {}
    virtual void ShowVS() {}
    virtual void ShowPlayer() {}
    virtual void HideOpponents() {}
    virtual void ShowFight() {}
    virtual void FlashOutFight() {}
    virtual void HideFight() {}

    // ---- During the battle, and after ----
    virtual void HighlightReloading() {} // shows why the commander can't aim; so does the next
    virtual void HighlightNoTarget() {}
    virtual void ShowBonus(BonusType, int /*value*/, bool /*player*/) {}
    virtual void ShowWinLose() {}

    // ---- The banner of a mission's waves; the DailyMissionManager has its texts ----
    virtual void ShowFirstWave() {}
    virtual void ShowNextWave() {} // the banner stays during the countdown
    virtual void PlayTimeStep() {}
    virtual void ResumeWave() {}

protected:
    ~Hud() = default;
};

} // namespace Olvex::Game
