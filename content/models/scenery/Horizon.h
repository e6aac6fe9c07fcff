// The distant surroundings of a map: a plain, rows of hills, smoke and clouds.
#pragma once

#include "content/models/Model.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

// A ring of hills around the map.
struct Ridge {
    float distance; // metres
    float height;
    Paint foot;
    Paint top;
    float lowest = 0.35f; // the lowest parts, as a share of `height`; below 0 there are gaps between the hills
    float highest = 1;    // summits above this share are cut off flat
};

// A column of smoke, which is slanted by the wind and turns.
struct Plume {
    Vector3 foot;
    float height;
};

// Distant trees. They are flat and turn towards the camera, since they are too far away to be seen from the side.
struct Wood {
    void (*tree)(Model& m, int kind) = nullptr; // adds one or a few, facing along z
    int count = 0;
    Vector2 field;      // half the size of the ellipse without trees
    float depth = 0.5f; // how far the trees reach beyond it, as a share of its size
};

struct Horizon {
    Paint plain;
    float level = -0.05f; // of the plain
    std::vector<Ridge> ridges;
    void (*skyline)(Model& m) = nullptr; // adds what stands on the plain

    Wood wood = {};

    Paint clouds = 0xfffcf6;
    float cloudShade = 0.13f; // how much darker their lower side is

    std::vector<Plume> plumes = {};
    Paint smokeFoot = 0x3a3238;
    Paint smokeTop = 0xa9a4ae;
};

// Adds everything as children of `parent`. Meshes are shared between calls with the same name.
void AddHorizon(Engine::Object& parent, const Horizon& horizon, const std::string& name);

} // namespace Olvex::Content
