// Fades the screen out and then ends the program.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class ApplicationQuiter : public Engine::Component {
public:
    void Quit(); // called by a button; a second press changes nothing

    void FrameStep() override;

private:
    Framework::TimeWatch quit_;
};

} // namespace Olvex::Game
