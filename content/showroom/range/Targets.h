// The range's targets and the player's score.
#pragma once

#include "content/arsenal/Stock.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Box.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Content::Range {

// Something to shoot at. The player can pick it as his aim, and gets points when he destroys it. After a hit it shows
// for a moment its health and the damage of the last hits.
class Target : public Engine::Component {
public:
    // Adds a target with a box collider of these bounds, health, and an effect for its hits.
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

// When the target on the same object dies, it falls or disappears. Later this component restores it with full health.
class Comeback : public Engine::Component {
public:
    float delay = 4;                   // seconds
    Engine::Ref<Engine::Object> plate; // falls backwards when the target dies; may be null
    Engine::Ref<Engine::Object> whole; // hidden while the target is dead; may be null
    Engine::Ref<Engine::Object> wreck; // shown while the target is dead; may be null

    void Created() override;
    void FrameStep() override;

private:
    void HandleDie(Engine::Tracked*) { Show(false); }
    void Show(bool standing);

    Framework::TimeWatch downWatch_;
    float tilt_ = 0; // of the plate, in degrees
};

// The player's points. If targets fall within three seconds of each other, the second counts twice, the third three
// times, and so on up to nine times.
class Tally : public Engine::Component {
public:
    static Tally* instance(); // null outside the range

    void Count(int points);
    int score() const { return score_; }
    int streak() const { return streakWatch_.isOver() ? 0 : streak_; }
    float streakLeft() const { return streak() ? 1 - streakWatch_.percent() : 0; } // falls from 1 to 0

    void Created() override;

private:
    int score_ = 0;
    int streak_ = 0;
    Framework::TimeWatch streakWatch_;
};

// Makes the targets on stands, near and far, still and moving, the wall with one behind it, and the tally.
void MakeTargets();
Target& MakeFigureTarget(const Engine::Vector3& position);

} // namespace Olvex::Content::Range
