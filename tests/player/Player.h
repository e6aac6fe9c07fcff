// A scripted person who uses the screens in a test. He acts only through Engine::Input, and does only what a person
// could do.
//
//     player.Tap("Shop");
//     player.Tap("Offer 3/Buy");
//     player.Look("Question");
//     player.Tap(Texts::Yes());
//     player.WaitUntil([&] { return player.Read("Gold") == "90"; }, "the gold is paid");
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/KeyCode.h"
#include "engine/math/Vector2.h"
#include "engine/time/ManualClock.h"
#include "tests/player/ScreenCheck.h"

namespace Engine {
class OffScreen;
class ScrollView;
} // namespace Engine

namespace Olvex::Testing {

// Thrown if the player can't go on. It fails the test; the message says what is in his way and what is on the screen.
struct Stuck : std::runtime_error {
    using runtime_error::runtime_error;
};

// The player runs the frames and moves the device's clock with them. An error or exception in the log fails the test.
// Objects are found by their names. "Offer 3/Buy" is an object "Buy" anywhere below an object "Offer 3". Controls can
// also be found by a text that they show.
class Player {
public:
    enum class Hand : uint8_t { Finger, Mouse };
    static constexpr double FrameSeconds = 1.0 / 50;

    explicit Player(Hand hand = Hand::Finger);
    ~Player();

    Hand hand;
    bool mindsWarnings = false;         // whether warnings in the log fail the test, as errors always do
    double patience = 10;               // how many seconds he waits for anything, without the time for scrolling
    double frameSeconds = FrameSeconds; // how long his phone takes for each picture

    // ---- Controls. He waits until just one of that name is usable, at rest and foremost, and scrolls to it ----

    void Tap(std::string_view control);
    void Swipe(std::string_view control, const Engine::Vector2& way); // starts in the control's middle; in pixels

    // ---- Anywhere, and at once. Points are in pixels from the bottom left ----

    void TapAt(const Engine::Vector2& point);
    void HoldAt(const Engine::Vector2& point, double seconds);
    void Swipe(const Engine::Vector2& from, const Engine::Vector2& to); // lifts the finger while it moves
    void Drag(const Engine::Vector2& from, const Engine::Vector2& to);  // stops before he lifts the finger
    void Type(const std::string& text);                                 // and presses Return
    void PressBack();

    // ---- Seeing ----

    bool Sees(std::string_view nameOrText) const;
    bool CanTap(std::string_view control) const;                      // whether he can tap it now, without scrolling
    std::optional<Engine::Vector2> Find(std::string_view name) const; // its middle, if this is on the screen now
    std::string Read(std::string_view name); // waits for the object; its own text and those below it, one on each line

    // Waits until nothing moves on the screen and the portraits are loaded. Fails the test for each fault that
    // ScreenCheck.h finds, and for each key without a text since the last call. If OLVEX_PICTURES names a folder,
    // writes a picture there: <language>/<size>/<suite>-<name>.png.
    void Look(const std::string& name);
    void Check(const std::string& name); // the same without a picture, for long series

    // ---- Time ----

    void Frame();
    void Wait(double seconds);
    void WaitUntil(const std::function<bool()>& holds, std::string_view what);

    void ExpectError(std::string part); // allows one error with this part in its message, and fails without it

    Engine::ManualClock clock;
    std::function<void()> afterFrame;
    std::function<void(const std::string& name)> beforeTap; // also called after each look

private:
    Engine::Vector2 Reach(std::string_view control);
    bool Scroll(const Engine::ScrollView& list, const Engine::Vector2& way); // false if the list didn't move
    bool SearchLists(std::string_view control);
    void WaitForRest();

    void Stroke(const Engine::Vector2& from, const Engine::Vector2& to, double rest);
    void Down(const Engine::Vector2& point);
    void Up();
    void Press(Engine::KeyCode key);

    void ReadLog();
    void Photograph(const std::string& name);

    MissingKeys missingKeys_;
    std::vector<std::string> expectedErrors_;
    std::unique_ptr<Engine::OffScreen> offScreen_;
};

} // namespace Olvex::Testing
