// Lets the player skip a sequence.
#pragma once

#include "engine/input/KeyCode.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class CheckPoint;
}

namespace Olvex::Framework::Sequence {

class Matinee;

// Stands beside the Matinee and a CheckPoint, which makes the scene what it would be at the end. The screen is covered
// for the jump. It works once.
class MatineeBreak : public DynamicBehaviour {
public:
    float startDelay = 2; // seconds of the sequence that can't be skipped
    Engine::KeyCode breakKey = Engine::KeyCode::Escape;
    float keyHoldTime = 0; // seconds
    float delay = 0;       // seconds from then to the jump
    bool pauseOnBreak = false;

    Matinee* matinee() const { return matinee_.get(); }

    void FrameStep() override;

protected:
    void GetReferences() override;

    virtual void BreakStart();
    virtual void Break();

private:
    void WatchKey();

    Engine::Ref<Matinee> matinee_;
    Engine::Ref<CheckPoint> checkPoint_;
    TimeWatch keyHoldWatch_;
    TimeWatch breakWatch_;
};

} // namespace Olvex::Framework::Sequence
