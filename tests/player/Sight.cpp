/*
 * Works out where the objects of a canvas lie on the screen and how much of them is left to see.
 * AreaOf brings them to pixels, so that areas from different canvases can be compared, and
 * Unmasked and Shared then cut these down. Nothing is stored between calls, so a result holds only
 * until the layout changes.
 */
#include "tests/player/Sight.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/text/Syllables.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"

using namespace Engine;

namespace Olvex::Testing {

namespace {

constexpr float Rounding = 1; // in pixels or units

} // namespace

// Siblings of the same name get the same path.
std::string PathOf(const Object& object) {
    return object.parent() ? PathOf(*object.parent()) + "/" + object.name : object.name;
}

float OpacityOf(const Object& object) {
    float opacity = 1;
    // Turns false at a group that ignores its parents: with 0.5 there and 0.2 above it, the result
    // is 0.5. The climb still goes on, because a hidden canvas further up makes it 0.
    bool counts = true;
    for (const CanvasRect* rect = CanvasRect::Of(object); rect; rect = rect->parent()) {
        if (rect->parts().IsHidden()) return 0;
        const CanvasGroup* group = CanvasParts::IfRunning(rect->parts().group);
        if (!group || !counts) continue;
        opacity *= group->alpha();
        counts = !group->ignoresParents;
    }
    return opacity;
}

bool IsInList(const Object& object) { return object.FindAbove<ScrollView>(); }

Rect AreaOf(const Object& object) { return AreaOf(object, object.Need<CanvasRect>().rect()); }

Rect AreaOf(const Object& object, const Rect& part) {
    const Canvas& canvas = *Canvas::Of(object.Need<CanvasRect>());
    // Starts inside out, so that the first corner sets both. Taking all four corners gives the
    // upright box around a turned object.
    Vector2 min(Math::Infinity, Math::Infinity), max = -min;
    for (const float x : {part.x, part.xMax()}) {
        for (const float y : {part.y, part.yMax()}) {
            const Vector2 corner = canvas.ToScreen(object.place().PointToWorld({x, y, 0}));
            min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
            max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
        }
    }
    return Rect::FromCorners(min, max);
}

Rect Unmasked(const Object& object, Rect area) {
    for (const CanvasRect* rect = CanvasRect::Of(object); rect; rect = rect->parent()) {
        // A mask on the object itself counts too.
        if (CanvasParts::IfRunning(rect->parts().mask)) area = Shared(area, AreaOf(rect->object()));
    }
    return area;
}

Rect Shared(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    // For spans of 0 to 10 and 20 to 30 the width would be -10, so it becomes 0.
    return {x, y, std::max(std::min(a.xMax(), b.xMax()) - x, 0.0f), std::max(std::min(a.yMax(), b.yMax()) - y, 0.0f)};
}

bool IsThin(const Rect& area) { return area.width <= Rounding || area.height <= Rounding; }

bool Holds(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x - Rounding && inner.xMax() <= outer.xMax() + Rounding && inner.y >= outer.y - Rounding &&
           inner.yMax() <= outer.yMax() + Rounding;
}

std::string TextOf(const Label& label) {
    std::string text;
    for (const TextBlock::Character& character : label.block().characters()) {
        // The text itself has the original digit, which the label may draw in another script.
        std::string_view rest = std::string_view(label.text()).substr(character.at);
        // Take shortens `rest` from the front: if 9 bytes become 7, the 2 bytes from
        // `character.at` are copied.
        const size_t length = rest.size();
        Syllables::Take(rest);
        text += label.text().substr(character.at, length - rest.size());
    }
    return text;
}

bool IsLegible(const Label& label) {
    const Rect area = AreaOf(label.object());
    // A label whose own area is thin isn't taken for out of view, as its cut area would be thin
    // anywhere.
    const bool isOutOfView = !IsThin(area) && IsThin(Shared(Unmasked(label.object(), area), Display::area()));
    return !label.text().empty() && label.color().a > 0 && !isOutOfView;
}

} // namespace Olvex::Testing
