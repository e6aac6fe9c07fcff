// The project's groups of physics layers.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/storage/Asset.h"

namespace Olvex::Framework {

// The asset "Layers", for tools that make a class of constants of it; the running game doesn't read it.
class Layers : public Engine::Asset {
public:
    struct LayerGroup {
        std::string name;
        Engine::LayerMask layers;
    };

    static Layers& instance(); // without groups when there is no such asset

    std::vector<LayerGroup> groups;

    // Of the class that is made.
    std::string className = "Layers";
    std::string nameSpace;
    std::string buildPath = "Scripts"; // the folder that it goes to
};

} // namespace Olvex::Framework
