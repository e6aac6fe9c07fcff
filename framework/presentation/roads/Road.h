// A road in a level: pieces of a catalogue on a grid, and what stands beside them.
#pragma once

#include <vector>

#include "engine/math/Box.h"
#include "framework/presentation/roads/RoadCatalogue.h"

namespace Olvex::Framework {
class Path3D;
}

namespace Olvex::Framework::Roads {

class IRoadObject {
public:
    virtual Engine::Vector3 size() const = 0;
    virtual Engine::Box bounding() const = 0;      // in its own space
    virtual Engine::Box occupiedSpace() const = 0; // the upright box around that, in the world

protected:
    ~IRoadObject() = default;
};

class RoadPartObject;

class Road : public Engine::Component {
public:
    static constexpr float UnitSize = 20; // the side of a square of the grid

    Engine::Ref<RoadField> field;

    RoadPartObject* roadStart() const; // the first piece of a group of that type; none without one
    Path3D* waypoint() const;          // the way along the road, on the same object, or none

private:
    mutable Engine::Ref<RoadPartObject> roadStart_;
    mutable Engine::Ref<Path3D> waypoint_;
};

class RoadPartObject : public Engine::Component, public IRoadObject {
public:
    Engine::Ref<Engine::Object> joinOut; // where the next piece joins
    int roadPartId = 0;
    Engine::Vector3 centerFactor; // in units of the grid
    struct {
        int x = 1;
        int y = 1;
        int z = 1;
    } sizeFactor;
    std::vector<Engine::Ref<Engine::Object>> waypoints;

    RoadPart* part() const; // of the scene's road; none while that has no catalogue, or no such piece
    Engine::Vector3 center() const { return centerFactor * Road::UnitSize; }
    Engine::Vector3 size() const override;
    Engine::Box bounding() const override { return {center(), size()}; }
    Engine::Box occupiedSpace() const override;

private:
    mutable Engine::Ref<RoadPart> part_;
};

class RoadDecorObject : public Engine::Component, public IRoadObject {
public:
    bool doubleFace = false; // it may be seen from behind
    int orientation = 0;

    Engine::Vector3 size() const override { return Engine::Vector3::One * Road::UnitSize; }
    Engine::Box bounding() const override { return {{0, Road::UnitSize / 2, 0}, size()}; }
    Engine::Box occupiedSpace() const override;
};

} // namespace Olvex::Framework::Roads
