// Somebody who uses the screens in a test. He acts only through Engine::Input, and only as a person could.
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

// He can't go on. It ends the test, and says what is in his way and what is on the screen.
struct Stuck : std::runtime_error {
    using runtime_error::runtime_error;
};

// He runs the frames, and the device's clock goes with them. An error or exception in the log fails the test.
//
// Things are named by their object. Names before it, parted by slashes, are those of objects anywhere above it. A
// control is also known by a text that it shows.
class Player {
public:
    enum class Hand : uint8_t { Finger, Mouse };
    static constexpr double FrameSeconds = 1.0 / 50;

    explicit Player(Hand hand = Hand::Finger);
    ~Player();

    Hand hand;
    bool mindsWarnings = false; // in the log; an error always fails the test
    double patience = 10;       // seconds for which he waits for anything; scrolling doesn't count

    // ---- Controls. He waits until just one of that name is usable, at rest and foremost, and scrolls to it ----

    void Tap(std::string_view control);
    void Swipe(std::string_view control, const Engine::Vector2& way); // from its middle, in pixels

    // ---- Anywhere, and at once. Points are in pixels from the bottom left ----

    void TapAt(const Engine::Vector2& point);
    void HoldAt(const Engine::Vector2& point, double seconds);
    void Swipe(const Engine::Vector2& from, const Engine::Vector2& to); // lets go on the move
    void Drag(const Engine::Vector2& from, const Engine::Vector2& to);  // comes to rest first
    void Type(const std::string& text);                                 // and Return
    void PressBack();

    // ---- Seeing ----

    bool Sees(std::string_view nameOrText) const;
    bool CanTap(std::string_view control) const;                      // now, and without scrolling
    std::optional<Engine::Vector2> Find(std::string_view name) const; // its middle, if that is on the screen now
    std::string Read(std::string_view name); // the texts on and below it, a line for each; he waits for it

    // Waits until the screen is at rest and has its portraits. Fails the test for each fault of ScreenCheck.h, and for
    // each key without a text since the last look. With a folder in OLVEX_PICTURES he also writes a picture there:
    // <language>/<size>/<suite>-<name>.png.
    void Look(const std::string& name);

    // ---- Time ----

    void Frame();
    void Wait(double seconds);
    void WaitUntil(const std::function<bool()>& holds, std::string_view what);

    void ExpectError(std::string part); // of one message that is to come; the test fails if it never does

    Engine::ManualClock clock;
    std::function<void()> afterFrame;

private:
    Engine::Vector2 Reach(std::string_view control);
    bool Scroll(const Engine::ScrollView& list, const Engine::Vector2& way); // false when it didn't move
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
