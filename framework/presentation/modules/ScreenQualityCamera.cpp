/*
 * Lowers the resolution of the scene to the chosen quality, by a smaller render target or else by
 * a smaller screen size. FrameStep compares the wanted state with the applied one and marks a
 * rebuild, which waits while the screen is touched unless apply_ is set. Rebuild first undoes the
 * previous reduction, then chooses a size and sets up one of the two ways. Destroyed undoes both.
 */
#include "framework/presentation/modules/ScreenQualityCamera.h"

#include "engine/input/Input.h"
#include "engine/math/Round.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/RenderTarget.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework::Modules {

using Engine::Camera;
using Engine::Display;
using Engine::PixelFormat;
using Engine::RenderTarget;
using Engine::Vector2;

namespace {

constexpr float BestQuality = 0.98f; // from this value on, quality counts as the best
constexpr int SmallestSide = 256;
constexpr int DepthBits = 24;

PixelFormat ChooseFormat() {
    using enum PixelFormat;
    // The order is the preference: the first supported format wins.
    for (const PixelFormat format : {Rgba8888, Rgb565, HalfFloats, Rgba4444}) {
        if (RenderTarget::Supports(format)) return format;
    }
    return Rgb565;
}

bool IsScreenTouched() {
    return !Engine::Input::touches().empty() || Engine::Input::IsHeld(Engine::KeyCode::MouseLeft);
}

Vector2 SizeOf(int width, int height) { return {static_cast<float>(width), static_cast<float>(height)}; }

} // namespace

ScreenQualityCamera* ScreenQualityCamera::instance() { return SceneSingleton<ScreenQualityCamera>::instance(); }

void ScreenQualityCamera::Created() {
    // An object that fails to claim the place gets no myCamera_, which makes its FrameStep return
    // at once.
    if (!SceneSingleton<ScreenQualityCamera>::Claim(*this)) return;
    DynamicBehaviour::Created();
    // Remembered before any reduction by this object, since RestoreScreen returns to this size.
    width_ = defaultScreenWidth_ = Display::width();
    height_ = defaultScreenHeight_ = Display::height();
    if (!plane) throw Engine::ArgumentError("you must specify a valid plane infront of ScreenQualityCamera");
    if (!plane->object().IsBelow(object()) || &plane->object() == &object()) {
        throw Engine::InvalidOperation("plane must be child of ScreenQualityCamera (and very close to it)");
    }
    myCamera_ = &object().Need<Camera>();
    format_ = ChooseFormat();
}

// Not in Created, since there is no main camera before all objects of the scene are created.
void ScreenQualityCamera::Started() {
    if (!sceneCamera) sceneCamera = Camera::Main();
}

// Apply only lifts the wait for the end of a touch. Whether anything is rebuilt is decided in
// FrameStep, which compares the qualities.
void ScreenQualityCamera::HookEvents() { Settings::qualityChanged().Add(this, &ScreenQualityCamera::Apply); }

void ScreenQualityCamera::Destroyed() {
    ReleaseTarget();
    RestoreScreen();
    DynamicBehaviour::Destroyed();
}

void ScreenQualityCamera::setSupportsRenderTarget(bool supports) {
    // Setting the same value again causes no rebuild.
    if (std::exchange(supportsRenderTarget_, supports) != supports) rebuild_ = true;
}

Vector2 ScreenQualityCamera::ToScreenSpace(const Vector2& point) const {
    // With a texture of 960 x 540 for an area of 1920 x 1080, the point (960, 540) becomes (480,
    // 270). ToCameraSpace is the inverse.
    return MathHelper::Divide(Vector2::Scale(point, SizeOf(width_, height_)), Display::area().size());
}

Vector2 ScreenQualityCamera::ToCameraSpace(const Vector2& point) const {
    return MathHelper::Divide(Vector2::Scale(point, Display::area().size()), SizeOf(width_, height_));
}

void ScreenQualityCamera::FrameStep() {
    if (!myCamera_) return;
    if (screenSize_.IsChanged() && plane) {
        rebuild_ = apply_ = true;
        ReleaseTarget(); // otherwise the scene's camera would keep the old screen's aspect ratio
        FitPlane();
    }
    const float quality = WantedQuality();
    // An exact comparison works here, because quality_ holds the very value that an earlier call
    // returned. A replaced scene camera also needs a rebuild, as the target is set on the camera
    // itself.
    if (quality != quality_ || (supportsRenderTarget_ && !target_) ||
        (sceneCamera && sceneCamera != lastSceneCamera_)) {
        rebuild_ = true;
    }
    if (rebuild_ && (apply_ || (autoApply && !IsScreenTouched()))) Rebuild(quality);
    // A target can exist without its surface. It is then created again and assigned to the camera
    // anew.
    if (target_ && !target_->created()) {
        target_->Create();
        if (lastSceneCamera_) lastSceneCamera_->target = target_;
    }
}

float ScreenQualityCamera::WantedQuality() {
    Global* global = Global::instance();
    // Without global settings the last applied quality stays, so that quality alone causes no
    // rebuild.
    if (!global) return quality_;
    qualityStep = std::clamp(qualityStep, 0.1f, 0.5f);
    const float setting = global->settings().screenQuality();
    // A setting of 0.77 with a step of 0.1 gives 0.7. A setting of 0.3 with a step of 0.5 would
    // give 0 and is raised to 0.1.
    return std::clamp(setting - Engine::Math::Repeat(setting, qualityStep), 0.1f, 1.0f);
}

float ScreenQualityCamera::aspect() const {
    const Camera* main = Camera::Main();
    return (main ? main : myCamera_.get())->aspect();
}

// Scales the unit square to the view at planeDistance. In landscape the height follows from the
// width: a width of 1.6 at an aspect ratio of 1.6 gives a height of 1.
void ScreenQualityCamera::FitPlane() {
    const float width = MathHelper::FrustumWidthAtDistance(*myCamera_, planeDistance);
    const float height =
        aspect() > 1 ? width / aspect() : MathHelper::FrustumHeightAtDistance(*myCamera_, planeDistance);
    plane->place().setLocalPosition({0, 0, planeDistance});
    plane->place().setLocalScale({width, height, 1});
}

void ScreenQualityCamera::Rebuild(float quality) {
    rebuild_ = apply_ = false;
    quality_ = quality;
    // The release and RestoreScreen come before ChooseSize, which reads the display's size and
    // would otherwise reduce an already reduced one.
    ReleaseTarget();
    lastSceneCamera_ = sceneCamera;
    if (lastSceneCamera_) lastSceneCamera_->target = nullptr;
    RestoreScreen();

    if (quality >= BestQuality && ignoreBestQuality) {
        width_ = Display::width();
        height_ = Display::height();
    } else {
        ChooseSize(quality);
        // Without a scene camera nothing could draw into a texture, so the screen is reduced in
        // that case too.
        screenLowered_ = !supportsRenderTarget_ || !lastSceneCamera_;
        screenLowered_ ? Display::SetSize(width_, height_) : DrawIntoTarget();
    }
    // This camera only shows the texture. Without one, the scene's camera draws to the screen
    // itself.
    myCamera_->setEnabled(static_cast<bool>(target_));
    screenSize_.Reset();
}

void ScreenQualityCamera::ChooseSize(float quality) {
    const int largest = RenderTarget::largestSize();
    const auto shrink = [&](int side) {
        // The lower limit is applied last.
        return std::max(std::min(Engine::Round::Down(quality * static_cast<float>(side)), largest), SmallestSide);
    };
    const auto makeEven = [&](int side) { return std::min(side + side % 2, largest); };
    const int width = shrink(Display::width());
    // In landscape the height is derived from the width to keep the aspect ratio, so it may fall
    // below SmallestSide: 1280 x 800 at a quality of 0.25 gives 320 x 200.
    const int height =
        aspect() > 1 ? Engine::Round::Down(static_cast<float>(width) / aspect()) : shrink(Display::height());
    // Odd sides grow by one pixel, such as 683 to 684, but not beyond the largest size.
    width_ = makeEven(width);
    height_ = makeEven(height);
}

void ScreenQualityCamera::DrawIntoTarget() {
    // Needs lastSceneCamera_, which Rebuild has checked through screenLowered_.
    target_ = Engine::Assets::Create<RenderTarget>(width_, height_, DepthBits, format_);
    lastSceneCamera_->target = target_;
    lastSceneCamera_->setEnabled(true);
    if (plane) plane->OwnMaterial().setTexture(target_);
}

// Cameras that draw into the texture lose their target.
void ScreenQualityCamera::ReleaseTarget() { Engine::Assets::Unload(target_); }

// The quality refers to the full resolution, so that a reduction by an earlier call or scene must be undone first.
void ScreenQualityCamera::RestoreScreen() {
    // Clearing the flag in the same step makes a second call harmless, and a screen that this
    // object hasn't reduced is left alone.
    if (std::exchange(screenLowered_, false)) Display::SetSize(defaultScreenWidth_, defaultScreenHeight_);
}

} // namespace Olvex::Framework::Modules
