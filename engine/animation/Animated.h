// The base of components that move their object in the frame's animation stage.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {

class Animated : public Component {
public:
    void Enabled() override;
    void Disabled() override;

    // Moves the child objects at once to where the animation has them at present.
    virtual void ShowPose() = 0;

protected:
    // Called in each frame, except the one in which the component was enabled: its siblings haven't started then, so
    // only the pose is shown.
    virtual void NextFrame(float seconds) = 0;

private:
    static void RunStage();

    Transient<uint64_t> enabledIn_;
};

} // namespace Engine
