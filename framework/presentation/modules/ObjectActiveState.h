// Saves which objects of a tree are active, and restores that.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// A widget with several appearances has one component for each. Objects are found by name. Those that were added after
// saving don't change.
class ObjectActiveState : public Engine::Component {
public:
    struct State {
        std::string name;
        bool isActive = false; // the object's own flag, not that of its parents
        std::vector<State> childs;
    };

    Engine::Ref<Engine::Object> root; // none: its own object

    void Save();
    void Restore(); // does nothing before the first Save

    static void AddChild(State& parentState, const Engine::Object& parent);
    static void Restore(const State& parentState, Engine::Object& parent); // children before their parent

private:
    std::optional<State> data_;
};

} // namespace Olvex::Framework::Modules
