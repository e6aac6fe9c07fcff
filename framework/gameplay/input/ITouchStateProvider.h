// The interface through which gesture detectors and controls find touches.
#pragma once

#include <algorithm>
#include <iterator>
#include <optional>
#include <span>

#include "engine/math/Rect.h"
#include "framework/gameplay/input/TouchState.h"

namespace Olvex::Framework::IO {

inline bool AnyContains(std::span<const Engine::Rect> areas, const Engine::Vector2& point) {
    return std::ranges::any_of(areas, [&](const Engine::Rect& area) { return area.Contains(point); });
}

// Iterates over the touches that match, in the order of their slots. Each touch is checked only when the loop reaches
// it.
struct TouchQuery {
    std::span<TouchState> slots;
    Engine::TouchPhase phase = Engine::TouchPhase::Began;
    std::optional<Engine::Rect> boundaryFrame; // none: the whole screen
    std::span<const Engine::Rect> excludes;
    bool onlyFree = true; // skip touches that are locked or used

    bool Fits(const TouchState& touch) const {
        if (touch.phase != phase || (onlyFree && (touch.isLocked() || touch.isUsed()))) return false;
        return (!boundaryFrame || boundaryFrame->Contains(touch.position)) && !AnyContains(excludes, touch.position);
    }

    struct Iterator {
        const TouchQuery* query;
        size_t slot;

        TouchState& operator*() const { return query->slots[slot]; }
        Iterator& operator++() { return *this = query->From(slot + 1); }
        bool operator==(std::default_sentinel_t) const { return slot == query->slots.size(); }
    };
    Iterator begin() const { return From(0); }
    std::default_sentinel_t end() const { return {}; }
    TouchState* first() const { return begin() == end() ? nullptr : &*begin(); }

private:
    Iterator From(size_t slot) const {
        while (slot < slots.size() && !Fits(slots[slot])) ++slot;
        return {this, slot};
    }
};

class ITouchStateProvider {
public:
    virtual ~ITouchStateProvider() = default;

    // The touches in this phase that are neither locked nor used, inside the frame and outside the excluded areas.
    virtual TouchQuery GetFreeTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame = {},
                                      std::span<const Engine::Rect> excludes = {}) = 0;
};

} // namespace Olvex::Framework::IO
