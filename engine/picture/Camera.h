// Looks at the scene, along the z axis of its object.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"
#include "engine/picture/Frustum.h"
#include "engine/picture/materials/RenderTarget.h"

namespace Engine {

// Points on the screen are in pixels from the bottom left of the screen, or of the camera's target. Their z is the
// distance in front of the camera; behind it, it is below 0 and the point lies mirrored about the centre.
class Camera : public Component {
public:
    // What lies behind everything that it draws.
    enum class Clearing : uint8_t { Sky, Color, Depth, Nothing }; // Depth: what was drawn before

    float fieldOfView = 60; // degrees from bottom to top
    float near = 0.3f;
    float far = 1000;
    bool orthographic = false;
    float orthographicSize = 5; // half the height that it sees
    Rect area{0, 0, 1, 1};      // the part of the screen or target that it fills
    Clearing clearing = Clearing::Sky;
    Color background{0.2f, 0.3f, 0.5f};
    Ref<Texture> backdrop;             // before that and behind all else, as large as it fits; may be none
    LayerMask layers = LayerMask::All; // that it sees
    float depth = 0;                   // those with lower values draw first
    Ref<RenderTarget> target;

    static constexpr const char* MainTag = "MainCamera";
    static Camera* Main();                    // the first one that runs on an object with this tag, or none
    static const std::vector<Camera*>& all(); // those that run, in the order in which they began

    Rect pixels() const;                               // the part of the screen or target that it fills
    float aspect() const;                              // width over height: of that part, unless it is set
    void setAspect(float aspect) { aspect_ = aspect; } // 0: that part's again

    Vector3 ToScreen(const Vector3& point) const;
    Vector3 ToViewport(const Vector3& point) const; // 0..1 across the part that it fills
    Vector3 FromScreen(const Vector3& point) const; // with its distance in front of the camera as z
    Ray ScreenRay(const Vector2& point) const;      // from the near plane

    Matrix4 view() const;       // from the world to the camera
    Matrix4 projection() const; // and into -1..1
    Frustum frustum() const { return Frustum(projection() * view()); }

    void Draw(); // at once, also when it is switched off

    void Enabled() override;
    void Disabled() override;
    const NameTable* names() const override;

private:
    Vector2 HalfSizeAt(float distance) const;

    float aspect_ = 0;
};

} // namespace Engine
