// Tests settings of tools that do more than store a value.
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/modules/editor/EditorMarkers.h"
#include "framework/presentation/modules/editor/MeshTools.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// Checks the parts of the editor tools that work something out: picking texture coordinates and a
// mesh, correcting edited values and marking a collider. The tests call the tools directly and
// read their results, the log or the collected markers.
TEST(EditorTools, FindAMeshAndItsTextureCoordinates) {
    const auto mesh = Assets::Create<Mesh>();
    mesh->setVertices(std::vector<Vector3>(3));
    // Channels count from 0, so channel 7 is the one called UV8.
    mesh->setUvs(std::vector<Vector2>(3, Vector2::One), 7);
    EXPECT_EQ(UVPreview::GetUV(*mesh, UVIndex::UV8).size(), 3u);
    EXPECT_TRUE(UVPreview::GetUV(*mesh, UVIndex::UV).empty());
    // An index past the last channel gives an empty list, just like a channel without data.
    EXPECT_TRUE(UVPreview::GetUV(*mesh, UVIndex(8)).empty());

    auto& generator = Object::Make().Add<UVTileMeshGenerator>();
    EXPECT_EQ(generator.GetMeshFilter(), nullptr);
    EXPECT_TRUE(LoggedOnce("UVTileMeshGenerator requires a mesh filter"));
    const auto& renderer = generator.object().Add<MeshRenderer>();
    EXPECT_EQ(generator.GetMeshFilter(), &renderer);

    auto& batch = Object::Make().Add<BatchMesh>();
    batch.unitLength = {0, 5, -3};
    batch.ValuesEdited();
    // Lengths of 0 and -3 are raised to 1, while the valid 5 stays.
    EXPECT_EQ(batch.unitLength, Vector3(1, 5, 1));
}

TEST(EditorTools, MarkTheSelectedCollider) {
    Object& post = Object::Make();
    post.Add<BoxCollider>();
    post.Add<SphereCollider>();
    auto& editor = post.Add<SingleColliderEditor>();
    // The index follows the order in which the colliders were added; 2 and -1 lie outside and mark
    // nothing.
    const std::pair<int, std::vector<Marker::Kind>> cases[] = {
        {0, {Marker::Kind::WireCube}}, {1, {Marker::Kind::WireSphere}}, {2, {}}, {-1, {}}};
    for (const auto& [index, kinds] : cases) {
        editor.selectedColliderIndex = index;
        const std::vector<Marker>& drawn = Markers::Collect();
        // The comparison covers the length as well, so an additional marker fails too.
        EXPECT_TRUE(std::ranges::equal(drawn, kinds, {}, &Marker::kind)) << index;
    }
}

} // namespace
