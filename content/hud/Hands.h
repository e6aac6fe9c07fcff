// The animated hand that shows a new player how to touch the screen.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Olvex::Content::Huds {

// Repeats one gesture: the hand comes down, moves along its way if it has one, and lifts. The animation uses real time,
// since lessons pause the game.
class Hand : public Engine::Component {
public:
    enum class From : uint8_t { UpperLeft, UpperRight, LowerRight };

    // `at` is where the fingertip comes down, as a share of the parent's size from the bottom left. `way` is how far it
    // then moves, in units, with y upwards. Without a way the hand taps.
    static Hand& Add(Engine::Object& parent, const Engine::Vector2& at, const Engine::Vector2& way = {});
    Hand& Comes(From side); // the corner that the hand comes from; LowerRight by default
    Hand& OnlyPoints();     // for what is to be looked at: the hand sways, and taps nothing

    Engine::Ref<Engine::Object> target; // if set, the hand comes down on its middle, on any canvas
    Engine::Event<> pressed;
    Engine::Event<> gone; // when the hand is switched off

    void Enabled() override;
    void LateStep() override;
    void Disabled() override;

private:
    void Show();

    Engine::Ref<Engine::Image> picture_;
    Engine::Ref<Engine::Image> ripple_;
    Engine::Vector2 way_;
    bool onlyPoints_ = false;
    float time_ = 0; // seconds since the gesture began
};

} // namespace Olvex::Content::Huds
