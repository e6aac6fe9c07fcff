// Numbers of points that rise from where they were earned.
#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Camera;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class ColorAnimation;
}

namespace Olvex::Game {

class Actor;
class OpponentController;
class UnitActor;
enum class AccoladParameter : int32_t;

// One number. Switched on, it stands for a second, fades by the ColorAnimation of its object, and switches itself off.
class XpScoreHud : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Label> text;
    std::vector<Engine::Ref<Engine::Object>> upAnimations; // each number rises by the next one

    void SetValue(int xp) const;

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    static inline size_t animationIndex_ = 0;

    Engine::Ref<Framework::ColorAnimation> fadeOut_;
    Framework::TimeWatch lifeWatch_;
    Framework::TimeWatch fadeOutWatch_;
};

// The player's accolades rise as one sum over the enemy who brought them: a burst of shots must not hide him behind
// numbers. Its rectangle has to fill the screen. It has as many numbers as were ever seen at once.
class ScoreHud : public Engine::Component {
public:
    static ScoreHud* instance() { return instance_.get(); } // or none

    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::Object> xpScorePrefab; // a template with an XpScoreHud
    float scale = 0.05f;                       // half of a number's box, as a share of the screen

    void SpawnScore(const Engine::Vector3& position, int score);

    void Created() override { instance_ = this; }
    void Started() override;
    void LateStep() override;

private:
    void OnAccolade(bool player, AccoladParameter accolade);
    void OnUnitHurt(UnitActor& unit);
    void OnOpponentHit(OpponentController& opponent);
    void NoteVictim(const Actor& victim);
    XpScoreHud& TakeNumber();

    static inline Engine::Ref<ScoreHud> instance_;

    std::vector<Engine::Ref<XpScoreHud>> scores_;

    int earned_ = 0; // since the last number
    std::optional<Engine::Vector3> earnedAt_;
    Framework::TimeWatch pause_;
};

} // namespace Olvex::Game
