// Shows points as numbers that rise from the place where they were earned.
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

// One number. After activation it stays for a second, fades with the ColorAnimation of its object, and then deactivates
// itself.
class XpScoreHud : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Label> text;
    std::vector<Engine::Ref<Engine::Object>> upAnimations; // the paths on which numbers rise, used in turn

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

// Adds up the player's accolades for a moment and shows their sum over the enemy who was hit last. A number for each
// shot would hide him. Its rectangle has to fill the screen.
class ScoreHud : public Engine::Component {
public:
    static ScoreHud* instance() { return instance_.get(); } // or none

    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::Object> xpScorePrefab; // a template with an XpScoreHud
    float scale = 0.05f;                       // half the size of a number's rectangle, as a share of the screen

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

    int earned_ = 0; // points since the last number was shown
    std::optional<Engine::Vector3> earnedAt_;
    Framework::TimeWatch pause_;
};

} // namespace Olvex::Game
