// The program's window.
#pragma once

#include <memory>
#include <string>

#include "engine/outside/Device.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

class GlPainter;

// It shows what the cameras see as long as it lives, follows Display, and tells the engine what the player does.
class Window : Device::Attendant {
public:
    explicit Window(const std::string& title); // an error when there is no display, or none that can draw
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;
    ~Window();

    void TakeEvents(); // before each frame
    void Show();       // after it

    // The player doesn't see the window: the game stands still.
    bool hidden() const { return hidden_; }

private:
    void Take(const SDL_Event& event);
    void TakeWindowEvent(int event, int width, int height);
    void Hide(bool hidden);
    void Follow(); // what the game has asked of the display

    bool Open(const std::string& address) override;
    void KeepAwake(bool on) override;

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::unique_ptr<GlPainter> painter_;
    bool hidden_ = false;

    // As the window was told last.
    int width_ = 0;
    int height_ = 0;
    bool fullScreen_ = false;
    int verticalSync_ = -1;
    bool cursorVisible_ = true;
    bool typing_ = false;
};

} // namespace Engine
