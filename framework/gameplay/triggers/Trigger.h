// The base of volumes that do something when a body enters them.
#pragma once

#include <string>
#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Stands beside a trigger collider, and hands on the reports about those whom it is meant for. Once its count is used
// up it hears only of those who stay.
class Trigger : public StaticBehaviour {
public:
    std::vector<std::string> tags = {"Player"}; // of the colliders; without any it takes all, and never counts
    int triggerCount = 1;                       // how many more may enter
    bool unlimite = false;                      // nobody is counted

    void Created() override;
    void TriggerEntered(Engine::Collider& other) override;
    void TriggerStayed(Engine::Collider& other) override;
    void TriggerLeft(Engine::Collider& other) override;

protected:
    virtual bool OnEnter(Engine::Collider&) { return false; } // whether it counts
    virtual void OnExit(Engine::Collider&) {}
    virtual void OnStay(Engine::Collider&) {} // in each physics step

private:
    bool Accepts(const Engine::Collider& other) const;
};

} // namespace Olvex::Framework
