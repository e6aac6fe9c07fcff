// Two sides that fight over a field.
#pragma once

#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Olvex::Content {

class Soldier;

void RegisterSkirmish(); // the scene "Skirmish", and what takes part in it

// Soldiers who have fallen and bullets that have hit wait in a pool until they are needed again.
class Skirmish : public Engine::Component {
public:
    std::vector<Engine::Ref<Soldier>> soldiers;
    Engine::Ref<Engine::Object> bullet; // the template
    Engine::Vector3 field;              // half its size

    Engine::Vector3 FindGoal(const Soldier& soldier) const; // on the side that he doesn't stand on
    Soldier* FindEnemy(const Soldier& soldier) const;       // the nearest one, if he can be seen
    void Shoot(const Engine::Vector3& muzzle, const Engine::Quaternion& aim);

    int shots() const { return shots_; }
    int returns() const { return returns_; } // of soldiers from the pool

    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::Object>> bullets_;
    int shots_ = 0;
    int returns_ = 0;
};

} // namespace Olvex::Content
