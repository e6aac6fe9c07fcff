// A road in a scene: pieces from a catalogue, arranged on a grid, with decorations beside them.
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
    virtual Engine::Box bounding() const = 0;      // in local space
    virtual Engine::Box occupiedSpace() const = 0; // its bounding box in world space

protected:
    ~IRoadObject() = default;
};

class RoadPartObject;

class Road : public Engine::Component {
public:
    static constexpr float UnitSize = 20; // metres; the side of a square of the grid

    Engine::Ref<RoadField> field;

    RoadPartObject* roadStart() const; // the first piece that belongs to a group of type Start, or none
    Path3D* waypoint() const;          // the path along the road, on the same object; or none

private:
    mutable Engine::Ref<RoadPartObject> roadStart_;
    mutable Engine::Ref<Path3D> waypoint_;
};

class RoadPartObject : public Engine::Component, public IRoadObject {
public:
    Engine::Ref<Engine::Object> joinOut; // the connection for the next piece
    int roadPartId = 0;
    Engine::Vector3 centerFactor; // in squares of the grid
    struct {
        int x = 1;
        int y = 1;
        int z = 1;
    } sizeFactor;
    std::vector<Engine::Ref<Engine::Object>> waypoints;

    RoadPart* part() const; // from the scene's catalogue; none if there is no road, catalogue or piece with this id
    Engine::Vector3 center() const { return centerFactor * Road::UnitSize; }
    Engine::Vector3 size() const override;
    Engine::Box bounding() const override { return {center(), size()}; }
    Engine::Box occupiedSpace() const override;

private:
    mutable Engine::Ref<RoadPart> part_;
};

class RoadDecorObject : public Engine::Component, public IRoadObject {
public:
    bool doubleFace = false; // whether it may be seen from behind
    int orientation = 0;

    Engine::Vector3 size() const override { return Engine::Vector3::One * Road::UnitSize; }
    Engine::Box bounding() const override { return {{0, Road::UnitSize / 2, 0}, size()}; }
    Engine::Box occupiedSpace() const override;
};

} // namespace Olvex::Framework::Roads
