// Draws on a machine without a display.
#pragma once

#include <memory>

namespace Engine {

class GlPainter;

// The painter is in use as long as this lives.
class OffScreen {
public:
    OffScreen(); // an error when the machine has no driver that can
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
