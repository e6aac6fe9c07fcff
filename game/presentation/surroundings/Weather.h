// The weather of a scene: snow that becomes stronger or weaker, and random rain.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/picture/materials/MaterialProperty.h"
#include "framework/core/values/MinMax.h"

namespace Engine {
class Image;
class Light;
class Material;
class ParticleSystem;
class WindZone;
} // namespace Engine

namespace Olvex::Game {

// Sets the density of the snow, and with it fog, sunlight, sky and wind, from a single number. The sky's material
// outlives the scene, so it is reset at the end.
class SnowController : public Engine::Component {
public:
    // The parts that it controls. skyMaterial may be none.
    Engine::Ref<Engine::ParticleSystem> particle;
    Engine::Ref<Engine::Light> sunLight;
    Engine::Ref<Engine::Material> skyMaterial;
    std::string skyProperty = "_Tint";
    Engine::Ref<Engine::Image> fogImage; // covers the scene; its opacity is the density of the fog
    Engine::Ref<Engine::WindZone> wind;

    // The values without snow and with the heaviest snow.
    float minLifeTime = 5; // seconds; in heavy snow the flakes have the shorter time
    float maxLifeTime = 10;
    float minEmmision = 10; // flakes a second
    float maxEmmision = 50;
    float minSpeed = 1; // metres a second
    float maxSpeed = 5;
    float maxFog = 0.35f;
    float minLight = 0.7f; // the sunlight in the heaviest snow; without snow it stays as it was at the start
    Engine::Color startSkyColor = Engine::Color::White;
    Engine::Color endSkyColor;
    Engine::Vector2 minVelocity{-0.5f, 0.5f}; // the flakes' slowest drift with the wind, in metres a second
    Engine::Vector2 maxVelocity{0.5f, 3};     // the fastest
    Engine::Vector2 startSize{1, 2};
    Framework::MinMax windRange{1, 40};

    float weight() const { return weight_; }
    void setWeight(float weight); // 0: no snow; 1: heavy snow

    void UpdateSnow();

    void Created() override;
    void Destroyed() override;

private:
    void UpdateParticles();

    Engine::MaterialProperty skyPropertyId_;
    float weight_ = 0;
    float maxLight_ = 0;
};

// Draws the density of the snow when the scene starts, and changes it once.
class SnowWeather : public Engine::Component {
public:
    Engine::Ref<SnowController> controller;
    Framework::MinMax changeAfterTime{1, 5}; // seconds
    float lerpTime = 3;                      // seconds for the change

    void Started() override;

private:
    Engine::Routine ChangeOnce();
    float DrawNext(float weight) const;
};

// Keeps its object in front of the main camera. The object stays upright and turns only about the y axis.
class SnowCameraStick : public Engine::Component {
public:
    Engine::Vector3 cameraffset{0, 2, 3}; // to the right, up and forward

    void FrameStep() override;
};

// Starts rain at the beginning of three scenes out of ten. Needs a RainController on the same object.
class RainStart : public Engine::Component {
public:
    void Started() override;
};

} // namespace Olvex::Game
