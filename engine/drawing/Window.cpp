/*
 * Opens an SDL window with an OpenGL ES 3 context, builds the painter on it and registers itself
 * with Device for requests. TakeEvents passes SDL's events on to World, Display and WindowInput.
 * Show puts the painter's finished picture on the screen and then lets Follow apply settings that
 * have changed, so changes to Display and Input reach the window only after a picture was shown. A
 * picture that a software renderer hasn't finished stays marked as late until a later Show, at the
 * latest the one that the painter's beforeDrawing calls.
 */
#include "engine/drawing/Window.h"

#include <SDL.h>

#include "engine/drawing/GlPainter.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/picture/MovieScreen.h"
#include "engine/storage/Preferences.h"

namespace Engine {

namespace {

constexpr Uint32 Shape = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE;

// Without a display SDL uses a driver with invisible windows. Only a test that names a driver may get it.
bool HasDisplay() {
    return SDL_getenv("SDL_VIDEODRIVER") || std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

} // namespace

Window::Window(const std::string& title) {
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1"); // an input method itself shows what is being composed
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw InvalidOperation(SDL_GetError());
    if (!HasDisplay()) {
        // A constructor that throws gets no destructor call, so each failure has to undo what was
        // begun.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw InvalidOperation("there is no display");
    }
    // SDL needs these attributes before the window is created.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    width_ = Display::width();
    height_ = Display::height();
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width_, height_, Shape);
    context_ = window_ ? SDL_GL_CreateContext(window_) : nullptr;
    if (!context_) {
        // Copied first, because the cleanup calls may replace SDL's message.
        const std::string error = SDL_GetError();
        if (window_) SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw InvalidOperation("no window can be drawn into: " + error);
    }
    SDL_DisplayMode mode;
    if (SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window_), &mode) == 0 && mode.refresh_rate > 0) {
        Display::setRefreshRate(mode.refresh_rate);
    }
    painter_ = std::make_unique<GlPainter>();
    painter_->smoothsScreen = !painter_->inSoftware(); // a software renderer takes too long for anti-aliasing
    painter_->beforeDrawing = [this] {
        if (isPictureLate_) Show();
    };
    Measure();
    Device::Use(this);
}

Window::~Window() {
    // Ends the requests before the window they use is gone. The painter then goes before its
    // context.
    Device::Use(nullptr);
    painter_.reset();
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// ---- Events ----

void Window::TakeEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
}

// Events that end in a return don't reach WindowInput. Resizing and focus changes do, after the
// window has dealt with them.
void Window::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            World::Current().Quit();
            return;
        case SDL_APP_DIDENTERBACKGROUND:
            return Hide(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return Hide(false);
        case SDL_WINDOWEVENT:
            TakeWindowEvent(event.window.event, event.window.data1, event.window.data2);
            break;
        case SDL_KEYDOWN:
        case SDL_FINGERDOWN:
        case SDL_MOUSEBUTTONDOWN:
            // A press during a movie only ends the movie and isn't passed on as input.
            if (!MovieScreen::showing()) break;
            MovieScreen::Stop();
            return;
        default:
            break;
    }
    WindowInput::Take(event);
}

void Window::TakeWindowEvent(int event, int width, int height) {
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            if (width < 1 || height < 1) break;
            // Stored here as well as in Display, so that Follow doesn't take the player's resizing
            // for a changed setting and resize the window again.
            width_ = width;
            height_ = height;
            Display::SetSize(width, height);
            Measure();
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST:
            World::Current().NotifyFocus(event == SDL_WINDOWEVENT_FOCUS_GAINED);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_RESTORED:
            Hide(event == SDL_WINDOWEVENT_MINIMIZED);
            break;
        default:
            break;
    }
}

void Window::Hide(bool hidden) {
    // Minimizing and going into the background can both report the same change, but the world is
    // notified only once.
    if (hidden_ == hidden) return;
    hidden_ = hidden;
    World::Current().NotifyPause(hidden);
    if (hidden) Preferences::Flush(); // a phone may end programs in the background
}

// ---- The picture ----

void Window::Show(double patience) {
    // With a graphics card AwaitPixels isn't called and the picture is never late.
    isPictureLate_ = painter_->inSoftware() && !painter_->AwaitPixels(patience);
    if (isPictureLate_) return;
    painter_->ShowScreen();
    SDL_GL_SwapWindow(window_);
    Follow();
    Measure();
}

// On some screens the picture has more pixels than the window has units.
void Window::Measure() { SDL_GL_GetDrawableSize(window_, &painter_->windowWidth, &painter_->windowHeight); }

// Each setting is compared with the one last applied, so SDL is called only for changes.
// verticalSync_ starts at -1, which makes a setting of 0 or 1 count as a change the first time.
void Window::Follow() {
    if (fullScreen_ != Display::fullScreen()) {
        fullScreen_ = Display::fullScreen();
        SDL_SetWindowFullscreen(window_, fullScreen_ ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    if (width_ != Display::width() || height_ != Display::height()) {
        width_ = Display::width();
        height_ = Display::height();
        if (!fullScreen_) SDL_SetWindowSize(window_, width_, height_); // full screen stretches the picture instead
    }
    if (verticalSync_ != Display::quality().verticalSync) {
        verticalSync_ = Display::quality().verticalSync;
        SDL_GL_SetSwapInterval(verticalSync_);
    }
    if (typing_ != Input::typing() && SDL_HasScreenKeyboardSupport()) {
        typing_ = Input::typing();
        typing_ ? SDL_StartTextInput() : SDL_StopTextInput();
    }
    if (cursorVisible_ != Input::cursorVisible()) {
        cursorVisible_ = Input::cursorVisible();
        SDL_ShowCursor(cursorVisible_);
    }
}

// ---- Requests to the device ----

bool Window::Open(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

void Window::KeepAwake(bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

} // namespace Engine
