// Shows the player's points towards his next crate, and tells when crates come.
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class ComponentAnimation;
class Fading;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

struct ScoreStreakInfo;
enum class BonusType : uint8_t;

class ScoreStreakHud : public Engine::Component {
public:
    static ScoreStreakHud* instnace() { return instance_.get(); } // set in its first frame; or none

    Engine::Ref<Framework::LinearText> counter; // the player's total points in this battle
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Framework::ComponentAnimation> icon; // plays when a crate is coming

    // Signs that are only shown from here. They must deactivate themselves.
    Engine::Ref<Engine::Object> incomming;
    Engine::Ref<Engine::Object> crateStolen;
    Engine::Ref<Engine::Object> bonus;

    Engine::Ref<Engine::Image> bonusIcon;
    Engine::Ref<Engine::Label> bonusText;
    Engine::Ref<Framework::Fading> slowMotion; // shown while time runs slowly

    // Shows the amount of cash or gold, and the name of any other bonus.
    void ShowBonus(BonusType type, int value, bool player) const;

    void Started() override;
    void FrameStep() override;

private:
    void OnIncomingScoreStreak(bool player);
    void OnScoreStreak(const ScoreStreakInfo& crate);
    Engine::Routine ShowSlowMotion();

    static inline Engine::Ref<ScoreStreakHud> instance_;
};

} // namespace Olvex::Game
