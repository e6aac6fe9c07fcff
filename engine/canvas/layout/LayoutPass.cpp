/*
 * Gathers rectangles whose size or wishes have changed and lays out the groups concerned. Run
 * first turns changes of size into noted wishes, then finds the outermost group around each noted
 * rectangle and lays out that group with what is below it. Flags in a rectangle's notes keep it
 * from being queued twice. What a layout itself changes is queued for the next round.
 */
#include "engine/canvas/layout/LayoutPass.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

using Waiting = std::vector<Ref<CanvasRect>>;

Waiting resized;
Waiting changed;

// A layout may resize other groups, which are then laid out in another round. After this many rounds the rest waits for
// the next frame.
constexpr int MaxRounds = 8;

template <class Visit>
void ForEachChild(const CanvasRect& rect, Visit visit) {
    // Goes by index and reads the size each time, since iterators would become invalid if a visit
    // added a child.
    const std::vector<Object*>& children = rect.object().children();
    for (size_t i = 0; i < children.size(); ++i) {
        CanvasRect* child = CanvasRect::Of(*children[i]);
        if (child && child->running()) visit(*child);
    }
}

void Measure(CanvasRect& rect, Axis axis) {
    const CanvasParts& parts = rect.parts();
    // Children come first, because a group works out its own wishes from theirs.
    if (parts.LaysOut()) ForEachChild(rect, [=](CanvasRect& child) { Measure(child, axis); });
    for (size_t i = 0; i < parts.sources.size(); ++i) {
        if (parts.sources[i].component->running()) parts.sources[i].part->Measure(axis);
    }
}

void Arrange(CanvasRect& rect, Axis axis) {
    const CanvasParts& parts = rect.parts();
    if (!parts.LaysOut()) return;
    // The controllers here come before the children's, which need the size that they are given
    // here.
    for (size_t i = 0; i < parts.controllers.size(); ++i) {
        if (parts.controllers[i].component->running()) parts.controllers[i].part->Arrange(axis);
    }
    ForEachChild(rect, [=](CanvasRect& child) { Arrange(child, axis); });
}

size_t Depth(const CanvasRect& rect) {
    size_t depth = 0;
    for (const Object* above = rect.object().parent(); above; above = above->parent()) ++depth;
    return depth;
}

} // namespace

void LayoutPass::NoteWishes(CanvasRect& rect) {
    // Run clears the flag before it handles the rectangle, so a change during the layout can be
    // noted again.
    if (!rect.running() || rect.notes_->wishes) return;
    rect.notes_->wishes = true;
    changed.push_back(&rect);
}

void LayoutPass::NoteResized(CanvasRect& rect) {
    if (!rect.running() || rect.notes_->resized) return;
    rect.notes_->resized = true;
    resized.push_back(&rect);
}

CanvasRect* LayoutPass::OutermostGroup(CanvasRect& rect) {
    CanvasRect* group = rect.parts().LaysOut() ? &rect : nullptr;
    // A group's wishes may change the size of the group around it, so the search goes up until a
    // parent lays nothing out.
    for (CanvasRect* above = rect.parent(); above && above->parts().LaysOut(); above = above->parent()) {
        group = above;
    }
    return group;
}

void LayoutPass::Run() {
    static Waiting now;
    // Sorted by depth, then in the order in which the groups were noted.
    static std::vector<std::tuple<size_t, size_t, CanvasRect*>> groups;
    for (int round = 0; round < MaxRounds && !(resized.empty() && changed.empty()); ++round) {
        // Swapped out, so that rectangles noted meanwhile go into the other list and don't disturb
        // this loop. Sizes come before wishes because ComeDown adds to changed, which is then
        // handled in the same round.
        std::swap(now, resized);
        for (const Ref<CanvasRect>& each : now) {
            if (!each) continue;
            each->notes_->resized = false;
            if (each->running()) ComeDown(*each);
        }
        now.clear();

        std::swap(now, changed);
        for (const Ref<CanvasRect>& each : now) {
            if (!each) continue;
            each->notes_->wishes = false;
            CanvasRect* group = each->running() ? OutermostGroup(*each) : nullptr;
            // Many rectangles may lead to the same group, which is laid out once a round.
            if (!group || group->notes_->waits) continue;
            group->notes_->waits = true;
            // Outer groups come first, as they may change the size of what deeper ones lie in. The
            // running number decides between equal depths, so the order never depends on
            // addresses.
            groups.emplace_back(Depth(*group), groups.size(), group);
        }
        now.clear();
        std::sort(groups.begin(), groups.end());
        for (const auto& [depth, order, group] : groups) LayOut(*group);
        groups.clear();
    }
}

void LayoutPass::LayOutNow(CanvasRect& rect) {
    // Takes nothing off the lists, so a rectangle already noted is still handled by Run.
    if (CanvasRect* group = OutermostGroup(rect)) LayOut(*group);
}

// Finds the groups whose size has changed since they were laid out.
void LayoutPass::ComeDown(CanvasRect& rect) {
    const Vector2 size = rect.size();
    Vector2& seen = rect.notes_->seenSize;
    if (seen.x == size.x && seen.y == size.y) return;
    seen = size;
    // A group that was already arranged at this size, for instance as part of an outer group,
    // needs no further layout.
    if (rect.parts().LaysOut() && !(rect.notes_->arrangedSize == size)) NoteWishes(rect);
    ForEachChild(rect, ComeDown);
}

void LayoutPass::LayOut(CanvasRect& group) {
    group.notes_->waits = false;
    Log::Contain("layout", &group, [&group] {
        for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
            Measure(group, axis);
            Arrange(group, axis);
        }
    });
    // Records the sizes after both axes are done, so that ComeDown doesn't ask for another layout
    // because of sizes that this one has set. The lambda is handed to itself because it can't name
    // itself.
    const auto remember = [](const auto& self, CanvasRect& rect) -> void {
        if (!rect.parts().LaysOut()) return;
        rect.notes_->arrangedSize = rect.size();
        ForEachChild(rect, [&](CanvasRect& child) { self(self, child); });
    };
    remember(remember, group);
}

} // namespace Engine
