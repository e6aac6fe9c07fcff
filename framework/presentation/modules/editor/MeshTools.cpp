/*
 * Reads a mesh's texture coordinates by channel and finds the mesh renderer on a tile generator's
 * object.
 */
#include "framework/presentation/modules/editor/MeshTools.h"

#include "engine/base/Log.h"

namespace Olvex::Framework::Modules {

std::vector<Engine::Vector2> UVPreview::GetUV(const Engine::Mesh& mesh, UVIndex index) {
    const int channel = static_cast<int>(index);
    // An enum variable can hold a number without a name, so the range is checked first.
    if (channel < 0 || channel >= Engine::Mesh::ChannelCount) return {};
    return mesh.uvs(channel);
}

Engine::MeshRenderer* UVTileMeshGenerator::GetMeshFilter() {
    auto* renderer = Find<Engine::MeshRenderer>();
    if (!renderer) Engine::Log::Error("UVTileMeshGenerator requires a mesh filter", this);
    return renderer;
}

} // namespace Olvex::Framework::Modules
