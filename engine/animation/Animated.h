// The base of what moves an object in the frame's animation stage.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {

class Animated : public Component {
public:
    void Enabled() override;
    void Disabled() override;

    // Moves the child objects at once to where they belong now.
    virtual void ShowPose() = 0;

protected:
    // Called each frame but that in which it was switched on: its siblings haven't started then, and only the pose is
    // shown.
    virtual void NextFrame(float seconds) = 0;

private:
    static void RunStage();

    Transient<uint64_t> enabledIn_;
};

} // namespace Engine
