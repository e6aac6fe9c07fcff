#include "engine/drawing/CanvasReader.h"

#include "engine/canvas/Canvas.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

namespace Engine {

namespace {

bool LiesOverEverything(const Canvas& canvas) {
    return canvas.mode == Canvas::Mode::Overlay || (canvas.mode == Canvas::Mode::Camera && !canvas.camera);
}

bool IsSeenThrough(const Canvas& canvas, const Camera& camera) {
    return !LiesOverEverything(canvas) && (canvas.mode == Canvas::Mode::World || canvas.camera == &camera) &&
           camera.layers.Has(canvas.object().layer());
}

Rect BoundsOf(const CanvasPicture& picture, const CanvasPicture::Part& part) {
    constexpr float everywhere = 1e9f;
    Vector2 min(everywhere, everywhere);
    Vector2 max = -min;
    for (size_t i = part.begin; i < part.end; ++i) {
        const Vector3& position = picture.vertices[i].position;
        if (position.z != 0) return {-everywhere, -everywhere, 2 * everywhere, 2 * everywhere}; // as one looks at it
        min = Vector2::Min(min, position.xy());
        max = Vector2::Max(max, position.xy());
    }
    return Rect::FromCorners(min, max);
}

} // namespace

void CanvasReader::PrepareThrough(const Camera& camera) {
    for (Canvas* canvas : Canvas::all()) {
        if (IsSeenThrough(*canvas, camera)) canvas->picture();
    }
}

void CanvasReader::PrepareOverlays() {
    for (Canvas* canvas : Canvas::all()) {
        if (LiesOverEverything(*canvas)) canvas->picture();
    }
}

void CanvasReader::ReadThrough(const Camera& camera, DrawList& into) {
    for (Canvas* canvas : Canvas::all()) {
        if (!IsSeenThrough(*canvas, camera)) continue;
        const Vector3 away = canvas->place().position() - camera.place().position();
        Read(*canvas, Vector3::Dot(away, camera.place().forward()), into);
    }
}

void CanvasReader::ReadOverlays(DrawList& into) {
    std::erase_if(sorted_, [](const auto& each) { return !each.second.canvas; });
    for (Canvas* canvas : Canvas::all()) {
        if (LiesOverEverything(*canvas)) Read(*canvas, 0, into);
    }
    const CanvasPicture& developers = DeveloperScreen::picture();
    const DrawList::Item item{.kind = DrawList::Kind::Canvas, .order = std::numeric_limits<int>::max()};
    for (const CanvasPicture::Part& part : developers.parts) Add(developers, part, item, Matrix4::Identity, into);
}

void CanvasReader::Read(Canvas& canvas, float distance, DrawList& into) {
    const CanvasPicture& picture = canvas.picture();
    Sorted& sorted = sorted_[canvas.id()];
    if (!sorted.canvas || sorted.version != picture.version) {
        sorted.canvas = &canvas;
        sorted.version = picture.version;
        Sort(picture, sorted);
    }
    const DrawList::Item item{.kind = DrawList::Kind::Canvas, .order = canvas.order, .distance = distance};
    for (const size_t at : sorted.order) Add(picture, picture.parts[at], item, canvas.place().toWorld(), into);
}

void CanvasReader::Add(const CanvasPicture& picture, const CanvasPicture::Part& part, DrawList::Item item,
                       const Matrix4& toWorld, DrawList& into) const {
    item.material = part.material ? part.material.get() : &material_;
    item.texture = part.texture.get();
    item.clip = part.clip;
    into.Add(item, std::span(picture.vertices).subspan(part.begin, part.end - part.begin), toWorld);
}

// Each part moves back to the first one like it that it reaches without passing one that it overlaps: as far back as
// it can, so that what lies on it finds its like too.
void CanvasReader::Sort(const CanvasPicture& picture, Sorted& into) {
    into.order.clear();
    into.bounds.clear();
    for (size_t at = 0; at < picture.parts.size(); ++at) {
        const CanvasPicture::Part& part = picture.parts[at];
        const Rect& bounds = into.bounds.emplace_back(BoundsOf(picture, part));
        size_t place = into.order.size();
        for (size_t i = place; i-- > 0;) {
            const CanvasPicture::Part& other = picture.parts[into.order[i]];
            if (other.texture == part.texture && other.material == part.material && other.clip == part.clip) {
                place = i + 1;
            }
            if (into.bounds[into.order[i]].Overlaps(bounds)) break;
        }
        into.order.insert(into.order.begin() + static_cast<std::ptrdiff_t>(place), at);
    }
}

} // namespace Engine
