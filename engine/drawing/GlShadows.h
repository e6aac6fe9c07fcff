// The shadow map: the depths of the scene as seen from the sun.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Box.h"
#include "engine/math/Rect.h"

namespace Engine {

// Still casters are drawn once into a map of their own. The second map is a copy of it, to which each frame adds the
// moving casters. Only the areas that these changed in the last frame are copied again.
class GlShadows {
public:
    static constexpr int Size = 2048;

    GlShadows();
    GlShadows(const GlShadows&) = delete;
    GlShadows& operator=(const GlShadows&) = delete;
    ~GlShadows();

    void BeginStill();
    void BeginMoving(std::span<const Box> casters); // in the sun's clip space, -1..1
    void Bind(uint32_t unit, bool withMoving) const;

private:
    enum { Still, All };

    uint32_t framebuffers_[2] = {};
    uint32_t textures_[2] = {};
    std::vector<Rect> changed_; // the areas where the two maps differ, in texels
};

} // namespace Engine
