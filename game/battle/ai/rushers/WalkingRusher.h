// A rusher who runs only while his cover is far away, and then walks.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/rushers/Rusher.h"

namespace Olvex::Game {

// The rusher goes straight to the open cover nearest to his target, and never stays there for long.
class WalkingRusher : public Rusher {
public:
    Framework::MinMax fireTime{1, 2};           // seconds of a burst
    Framework::MinMax fireInterval{1.5f, 2.5f}; // seconds between two
    float runSpeed = 4;                         // metres a second, like walkSpeed
    float walkSpeed = 2;
    float walkDistance = 10;        // metres from his cover within which he walks
    float changeCoverInterval = 10; // seconds after which he chooses another cover

    void EnableWalk(bool enable); // false: he stands still where he is

    // ---- For trees ----

    virtual Result SelectCover(); // fails when there is none
    Result WaitReachCover(bool begin) override;
    virtual bool IsWalking() const;
    virtual bool CheckChangeCover(); // his time there is over, or he is in the wrong place
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);

    void FrameStep() override;

protected:
    virtual float coverMargin() const { return 0.5f; } // metres by which his covers lie in front of his target
    virtual float speedFactor() const { return 1; }
    virtual bool ShouldRun(float distanceToCover); // only to the first cover of his life
    virtual void OnSlowedDown() {}                 // called once he has stopped running for good
    virtual bool isOutOfPlace() const { return isBehindOfTarget(); }
    bool isFarFromPlace(float distanceToCover) const;

    bool isClipEmpty() const override { return false; } // he never has to reload
    void ChooseTarget() override;
    void EndStartMode(); // from now on his animator shows him walking when he walks
    void Reboot() override;

private:
    bool startRun_ = true;
    Framework::TimeWatch coverWatch_;
};

} // namespace Olvex::Game
