// What is shot at.
#pragma once

#include "content/arsenal/Stock.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Box.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Content::Range {

// Can be picked, and counts when the player brings it down. For a moment after each hit it shows its health, and what
// the hits in a row have taken.
class Target : public Engine::Component {
public:
    // With a box of these bounds, health, and this effect for its hits.
    static Target& Add(Engine::Object& object, const Engine::Box& bounds, float health, Arsenal::Stock hit);

    int points = 10;

    Framework::Health& health() const { return *health_; }
    Engine::Vector3 center() const { return box_->place().PointToWorld(box_->center()); }
    bool isStanding() const { return running() && !health_->isDead(); }

    void Created() override;
    void Enabled() override;
    void LateStep() override;

private:
    void HandleDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit);
    void HandleDie(Engine::Tracked* sender);

    Engine::Ref<Framework::Health> health_;
    Engine::Ref<Engine::BoxCollider> box_;
    Engine::Ref<Engine::Object> gauge_;
    Engine::Ref<Engine::Image> bar_;
    Engine::Ref<Engine::Label> number_;
    Framework::TimeWatch gaugeWatch_;
    float taken_ = 0;
};

// Takes the target beside it out of the way when it dies, and brings it back as new.
class Comeback : public Engine::Component {
public:
    float delay = 4;                   // seconds
    Engine::Ref<Engine::Object> plate; // falls backwards; or
    Engine::Ref<Engine::Object> whole; // gives way to the wreck
    Engine::Ref<Engine::Object> wreck; // may be none

    void Created() override;
    void FrameStep() override;

private:
    void HandleDie(Engine::Tracked*) { Show(false); }
    void Show(bool standing);

    Framework::TimeWatch downWatch_;
    float tilt_ = 0; // of the plate, in degrees
};

// The player's points. Targets that fall in quick succession count several times.
class Tally : public Engine::Component {
public:
    static Tally* instance(); // or none

    void Count(int points);
    int score() const { return score_; }
    int streak() const { return streakWatch_.isOver() ? 0 : streak_; }
    float streakLeft() const { return streak() ? 1 - streakWatch_.percent() : 0; } // 1 to 0

    void Created() override;

private:
    int score_ = 0;
    int streak_ = 0;
    Framework::TimeWatch streakWatch_;
};

// Those on stands, near and far, still and moving; the wall, with one behind it; the tally.
void MakeTargets();
Target& MakeFigureTarget(const Engine::Vector3& position);

} // namespace Olvex::Content::Range
