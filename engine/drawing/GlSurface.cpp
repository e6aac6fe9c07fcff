/*
 * Makes a framebuffer with colours and depths, or stands for the window's, and copies pictures
 * between them. With one sample the colours are a texture; with several they are a renderbuffer,
 * which CopyTo has to resolve into another surface before a shader can read it. The window has the
 * framebuffer name 0, so Begin and CopyTo work for it unchanged. The constructor puts the
 * framebuffer binding back, while the methods that bind one leave it changed.
 */
#include "engine/drawing/GlSurface.h"

#include <GLES3/gl3.h>

#include "engine/base/Errors.h"

namespace Engine {

namespace {

struct Format {
    GLenum kept;
    GLenum given;
    GLenum type;
};

// GL accepts only certain combinations of these three, so they have to be changed together.
// Formats without a case of their own are kept as RGBA with 8 bits each.
Format FormatOf(PixelFormat format) {
    switch (format) {
        case PixelFormat::Rgb888:
            return {GL_RGB8, GL_RGB, GL_UNSIGNED_BYTE};
        case PixelFormat::Rgb565:
            return {GL_RGB565, GL_RGB, GL_UNSIGNED_SHORT_5_6_5};
        case PixelFormat::Rgba4444:
            return {GL_RGBA4, GL_RGBA, GL_UNSIGNED_SHORT_4_4_4_4};
        case PixelFormat::HalfFloats:
            return {GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT};
        default:
            return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
    }
}

// Attaches to the framebuffer that is bound at the time, so the caller has to bind its own first.
// Zero samples give plain storage.
GLuint MakeBuffer(GLenum kind, GLenum format, int samples, int width, int height) {
    GLuint buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, kind, GL_RENDERBUFFER, buffer);
    return buffer;
}

} // namespace

GlSurface::GlSurface(int width, int height, PixelFormat format, int samples)
    : width_(width), height_(height), format_(format), samples_(samples) {
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    glGenFramebuffers(1, &framebuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    const Format shape = FormatOf(format);
    if (samples > 1) {
        colors_ = MakeBuffer(GL_COLOR_ATTACHMENT0, shape.kept, samples, width, height);
    } else {
        glGenTextures(1, &texture_);
        glBindTexture(GL_TEXTURE_2D, texture_);
        // Only takes the memory. A new texture's default filter expects mipmaps, so it can't be
        // sampled properly until a filter is set.
        glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(shape.kept), width, height, 0, shape.given, shape.type,
                     nullptr);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_, 0);
    }
    // The depths need as many samples as the colours, or the framebuffer would be incomplete. One
    // sample counts as none, as for the texture above.
    depths_ = MakeBuffer(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, samples > 1 ? samples : 0, width, height);
    complete_ = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    if (complete_) {
        // New storage has undefined contents, so it starts as transparent black.
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before)); // this may be called in the middle of drawing
}

GlSurface::GlSurface(OfWindow, int width, int height)
    : width_(width), height_(height), format_(PixelFormat::Rgba8888), samples_(0), complete_(true) {}

GlSurface::~GlSurface() {
    // GL ignores names that are 0, so this also works for the window's surface and for the unused
    // one of texture and colours.
    glDeleteFramebuffers(1, &framebuffer_);
    glDeleteTextures(1, &texture_);
    glDeleteRenderbuffers(1, &colors_);
    glDeleteRenderbuffers(1, &depths_);
}

int GlSurface::mostSamples() {
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    return most;
}

void GlSurface::Begin() const { glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_); }

void GlSurface::CopyTo(const GlSurface& other) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.framebuffer_);
    // Resolving several samples needs equal rectangles and equal formats on both sides, so this
    // never scales.
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void GlSurface::Show(int width, int height) const {
    if (isWindow()) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // This may scale, which GL doesn't allow for several samples: such a surface has to go through
    // CopyTo first.
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

void GlSurface::Read(std::span<ByteColor> pixels) const {
    // glReadPixels writes the whole picture whatever the size of the span, so a shorter one would
    // be overrun.
    if (pixels.size() != static_cast<size_t>(width_) * static_cast<size_t>(height_)) {
        throw ArgumentError("a picture is read into as many pixels as it has");
    }
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    // GL reads floating-point colours only as floats, so these take a detour through a second
    // buffer. In both cases the lowest row comes first.
    if (format_ != PixelFormat::HalfFloats) {
        glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return;
    }
    std::vector<Color> colors(pixels.size());
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_FLOAT, colors.data());
    std::transform(colors.begin(), colors.end(), pixels.begin(), [](const Color& color) { return ByteColor(color); });
}

} // namespace Engine
