// Settings for tools that paint, combine and unwrap meshes. Not used in the game.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace Olvex::Framework::Modules {

enum class UVIndex { UV, UV2, UV3, UV4, UV5, UV6, UV7, UV8 }; // the channels of texture coordinates
enum class SortAxis { None, X, Y, Z, InverseX, InverseY, InverseZ, Custom };

// A brush that paints the colours of vertices.
class PaintColor : public Engine::Component {
public:
    Engine::Ref<Engine::Texture> texture;
    Engine::Color color = Engine::Color::White;
    Engine::LayerMask layerMask{(1u << 24) - 1}; // the first 24 layers
    float radius = 32;
    bool uv2 = true;
    float strength = 50;
    float falloff = 0.8f;
    float brushScale = 4;
    bool channelR = true;
    bool channelG = false;
    bool channelB = false;
    bool channelA = false;
    Engine::Ref<Engine::Texture> brush;
    Engine::Renderer::Shadow shadowMode = Engine::Renderer::Shadow::None;
    bool autoSave = true;
    std::vector<Engine::Color> favoriteColors;
};

// Combines the meshes below some objects into one for each cell of a grid.
class BatchMesh : public Engine::Component {
public:
    struct MaterialRef {
        Engine::Ref<Engine::Material> from;
        Engine::Ref<Engine::Material> to;
    };

    std::vector<Engine::Ref<Engine::Object>> roots;
    Engine::Vector3 unitLength{20, 10, 20}; // the size of a cell, at least 1
    Engine::Vector3 minOffset;
    Engine::Vector3 maxOffset;
    bool seprateByMesh = false;
    bool seprateByMaterial = true;
    int maxPolyCount = 30'000;
    SortAxis sort = SortAxis::None;
    Engine::LayerMask layers{(1u << 28) - 1}; // the first 28 layers
    bool disableRenderers = true;
    Engine::Vector3 sortAxisStart;
    Engine::Vector3 sortAxisEnd;
    std::vector<Engine::Ref<Engine::Mesh>> childMeshes;
    std::vector<MaterialRef> materials; // materials to replace

    void ValuesEdited() override { unitLength = Engine::Vector3::Max(unitLength, Engine::Vector3::One); }
};

class UVPreview : public Engine::Component {
public:
    UVIndex uv = UVIndex::UV;
    bool vertexColor = false;
    bool materialTexture = false;
    int size = 250; // pixels

    // Empty if the mesh has no such channel.
    static std::vector<Engine::Vector2> GetUV(const Engine::Mesh& mesh, UVIndex index);
};

// Moves texture coordinates into one tile of a shared texture.
class UVTileMeshGenerator : public Engine::Component {
public:
    Engine::Ref<Engine::Mesh> sourceMesh;
    UVIndex sourceUV = UVIndex::UV2;
    UVIndex destinationUV = UVIndex::UV2;
    float border = 1;
    int tileU = 2;
    int tileV = 2;
    int indexU = 0;
    int indexV = -1000;

    Engine::MeshRenderer* GetMeshFilter(); // logs an error if there is none
};

} // namespace Olvex::Framework::Modules
