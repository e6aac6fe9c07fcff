/*
 * Draws the running cameras in order of depth, then tells the objects whose visibility has
 * changed. For each camera, Draw refreshes outdated bounds, collects the renderers in view and
 * passes them to the painter. The renderers' cached values are in entries_, and each renderer
 * remembers its position there, so that it is found without a search. Renderers that are removed
 * while visible wait in left_ until the end of the frame, when their objects can be told.
 */
#include "engine/picture/DrawingStage.h"

#include "engine/objects/TellComponents.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/ImageEffect.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Painter.h"
#include "engine/picture/renderers/Renderer.h"

namespace Engine {

DrawingStage& DrawingStage::Current() {
    static DrawingStage* stage = [] {
        // Inside the initializer of the static, so the stage is registered just once, on first
        // use.
        World::Current().SetStage(Stage::Drawing, &DrawingStage::Run);
        return new DrawingStage; // never deleted: static objects may still use it after main
    }();
    return *stage;
}

void DrawingStage::Add(Camera& camera) { cameras_.push_back(&camera); }
void DrawingStage::Remove(Camera& camera) { std::erase(cameras_, &camera); }

void DrawingStage::Add(Renderer& renderer) {
    Entry entry;
    entry.renderer = &renderer;
    entry.place = &renderer.place();
    entry.flows = renderer.flows();
    // Starts from what the object last heard, so a renderer that was disabled and enabled again
    // between frames isn't announced twice.
    entry.told = *renderer.seen_;
    entries_.push_back(entry);
    // The position plus one, since 0 means that the renderer isn't listed.
    renderer.placeInStage_ = entries_.size();
}

void DrawingStage::Remove(Renderer& renderer) {
    const size_t place = *renderer.placeInStage_;
    if (!place) return;
    if (*renderer.seen_) left_.push_back(&renderer);
    // The last entry fills the gap: removing place 2 of 5 moves entry 5 to place 2. If the
    // renderer is itself the last, the next line writes its old place again, so it must be reset
    // to 0 after that.
    entries_[place - 1] = entries_.back();
    entries_[place - 1].renderer->placeInStage_ = place;
    entries_.pop_back();
    renderer.placeInStage_ = size_t{0};
}

void DrawingStage::TouchBounds(Renderer& renderer) {
    // 0 stands for not measured, so the next MeasureBounds measures again.
    if (*renderer.placeInStage_) entries_[*renderer.placeInStage_ - 1].placeVersion = 0;
}

void DrawingStage::Run() { Current().RunFrame(); }

void DrawingStage::RunFrame() {
    for (Entry& entry : entries_) entry.seen = false;
    // A copy, because components called while drawing may enable or disable cameras and so change
    // cameras_.
    order_ = cameras_;
    for (auto next = order_.begin(); next != order_.end(); ++next) {
        const auto later = [](const Camera* a, const Camera* b) { return a->depth < b->depth; };
        // An insertion sort: each camera moves behind those before it with the same or a lower
        // depth. Depths of 1, 0, 1 become 0, 1, 1, and equal ones stay in the order of enabling.
        std::rotate(std::upper_bound(order_.begin(), next, *next, later), next, next + 1);
    }
    for (Camera* camera : order_) {
        if (camera->running()) Draw(*camera);
    }
    if (Painter* painter = Painter::current()) painter->Finish();
    TellObjects();
}

void DrawingStage::Draw(Camera& camera) {
    const auto tellCamera = [&](void (Component::*step)(Camera&)) {
        TellComponents(camera.object(), "drawing", Listeners::Running, [&](Component& to) { (to.*step)(camera); });
    };
    tellCamera(&Component::BeforeDrawing);
    // Comes after BeforeDrawing, so that whatever the components move there is measured in its new
    // place.
    MeasureBounds();
    Look(camera);
    effects_.clear();
    TellComponents<ImageEffect>(camera.object(), "image effect", Listeners::Running, [&](ImageEffect& effect) {
        if (const Ref<Material> material = effect.ImageMaterial()) effects_.push_back(material.get());
    });
    if (Painter* painter = Painter::current()) {
        // Relies on the order of the enumeration: Sky and Color come first, and Depth and Nothing
        // keep the colours.
        painter->Draw(camera, seen_, effects_);
    } else if (camera.target && camera.clearing <= Camera::Clearing::Color) {
        camera.target->Clear(camera.background);
    }
    tellCamera(&Component::AfterDrawing);
}

void DrawingStage::MeasureBounds() {
    const bool meshesChanged = meshChanges_ != Mesh::boundsChanges();
    meshChanges_ = Mesh::boundsChanges();
    for (Entry& entry : entries_) {
        const uint32_t placeVersion = entry.place->version();
        // The bounds are kept unless the place has changed, the renderer flows, or its shape has a
        // new version. Shape versions are compared only after some mesh's bounds have changed,
        // which spares the call in most frames.
        if (placeVersion == entry.placeVersion && !entry.flows &&
            !(meshesChanged && entry.renderer->shapeVersion() != entry.shapeVersion)) {
            continue;
        }
        const std::optional<Box> bounds = entry.renderer->bounds();
        entry.exists = bounds.has_value();
        entry.bounds = bounds.value_or(Box());
        entry.placeVersion = placeVersion;
        entry.shapeVersion = entry.renderer->shapeVersion();
    }
}

void DrawingStage::Look(const Camera& camera) {
    const Frustum frustum = camera.frustum();
    seen_.clear();
    for (Entry& entry : entries_) {
        if (!entry.exists || !frustum.Touches(entry.bounds)) continue;
        if (!camera.layers.Has(entry.place->object().layer())) continue;
        // Adds up over all cameras of the frame, while seen_ holds one camera's view. RunFrame
        // clears the flag, so a camera drawn between frames has no effect on visibility.
        entry.seen = true;
        seen_.push_back(entry.renderer);
    }
}

void DrawingStage::FindShadowCasters(const Frustum& within, LayerMask layers, std::vector<const Renderer*>& still,
                                     std::vector<const Renderer*>& moving) const {
    // Doesn't ask whether a camera sees the renderer, since things outside the view can cast
    // shadows into it. The bounds are those of the last MeasureBounds.
    still.clear();
    moving.clear();
    for (const Entry& entry : entries_) {
        const Renderer::Shadow shadow = entry.renderer->shadow;
        if (shadow == Renderer::Shadow::None || !entry.exists || !within.Touches(entry.bounds)) continue;
        if (!layers.Has(entry.place->object().layer())) continue;
        (shadow == Renderer::Shadow::Still ? still : moving).push_back(entry.renderer);
    }
}

// Collects the changes before telling anybody, since those who are told may add and remove renderers.
void DrawingStage::TellObjects() {
    changed_.clear();
    for (Entry& entry : entries_) {
        if (entry.seen == entry.told) continue;
        entry.told = entry.seen;
        changed_.push_back(entry.renderer);
    }
    for (const Ref<Renderer>& each : changed_) {
        // An earlier listener may have destroyed or disabled this renderer. If it was disabled
        // while seen_ was true, Remove has put it into left_.
        if (each && each->running()) Tell(*each, !*each->seen_);
    }
    // Emptying left_ first lets listeners in the loop below disable more renderers without
    // disturbing it; those wait for the next frame.
    changed_.swap(left_);
    left_.clear();
    // A renderer that runs again has an entry once more, and the loop over entries_ takes care of
    // it.
    for (const Ref<Renderer>& each : changed_) {
        // An inactive object is told in the first frame after it is active again.
        if (each && !each->running() && *each->seen_ && each->object().activeInTree()) Tell(*each, false);
    }
}

void DrawingStage::Tell(Renderer& renderer, bool seen) {
    // Stored before the calls, so that a listener that disables the renderer makes Remove act on
    // the new state.
    renderer.seen_ = seen;
    TellComponents(renderer.object(), "visibility", Listeners::All,
                   [=](Component& to) { seen ? to.BecameVisible() : to.BecameInvisible(); });
}

} // namespace Engine
