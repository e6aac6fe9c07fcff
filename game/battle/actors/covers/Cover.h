// A place from which a figure or a machine fights.
#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <vector>

#include "engine/math/Plane.h"
#include "engine/math/Quaternion.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/values/IDistance.h"
#include "game/battle/actors/covers/Posture.h"

namespace Olvex::Game {

class CoverLink;

// Flags: how far towards the enemy a cover lies.
enum class CoverPosition : int32_t { Back = 1, Middle = 2, Front = 4 };
enum class DeadType : int32_t { Back, FarBack, Front, Left, Right };
enum class AIType : int32_t { Default, Sniper, Helicopter };

constexpr CoverPosition operator|(CoverPosition a, CoverPosition b) { return CoverPosition(int32_t(a) | int32_t(b)); }

inline constexpr float AnyHeight = std::numeric_limits<float>::max();

// What to look for in a free cover.
struct CoverFilter {
    CoverPosition position = CoverPosition::Back; // any of these flags
    AIType ai = AIType::Default;
    std::optional<Posture> posture; // none: any
    float maxY = AnyHeight;         // the cover must lie lower than this
};

// A visible cover lies in the open, a covered one behind an obstacle. The forward axis points away from the enemy. A
// cover has at most one occupant.
class Cover : public Engine::Component, public Framework::IDistance {
public:
    uint16_t coverId = 0; // in messages; 0 stands for no cover
    CoverDirection direction = CoverDirection::Right;
    Posture posture = Posture::Crouched;
    Engine::Ref<Engine::Object> target; // a point to aim at; none: its child "Target"
    bool playerSide = true;
    CoverPosition position = CoverPosition::Back;
    DeadType dead = DeadType::Back; // how its occupant falls
    AIType ai = AIType::Default;    // the kind of unit that may use it
    bool playerCover = false;       // a commander may take it
    bool centerCover = false;       // its occupant leans out on either side
    bool forceDirection = false;    // the camera stays on the side of the lean
    float offset = 0;               // metres by which a unit stands aside
    bool registrable = true;        // with the CoverHost
    Engine::Ref<Cover> mirror;      // its twin on the other side

    Engine::Ref<Framework::Controller> actor;          // its occupant, or who is on his way to it
    void Leave(const Framework::Controller& occupant); // ignored unless `occupant` is `actor`: two may be on their way

    bool isVisible() const { return direction == CoverDirection::Center; }
    bool isHelicopter() const { return ai == AIType::Helicopter; }
    bool CheckPosition(CoverPosition any) const { return (int32_t(any) & int32_t(position)) != 0; }
    bool Suits(const CoverFilter& filter) const;
    CoverLink* link() const; // of the same object

    // ---- Measures ----
    Engine::Vector3 center() const; // the middle of its occupant
    Engine::Vector3 top() const;
    const Engine::Plane& sidePlane() const { return sidePlane_; }   // positive to its own right
    const Engine::Plane& frontPlane() const { return frontPlane_; } // positive from 1 m behind its occupant
    const Engine::Plane& backPlane() const { return backPlane_; }   // positive from 1 m before him
    // The direction in which its occupant faces, and the headings to his left and right. Angles are from -180 to 180.
    const Engine::Vector3& actorDirection() const { return actorDirection_; }
    const Engine::Quaternion& actorRotation() const { return actorRotation_; }
    float actorAngle() const { return actorAngle_; }
    float leftAngle() const { return leftAngle_; }
    float rightAngle() const { return rightAngle_; }

    // ---- Free covers to go on to ----

    // These look for one lower than `maxY` by following the links from here, the direct neighbours first. If there is
    // none, they take one in the open, at any height.
    Cover* GetRandomNearCovered(float maxY = AnyHeight) const;
    Cover* GetRandomNearCovered(Posture wanted, float maxY = AnyHeight) const;
    Cover* GetRandomNearCovered(CoverPosition depth, AIType user, float maxY = AnyHeight) const;
    Cover* GetRandomNearVisible(float maxY = AnyHeight) const;
    Cover* GetRandomNearVisible(CoverPosition depth, AIType user, float maxY = AnyHeight) const;
    Cover* GetRandomNear(bool visible, const CoverFilter& filter) const; // `filter.position` is a single flag here

    void Created() override;
    void Destroyed() override;

private:
    Cover* SearchNear(bool visible, const CoverFilter& filter, std::vector<const Cover*>& visited) const;

    Engine::Plane sidePlane_;
    Engine::Plane frontPlane_;
    Engine::Plane backPlane_;
    Engine::Vector3 actorDirection_;
    Engine::Quaternion actorRotation_;
    float actorAngle_ = 0;
    float leftAngle_ = 0;
    float rightAngle_ = 0;
};

} // namespace Olvex::Game
