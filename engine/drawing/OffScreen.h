// Draws with OpenGL on a machine without a display.
#pragma once

#include <memory>

namespace Engine {

class GlPainter;

// Its painter is the current one until this is destroyed.
class OffScreen {
public:
    OffScreen(); // throws when the machine has no suitable driver
    OffScreen(const OffScreen&) = delete;
    OffScreen& operator=(const OffScreen&) = delete;
    ~OffScreen();

    GlPainter& painter() const { return *painter_; }

private:
    void* display_ = nullptr;
    void* context_ = nullptr;
    std::unique_ptr<GlPainter> painter_;
};

} // namespace Engine
