// The program's window, its events and its OpenGL context.
#pragma once

#include <memory>
#include <string>

#include "engine/math/Math.h"
#include "engine/outside/Device.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

class GlPainter;

// Shows what the cameras draw, follows the settings in Display, and passes the player's input on to the engine.
class Window final : Device::Attendant {
public:
    explicit Window(const std::string& title); // throws without a display that can draw
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;
    ~Window();

    void TakeEvents(); // before each frame

    // Shows the picture of the last frame. Without a graphics card this means to wait for its pixels. If that takes
    // longer than `patience`, in seconds, the next frame may begin: the picture is shown before a new one is drawn.
    void Show(double patience = Math::Infinity);

    // While the player can't see the window, the game is paused.
    bool hidden() const { return hidden_; }

private:
    void Take(const SDL_Event& event);
    void TakeWindowEvent(int event, int width, int height);
    void Hide(bool hidden);
    void Follow();  // applies the settings of Display and Input to the window
    void Measure(); // tells the painter the window's size

    bool Open(const std::string& address) override;
    void KeepAwake(bool on) override;

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::unique_ptr<GlPainter> painter_;
    bool hidden_ = false;
    bool isPictureLate_ = false; // the last one isn't shown yet

    // The settings that were last applied.
    int width_ = 0;
    int height_ = 0;
    bool fullScreen_ = false;
    int verticalSync_ = -1;
    bool cursorVisible_ = true;
    bool typing_ = false;
};

} // namespace Engine
