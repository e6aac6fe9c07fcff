/*
 * Makes, moves and measures particles. Unless paused, LateStep calls Advance, which first moves
 * the present particles and removes the expired, then, while playing, emits those due by distance
 * and by time. The time in the round, the fraction of the next particle and the place last laid
 * carry over between frames until Play resets them. Both Emit methods keep to `limit`. With
 * `inWorld`, positions and velocities are stored in world space, else in the object's, so
 * emitting, moving and measuring all branch on it.
 */
#include "engine/picture/renderers/ParticleSystem.h"

#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr float Gravity = 9.81f;

float Between(float a, float b) {
    const Random::ForShow chance;
    return a == b ? a : Random::Range(a, b);
}

Vector3 Between(const Vector3& a, const Vector3& b) {
    const float x = Between(a.x, b.x);
    const float y = Between(a.y, b.y);
    return {x, y, Between(a.z, b.z)};
}

// Evenly spread over the directions between two angles from the z axis.
Vector3 DirectionWithin(float innerAngle, float angle) {
    if (angle <= 0) return Vector3::Forward;
    // Drawing the cosine evenly, not the angle, spreads the directions evenly over the sphere's
    // surface: angles from 0 to 60 degrees give z between 0.5 and 1.
    const float z = Between(std::cos(angle * Math::RadiansPerDegree), std::cos(innerAngle * Math::RadiansPerDegree));
    const float turn = Between(0.0f, 2 * Math::Pi);
    const float across = std::sqrt(std::max(0.0f, 1 - z * z));
    return {across * std::cos(turn), across * std::sin(turn), z};
}

} // namespace

float ParticleSystem::Spread::Draw() const { return Between(min, max); }

void ParticleSystem::Enabled() {
    Renderer::Enabled();
    Clear();
    playing_ = false;
    if (playsAtStart) Play();
}

void ParticleSystem::Play() {
    playing_ = true;
    time_ = 0.0f;
    due_ = 0.0f;
    laidUpTo_->reset();
    if (emitting) Emit(opening);
}

void ParticleSystem::Stop() { playing_ = false; }

void ParticleSystem::Emit(int count) {
    for (int i = 0; i < count && particles_.size() < static_cast<size_t>(std::max(limit, 0)); ++i) {
        Particle particle;
        particle.position = origin + Between(area * -0.5f, area * 0.5f);
        particle.velocity = DirectionWithin(innerAngle, angle) * speed.Draw() + Between(driftMin, driftMax);
        particle.lifeTime = lifeTime.Draw();
        particle.size = size.Draw() * sizeFactor;
        particle.rotation = rotation.Draw();
        particle.spin = spin.Draw();
        particle.color = color;
        if (inWorld) {
            particle.position = place().PointToWorld(particle.position);
            particle.velocity = place().DirectionToWorld(particle.velocity);
        }
        // A particle without life is dropped but still uses up one of `count`; ages are later
        // divided by the life time.
        if (particle.lifeTime > 0) particles_.push_back(particle);
    }
}

void ParticleSystem::Emit(const Particle& particle) {
    if (particles_.size() >= static_cast<size_t>(std::max(limit, 0)) || particle.lifeTime <= 0) return;
    particles_.push_back(particle);
    if (inWorld) return;
    particles_.back().position = place().PointToLocal(particle.position);
    particles_.back().velocity = place().DirectionToLocal(particle.velocity);
}

void ParticleSystem::LateStep() {
    if (!paused) Advance(Time::frameTime());
}

void ParticleSystem::Advance(float seconds) {
    if (seconds <= 0) return;
    Move(seconds);
    if (!playing()) return;
    if (perMetre > 0) EmitAlongWay();
    const float length = std::max(duration, 0.01f);
    float until = *time_ + seconds;
    // Finishes each round that ends within this step. With a duration of 5, a time of 4.9 and a
    // step of 0.3, `until` is 5.2: the old round emits up to 5, the new one up to 0.2. Without
    // `loops`, Stop ends it at 5.
    for (; until >= length && playing(); until -= length) {
        EmitRound(length);
        time_ = 0.0f;
        if (!loops) Stop();
    }
    if (playing()) EmitRound(until);
}

void ParticleSystem::Move(float seconds) {
    const Vector3 fall(0, -Gravity * gravity * seconds, 0);
    const Vector3 change = inWorld ? fall : place().DirectionToLocal(fall);
    // Exponential, so that two steps of 0.1 seconds keep the same share of the velocity as one of
    // 0.2.
    const float kept = drag > 0 ? std::exp(-drag * seconds) : 1;
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + change;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifeTime; });
}

void ParticleSystem::EmitAlongWay() {
    const Vector3 here = place().position();
    const float gap = 1 / perMetre;
    // An object that has moved further than `limit` particles can fill was teleported: it leaves none on that way.
    const bool goesOn = *laidUpTo_ && Vector3::Distance(**laidUpTo_, here) <= gap * static_cast<float>(limit);
    if (!goesOn || !emitting) *laidUpTo_ = here;
    // With 4 particles per metre the gap is 0.25: a way of 0.6 leaves particles at 0.25 and 0.5,
    // and the other 0.1 counts in the next frame.
    for (Vector3& last = **laidUpTo_; Vector3::Distance(last, here) >= gap;) {
        last += (here - last).normalized() * gap;
        const size_t before = particles_.size();
        Emit(1);
        // Nothing was added, because of the limit or an empty life time, so the rest of the way is
        // given up.
        if (particles_.size() == before) {
            last = here;
        } else if (inWorld) {
            // Emit started it from where the object is now; this shifts it back to its place on
            // the way.
            particles_.back().position += last - here;
        }
    }
}

void ParticleSystem::EmitRound(float until) {
    if (emitting) {
        for (const Burst& burst : bursts) {
            // The span is half open, so a burst on the border between two frames goes off once.
            if (burst.time >= *time_ && burst.time < until) Emit(burst.count);
        }
        // At a rate of 10 with 0.5 due, 0.07 seconds make 1.2: one particle appears and 0.2 stays
        // due.
        const float due = *due_ + std::max(rate, 0.0f) * (until - *time_);
        const float whole = std::floor(std::min(due, static_cast<float>(std::max(limit, 0))));
        Emit(static_cast<int>(whole));
        // Of what exceeds `limit`, at most one particle stays due, so a long frame leaves no
        // backlog.
        due_ = std::min(due - whole, 1.0f);
    }
    time_ = until;
}

float ParticleSystem::sizeOf(const Particle& particle) const {
    return sizeOverLife.keys().empty() ? particle.size
                                       : particle.size * sizeOverLife.at(particle.age / particle.lifeTime);
}

Color ParticleSystem::colorOf(const Particle& particle) const {
    return particle.color * colorOverLife.at(particle.age / particle.lifeTime);
}

const Ref<Mesh>& ParticleSystem::shapeOf(const Particle& particle) const {
    // Three shapes at half the life give 1.5 and so index 1; at the full life, 3 is cut to the
    // last index, 2.
    const float stage = Math::Clamp01(particle.age / particle.lifeTime) * static_cast<float>(shapes.size());
    return shapes[std::min(static_cast<size_t>(stage), shapes.size() - 1)];
}

std::optional<Box> ParticleSystem::bounds() const {
    if (particles_.empty()) return std::nullopt;
    Vector3 min = particles_.front().position;
    Vector3 max = min;
    float largest = 0;
    for (const Particle& particle : particles_) {
        min = Vector3::Min(min, particle.position);
        max = Vector3::Max(max, particle.position);
        largest = std::max(largest, particle.size);
    }
    Box box = Box::FromCorners(min, max);
    if (!inWorld) box = box.Transformed(place().toWorld());
    box.extents += Vector3::One * largest; // a corner of a turned picture reaches further than half its size
    return box;
}

const NameTable* ParticleSystem::names() const {
    static const NameTable table = NameTable(Renderer::names())
                                       .Property("Emitting", &ParticleSystem::emitting)
                                       .Property("Rate", &ParticleSystem::rate)
                                       .Property("Color", &ParticleSystem::color);
    return &table;
}

} // namespace Engine
