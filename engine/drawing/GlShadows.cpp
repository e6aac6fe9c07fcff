/*
 * Keeps two depth textures, each with its own framebuffer, and tracks which texels must be copied
 * from one to the other. BeginStill and BeginMoving each leave their map bound, so that the caller
 * draws the casters right after the call. BeginMoving uses up the areas that the call before it
 * recorded, and then records those of the new casters.
 */
#include "engine/drawing/GlShadows.h"

#include <GLES3/gl3.h>

namespace Engine {

namespace {

constexpr Rect Everywhere(0, 0, GlShadows::Size, GlShadows::Size);

// The texels that a caster covers, with three more on each side: its simplified form may stick out of its bounds at the
// corners, and edges are rounded.
Rect TexelsOf(const Box& caster) {
    // Maps -1..1 to 0..2048. An edge at 0 falls on texel 1024, so as a lower side it gives 1021
    // and as an upper side 1028: one more than three, because the upper side is exclusive. What
    // lies outside the map is clamped to its border.
    const auto texel = [](float at, float more) {
        return std::clamp(std::floor((at + 1) * 0.5f * GlShadows::Size) + more, 0.0f, Everywhere.width);
    };
    const Vector3 min = caster.min();
    const Vector3 max = caster.max();
    return Rect::FromCorners({texel(min.x, -3), texel(min.y, -3)}, {texel(max.x, 4), texel(max.y, 4)});
}

} // namespace

GlShadows::GlShadows() {
    glGenFramebuffers(2, framebuffers_);
    glGenTextures(2, textures_);
    for (const int each : {Still, All}) {
        glBindTexture(GL_TEXTURE_2D, textures_[each]);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, Size, Size);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        // The shader's sampler2DShadow needs this mode. With linear filtering, GL may blend the
        // results of neighbouring comparisons, which softens the edges.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[each]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, textures_[each], 0);
    }
}

GlShadows::~GlShadows() {
    glDeleteFramebuffers(2, framebuffers_);
    glDeleteTextures(2, textures_);
}

void GlShadows::BeginStill() {
    // The second map still holds the old still casters, so all of it has to be copied next time.
    changed_.assign(1, Everywhere);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[Still]);
    glViewport(0, 0, Size, Size);
    // glClear leaves the depths alone while writing them is switched off.
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void GlShadows::BeginMoving(std::span<const Box> casters) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffers_[Still]);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffers_[All]);
    // Overwrites the moving casters of the last frame with the still depths beneath them. Depths
    // can only be copied with GL_NEAREST.
    for (const Rect& area : changed_) {
        const auto left = static_cast<GLint>(area.x), right = static_cast<GLint>(area.xMax());
        const auto low = static_cast<GLint>(area.y), high = static_cast<GLint>(area.yMax());
        glBlitFramebuffer(left, low, right, high, left, low, right, high, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    }
    glViewport(0, 0, Size, Size);

    changed_.clear();
    for (const Box& caster : casters) {
        const Rect area = TexelsOf(caster);
        // Joins only the first area found. The grown one may then overlap others, which just
        // copies some texels twice.
        const auto near = std::ranges::find_if(changed_, [&](const Rect& each) { return each.Overlaps(area); });
        if (near == changed_.end()) {
            changed_.push_back(area);
        } else { // joins areas that overlap, such as those of a soldier and his gun
            *near = Rect::FromCorners(Vector2::Min(near->min(), area.min()), Vector2::Max(near->max(), area.max()));
        }
    }
}

void GlShadows::Bind(uint32_t unit, bool withMoving) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, textures_[withMoving ? All : Still]);
    glActiveTexture(GL_TEXTURE0); // textures that are made later are bound to unit 0, not to this one
}

} // namespace Engine
