/*
 * Turns a single snow weight from 0 to 1 into particles, fog, sunlight, sky colour and wind, and
 * decides by chance how that weight develops. SnowWeather draws a first weight, waits, and then
 * blends to a second one; each step goes through setWeight, which clamps the weight and applies it
 * at once. The camera follower and the random start of rain work independently of this.
 */
#include "game/presentation/surroundings/Weather.h"

#include "engine/canvas/Image.h"
#include "engine/math/Math.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/WindZone.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/effects/rain/RainController.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float DarkestSun = 0.1f; // if the sun is darker than this at the start, it hasn't been set up yet

float Between(const Vector2& ends, float weight) { return Math::Lerp(ends.x, ends.y, weight); }

// Uses separate random numbers, because the weather must not change how a battle with a given seed runs.
float Draw(float min, float max) {
    // This otherwise unused local must be in scope during the draw, since it selects the separate
    // random numbers.
    const Random::ForShow chance;
    return Random::Range(min, max);
}

} // namespace

// ---- Snow ----

void SnowController::Created() {
    skyPropertyId_ = skyProperty;
    maxLight_ = sunLight->intensity;
}

void SnowController::Destroyed() {
    if (skyMaterial) skyMaterial->setColor(skyPropertyId_, startSkyColor);
}

void SnowController::setWeight(float weight) {
    weight_ = Math::Clamp01(weight);
    UpdateSnow();
}

void SnowController::UpdateParticles() {
    // The weight is inverted here: with the default values a weight of 0 gives 10 seconds and a
    // weight of 1 gives 5.
    particle->lifeTime = Math::Lerp(minLifeTime, maxLifeTime, 1 - weight_);
    particle->sizeFactor = Between(startSize, weight_);
    particle->rate = Math::Lerp(minEmmision, maxEmmision, weight_);
    particle->speed = Math::Lerp(minSpeed, maxSpeed, weight_);
    particle->driftMin.x = Between(minVelocity, weight_);
    particle->driftMax.x = Between(maxVelocity, weight_);
}

void SnowController::UpdateSnow() {
    UpdateParticles();
    fogImage->setColor(fogImage->color().withAlpha(maxFog * weight_));
    // Must come before the next line, which overwrites the intensity that is read here as the
    // brightness without snow.
    if (maxLight_ < DarkestSun) maxLight_ = sunLight->intensity;
    // With a starting intensity of 1 and a minLight of 0.7, a weight of 0.5 gives 0.7 + 0.5 * 0.3
    // = 0.85.
    sunLight->intensity = minLight + (1 - weight_) * (maxLight_ - minLight);
    if (skyMaterial) skyMaterial->setColor(skyPropertyId_, Color::Lerp(startSkyColor, endSkyColor, weight_));
    wind->place().setEulerAngles({0, place().eulerAngles().y + 90, 0});
    wind->strength = windRange.Lerp(weight_);
}

void SnowWeather::Started() { Start(ChangeOnce()); }

Routine SnowWeather::ChangeOnce() {
    // About one scene in five starts with snow, of any density; the others start without.
    const float first = Draw(0, 1) > 0.8f ? Draw(0, 1) : 0;
    controller->setWeight(first);
    const float wait = Draw(changeAfterTime.min, changeAfterTime.max);
    co_await Seconds(wait);
    const float next = DrawNext(first);
    // A lerpTime of 0 skips the loop, and with it the division. The loop stops short of the full
    // time, so the exact final weight is set after it.
    for (float passed = 0; passed < lerpTime; passed += Time::frameTime()) {
        controller->setWeight(Math::Lerp(first, next, passed / lerpTime));
        co_await NextFrame();
    }
    controller->setWeight(next);
}

// Light snow becomes heavy, and heavy snow light.
float SnowWeather::DrawNext(float weight) const {
    // A weight of 0 isn't light snow: like the middle range from 0.3 to 0.7, it may change to any
    // weight.
    if (weight > 0.01f && weight < 0.3f) return Draw(0.8f, 1);
    return weight > 0.7f ? Draw(0, 0.3f) : Draw(0, 1);
}

void SnowCameraStick::FrameStep() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Place& eye = camera->place();
    const Vector3 forward = eye.forward(), right = eye.right();
    // The flattened directions aren't brought back to length 1. If the camera looks down by 60
    // degrees, an offset of 3 forward becomes 1.5.
    place().Set(eye.position() + Vector3(forward.x, 0, forward.z) * cameraffset.z +
                    Vector3(right.x, 0, right.z) * cameraffset.x + Vector3::Up * cameraffset.y,
                Quaternion::Euler(0, Framework::MathHelper::HorizontalAngle(forward), 0));
}

// ---- Rain ----

void RainStart::Started() {
    if (Draw(0, 1) <= 0.7f) return;
    auto* rain = Find<Framework::Effects::RainController>();
    if (rain && !rain->isRaining()) rain->StartRain();
}

} // namespace Olvex::Game
