/*
 * Turns queued requests into icon textures, one model at a time. FrameStep delivers finished
 * requests and starts the next one, whose routine lets the handler create and pose a model,
 * photographs it over one or two backgrounds and removes it. The pixels are then given their
 * transparency, on a worker thread if maxThread allows it, and a later FrameStep hands over the
 * texture. A request stays in the queue until its delivery, and its two flags tell the stages
 * apart: waiting, processing and finished.
 */
#include "framework/presentation/modules/RealtimeIconMaker.h"

#include <atomic>
#include <future>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/materials/RenderTarget.h"
#include "engine/storage/Assets.h"
#include "framework/core/values/ColorUtil.h"
#include "framework/presentation/modules/FramePerSecond.h"

using namespace Engine;

namespace Olvex::Framework::Modules {

namespace {

// While this object exists, only the lights of one object are on.
class IconLighting {
public:
    // Keeps its own list of the lights, so that the destructor switches the same ones back on,
    // even if drawing throws.
    explicit IconLighting(const Ref<Object>& lighting)
        : lighting_(lighting), others_(Light::all().begin(), Light::all().end()) {
        Switch(true);
    }
    IconLighting(const IconLighting&) = delete;
    ~IconLighting() { Switch(false); }

private:
    void Switch(bool on) {
        for (const Ref<Light>& light : others_) {
            if (light) light->setEnabled(!on);
        }
        if (lighting_) lighting_->setActive(on);
    }

    Ref<Object> lighting_;
    std::vector<Ref<Light>> others_;
};

// Calculates colour and opacity from pictures before black and white. The more transparent a pixel, the more they
// differ.
Color Unmixed(const Color& onBlack, const Color& onWhite) {
    // A pixel of colour c and opacity a gives c * a on black and c * a + 1 - a on white, so the
    // difference reveals a. Half transparent full red gives 0.5 and 1, hence an alpha of 0.5, and
    // 0.5 / 0.5 restores the red of 1.
    const float alpha = onBlack.r - onWhite.r + 1;
    return alpha == 0 ? Color::Clear : Color(onBlack.r / alpha, onBlack.g / alpha, onBlack.b / alpha, alpha);
}

} // namespace

// ---- RealtimeIconTarget ----

void RealtimeIconTarget::LookAt(const Place& root, Place& camera, const Vector3& target, const Vector3& rotation,
                                const Vector3& offset, float distance) {
    // The distance and the offset both follow the turned axes. Without any rotation or offset, a
    // distance of 1 puts the camera at the target's position plus (0, 0, -1).
    const Quaternion turn = root.rotation() * Quaternion::Euler(rotation);
    camera.setPosition(target + turn * Vector3(0, 0, -distance) + turn * offset);
    camera.setRotation(turn);
}

void RealtimeIconTarget::LookAtMe(Place& camera) const {
    if (target) LookAt(place(), camera, target->place().position(), rotation, offset, distance);
}

// ---- A request ----

struct RealtimeIconMaker::IconParameters {
    int width = 0;
    int height = 0;
    Ref<RealtimeIconHandler> handler;
    std::vector<ByteColor> mainOrBlackColors; // finally contains the icon's colours
    std::vector<ByteColor> whiteColors;
    bool processing = false;
    std::atomic<bool> finished = false; // while false, the worker thread may use the colours
    std::future<void> worker;           // the last member, so that it is destroyed first, which waits for the thread

    // Works in place. White colours, if present, must have as many pixels as the black ones.
    // Without them, pixels close to the background colour become clear. A failed request has no
    // pixels, so that it only becomes finished.
    void ProcessColors(const Color& backColor) {
        for (size_t i = 0; i < mainOrBlackColors.size(); ++i) {
            const Color color(mainOrBlackColors[i]);
            if (!whiteColors.empty()) {
                mainOrBlackColors[i] = ByteColor(Unmixed(color, Color(whiteColors[i])));
            } else if (ColorUtil::ApproximatelyRGB(color, backColor)) {
                mainOrBlackColors[i] = ByteColor(Color::Clear);
            }
        }
        // Must stay last, since Deliver may use the colours on the main thread as soon as it reads
        // true.
        finished = true;
    }

    void Execute() const {
        if (!handler) return;
        // No pixels means that there was no model or that the photographing threw.
        if (mainOrBlackColors.empty()) return handler->NoIcon();
        const Ref<Texture> icon = Assets::Create<Texture>(width, height);
        icon->repeats = false;
        icon->SetPixels(mainOrBlackColors);
        handler->SetIcon(icon);
    }

    void DropColors() {
        mainOrBlackColors.clear();
        whiteColors.clear();
    }
};

// ---- The queue ----

void RealtimeIconMaker::Add(int width, int height, RealtimeIconHandler& handler) {
    IconParameters& request = *icons_->emplace_back(std::make_shared<IconParameters>());
    request.width = width;
    request.height = height;
    request.handler = &handler;
}

void RealtimeIconMaker::Remove(const RealtimeIconHandler& handler) {
    // A request that is being rendered may be removed too. The routine holds a share of it and
    // still removes the model, but nothing is delivered, as Deliver looks only in the queue.
    const auto found = std::ranges::find_if(*icons_, [&](const Request& each) { return each->handler == &handler; });
    if (found != icons_->end()) icons_->erase(found);
}

void RealtimeIconMaker::Created() {
    camera_ = &object().Need<Camera>();
    // The camera draws only when Capture calls Draw, not in every frame.
    camera_->setEnabled(false);
    if (camera_->clearing != Camera::Clearing::Color) {
        Log::Warning("the camera of an icon maker must clear to a solid colour", this);
    }
    if (lighting) lighting->setActive(false);
    fps_ = &object().Need<FramePerSecond>();
}

void RealtimeIconMaker::FrameStep() {
    if (icons_->empty()) return;
    Deliver();
    // The delay counts down only while there is room. A delay of 12 skips 12 frames, and the 13th
    // starts an icon.
    if (!hasRoom() || --frameDelay_ >= 0) return;
    // The countdown has left -1 here, and BeginNext sets a new delay only if it finds a request.
    frameDelay_ = 0;
    BeginNext();
}

// Resets the request in progress, which starts again when the maker is enabled.
void RealtimeIconMaker::Disabled() {
    // A copy of the pointer, because EndRendering clears rendering_ while the request is still
    // needed below.
    const Request request = *rendering_;
    if (!request) return;
    // The routine must stop first, or it could go on with a model that EndRendering has removed.
    StopRoutines();
    EndRendering();
    // The black picture may already exist without the white one.
    request->DropColors();
    request->processing = false;
}

void RealtimeIconMaker::Destroyed() { UnloadSurfaces(); }

// Searches again after each icon, since handlers may add and remove requests.
void RealtimeIconMaker::Deliver() {
    for (;;) {
        const auto found = std::ranges::find_if(*icons_, [](const Request& each) { return each->finished.load(); });
        if (found == icons_->end()) return;
        const Request request = *found;
        // Taken out before the handler runs, so that the handler can change the queue and no icon
        // is delivered twice. The local share keeps the request alive.
        icons_->erase(found);
        Log::Contain("the delivery of an icon", this, [&] { request->Execute(); });
    }
}

// There is only one model at a time, as others would appear in its icon.
bool RealtimeIconMaker::hasRoom() const {
    const auto underWay = std::ranges::count_if(*icons_, [](const Request& each) { return each->processing; });
    // Requests in the hands of worker threads count as under way. With a maxThread of 3, two of
    // them leave room for a third, provided that no model is being photographed.
    return !*rendering_ && underWay < std::max(maxThread, 1);
}

void RealtimeIconMaker::BeginNext() {
    // Drops requests whose handler is gone. If a worker still processes one, destroying its future
    // waits for that thread.
    std::erase_if(*icons_, [](const Request& each) { return !each->handler; });
    const auto next = std::ranges::find_if(*icons_, [](const Request& each) { return !each->processing; });
    if (next == icons_->end()) return;
    Start(Render(*next));
    // At a wanted rate of 20 and a measured 14, the pause is 2 * 6 = 12 frames. At 20 or more
    // there is none.
    frameDelay_ = 2 * std::max(0, frameRate - fps_->fps());
}

// ---- One icon ----

Routine RealtimeIconMaker::Render(Request request) {
    rendering_ = request;
    request->processing = true;
    try {
        co_await Photograph(request);
    } catch (const std::exception& error) {
        if (request->handler) Log::Exception(error, "the making of an icon", this);
        // Without colours, Execute reports NoIcon instead of delivering half a result.
        request->DropColors();
    }
    // Reached after success and failure alike, so that the model goes before the next one comes.
    // The pixels are copies and don't need it.
    EndRendering();

    // The plain pointer stays valid, because the request owns the future, whose destructor waits
    // for the thread. The background colour is copied, so that the thread doesn't read the
    // component.
    const auto process = [job = request.get(), key = backColor] { job->ProcessColors(key); };
    if (maxThread < 1) {
        process();
    } else {
        request->worker = std::async(std::launch::async, process);
    }
}

Routine RealtimeIconMaker::Photograph(Request request) {
    // The model is created at the maker's own position, to which Capture returns after each
    // picture.
    const Ref<RealtimeIconTarget> target = request->handler->CreateObject(place().position());
    co_await NextFrame();
    if (!target) co_return;
    request->handler->SetPose();
    co_await NextFrame();

    const bool twice = request->handler->accurateTransparency();
    request->mainOrBlackColors = Capture(*request, *target, twice ? Color::Black : backColor);
    // The white colours stay empty, which tells ProcessColors to compare with the background
    // colour instead.
    if (!twice) co_return;
    co_await NextFrame();
    request->whiteColors = Capture(*request, *target, Color::White);
}

void RealtimeIconMaker::EndRendering() {
    // Needs a request in rendering_. Render sets it beforehand, and Disabled checks it.
    const Ref<RealtimeIconHandler> handler = std::exchange(*rendering_, nullptr)->handler;
    if (handler) Log::Contain("the removal of an icon's model", this, [&] { handler->DestroyObject(); });
}

std::vector<ByteColor> RealtimeIconMaker::Capture(const IconParameters& request, const RealtimeIconTarget& target,
                                                  const Color& background) {
    MakeSurfaces(request.width, request.height);
    camera_->clearing = Camera::Clearing::Color;
    camera_->background = background;
    camera_->fieldOfView = target.fieldOfView;
    camera_->orthographic = target.orthographic;
    camera_->orthographicSize = target.orthographicSize;
    // The far plane lies as far behind the target as the camera stands before it, for instance at
    // 2 for a distance of 1.
    camera_->far = 2 * target.distance;
    camera_->target = renderTexture_;

    const IconLighting lit(lighting);
    const Vector3 stand = place().position(); // the place for models, which must not move with the camera
    target.LookAtMe(place());
    camera_->Draw();
    place().setPosition(stand);
    camera_->target = nullptr;
    texture_->Capture(*renderTexture_);
    // Returns a copy, since the next picture overwrites the texture.
    return {texture_->pixels().begin(), texture_->pixels().end()};
}

void RealtimeIconMaker::MakeSurfaces(int width, int height) {
    // Checking one of the two is enough, as they are created and unloaded together.
    if (texture_ && texture_->width() == width && texture_->height() == height) return;
    UnloadSurfaces();
    renderTexture_ = Assets::Create<RenderTarget>(width, height);
    texture_ = Assets::Create<Texture>(width, height, PixelFormat::Rgb888);
}

void RealtimeIconMaker::UnloadSurfaces() {
    Assets::Unload(renderTexture_);
    Assets::Unload(texture_);
}

} // namespace Olvex::Framework::Modules
