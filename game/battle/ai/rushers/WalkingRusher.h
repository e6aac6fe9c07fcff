// A rusher who runs only while his cover is far, and walks the rest of the way.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/rushers/Rusher.h"

namespace Olvex::Game {

// He makes straight for the open place that is nearest to his target, and never stays there for long.
class WalkingRusher : public Rusher {
public:
    Framework::MinMax fireTime{1, 2};           // seconds of a burst
    Framework::MinMax fireInterval{1.5f, 2.5f}; // seconds between two
    float runSpeed = 4;                         // metres a second, as is the next
    float walkSpeed = 2;
    float walkDistance = 10;        // metres from his cover within which he walks
    float changeCoverInterval = 10; // seconds from choosing a cover to choosing the next

    void EnableWalk(bool enable); // else he holds still where he is

    // ---- For trees ----

    virtual Result SelectCover(); // fails when there is none
    Result WaitReachCover(bool begin) override;
    virtual bool IsWalking() const;
    virtual bool CheckChangeCover(); // its time is over, or he has no business there
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);

    void FrameStep() override;

protected:
    virtual float coverMargin() const { return 0.5f; } // metres by which his covers lie before his target
    virtual float speedFactor() const { return 1; }
    virtual bool ShouldRun(float distanceToCover); // only to the first cover of his life
    virtual void OnSlowedDown() {}                 // for good
    virtual bool isOutOfPlace() const { return isBehindOfTarget(); }
    bool isFarFromPlace(float distanceToCover) const;

    bool isClipEmpty() const override { return false; } // he doesn't count his rounds
    void ChooseTarget() override;
    void EndStartMode(); // from now on he is seen to walk when he does
    void Reboot() override;

private:
    bool startRun_ = true;
    Framework::TimeWatch coverWatch_;
};

} // namespace Olvex::Game
