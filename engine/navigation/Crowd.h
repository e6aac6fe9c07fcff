// Moves all navigation agents towards their destinations, and keeps them from running into each other.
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
    void Locate(Walker& walker);             // takes over the position of its object
    void Put(Walker& walker, float seconds); // moves its object to the walker
    void Stand(Walker& walker, const Vector3& position);

    void Step(float seconds);
    void FindNeighbours();
    void Plan(Walker& walker);
    void Steer(Walker& walker, float seconds); // along its way, as if it were alone
    std::optional<Vector3> WayRound(const Walker& walker, const Vector3& ahead, const Vector3& right) const;
    void Avoid(Walker& walker); // changes its velocity because of its neighbours
    void PushApart();
    void EnterLink(Walker& walker, uint32_t polygon);
    void Cross(Walker& walker, float seconds);

    Ground& ground_;
    std::shared_ptr<dtObstacleAvoidanceQuery> avoidance_;
    std::vector<Walker*> walkers_; // in the order in which they were enabled
    std::vector<Walker*> afoot_;   // those on the ground, not on a link; in this step
};

} // namespace Engine
