// Tests meshes and the basic shapes.
#include "engine/picture/MeshBuilder.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace {

// The volume of a closed mesh. It is right only if all triangles face outwards.
float VolumeOf(const Mesh& mesh) {
    // Each triangle spans a tetrahedron with the origin whose signed volume is a·(b×c)/6. For a
    // closed surface the parts outside the mesh cancel out, so the origin may lie anywhere. A
    // triangle that faces inwards counts with the wrong sign and spoils the sum.
    float volume = 0;
    const std::vector<uint32_t>& triangles = mesh.triangles();
    for (size_t i = 0; i < triangles.size(); i += 3) {
        const Vector3& a = mesh.vertices()[triangles[i]];
        const Vector3& b = mesh.vertices()[triangles[i + 1]];
        const Vector3& c = mesh.vertices()[triangles[i + 2]];
        volume += Vector3::Dot(a, Vector3::Cross(b, c)) / 6;
    }
    return volume;
}

TEST(MeshTest, ShapesAreClosedAndOfTheirSize) {
    struct Case {
        const char* name;
        void (*add)(MeshBuilder&);
        float volume;
        Vector3 size;
    };
    // The sizes are total sizes. The capsule of radius 1 is 4 high with its caps, so a cylinder of
    // height 2 gives 2π and the two half spheres give 4/3π.
    const Case cases[] = {
        {"box", [](MeshBuilder& mesh) { mesh.AddBox({1, 2, 3}); }, 6, {1, 2, 3}},
        {"sphere", [](MeshBuilder& mesh) { mesh.AddSphere(1, 64); }, 4 / 3.0f * Math::Pi, {2, 2, 2}},
        {"cylinder", [](MeshBuilder& mesh) { mesh.AddCylinder(1, 3, 64); }, 3 * Math::Pi, {2, 3, 2}},
        {"capsule", [](MeshBuilder& mesh) { mesh.AddCapsule(1, 4, 64); }, (2 + 4 / 3.0f) * Math::Pi, {2, 4, 2}},
    };
    for (const Case& each : cases) {
        MeshBuilder builder;
        each.add(builder);
        Mesh mesh;
        builder.Build(mesh);
        // Flat triangles only come near to a round shape, hence the tolerance of one percent.
        EXPECT_NEAR(VolumeOf(mesh), each.volume, each.volume * 0.01f) << each.name;
        EXPECT_NEAR(Vector3::Distance(mesh.bounds().size(), each.size), 0, 0.01f) << each.name;
        // This must be a copy, because MeasureNormals replaces the normals of the mesh and a
        // reference would compare them with themselves.
        const std::vector<Vector3> built = mesh.normals();
        mesh.MeasureNormals();
        for (size_t i = 0; i < built.size(); ++i) {
            // A vertex without a measured direction has nothing to compare with; its dot product
            // would be 0 and fail.
            if (mesh.normals()[i] != Vector3::Zero) {
                EXPECT_GT(Vector3::Dot(built[i], mesh.normals()[i]), 0.95f) << each.name << i;
            }
        }
    }
}

TEST(MeshTest, TerrainFollowsItsHeights) {
    MeshBuilder builder;
    builder.position = {0, 10, 0};
    // Two equal rows of three heights, so the terrain is flat along z.
    const float slope[] = {0, 1, 2, 0, 1, 2}; // rises by 1 in 5 along x
    builder.AddTerrain({10, 4}, 3, slope);
    Mesh mesh;
    builder.Build(mesh);
    // The heights 0 to 2 on top of the position 10 reach from 10 to 12, which gives the centre 11
    // and the size 2. Along x and z the terrain lies centred on the position.
    EXPECT_EQ(mesh.bounds(), Box({0, 11, 0}, {10, 2, 4}));
    for (const Vector3& normal : mesh.normals()) EXPECT_EQ(normal, Vector3(-0.2f, 1, 0).normalized());
    // Six heights do not fill whole rows of four.
    EXPECT_THROW(builder.AddTerrain({1, 1}, 4, slope), ArgumentError);
}

TEST(MeshTest, RefusesWhatDoesNotFitItsVertices) {
    Mesh mesh;
    const std::vector<Vector3> four(4);
    mesh.setVertices(four);
    // Index 4 is one past the last of the four vertices.
    const uint32_t beyond[] = {0, 1, 4};
    const uint32_t half[] = {0, 1};
    EXPECT_THROW(mesh.setTriangles(beyond), OutOfRange);
    EXPECT_THROW(mesh.setTriangles(half), ArgumentError);
    EXPECT_THROW(mesh.setNormals(std::vector<Vector3>(3)), ArgumentError);
    // Four uvs fit the four vertices, so what is refused here is the 8.
    EXPECT_THROW(mesh.setUvs(std::vector<Vector2>(4), 8), IndexError);
    const uint32_t good[] = {0, 1, 3};
    // Setting part 1 first makes part 0 exist as well, so the count is 2.
    mesh.setTriangles(good, 1);
    EXPECT_EQ(mesh.partCount(), 2u);
    mesh.setVertices(std::vector<Vector3>(3)); // parts that use the fourth vertex are removed
    EXPECT_EQ(mesh.partCount(), 0u);
}

TEST(MeshTest, BakesThePoseThatTheBonesHold) {
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    const Vector3 vertices[] = {{0, 0, 0}, {0, 1, 0}, {0, 2, 0}}; // an arm with the elbow at 1
    mesh->setVertices(vertices);
    // The first list of a carrier names bones, the second their weights. The elbow hangs on both
    // bones by half.
    const Mesh::Carriers carriers[] = {{{0}, {1}}, {{0, 1}, {0.5f, 0.5f}}, {{1}, {1}}};
    // The second matrix moves the elbow from height 1 to the origin of the lower bone, so that
    // this bone turns the arm around the elbow.
    mesh->setSkin(carriers, std::vector{Matrix4::Identity, Matrix4::Translation({0, -1, 0})});

    Object& body = Object::Make("body");
    body.place().setPosition({5, 0, 0});
    body.place().setLocalScale({2, 2, 2});
    Object& upper = body.MakeChild();
    Object& lower = upper.MakeChild();
    lower.place().setLocalPosition({0, 1, 0});
    auto& renderer = body.Add<SkinnedRenderer>();
    renderer.setMesh(mesh);
    renderer.bones = {&upper, &lower};

    lower.place().setLocalEulerAngles({0, 0, 90});
    Mesh pose;
    renderer.Bake(pose);
    // Both bones leave the elbow at (0, 1, 0), which the scale of 2 makes (0, 2, 0). The tip is
    // (0, 1, 0) seen from the lower bone, turns to (-1, 0, 0), is lifted to (-1, 1, 0) and doubled
    // to (-2, 2, 0). The body's position of 5 does not appear.
    EXPECT_EQ(pose.vertices()[1], Vector3(0, 2, 0));
    // The size is that in the scene, the position relative to the body.
    EXPECT_EQ(pose.vertices()[2], Vector3(-2, 2, 0));
    World::Current().End();
}

} // namespace
