// The base class of volumes that do something when a body enters them.
#pragma once

#include <string>
#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Belongs beside a trigger collider, and passes on its contacts with colliders that have the right tag. Once
// `triggerCount` has reached 0, only OnStay is still called.
class Trigger : public StaticBehaviour {
public:
    std::vector<std::string> tags = {"Player"}; // of accepted colliders; if empty, all are accepted and none is counted
    int triggerCount = 1;                       // how many more entries are accepted
    bool unlimite = false;                      // don't count the entries

    void Created() override;
    void TriggerEntered(Engine::Collider& other) override;
    void TriggerStayed(Engine::Collider& other) override;
    void TriggerLeft(Engine::Collider& other) override;

protected:
    virtual bool OnEnter(Engine::Collider&) { return false; } // returns whether the entry counts
    virtual void OnExit(Engine::Collider&) {}
    virtual void OnStay(Engine::Collider&) {} // called in each physics step

private:
    bool Accepts(const Engine::Collider& other) const;
};

} // namespace Olvex::Framework
