// A camera: draws the scene as seen along the z axis of its object.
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
// distance in front of the camera. For a point behind the camera z is negative, and x and y are mirrored.
class Camera : public Component {
public:
    // What fills the picture before the camera draws into it.
    enum class Clearing : uint8_t { Sky, Color, Depth, Nothing }; // Depth: keeps the earlier cameras' colours

    float fieldOfView = 60; // degrees from bottom to top
    float near = 0.3f;
    float far = 1000;
    bool orthographic = false;
    float orthographicSize = 5; // half the height of the visible area
    Rect area{0, 0, 1, 1};      // the part of the screen or target to draw into, 0..1
    Rect focus{0, 0, 1, 1};     // the part of this area that has the given field of view; around it one sees more
    Clearing clearing = Clearing::Sky;
    Color background{0.2f, 0.3f, 0.5f};
    Ref<Texture> backdrop;             // drawn over the background and behind all else, as large as it fits
    LayerMask layers = LayerMask::All; // of the objects that the camera draws
    float depth = 0;                   // cameras with lower values draw first
    Ref<RenderTarget> target;

    static constexpr const char* MainTag = "MainCamera";
    static Camera* Main();                    // the first running camera on an object with this tag, or none
    static const std::vector<Camera*>& all(); // the running ones, in the order in which they were enabled

    Rect pixels() const;                               // `area` in pixels of the screen or target
    float aspect() const;                              // width over height of `pixels`, unless another was set
    void setAspect(float aspect) { aspect_ = aspect; } // 0: that of `pixels` again

    Vector3 ToScreen(const Vector3& point) const;
    Vector3 ToViewport(const Vector3& point) const; // 0..1 across the camera's area
    Vector3 FromScreen(const Vector3& point) const; // point.z: the distance in front of the camera
    Ray ScreenRay(const Vector2& point) const;      // begins on the near plane

    Matrix4 view() const;       // from world space to camera space
    Matrix4 projection() const; // from camera space to -1..1 on each axis
    Frustum frustum() const { return Frustum(projection() * view()); }

    void Draw(); // at once, even while the camera is disabled

    void Enabled() override;
    void Disabled() override;
    const NameTable* names() const override;

private:
    Vector2 HalfSizeAt(float distance) const; // of what the focus shows

    float aspect_ = 0;
};

} // namespace Engine
