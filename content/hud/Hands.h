// The hand that shows a new player what to do with his own.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Olvex::Content::Huds {

// Over and over it comes down, goes its way if it has one, and lifts. It goes by real time: lessons stop the game.
class Hand : public Engine::Component {
public:
    enum class From : uint8_t { UpperLeft, UpperRight, LowerRight };

    // Its fingertip comes down at that share of the parent, from the bottom left. The way is in units, upwards; without
    // one it taps.
    static Hand& Add(Engine::Object& parent, const Engine::Vector2& at, const Engine::Vector2& way = {});
    Hand& Comes(From side); // at first from the lower right

    Engine::Ref<Engine::Object> target; // on any canvas: it comes down on the middle of that instead
    Engine::Event<> pressed;
    Engine::Event<> gone; // it has been switched off

    void Enabled() override;
    void LateStep() override;
    void Disabled() override;

private:
    void Show();

    Engine::Ref<Engine::Image> picture_;
    Engine::Ref<Engine::Image> ripple_;
    Engine::Vector2 way_;
    float time_ = 0; // in its round
};

} // namespace Olvex::Content::Huds
