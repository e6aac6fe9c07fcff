// The enemy that the player has picked with a tap.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "game/battle/actors/Actor.h"

namespace Engine {
class CanvasRect;
class Image;
} // namespace Engine
namespace Olvex::Framework::IO {
class GestureDetector;
class TapGestureDetector;
struct TapGestureEventArgs;
} // namespace Olvex::Framework::IO
namespace Olvex::Framework::Modules {
class ScreenQualityCamera;
}

namespace Olvex::Game {

// In standard aiming a tap picks the nearest aim point on an enemy. View, aim and fire follow this point until the
// enemy dies or leaves the commander's field of fire. A marker shows it on the screen. A scene has one.
class TargetPicker : public Framework::DynamicBehaviour {
public:
    static constexpr float DefaultVelocityDistance = 30; // metres; used when there is no picker

    static TargetPicker* instance() { return instance_.get(); } // or none

    // ---- The pick ----
    static bool hasTarget() { return selectedEnemy() != nullptr; }
    static Actor* selectedEnemy() { return selectedEnemy_.get(); } // or none
    static const Actor::ActorTarget& selectedTarget() { return selectedTarget_; }
    static Engine::Vector3 target(); // the aim point with its lead; call it only while an enemy is picked

    // Sent when the player taps while he looks through a scope; the pick stays as it is.
    static inline Engine::Event<> pick;

    // By how much a shooter has to lead `target`, a point on a moving enemy. `bulletSpeed` is in metres a second.
    static Engine::Vector3 GetOffset(const Actor& shooter, const Actor& enemy, const Actor::ActorTarget& target,
                                     float bulletSpeed);

    float targetUIScaleFactor = 0.1f; // the marker's size, as a share of the mean of the screen's width and height
    Engine::Ref<Engine::CanvasRect> targetUI; // must be anchored in the middle of a canvas in pixels
    Engine::Ref<Engine::Image> head;          // the marker's symbols for parts of the body
    Engine::Ref<Engine::Image> chest;
    Engine::Ref<Engine::Image> leg;
    Engine::Ref<Framework::Modules::ScreenQualityCamera> qualityCamera;
    // Metres; from this distance on, slow projectiles lead a target by a full second.
    float maxVelocityDistance = DefaultVelocityDistance;

    // What may be picked. The boot camp allows them one after the other.
    bool explosiveEnable = true; // crates, barrels and whatever else belongs to no side
    bool opponentEnable = true;  // the opposing commander

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;
    void LateStep() override;
    void Disabled() override;
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    static void Select(Actor* enemy, const Actor::ActorTarget& point);
    static void Prefer(Framework::HitBone bone);

    void OnTap(Framework::IO::GestureDetector&, const Framework::IO::TapGestureEventArgs& tap);
    void FitToScreen();
    void ReviewPick();
    void ShowMarker();

    static inline Engine::Ref<TargetPicker> instance_;
    static inline Engine::Ref<Actor> selectedEnemy_;
    static inline Actor::ActorTarget selectedTarget_;

    Engine::Ref<Engine::Camera> camera_;
    Engine::Transient<std::shared_ptr<Framework::IO::TapGestureDetector>> tapDetector_;
    Framework::ScreenSizeChange screenSizeChange_;
    Framework::TimeWatch checkAngleWatch_;
};

} // namespace Olvex::Game
