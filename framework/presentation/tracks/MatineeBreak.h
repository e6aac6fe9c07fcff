// Lets the player skip a cut-scene.
#pragma once

#include "engine/input/KeyCode.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class CheckPoint;
}

namespace Olvex::Framework::Sequence {

class Matinee;

// Belongs on the object of the Matinee, with a CheckPoint that brings the scene into its state after the cut-scene. The
// screen fades out for the jump. Works only once.
class MatineeBreak : public DynamicBehaviour {
public:
    float startDelay = 2; // seconds during which the cut-scene can't be skipped
    Engine::KeyCode breakKey = Engine::KeyCode::Escape;
    float keyHoldTime = 0; // seconds for which the key must be held
    float delay = 0;       // seconds from then on until the jump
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
