/*
 * Gets an OpenGL ES 3 context from EGL without a window or any other surface, makes it current and
 * builds a painter on it; the destructor takes these down in reverse.
 */
#include "engine/drawing/OffScreen.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "engine/drawing/GlPainter.h"

namespace Engine {

OffScreen::OffScreen() {
    display_ = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!eglInitialize(display_, nullptr, nullptr)) throw InvalidOperation("there is no driver for drawing");
    constexpr EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    eglBindAPI(EGL_OPENGL_ES_API);
    context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    if (!context_ || !eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_)) {
        throw InvalidOperation("the driver can't draw with OpenGL ES 3");
    }
    painter_ = std::make_unique<GlPainter>();
}

// Doesn't end the display connection, so that the driver stays loaded for the next OffScreen.
OffScreen::~OffScreen() {
    // The painter goes while its context is still current, because OpenGL objects can be freed
    // only with a current context.
    painter_.reset();
    eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(display_, context_);
}

} // namespace Engine
