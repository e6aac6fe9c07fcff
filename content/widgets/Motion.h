// How widgets move. All of it goes by real time, so that menus work while the game stands still.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Olvex::Content::Widgets {

// Brings its object in, each time that it is switched on.
class Entrance : public Engine::Component {
public:
    enum class Kind : uint8_t {
        Fade,
        Slide, // a page, which fills its parent: it also comes a little way from the end
        Grow,  // a dialog: from nine tenths, with a small overshoot
        Pop    // a reward: from nothing
    };

    static Entrance& Add(Engine::Object& object, Kind kind, float delay = 0); // with the CanvasGroup that it needs

    void Enabled() override;

private:
    Engine::Routine Play();
    void Show(float part);

    Kind kind_ = Kind::Fade;
    float delay_ = 0; // seconds
};

// Turns rays round and round.
class Turning : public Engine::Component {
public:
    void FrameStep() override;
};

// A value on its way to another, as numbers and bars show it.
class Run {
public:
    double shown() const;
    double target() const { return target_; }
    bool done() const { return part_ >= 1; }

    void JumpTo(double value);
    void HeadFor(double value);
    void Advance(); // by this frame

private:
    double from_ = 0;
    double target_ = 0;
    float part_ = 1;
};

} // namespace Olvex::Content::Widgets
