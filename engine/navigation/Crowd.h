// Moves all agents, each around the others.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math/Vector3.h"

class dtObstacleAvoidanceQuery;

namespace Engine {

class Ground;
class NavigationAgent;
struct Walker;

class Crowd {
public:
    static Crowd& Current();

    void Enter(NavigationAgent& agent);
    void Leave(NavigationAgent& agent);

private:
    Crowd();

    void Run(float seconds);
    void Locate(Walker& walker);             // where its object is now
    void Put(Walker& walker, float seconds); // its object where it is now
    void Stand(Walker& walker, const Vector3& position);

    void Step(float seconds);
    void FindNeighbours();
    void Plan(Walker& walker);
    void Steer(Walker& walker, float seconds); // along its way
    std::optional<Vector3> WayRound(const Walker& walker, const Vector3& ahead, const Vector3& right) const;
    void Avoid(Walker& walker); // its neighbours
    void PushApart();
    void EnterLink(Walker& walker, uint32_t polygon);
    void Cross(Walker& walker, float seconds);

    Ground& ground_;
    std::shared_ptr<dtObstacleAvoidanceQuery> avoidance_;
    std::vector<Walker*> walkers_; // in the order in which they came
    std::vector<Walker*> afoot_;   // those on the ground, in this step
};

} // namespace Engine
