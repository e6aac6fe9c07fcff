// The project's groups of physics layers.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/storage/Asset.h"

namespace Olvex::Framework {

// The asset "Layers", for tools that generate a class of constants from it. The running game doesn't read it.
class Layers : public Engine::Asset {
public:
    struct LayerGroup {
        std::string name;
        Engine::LayerMask layers;
    };

    static Layers& instance(); // an empty one when there is no such asset

    std::vector<LayerGroup> groups;

    // For the generated class.
    std::string className = "Layers";
    std::string nameSpace;
    std::string buildPath = "Scripts"; // the folder of the generated file
};

} // namespace Olvex::Framework
