// Tests how the window's events become input.
#include "engine/input/WindowInput.h"

#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/input/TypedText.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"

using namespace Engine;

namespace {

// Builds SDL events by hand and gives them straight to WindowInput::Take, so neither a window nor
// SDL's queue is needed. Input then shows the result after the next frame. The helpers for keys
// and fingers leave that frame to the test, so that several events can fall into one; the helper
// for the mouse runs it itself and returns the position. The expected values cover the translation
// of key codes, finger numbers and coordinates.
void TakeKey(SDL_Keycode key) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    WindowInput::Take(event);
}

// SDL gives a finger's position as fractions of the window from 0 to 1, with y growing downwards.
void TakeFinger(Uint32 type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.tfinger.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    WindowInput::Take(event);
}

// The mouse's x coordinate in the frame after the event.
int TakeMouse(Uint32 type, int x, Uint8 button = SDL_BUTTON_LEFT) {
    SDL_Event event{};
    event.type = type;
    // Motion and button events are different members of a union, so x has to be written into the
    // one that belongs to the type.
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = x;
    } else {
        event.button.x = x;
        event.button.button = button;
    }
    WindowInput::Take(event);
    World::Current().RunFrame(0.1);
    return static_cast<int>(Input::mousePosition().x);
}

TEST(WindowInput, APressedMouseStandsStillUntilItHasClearlyMoved) {
    Display::SetSize(1024, 500);
    EXPECT_EQ(TakeMouse(SDL_MOUSEBUTTONDOWN, 100), 100);
    // 4 pixels from the press do not count as a movement yet. Even the release at 103 is reported
    // at 100, so that a click ends where it began; the true position follows a frame later.
    EXPECT_EQ(TakeMouse(SDL_MOUSEMOTION, 104), 100);
    EXPECT_EQ(TakeMouse(SDL_MOUSEBUTTONUP, 103), 100);
    EXPECT_TRUE(Input::WentUp(KeyCode::MouseLeft));
    World::Current().RunFrame(0.1);
    EXPECT_EQ(Input::mousePosition().x, 103);

    TakeMouse(SDL_MOUSEBUTTONDOWN, 200);
    // 5 pixels are enough to set the mouse free. Afterwards 201 is reported too, although it is
    // only 1 pixel from the press.
    EXPECT_EQ(TakeMouse(SDL_MOUSEMOTION, 205), 205);
    EXPECT_EQ(TakeMouse(SDL_MOUSEMOTION, 201), 201); // from then on the mouse can move freely
    // A press of the right button, with the left one still down, does not hold the mouse in place:
    // 1 pixel is reported at once.
    TakeMouse(SDL_MOUSEBUTTONDOWN, 201, SDL_BUTTON_RIGHT);
    EXPECT_EQ(TakeMouse(SDL_MOUSEMOTION, 202), 202);
}

TEST(WindowInput, KeysArriveUnderTheirSavedNumbers) {
    // SDL's codes for keys without a character, such as F10 or the left shift, are far larger than
    // these numbers, so they have to be translated. Space and letters keep their character code.
    const struct {
        SDL_Keycode key;
        int number;
    } cases[] = {{SDLK_AC_BACK, 27}, {SDLK_SPACE, 32},  {SDLK_a, 97},     {SDLK_F10, 291},
                 {SDLK_LSHIFT, 304}, {SDLK_LCTRL, 306}, {SDLK_LALT, 308}, {SDLK_LGUI, 310}};
    for (const auto& each : cases) TakeKey(each.key);
    World::Current().RunFrame(0.1);
    for (const auto& each : cases) EXPECT_TRUE(Input::WentDown(static_cast<KeyCode>(each.number))) << each.number;
}

// Their codes are also the numbers of Enter, mouse buttons and others.
TEST(WindowInput, LettersOfAnyLanguageAreTypedAtOnce) {
    Input::setTyping(true);
    for (const char* letter : {"l", "o", "ď", "ň", "д", "س"}) {
        std::string_view text = letter;
        // Takes the letter's code point as the key, as a keyboard of that language would send it:
        // 271 for ď and 328 for ň.
        TakeKey(static_cast<SDL_Keycode>(TakeCharacter(text)));
        Input::Type(letter);
    }
    World::Current().RunFrame(0.1);
    TypedText typed;
    for (const KeyStroke& stroke : Input::strokes()) typed.Take(stroke, {.lines = true});
    EXPECT_EQ(typed.text, "loďňдس");
}

TEST(WindowInput, FingersTakeTheLowestFreeNumber) {
    Display::SetSize(1000, 500);
    // The ids do not fit into 32 bits, and still the game sees the small numbers 0 and 1.
    TakeFinger(SDL_FINGERDOWN, 70'000'000'001, 0.5f, 0.2f);
    TakeFinger(SDL_FINGERDOWN, 70'000'000'002, 0.1f, 0.1f);
    World::Current().RunFrame(0.1);
    ASSERT_EQ(Input::touches().size(), 2u);
    EXPECT_EQ(Input::touches()[0].finger, 0);
    EXPECT_EQ(Input::touches()[1].finger, 1);
    // The fractions are scaled to the screen and y is turned upwards: 0.5 * 1000 = 500 and (1 -
    // 0.2) * 500 = 400.
    EXPECT_EQ(Input::touches()[0].position, Vector2(500, 400));

    TakeFinger(SDL_FINGERUP, 70'000'000'001, 0.5f, 0.2f);
    // In this frame the first finger ends, which frees its number 0.
    World::Current().RunFrame(0.1);
    TakeFinger(SDL_FINGERDOWN, 70'000'000'003, 0, 1);
    World::Current().RunFrame(0.1);
    // The new finger comes second in the list, behind the one that stayed down, yet it gets the
    // free number 0.
    EXPECT_EQ(Input::touches()[1].finger, 0);
    EXPECT_EQ(Input::touches()[1].phase, TouchPhase::Began);
}

} // namespace
