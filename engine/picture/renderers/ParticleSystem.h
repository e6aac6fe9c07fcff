// Particles: small pictures or meshes in great number, for smoke, sparks or snow.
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
    // A range from which a random number is drawn for each particle.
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

    // How many particles appear. A round lasts `duration` seconds; then the system stops or the next round begins.
    bool playsAtStart = true; // whenever the component is enabled
    bool emitting = true;     // else only Emit makes particles
    bool paused = false;      // particles neither move nor age
    float rate = 10;          // particles a second
    float perMetre = 0;       // particles for each metre that the object moves in the world
    int opening = 0;          // particles that appear at once, in the very frame in which it begins to play
    std::vector<Burst> bursts;
    float duration = 5;
    bool loops = true;
    int limit = 1000; // particles at a time

    // Where particles begin, and how: anywhere in a box around the object's position, flying along its z axis or up to
    // `angle` degrees away from that axis.
    Vector3 origin; // the middle of the box, in the object's own space
    Vector3 area;
    float angle = 0;
    float innerAngle = 0; // at least so many degrees from the axis, which makes a ring
    Spread lifeTime = 5;
    Spread speed = 5;
    Spread size = 1;
    float sizeFactor = 1;
    Spread rotation = 0;
    Spread spin = 0;
    Color color = Color::White;

    // How particles move and change.
    bool inWorld = false; // particles stay behind when the object moves
    Vector3 driftMin;     // an extra velocity along the object's axes, drawn at random between the two
    Vector3 driftMax;
    float gravity = 0;      // 1: particles fall at 9.81 metres a second squared
    float drag = 0;         // each second the velocity is multiplied by exp(-drag)
    Curve sizeOverLife;     // a factor over the particle's life, 0..1; 1 without keys
    Gradient colorOverLife; // the same for the colour

    // With shapes, particles are meshes in their own colours instead of pictures; over its life a particle shows one
    // after the other. Meshes are scaled by the particle's size, and may reach no further than 1 from their origin.
    enum class Facing : uint8_t { Camera, Flight, Object, Tumbling }; // what their rotation follows
    std::vector<Ref<Mesh>> shapes;
    Facing facing = Facing::Camera;
    float largestShare = 0; // of the screen's height that a mesh may fill, so that none hides the view; 0: no limit

    void Play(); // from the beginning; particles that are there stay
    void Stop(); // from then on only Emit makes particles
    bool playing() const { return *playing_; }
    bool alive() const { return playing() || !particles_.empty(); }
    void Clear() { particles_.clear(); }
    void Emit(int count);                // at once
    void Emit(const Particle& particle); // with position and velocity in world space

    void Advance(float seconds); // as a frame of this length does

    const std::vector<Particle>& particles() const { return particles_; } // in the world, or in the object's own space
    float sizeOf(const Particle& particle) const;                         // at its present age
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
    void EmitRound(float until); // emits what is due up to this time of the round

    std::vector<Particle> particles_;
    Transient<bool> playing_;
    Transient<float> time_;                      // seconds since the round began
    Transient<std::optional<Vector3>> laidUpTo_; // where `perMetre` last left a particle
    Transient<float> due_;                       // the fraction of the next particle that is due already
};

} // namespace Engine
