// Passes touches and mouse events on to the elements of all canvases.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

struct Vector2;

// A press selects the control that it hits, or clears the selection. Fingers act independently of each other.
//
// A press does nothing if it was meant for what lay in the same place a moment before. Nobody can mean what has only
// just appeared. And who taps something until it reacts often taps once too often, which mustn't cost him anything: see
// Costly.
class Pointers {
public:
    static void Run(); // in Stage::Pointers, when a canvas runs

    static void Introduce(Object& object); // tells that all this appears now

    static bool WouldHeed(const Vector2& position); // whether a press there would do something now
};

// Marks a control that takes something from the player. If he has just tapped something else in its place, it hears him
// only after a pause, or when he has gone on tapping although he has had time to look. Who then buys by turns what
// comes and goes there isn't held up again.
class Costly : public Component {};

} // namespace Engine
