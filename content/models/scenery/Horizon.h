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

// Trees too far away to be seen from any side but the front: they are flat, and turn with the camera.
struct Wood {
    void (*tree)(Model& m, int kind) = nullptr; // or a few, looking along z
    int count = 0;
    Vector2 field;      // half the width and depth of the oval without trees
    float depth = 0.5f; // how much further the last ones stand, as a share of that
};

struct Horizon {
    Paint plain;
    float level = -0.05f; // of the plain
    std::vector<Ridge> ridges;
    void (*skyline)(Model& m) = nullptr; // what stands on the plain

    Wood wood = {};

    Paint clouds = 0xfffcf6;
    float cloudShade = 0.13f; // how much darker they are below

    std::vector<Plume> plumes = {};
    Paint smokeFoot = 0x3a3238;
    Paint smokeTop = 0xa9a4ae;
};

// As children. The meshes are shared under the name.
void AddHorizon(Engine::Object& parent, const Horizon& horizon, const std::string& name);

} // namespace Olvex::Content
