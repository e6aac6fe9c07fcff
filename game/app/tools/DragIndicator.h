// Shows the direction in which a swipe was understood.
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

namespace Olvex::Framework::IO {
enum class SwipeDirection : int32_t;
}

namespace Olvex::Game {

class DragIndicator : public Engine::Component {
public:
    // Each sign plays its animation whenever it is activated.
    Engine::Ref<Engine::Object> upSign;
    Engine::Ref<Engine::Object> downSign;
    Engine::Ref<Engine::Object> leftSign;
    Engine::Ref<Engine::Object> rightSign;

    static void Show(Framework::IO::SwipeDirection direction); // shows only the first direction that is set

    void Up() const { Restart(upSign); }
    void Down() const { Restart(downSign); }
    void Left() const { Restart(leftSign); }
    void Right() const { Restart(rightSign); }

    void Created() override { instance_ = this; }

private:
    static void Restart(const Engine::Ref<Engine::Object>& sign);

    static inline Engine::Ref<DragIndicator> instance_;
};

} // namespace Olvex::Game
