// The enemy that the player has tapped.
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

// In standard aiming a tap picks the aim point that is nearest to it, and view, aim and fire follow that until the
// enemy dies or leaves the commander's field of fire. A marker lies on it. A scene has one.
class TargetPicker : public Framework::DynamicBehaviour {
public:
    static constexpr float DefaultVelocityDistance = 30; // also without a picker

    static TargetPicker* instance() { return instance_.get(); } // or none

    // ---- The pick ----
    static bool hasTarget() { return selectedEnemy() != nullptr; }
    static Actor* selectedEnemy() { return selectedEnemy_.get(); } // or none
    static const Actor::ActorTarget& selectedTarget() { return selectedTarget_; }
    static Engine::Vector3 target(); // with its lead; only while there is one

    static inline Engine::Event<> pick; // a tap while he looks through a scope: it leaves the pick as it is

    // How far ahead of `target`, a point on a moving enemy, a shooter aims. The speed is in metres a second.
    static Engine::Vector3 GetOffset(const Actor& shooter, const Actor& enemy, const Actor::ActorTarget& target,
                                     float bulletSpeed);

    float targetUIScaleFactor = 0.1f;         // the marker's size, of the mean of the screen's sides
    Engine::Ref<Engine::CanvasRect> targetUI; // the marker, anchored in the middle of a canvas of pixels
    Engine::Ref<Engine::Image> head;          // its symbols for the part of the body
    Engine::Ref<Engine::Image> chest;
    Engine::Ref<Engine::Image> leg;
    Engine::Ref<Framework::Modules::ScreenQualityCamera> qualityCamera;
    float maxVelocityDistance = DefaultVelocityDistance; // metres from which a slow projectile gets a second's lead

    // The boot camp allows one after the other.
    bool explosiveEnable = true; // crates, barrels and all else that is on no side
    bool opponentEnable = true;  // the opposing commander

    void PickAhead(); // the enemy nearest to the middle of the view, if he can be fired at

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
