// What lies beyond a map, all round: a plain, ridges one behind the other, smoke and clouds.
#pragma once

#include "content/models/Model.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

// A closed ring of hills.
struct Ridge {
    float distance; // metres
    float height;
    Paint foot;
    Paint top;
    float lowest = 0.35f; // of its saddles, as a share of the height; below 0 it falls apart into islands
    float highest = 1;    // where its summits are cut off flat
};

// A column of smoke, which leans with the wind and rolls.
struct Plume {
    Vector3 foot;
    float height;
};

struct Horizon {
    Paint plain;
    float level = -0.05f; // of the plain
    std::vector<Ridge> ridges;
    void (*skyline)(Model& m) = nullptr; // what stands on the plain

    Paint clouds = 0xfffcf6;
    float cloudShade = 0.13f; // how much darker they are below

    std::vector<Plume> plumes = {};
    Paint smokeFoot = 0x3a3238;
    Paint smokeTop = 0xa9a4ae;
};

// As children. The meshes are shared under the name.
void AddHorizon(Engine::Object& parent, const Horizon& horizon, const std::string& name);

} // namespace Olvex::Content
