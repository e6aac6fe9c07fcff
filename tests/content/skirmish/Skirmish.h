// A battle between two sides on a field, for tests and benchmarks of the engine.
#pragma once

#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Olvex::Content {

class Soldier;

void RegisterSkirmish(); // registers the scene "Skirmish" and its templates

// Dead soldiers and used bullets are kept in a pool until they are needed again.
class Skirmish : public Engine::Component {
public:
    std::vector<Engine::Ref<Soldier>> soldiers;
    Engine::Ref<Engine::Object> bullet; // the template
    Engine::Vector3 field;              // half the size of the field

    Engine::Vector3 FindGoal(const Soldier& soldier) const; // a random point on the other side of the field
    Soldier* FindEnemy(const Soldier& soldier) const;       // the nearest visible enemy, or none
    void Shoot(const Engine::Vector3& muzzle, const Engine::Quaternion& aim);

    int shots() const { return shots_; }
    int returns() const { return returns_; } // how many soldiers have returned from the pool

    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::Object>> bullets_;
    int shots_ = 0;
    int returns_ = 0;
};

} // namespace Olvex::Content
