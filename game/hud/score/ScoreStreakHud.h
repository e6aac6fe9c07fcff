// The player's points towards his next crate, and the news of crates.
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
    static ScoreStreakHud* instnace() { return instance_.get(); } // from its first frame on; or none

    Engine::Ref<Framework::LinearText> counter; // all of his points in this battle
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Framework::ComponentAnimation> icon; // plays when a crate is coming

    // It only shows these three: they have to hide themselves.
    Engine::Ref<Engine::Object> incomming;
    Engine::Ref<Engine::Object> crateStolen;
    Engine::Ref<Engine::Object> bonus;

    Engine::Ref<Engine::Image> bonusIcon;
    Engine::Ref<Engine::Label> bonusText;
    Engine::Ref<Framework::Fading> slowMotion; // the sign

    void ShowBonus(BonusType type, int value, bool player) const; // money by its amount, all else by its name

    void Started() override;
    void FrameStep() override;

private:
    void OnIncomingScoreStreak(bool player);
    void OnScoreStreak(const ScoreStreakInfo& crate);
    Engine::Routine ShowSlowMotion();

    static inline Engine::Ref<ScoreStreakHud> instance_;
};

} // namespace Olvex::Game
