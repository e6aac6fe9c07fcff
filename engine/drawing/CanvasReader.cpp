/*
 * Passes the parts of canvas pictures to a DrawList, reordered so that parts with the same look
 * follow one another wherever overlaps allow it. Read keeps the order found for a canvas and lets
 * Compare and Sort work it out again only when the picture's version changes. The DrawList puts
 * items of equal order and distance in the order of adding, so the sequence chosen here survives
 * its sorting. The developer screen's parts skip the sorting and come last.
 */
#include "engine/drawing/CanvasReader.h"

#include "engine/canvas/Canvas.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

namespace Engine {

namespace {

// A canvas meant for a camera but without one counts as an overlay, so it is still drawn.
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
        // Flat bounds can't tell what a tilted part covers. Bounds this large overlap its
        // neighbours, so it keeps its place among them.
        if (position.z != 0) return {-everywhere, -everywhere, 2 * everywhere, 2 * everywhere}; // not flat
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
        // Measures depth along the view direction, not the straight distance: an offset of (3, 0,
        // 4) with forward (0, 0, 1) gives 4. The whole canvas shares this value.
        const Vector3 away = canvas->place().position() - camera.place().position();
        Read(*canvas, Vector3::Dot(away, camera.place().forward()), into);
    }
}

void CanvasReader::ReadOverlays(DrawList& into) {
    // Drops the orders kept for canvases that are gone, whose references have become empty.
    std::erase_if(sorted_, [](const auto& each) { return !each.second.canvas; });
    for (Canvas* canvas : Canvas::all()) {
        if (LiesOverEverything(*canvas)) Read(*canvas, 0, into);
    }
    const CanvasPicture& developers = DeveloperScreen::picture();
    // The highest possible order puts the developer screen in front. At a tie it still wins,
    // because it is added after the canvases.
    DrawList::Item item{.kind = DrawList::Kind::Canvas, .order = std::numeric_limits<int>::max()};
    for (const CanvasPicture::Part& part : developers.parts) {
        item.clip = part.clip;
        Add(developers, part, item, Matrix4::Identity, into);
    }
}

void CanvasReader::Read(Canvas& canvas, float distance, DrawList& into) {
    const CanvasPicture& picture = canvas.picture();
    Sorted& sorted = sorted_[canvas.id()];
    // A new entry has no canvas yet, which forces the first sorting even if the picture's version
    // happens to be 0.
    if (!sorted.canvas || sorted.version != picture.version) {
        sorted.canvas = &canvas;
        sorted.version = picture.version;
        Compare(picture, sorted.places);
        Sort(sorted.places, sorted.order);
    }
    DrawList::Item item{.kind = DrawList::Kind::Canvas, .order = canvas.order, .distance = distance};
    for (const size_t at : sorted.order) {
        // Takes the clip from the place, where Compare has removed it if it cuts nothing off. That
        // lets more parts join.
        item.clip = sorted.places[at].clip;
        Add(picture, picture.parts[at], item, canvas.place().toWorld(), into);
    }
}

void CanvasReader::Add(const CanvasPicture& picture, const CanvasPicture::Part& part, DrawList::Item item,
                       const Matrix4& toWorld, DrawList& into) const {
    // The list keeps bare pointers, so this reader and the part's material must outlive the
    // drawing.
    item.material = part.material ? part.material.get() : &material_;
    item.texture = part.texture.get();
    into.Add(item, std::span(picture.vertices).subspan(part.begin, part.end - part.begin), toWorld);
}

void CanvasReader::Compare(const CanvasPicture& picture, std::vector<Place>& into) {
    into.clear();
    const auto isLike = [&](const Place& a, const Place& b) {
        const CanvasPicture::Part& first = picture.parts[a.like];
        const CanvasPicture::Part& second = picture.parts[b.like];
        return first.texture == second.texture && first.material == second.material && a.clip == b.clip;
    };
    for (const CanvasPicture::Part& part : picture.parts) {
        // Begins with its own index, which isLike needs to find this part in the picture.
        Place place{.bounds = BoundsOf(picture, part), .clip = part.clip, .like = into.size()};
        if (place.clip && place.clip->Contains(place.bounds.min()) && place.clip->Contains(place.bounds.max())) {
            place.clip.reset();
        }
        const auto like = std::ranges::find_if(into, [&](const Place& each) { return isLike(each, place); });
        // Takes over the first part's index, so that Sort can compare looks by one number.
        if (like != into.end()) place.like = like->like;
        into.push_back(place);
    }
    // Goes from the top down, so the changes of the parts above are final when they are read. For
    // three stacked parts with looks A, B, A, changes become 2, 1, 0 from the bottom up, and under
    // becomes 0, 1, 2.
    for (size_t at = into.size(); at-- > 0;) {
        Place& place = into[at];
        for (Place& above : std::span(into).subspan(at + 1)) {
            if (!above.bounds.Overlaps(place.bounds)) continue;
            ++above.under;
            place.changes = std::max(place.changes, above.changes + (above.like == place.like ? 0 : 1));
        }
    }
}

// A part may be added once every part below it has been added. Of the parts that may, the one with the most changes
// above it comes next, together with all others that have the same texture, material and clip.
void CanvasReader::Sort(std::vector<Place>& places, std::vector<size_t>& into) {
    // Take icon, text, icon, text, where each text covers only the icon before it. Both icons have
    // one change above them and come first, then both texts: two runs instead of four.
    into.clear();
    while (into.size() < places.size()) {
        // This is always found: the lowest part not yet sorted has nothing unsorted below it, so
        // its count is 0.
        const Place* next = nullptr;
        for (const Place& each : places) {
            if (!each.sorted && each.under == 0 && (!next || each.changes > next->changes)) next = &each;
        }
        // Going upwards lets a part join in the same pass in which the last part below it was
        // added.
        for (size_t at = 0; at < places.size(); ++at) {
            Place& place = places[at];
            if (place.sorted || place.under > 0 || place.like != next->like) continue;
            place.sorted = true;
            into.push_back(at);
            for (Place& above : std::span(places).subspan(at + 1)) {
                // Must be the same test over the same pairs as in Compare, or the counts would not
                // come down to exactly 0.
                if (above.bounds.Overlaps(place.bounds)) --above.under;
            }
        }
    }
}

} // namespace Engine
