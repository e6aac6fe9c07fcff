// What the sun sees of the scene, as depths.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Box.h"
#include "engine/math/Rect.h"

namespace Engine {

// What stands still is drawn once, and copied. Each frame takes what moved in the last one out of the copy, and adds what
// moves.
class GlShadows {
public:
    static constexpr int Size = 2048;

    GlShadows();
    GlShadows(const GlShadows&) = delete;
    GlShadows& operator=(const GlShadows&) = delete;
    ~GlShadows();

    void BeginStill();
    void BeginMoving(std::span<const Box> casters); // as the sun sees them, -1..1
    void Bind(uint32_t unit, bool withMoving) const;

private:
    enum { Still, All };

    uint32_t framebuffers_[2] = {};
    uint32_t textures_[2] = {};
    std::vector<Rect> changed_; // where the two differ, in texels
};

} // namespace Engine
