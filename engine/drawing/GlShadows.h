// What the sun sees of the scene, as depths.
#pragma once

#include <cstdint>

namespace Engine {

// What stands still is drawn once. Each frame begins with a copy of that and adds what moves.
class GlShadows {
public:
    static constexpr int Size = 2048;

    GlShadows();
    GlShadows(const GlShadows&) = delete;
    GlShadows& operator=(const GlShadows&) = delete;
    ~GlShadows();

    void BeginStill() const;
    void BeginMoving() const;
    void Bind(uint32_t unit, bool withMoving) const;

private:
    enum { Still, All };

    uint32_t framebuffers_[2] = {};
    uint32_t textures_[2] = {};
};

} // namespace Engine
