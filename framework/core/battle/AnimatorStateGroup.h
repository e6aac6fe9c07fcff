// A group of animator states that mean the same to the game, such as all states in which a figure reloads.
#pragma once

#include <string>

#include "engine/animation/NameHash.h"
#include "engine/base/Event.h"
#include "framework/core/values/SortedIntList.h"

namespace Olvex::Framework {

// Made and owned by an AnimatorManager, which updates it. A group is relevant while its layer is in one of the group's
// states or in a transition to one.
class AnimatorStateGroup final : public Engine::Tracked {
public:
    AnimatorStateGroup(const std::string& name, int layerIndex, const std::string& layerName);
    ~AnimatorStateGroup() override;

    const std::string name;
    const int layerIndex;

    // Raised in the frame step; stayRelevant in each frame in which the group is relevant.
    Engine::Event<AnimatorStateGroup&> becameRelevant;
    Engine::Event<AnimatorStateGroup&> stayRelevant;
    Engine::Event<AnimatorStateGroup&> ceaseRelevant;
    bool isRelevant() const { return isRelevant_; }

    void AddState(const std::string& state) { Add(FullName(state)); }
    void AddState(const std::string& state, const std::string& subStateMachine) {
        Add(FullName(state, subStateMachine));
    }
    bool RemoveState(const std::string& state) { return Remove(FullName(state)); } // false if it wasn't in the group
    bool RemoveState(const std::string& state, const std::string& subStateMachine) {
        return Remove(FullName(state, subStateMachine));
    }

private:
    friend class AnimatorManager;

    std::string FullName(const std::string& state) const;
    std::string FullName(const std::string& state, const std::string& subStateMachine) const;
    void Add(Engine::NameHash state);
    bool Remove(Engine::NameHash state);

    void Sample(Engine::NameHash state);
    void RaiseEvents();

    enum class SideEvent : uint8_t { None, BecameRelevant, CeasedRelevant };

    std::string layerName_;
    SortedIntList states_; // hashes of their names, sorted
    bool isRelevant_ = false;
    SideEvent sideEvent_ = SideEvent::None; // what has happened since the last frame step
};

} // namespace Olvex::Framework
