// What a scene's weather is made of: snow that comes and goes, and rain by chance.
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

// From one number it sets how dense the snow is, and with it fog, sun, sky and wind. The sky outlives the scene, so it
// is left as it was without snow.
class SnowController : public Engine::Component {
public:
    // What it works on. The sky may be none.
    Engine::Ref<Engine::ParticleSystem> particle;
    Engine::Ref<Engine::Light> sunLight;
    Engine::Ref<Engine::Material> skyMaterial;
    std::string skyProperty = "_Tint";
    Engine::Ref<Engine::Image> fogImage; // over the scene: its opacity is the fog
    Engine::Ref<Engine::WindZone> wind;

    // Without snow, and when it is heaviest.
    float minLifeTime = 5; // the flakes of heavy snow live shorter
    float maxLifeTime = 10;
    float minEmmision = 10; // flakes a second
    float maxEmmision = 50;
    float minSpeed = 1; // metres a second
    float maxSpeed = 5;
    float maxFog = 0.35f;
    float minLight = 0.7f; // the sun when the snow is heaviest; else it shines as it did in the beginning
    Engine::Color startSkyColor = Engine::Color::White;
    Engine::Color endSkyColor;
    Engine::Vector2 minVelocity{-0.5f, 0.5f}; // the wind's share of their flight lies between this,
    Engine::Vector2 maxVelocity{0.5f, 3};     // and this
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

// Draws a weight when the scene starts, and changes it once.
class SnowWeather : public Engine::Component {
public:
    Engine::Ref<SnowController> controller;
    Framework::MinMax changeAfterTime{1, 5}; // seconds
    float lerpTime = 3;                      // that the change takes

    void Started() override;

private:
    Engine::Routine ChangeOnce();
    float DrawNext(float weight) const;
};

// Keeps its object before the main camera, upright and with its heading.
class SnowCameraStick : public Engine::Component {
public:
    Engine::Vector3 cameraffset{0, 2, 3}; // to the right, up and forward

    void FrameStep() override;
};

// On a rain controller's object: in three scenes of ten it rains from the beginning.
class RainStart : public Engine::Component {
public:
    void Started() override;
};

} // namespace Olvex::Game
