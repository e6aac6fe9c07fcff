// Slows the game down for dramatic moments.
#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework {

// All times are in real seconds.
struct SlowMotionInfo {
    float freez = 0;    // time stands still for so long at the beginning
    float duration = 2; // including the freeze
    float timeScale = 0.2f;
    float pitch = 0.5f; // a factor on the pitch of all sounds
};

// Slows game time and afterwards restores the time scale, physics step and pitch. There is one instance. Anybody can
// start a slow motion with `RaiseSlowAll`; requests during a slow motion are ignored.
class SlowMotionController : public DynamicBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    static SlowMotionController* instance(); // or none

    static Engine::Event<Sender, const SlowMotionInfo&>& slowAll();
    static void RaiseSlowAll(Sender sender, const SlowMotionInfo& info) { slowAll()(sender, info); }

    Engine::Event<SlowMotionController&> startSlowMotion;
    Engine::Event<SlowMotionController&> endSlowMotion;

    bool isSlowingMotion() const { return motion_.has_value(); }
    float timeLeft() const; // real seconds
    float percent() const;  // 0 to 1; 1 while there is no slow motion

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void HookEvents() override;

    virtual void OnStartSlowMotion() { startSlowMotion(*this); }
    virtual void OnEndSlowMotion() { endSlowMotion(*this); }

private:
    struct Motion {
        SlowMotionInfo info;
        double startTime = 0; // in real time; a pause of the game shifts it
        float oldTimeScale = 1;
        float oldPhysicsStep = 0;
        float oldPitch = 1;
    };

    void Begin(Sender sender, const SlowMotionInfo& info);
    void End();
    float elapsedTime() const;

    std::optional<Motion> motion_;
};

} // namespace Olvex::Framework
