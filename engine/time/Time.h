// The frame clock: game time, real time and the physics step.
#pragma once

#include <cstdint>

namespace Engine {

// All operations are static. Game time runs at `scale`; real time does not care. Both start at 0 with the program
// and stand still within a frame.
class Time {
public:
    static float now() { return static_cast<float>(now_); } // in a physics step: the time of that step
    static float frameTime() { return frameTime_; }         // in a physics step: the step's length
    static float realNow() { return static_cast<float>(realNow_); }
    static float realFrameTime() { return realFrameTime_; }
    static uint64_t frame() { return frame_; } // 0 before the first frame

    // 1 is normal speed, 0 stands still; below 0 counts as 0.
    static float scale() { return scale_; }
    static void setScale(float scale);

    // Seconds of game time between two physics steps; 0 means that there are none.
    static float physicsStep() { return physicsStep_; }
    static void setPhysicsStep(float seconds);

    static double exactNow() { return now_; }
    static double exactRealNow() { return realNow_; }

private:
    friend class World;

    static void BeginFrame(double realSeconds, double gameSeconds);
    static bool BeginPhysicsStep(); // false when game time has been caught up with
    static void EndPhysicsSteps();

    static inline double now_ = 0;
    static inline double realNow_ = 0;
    static inline double frameEnd_ = 0;   // game time of the frame, while its physics steps run
    static inline double physicsNow_ = 0; // game time up to which physics has run
    static inline float frameTime_ = 0;
    static inline float frameLength_ = 0;
    static inline float realFrameTime_ = 0;
    static inline float scale_ = 1;
    static inline float physicsStep_ = 0.02f;
    static inline uint64_t frame_ = 0;
};

} // namespace Engine
