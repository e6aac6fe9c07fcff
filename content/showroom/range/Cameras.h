// The range's camera, with five ways of following the soldier.
#pragma once

#include "content/showroom/range/Shooter.h"
#include "engine/picture/Camera.h"
#include "framework/gameplay/cameras/CameraTarget.h"
#include "framework/gameplay/cameras/FollowCamera.h"
#include "framework/gameplay/cameras/IsoCamera.h"
#include "framework/gameplay/cameras/IsometricCamera.h"
#include "framework/gameplay/cameras/LimitPlane.h"
#include "framework/gameplay/cameras/OrbitCamera.h"
#include "framework/gameplay/cameras/TPSCamera.h"

namespace Olvex::Content::Range {

enum class View { Shoulder, Follow, Orbit, Iso, Isometric };
inline constexpr const char* ViewNames[] = {"Shoulder", "Follow", "Orbit", "Iso", "Isometric"};

// Turns the player's stick and gestures into the soldier's movement and aim, since their meaning depends on the view.
class Cameras : public Engine::Component {
public:
    static Cameras& Make(Shooter& shooter);

    View view() const { return view_; }
    void Choose(View view);
    void LookFromAbove() { Choose(View::Isometric); } // a trigger calls it by name
    void Release();                                   // stops all following until a view is chosen

    // In the views from behind, pushing the stick sideways turns the soldier, so that one finger is enough to get
    // anywhere; while a target is picked, he circles it instead. In the other views he runs in the stick's direction on
    // the screen.
    void Steer(const Engine::Vector2& stick);
    // Turns the soldier and drops his picked target. In the Orbit view it only moves the camera.
    void Drag(const Engine::Vector2& pixels);
    void Twist(float degrees); // turns the view around the soldier
    void Zoom(float factor);   // above 1: closer
    void ToggleSights() { shoulder_->isAim = !shoulder_->isAim; }

    // Points are in pixels of the screen, whatever resolution the scene is drawn in.
    Engine::Ray RayAt(const Engine::Vector2& point) const;
    std::optional<Engine::Vector2> ToScreen(const Engine::Vector3& point) const; // none if behind the camera

    void Started() override { Choose(view_); }
    void FrameStep() override;
    const Engine::NameTable* names() const override;

private:
    // In the order of View.
    std::array<Component*, 5> steerers() const { return {&*shoulder_, &*follow_, &*orbit_, &*iso_, &*isometric_}; }
    bool isBehind() const { return view_ == View::Shoulder || view_ == View::Follow; }
    void Turn(float degrees) const { shooter_->place().Turn({0, degrees, 0}); }
    void TurnTowards(const Engine::Vector3& direction) const;
    void Track(const Engine::Vector3& point);
    Engine::Vector3 PointAhead() const;

    Engine::Ref<Shooter> shooter_;
    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Framework::CameraTarget> middle_;
    Engine::Ref<Framework::TPSCamera> shoulder_;
    Engine::Ref<Framework::FollowCamera> follow_;
    Engine::Ref<Framework::OrbitCamera> orbit_;
    Engine::Ref<Framework::IsoCamera> iso_;
    Engine::Ref<Framework::IsometricCamera> isometric_;
    View view_ = View::Shoulder;
    float pitch_ = 4; // the shoulder camera's goal, in degrees
};

// Adds a plane that the camera can't cross. The camera stays on the side to which the direction points.
Framework::LimitPlane& MakeLimit(const Engine::Vector3& position, const Engine::Vector3& direction);
Framework::LimitPlane& MakeFloorLimit();

} // namespace Olvex::Content::Range
