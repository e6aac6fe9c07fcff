// Tests how models are built: hidden faces are left out, also in the simpler models for a distance.
#include "content/models/Model.h"

#include <gtest/gtest.h>

#include "engine/picture/DetailedMesh.h"

using namespace Engine;
using namespace Olvex::Content;

namespace {

// Builds models from a few simple shapes and counts the triangles that are left, which shows the
// faces that were left out as hidden. The later tests build models for any distance and look into
// the resulting DetailedMesh, at its lighter forms and at the outline that casts the shadow. The
// expected numbers follow from the sizes of the shapes, so a change to a size may change which
// faces are hidden.
size_t TrianglesOf(const std::function<void(Model&)>& shapes) {
    Model model;
    shapes(model);
    const Ref<Mesh> mesh = model.Build(2);
    // The triangles are stored as indices of corners, three for each triangle.
    size_t corners = 0;
    for (size_t part = 0; part < mesh->partCount(); ++part) corners += mesh->triangles(part).size();
    return corners / 3;
}

// A block has six faces of two triangles each.
constexpr size_t OfABlock = 12;

// The wall reaches from -2 to 2 in x and y, and from -0.5 to 0.5 in z.
void AddWall(Model& m) { m.Block({}, {4, 4, 1}, 0xffffff); }

TEST(Model, LeavesOutWhatLiesWithinAnotherShape) {
    const auto with = [](const Vector3& center, const Vector3& size) {
        return TrianglesOf([&](Model& m) {
            AddWall(m);
            m.Block(center, size, 0xffffff);
        });
    };
    EXPECT_EQ(with({}, {1, 1, 0.5f}), OfABlock);                    // the whole block
    // The block reaches from 0.25 to 0.75 in z. Only its rear face lies wholly within the wall, so
    // 24 triangles become 22, and the sides that stick out partly are kept.
    EXPECT_EQ(with({0, 0, 0.5f}, {1, 1, 0.5f}), 2 * OfABlock - 2);  // its rear half
    // Here the block begins at 0.5, exactly on the face of the wall.
    EXPECT_EQ(with({0, 0, 0.75f}, {1, 1, 0.5f}), 2 * OfABlock - 2); // also if it is only touched
    EXPECT_EQ(with({0, 0, 2}, {1, 1, 0.5f}), 2 * OfABlock);
}

TEST(Model, KeepsWhatIsSeenThroughAnOpeningOrLiesOnAFace) {
    // The gate leaves an opening from -1 to 1 in x and from 0 to 2 in y. The block below stands in
    // it, within the bounds of the gate but not within its shape.
    const std::vector<Vector2> gate = {{-2, 0}, {-2, 3}, {2, 3}, {2, 0}, {1, 0}, {1, 2}, {-1, 2}, {-1, 0}};
    const size_t alone = TrianglesOf([&](Model& m) { m.Slab(gate, 1, 0xffffff); });
    EXPECT_EQ(TrianglesOf([&](Model& m) {
                  m.Slab(gate, 1, 0xffffff);
                  m.Block({0, 1, 0}, {0.5f, 1, 1}, 0xffffff);
              }),
              alone + OfABlock);
    EXPECT_EQ(TrianglesOf([](Model& m) {
                  AddWall(m);
                  // The decal lies 0.001 in front of the wall's face at 0.5, so its two triangles
                  // must remain.
                  m.Decal({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 0.501f, 0xffffff);
              }),
              OfABlock + 2);
}

TEST(Model, ShapesOnDifferentBonesHideNothingOfEachOther) {
    EXPECT_EQ(TrianglesOf([](Model& m) {
                  AddWall(m);
                  // The same block would vanish in the wall if both were on one bone, but shapes
                  // on different bones can move apart.
                  m.On(1, [&] { m.Block({}, {1, 1, 0.5f}, 0xffffff); });
              }),
              2 * OfABlock);
}

// Lines become thinner and small parts are omitted, but the overall size doesn't change.
TEST(Model, ForADistanceLeavesOutWhatNobodySees) {
    Model model(Model::ForAnyDistance);
    model.Block({0, 0.5f, 0}, {1, 1, 1}, 0xffffff, 0.01f);
    // This small block sticks out of the top by 0.01, so the size of exactly one below shows that
    // it was omitted.
    model.Block({0, 1, 0}, {0.02f, 0.02f, 0.02f}, 0xff0000);
    const Ref<Mesh> mesh = model.Build();
    // The cast to a reference throws if the mesh is not a DetailedMesh, and that fails the test
    // too.
    const Mesh& light = *dynamic_cast<const DetailedMesh&>(*mesh).lighterForms.back().mesh;
    EXPECT_EQ(light.triangles().size() / 3, OfABlock);
    EXPECT_EQ(light.bounds().size(), Vector3::One);
}

TEST(Model, ForADistanceKeepsWhatSticksOutInItsOwnColour) {
    Model model(Model::ForAnyDistance);
    model.Block({0, 0, 0}, {0.3f, 0.5f, 3}, 0x808080);
    // The thin bar sticks out by 0.65 on both sides of the beam, so without it the width would
    // fall from 1.6 to 0.3.
    model.Block({0, 0, 1}, {1.6f, 0.06f, 0.4f}, 0x808080);
    const Ref<Mesh> mesh = model.Build();
    for (const DetailedMesh::Form& form : dynamic_cast<const DetailedMesh&>(*mesh).lighterForms) {
        EXPECT_EQ(form.mesh->bounds().size().x, 1.6f) << form.error;
    }
}

TEST(Model, ForADistanceALimbStaysAsThickAndAHullAsLong) {
    Model limb(Model::ForAnyDistance), hull(Model::ForAnyDistance);
    limb.Stack({{-0.45f, 0.07f, 0.07f}, {-0.38f, 0.16f, 0.17f}, {0.02f, 0.18f, 0.2f}, {0.07f, 0.08f, 0.1f}}, 0xffffff);
    hull.Hull({{-3.2f, 1.4f, 0.7f, 0.6f}, {-2, 2, 2}, {2, 2, 2}}, 0xffffff);
    const Ref<Mesh> limbMesh = limb.Build();
    for (const DetailedMesh::Form& form : dynamic_cast<const DetailedMesh&>(*limbMesh).lighterForms) {
        EXPECT_GT(form.mesh->bounds().size().x, 0.15f) << form.error;
    }
    const Ref<Mesh> hullMesh = hull.Build();
    for (const DetailedMesh::Form& form : dynamic_cast<const DetailedMesh&>(*hullMesh).lighterForms) {
        // The count is zero, and so false, if no vertex is left at z = -2, where the second
        // section of the hull lies.
        EXPECT_TRUE(std::ranges::count(form.mesh->vertices(), -2, &Vector3::z)) << form.error;
    }
}

TEST(Model, CastsAShadowWithoutWhatOnlyItsColourShows) {
    Model model(Model::ForAnyDistance);
    model.Block({0, 0, 0}, {1, 1, 1}, 0xffffff);
    // The thin block and the decal stand out by only 0.03 and 0.01, and the outline must omit
    // both.
    model.Block({0, 0, 0.5f}, {0.3f, 0.3f, 0.06f}, 0x000000);
    model.Decal({{-0.4f, 0}, {0.4f, 0}, {0, 0.4f}}, 0.51f, 0x000000);
    model.Block({0, 0.6f, 0}, {0.4f, 0.4f, 0.4f}, Paint(0xffffff).In(Paint::Coat::Side));
    const Ref<Mesh> mesh = model.Build();
    const Mesh& outline = *dynamic_cast<const DetailedMesh&>(*mesh).outline->mesh;
    EXPECT_EQ(outline.partCount(), 1u);
    // The upper block begins at 0.4 while the lower one ends at 0.5, so the underside is hidden
    // and 24 triangles become 22.
    EXPECT_EQ(outline.triangles().size() / 3, 2 * OfABlock - 2) << "one underside lies within the other";
    EXPECT_FLOAT_EQ(outline.bounds().max().y, 0.8f);
}

} // namespace
