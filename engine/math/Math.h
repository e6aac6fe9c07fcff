// Numbers and angles. Angles are in degrees, blends are held to 0..1.
#pragma once

#include <cmath>
#include <limits>

namespace Engine::Math {

inline constexpr float Pi = 3.1415927f;
inline constexpr float RadiansPerDegree = 0.017453292f;
inline constexpr float DegreesPerRadian = 57.29578f;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min(); // the smallest step of a float
inline constexpr float ShortestLength = 1e-5f; // what is not longer has no direction; what lies nearer is the same
inline constexpr float SameSquaredDistance = ShortestLength * ShortestLength;

constexpr float Min(float a, float b) { return a < b ? a : b; }
constexpr float Max(float a, float b) { return a > b ? a : b; }
constexpr float Clamp(float value, float min, float max) { return value < min ? min : value > max ? max : value; }
constexpr int Clamp(int value, int min, int max) { return value < min ? min : value > max ? max : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

// Whether the two differ by no more than the rounding of a few operations.
bool Approximately(float a, float b);

// Blends.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }
float InverseLerp(float from, float to, float value); // where the value lies between the two; 0 when they are equal
float SmoothStep(float from, float to, float t);      // slow at both ends

// Into 0..length: starting over, or there and back.
float Repeat(float value, float length);
float PingPong(float value, float length);

// Angles go the short way round and are not wrapped.
float DeltaAngle(float from, float to); // in -180..180, where a half turn is +180
float LerpAngle(float from, float to, float t);

// Towards the target by no more than `step`, and exactly onto it.
float MoveTowards(float current, float target, float step);
float MoveTowardsAngle(float current, float target, float step);

// Follows the target like a critically damped spring that needs about `smoothTime` seconds. The caller keeps the
// velocity from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime);

} // namespace Engine::Math
