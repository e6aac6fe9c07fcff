// The five ways of looking at the range, all on one camera.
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

// What a stick or a gesture means depends on the view, so it is here that they become the soldier's way and aim.
class Cameras : public Engine::Component {
public:
    static Cameras& Make(Shooter& shooter);

    View view() const { return view_; }
    void Choose(View view);
    void LookFromAbove() { Choose(View::Isometric); } // also by name
    void Release();                                   // nothing moves the camera until a view is chosen

    // From behind him the stick's sides turn him, so that one pointer gets him everywhere; else he runs along the
    // screen.
    void Steer(const Engine::Vector2& stick);
    void Drag(const Engine::Vector2& pixels); // turns his aim away from what he has picked; or the orbit
    void Twist(float degrees);                // turns the view
    void Zoom(float factor);                  // above 1: nearer
    void ToggleSights() { shoulder_->isAim = !shoulder_->isAim; }

    // In pixels of the screen, however many the scene is drawn with.
    Engine::Ray RayAt(const Engine::Vector2& point) const;
    std::optional<Engine::Vector2> ToScreen(const Engine::Vector3& point) const; // none behind the camera

    void Started() override { Choose(view_); }
    void FrameStep() override;
    const Engine::NameTable* names() const override;

private:
    // In the order of the views.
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
    float pitch_ = 4; // that the shoulder camera is heading for
};

// A wall for the camera, which keeps it on the side that the direction points to.
Framework::LimitPlane& MakeLimit(const Engine::Vector3& position, const Engine::Vector3& direction);
Framework::LimitPlane& MakeFloorLimit();

} // namespace Olvex::Content::Range
