// The clock of the frames: game time, real time and physics steps.
#pragma once

#include <cstdint>

namespace Engine {

// Game time runs at the speed of `scale`, real time always at normal speed. Both begin at 0 with the program and move
// on only between frames. Each physics step sees its own game time, though, which lies before that of its frame.
class Time {
public:
    static float now() { return static_cast<float>(now_); } // during a physics step: the time of that step
    static float frameTime() { return frameTime_; }         // during a physics step: its length
    static float realNow() { return static_cast<float>(realNow_); }
    static float realFrameTime() { return realFrameTime_; }
    static uint64_t frame() { return frame_; } // 0 before the first frame

    // 1 is normal speed, 0 stands still; negative values count as 0.
    static float scale() { return scale_; }
    static void setScale(float scale);

    // Seconds of game time between two physics steps; 0 turns them off.
    static float physicsStep() { return physicsStep_; }
    static void setPhysicsStep(float seconds);

    static double exactNow() { return now_; }
    static double exactRealNow() { return realNow_; }

private:
    friend class World;

    static void BeginFrame(double realSeconds, double gameSeconds);
    static bool BeginPhysicsStep(); // false if there is no further step in this frame
    static void EndPhysicsSteps();

    static inline double now_ = 0;
    static inline double realNow_ = 0;
    static inline double frameEnd_ = 0;   // game time of the frame, kept while its physics steps run
    static inline double physicsNow_ = 0; // game time up to which physics has run
    static inline float frameTime_ = 0;
    static inline float frameLength_ = 0;
    static inline float realFrameTime_ = 0;
    static inline float scale_ = 1;
    static inline float physicsStep_ = 0.02f;
    static inline uint64_t frame_ = 0;
};

} // namespace Engine
