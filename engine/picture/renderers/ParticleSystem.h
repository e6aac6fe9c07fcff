// Small pictures or shapes in great number: smoke, sparks, snow.
#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

namespace Engine {

struct Particle {
    Vector3 position;
    Vector3 velocity;
    float lifeTime = 1; // in seconds
    float size = 1;
    float rotation = 0; // degrees, about the line of sight
    float spin = 0;     // degrees a second
    Color color = Color::White;
    float age = 0;
};

class ParticleSystem : public Renderer {
public:
    // A number that is drawn for each particle.
    struct Spread {
        float min = 0;
        float max = 0;

        constexpr Spread(float both) : min(both), max(both) {}
        constexpr Spread(float min, float max) : min(min), max(max) {}
        float Draw() const;
    };
    struct Burst {
        float time = 0; // after the beginning of each round
        int count = 0;
    };

    // How many. A round lasts `duration` seconds; then it ends or the next one begins.
    bool playsAtStart = true; // whenever it is switched on
    bool emitting = true;     // else only Emit makes particles
    bool paused = false;      // frames leave its particles as they are
    float rate = 10;          // a second
    float perMetre = 0;       // along the way that its object goes, in the world
    int opening = 0;          // at once when it begins to play, to be seen in that very frame
    std::vector<Burst> bursts;
    float duration = 5;
    bool loops = true;
    int limit = 1000; // at a time

    // Where and how they begin: somewhere in a box about the object's place, flying along its z axis or up to `angle`
    // degrees away from it.
    Vector3 origin; // the middle of the box, in the object's own space
    Vector3 area;
    float angle = 0;
    float innerAngle = 0; // at least so far away: a ring
    Spread lifeTime = 5;
    Spread speed = 5;
    Spread size = 1;
    float sizeFactor = 1;
    Spread rotation = 0;
    Spread spin = 0;
    Color color = Color::White;

    // How they go on.
    bool inWorld = false; // they stay behind when the object moves
    Vector3 driftMin;     // metres a second along the object's axes, on top of their own flight: between the two
    Vector3 driftMax;
    float gravity = 0;      // 1: they fall like stones
    float drag = 0;         // how fast they lose their speed, a second
    Curve sizeOverLife;     // a factor over 0..1; 1 without keys
    Gradient colorOverLife; // another one

    // With shapes, a particle is a mesh instead of a picture: one after the other over its life, in their own colours.
    // They are scaled by its size, and reach no further than 1 from their origin.
    enum class Facing : uint8_t { Camera, Flight, Object, Tumbling }; // where their z axis points
    std::vector<Ref<Mesh>> shapes;
    Facing facing = Facing::Camera;

    void Play(); // from the beginning; particles that are there stay
    void Stop(); // makes no more of them by itself
    bool playing() const { return *playing_; }
    bool alive() const { return playing() || !particles_.empty(); }
    void Clear() { particles_.clear(); }
    void Emit(int count);                // at once
    void Emit(const Particle& particle); // with a place and a velocity in the world

    void Advance(float seconds); // as a frame of this length does

    const std::vector<Particle>& particles() const { return particles_; } // in the world, or in the object's own space
    float sizeOf(const Particle& particle) const;                         // now
    Color colorOf(const Particle& particle) const;
    const Ref<Mesh>& shapeOf(const Particle& particle) const; // only with shapes

    std::optional<Box> bounds() const override;

    void Enabled() override;
    void LateStep() override;
    const NameTable* names() const override;

private:
    bool flows() const override { return true; }
    void Move(float seconds);
    void EmitAlongWay();
    void EmitRound(float until); // what is due until this time of the round

    std::vector<Particle> particles_;
    Transient<bool> playing_;
    Transient<float> time_;                      // into the round
    Transient<std::optional<Vector3>> laidUpTo_; // where the last one was left on the way
    Transient<float> due_;                       // the part of a particle that is due already
};

} // namespace Engine
