#include "engine/input/WindowInput.h"

#include <SDL.h>

#include "engine/input/Input.h"
#include "engine/picture/Display.h"

namespace Engine::WindowInput {

namespace {

// The keys whose numbers differ from SDL's. All others have the code of their character.
constexpr struct {
    SDL_Keycode from;
    KeyCode to;
} Keys[] = {
    {SDLK_AC_BACK, KeyCode::Escape},
    {SDLK_KP_ENTER, KeyCode::KeypadEnter},
    {SDLK_UP, KeyCode::Up},
    {SDLK_DOWN, KeyCode::Down},
    {SDLK_RIGHT, KeyCode::Right},
    {SDLK_LEFT, KeyCode::Left},
    {SDLK_INSERT, KeyCode::Insert},
    {SDLK_HOME, KeyCode::Home},
    {SDLK_END, KeyCode::End},
    {SDLK_PAGEUP, KeyCode::PageUp},
    {SDLK_PAGEDOWN, KeyCode::PageDown},
    {SDLK_RSHIFT, KeyCode::RightShift},
    {SDLK_LSHIFT, KeyCode::LeftShift},
    {SDLK_RCTRL, KeyCode::RightControl},
    {SDLK_LCTRL, KeyCode::LeftControl},
    {SDLK_RALT, KeyCode::RightAlt},
    {SDLK_LALT, KeyCode::LeftAlt},
    {SDLK_RGUI, KeyCode::RightCommand},
    {SDLK_LGUI, KeyCode::LeftCommand},
    {SDLK_MENU, KeyCode::Menu},
    {SDLK_APPLICATION, KeyCode::Menu},
};

KeyCode KeyFor(SDL_Keycode key) {
    for (const auto& each : Keys) {
        if (each.from == key) return each.to;
    }
    if (key >= SDLK_F1 && key <= SDLK_F12) return static_cast<KeyCode>(static_cast<int>(KeyCode::F1) + key - SDLK_F1);
    if (key & SDLK_SCANCODE_MASK) return KeyCode::None;
    // Many letters, such as Czech, Russian and Persian ones, have the codes of arrows and mouse buttons.
    return static_cast<KeyCode>(key > 0xFF ? -key : key);
}

KeyCode ButtonFor(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return KeyCode::MouseLeft;
        case SDL_BUTTON_RIGHT:
            return KeyCode::MouseRight;
        default:
            return MouseButton(button == SDL_BUTTON_MIDDLE ? 2 : button - 1);
    }
}

Vector2 OnScreen(float x, float y) { // x, y: 0..1 from the upper left
    return {x * static_cast<float>(Display::width()), (1 - y) * static_cast<float>(Display::height())};
}

// A hand moves a little when it clicks. So a pressed mouse stays where it is until it has clearly moved, as touch
// screens do with a finger.
class SteadyMouse {
public:
    void MoveTo(const Vector2& position) {
        real_ = position;
        const float slack = Slack * static_cast<float>(Display::height());
        if (heldAt_ && Vector2::Distance(*heldAt_, position) < slack) return;
        heldAt_.reset();
        Input::MoveMouse(position);
    }
    void Press(KeyCode button) {
        if (pressed_++ == 0) heldAt_ = real_; // a second button must not stop a drag
        Input::Press(button);
    }
    void Release(KeyCode button) {
        Input::Release(button);
        pressed_ = std::max(pressed_ - 1, 0);
        if (pressed_ == 0) LetGo();
    }
    void LetGo() {
        pressed_ = 0;
        if (std::exchange(heldAt_, std::nullopt)) Input::MoveMouse(real_);
    }

private:
    static constexpr float Slack = 0.01f; // of the screen's height

    Vector2 real_;
    std::optional<Vector2> heldAt_;
    int pressed_ = 0; // buttons
};

SteadyMouse mouse;

// SDL gives the mouse's position in the window's units, which aren't always pixels.
void MoveMouse(Uint32 window, int x, int y) {
    int width = Display::width();
    int height = Display::height();
    if (SDL_Window* found = SDL_GetWindowFromID(window)) SDL_GetWindowSize(found, &width, &height);
    if (width > 0 && height > 0) {
        mouse.MoveTo(OnScreen(static_cast<float>(x) / static_cast<float>(width),
                              static_cast<float>(y) / static_cast<float>(height)));
    }
}

// SDL's ids of the fingers on the screen; the index is the finger's number in Input.
std::vector<std::optional<SDL_FingerID>>& fingers() {
    static std::vector<std::optional<SDL_FingerID>> fingers;
    return fingers;
}

int NumberOf(const std::optional<SDL_FingerID>& finger) {
    const auto found = std::find(fingers().begin(), fingers().end(), finger);
    return found == fingers().end() ? -1 : static_cast<int>(found - fingers().begin());
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    int finger = NumberOf(event.fingerId);
    if (event.type == SDL_FINGERDOWN) {
        if (finger < 0) finger = NumberOf(std::nullopt);
        if (finger < 0) {
            finger = static_cast<int>(fingers().size());
            fingers().emplace_back();
        }
        fingers()[static_cast<size_t>(finger)] = event.fingerId;
        Input::PutFinger(finger, OnScreen(event.x, event.y));
    }
    if (finger < 0) return;
    if (event.type == SDL_FINGERMOTION) Input::MoveFinger(finger, OnScreen(event.x, event.y));
    if (event.type == SDL_FINGERUP) {
        Input::LiftFinger(finger);
        fingers()[static_cast<size_t>(finger)].reset();
    }
}

void TakeButton(const SDL_MouseButtonEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID) return; // SDL reports it as a finger too
    MoveMouse(event.windowID, event.x, event.y);
    if (event.type == SDL_MOUSEBUTTONDOWN) {
        mouse.Press(ButtonFor(event.button));
    } else {
        mouse.Release(ButtonFor(event.button));
    }
}

} // namespace

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            TakeFinger(event.tfinger);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                MoveMouse(event.motion.windowID, event.motion.x, event.motion.y);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            TakeButton(event.button);
            break;
        case SDL_MOUSEWHEEL:
            Input::Scroll({event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_KEYDOWN:
            Input::Press(KeyFor(event.key.keysym.sym));
            break;
        case SDL_KEYUP:
            Input::Release(KeyFor(event.key.keysym.sym));
            break;
        case SDL_TEXTINPUT:
            Input::Type(event.text.text);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event != SDL_WINDOWEVENT_FOCUS_LOST) break;
            Input::ReleaseAll();
            fingers().clear();
            mouse.LetGo();
            break;
        default:
            break;
    }
}

} // namespace Engine::WindowInput
