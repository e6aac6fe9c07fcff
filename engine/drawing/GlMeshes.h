// The meshes that have been uploaded to the graphics device.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/picture/Mesh.h"

namespace Engine {

class GlMeshes {
public:
    // Binds a mesh for drawing and returns where the part's indices are. A mesh that has changed is uploaded again.
    struct Part {
        size_t firstIndex;
        size_t indexCount;
    };
    Part Begin(const Mesh& mesh, size_t part);

    void ForgetUnloaded();

private:
    struct Held {
        Ref<const Mesh> asset;
        uint32_t version = 0;
        uint32_t shape = 0; // the vertex array object
        uint32_t vertices = 0;
        uint32_t indices = 0;
    };

    static void Upload(const Mesh& from);

    std::unordered_map<int, Held> held_;
};

} // namespace Engine
