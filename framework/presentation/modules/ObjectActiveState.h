// A stored look of a tree of objects: which of them are switched on.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework::IO {
class RecordTable;
}

namespace Olvex::Framework::Modules {

// A widget has one for each of its looks. Objects are found by name: what was added since the save keeps its flag.
class ObjectActiveState : public Engine::Component {
public:
    struct State {
        std::string name;
        bool isActive = false; // its own flag
        std::vector<State> childs;

        static const IO::RecordTable& recordTable();
    };

    Engine::Ref<Engine::Object> root; // its own object, unless another one is set

    void Save();
    void Restore(); // nothing before the first save

    static void AddChild(State& parentState, const Engine::Object& parent);
    static void Restore(const State& parentState, Engine::Object& parent); // children first

private:
    std::string data_; // a State, as XML
};

} // namespace Olvex::Framework::Modules
