#include "engine/drawing/GlShadows.h"

#include <GLES3/gl3.h>

namespace Engine {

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
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[each]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, textures_[each], 0);
    }
}

GlShadows::~GlShadows() {
    glDeleteFramebuffers(2, framebuffers_);
    glDeleteTextures(2, textures_);
}

void GlShadows::BeginStill() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[Still]);
    glViewport(0, 0, Size, Size);
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void GlShadows::BeginMoving() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffers_[Still]);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffers_[All]);
    glBlitFramebuffer(0, 0, Size, Size, 0, 0, Size, Size, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    glViewport(0, 0, Size, Size);
}

void GlShadows::Bind(uint32_t unit, bool withMoving) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, textures_[withMoving ? All : Still]);
    glActiveTexture(GL_TEXTURE0); // a surface that is made next must not take its place
}

} // namespace Engine
