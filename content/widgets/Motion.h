// Animations of widgets. They use real time, so that menus also work while the game is paused.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Olvex::Content::Widgets {

// Animates its object each time that it is activated.
class Entrance : public Engine::Component {
public:
    enum class Kind : uint8_t {
        Fade,
        Slide, // for pages, which fill their parent: moves in from the end, and fades in
        Grow,  // for dialogs: grows from nine tenths, a little too far, and back
        Pop    // for rewards: grows from nothing
    };

    static Entrance& Add(Engine::Object& object, Kind kind, float delay = 0); // adds a CanvasGroup if it is missing

    void Enabled() override;

private:
    Engine::Routine Play();
    void Show(float part);

    Kind kind_ = Kind::Fade;
    float delay_ = 0; // seconds
};

// Turns rays all the time.
class Turning : public Engine::Component {
public:
    void FrameStep() override;
};

// A number that changes smoothly to its new value, as labels and bars show it.
class Run {
public:
    double shown() const;
    double target() const { return target_; }
    bool done() const { return part_ >= 1; }

    void JumpTo(double value);
    void HeadFor(double value);
    void Advance(); // by the time of this frame

private:
    double from_ = 0;
    double target_ = 0;
    float part_ = 1;
};

} // namespace Olvex::Content::Widgets
