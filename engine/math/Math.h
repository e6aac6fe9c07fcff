// Functions for numbers and angles. Angles are in degrees; interpolation clamps its parameter to 0..1.
#pragma once

#include <cmath>
#include <limits>

namespace Engine::Math {

inline constexpr float Pi = 3.1415927f;
inline constexpr float RadiansPerDegree = 0.017453292f;
inline constexpr float DegreesPerRadian = 57.29578f;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min(); // the smallest positive float
inline constexpr float ShortestLength = 1e-5f; // shorter vectors have no direction, nearer points are equal
inline constexpr float SameSquaredDistance = ShortestLength * ShortestLength;

constexpr float Min(float a, float b) { return a < b ? a : b; }
constexpr float Max(float a, float b) { return a > b ? a : b; }
constexpr float Clamp(float value, float min, float max) { return value < min ? min : value > max ? max : value; }
constexpr int Clamp(int value, int min, int max) { return value < min ? min : value > max ? max : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

// Whether the two differ by no more than rounding errors.
bool Approximately(float a, float b);

// Interpolation.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }
float InverseLerp(float from, float to, float value); // the position between the two, 0..1; 0 if they are equal
float SmoothStep(float from, float to, float t);      // slow at the beginning and the end

// Map any value into 0..length: starting over at 0, or going back and forth.
float Repeat(float value, float length);
float PingPong(float value, float length);

// These functions for angles take the shorter way round. Results are not brought back into 0..360.
float DeltaAngle(float from, float to); // in -180..180, where a half turn is +180
float LerpAngle(float from, float to, float t);

// Move towards the target by at most `step`, without overshooting.
float MoveTowards(float current, float target, float step);
float MoveTowardsAngle(float current, float target, float step);

// Follows the target like a critically damped spring, in about `smoothTime` seconds. The caller keeps `velocity` from
// one call to the next.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime);

} // namespace Engine::Math
