// Tests how many equal objects are drawn together.
#include "framework/presentation/effects/BatchRendering.h"

#include "engine/picture/Light.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;
using namespace Olvex::Framework::Dynamics;

namespace {

// Sets up crates that share one box mesh and reads back the combined meshes. Each batch is a child
// of the manager's object with a MeshRenderer, so batches are counted and addressed as children.
class BatchRendering : public Screen {
protected:
    BatchRendering() {
        MeshBuilder shape;
        shape.AddBox(Vector3::One);
        shape.Build(*box);
        // The w of -1 is looked for again in the batch, to show that combining keeps the
        // handedness of the tangents.
        box->setTangents(std::vector(box->vertices().size(), Vector4(1, 0, 0, -1)));
        Object::Make("Sun").Add<Light>().kind = Light::Kind::Sun;
    }

    // The crate stays off until it is complete, so that its behavior first comes on with mesh and
    // material in place, which decide the batch it belongs to.
    BatchRenderBehavior& AddCrate(const Vector3& position, const Ref<Material>& material) {
        Object& crate = Object::Make("Crate");
        crate.setActive(false);
        crate.place().setPosition(position);
        MeshRenderer& renderer = crate.Add<MeshRenderer>();
        renderer.setMesh(box);
        renderer.setMaterial(material);
        auto& behavior = crate.Add<BatchRenderBehavior>();
        crate.setActive(true);
        return behavior;
    }

    // A test has to set manager first, and a frame has to be drawn before the batches are read.
    const Mesh& Batch(size_t index) { return *manager->children().at(index)->Need<MeshRenderer>().mesh(); }
    size_t CopiesIn(size_t batch) { return Batch(batch).triangles().size() / box->triangles().size(); }

    Ref<Mesh> box = Assets::Create<Mesh>();
    Ref<Material> wood = Assets::Create<Material>();
    Object* manager = nullptr;
};

// A batch takes 30 members. Of the 31 wooden crates the last one therefore opens a second batch,
// and the crate with another material gets a third.
TEST_F(BatchRendering, FillsOneBatchAfterTheOtherForEachLook) {
    manager = &Object::Make("Batches");
    manager->Add<BatchRenderManager>();
    std::vector<BatchRenderBehavior*> crates;
    for (int i = 0; i < 31; ++i) crates.push_back(&AddCrate({static_cast<float>(i), 0, 5}, wood));
    AddCrate({0, 0, 9}, Assets::Create<Material>());
    Draw();
    ASSERT_EQ(manager->children().size(), 3u);
    EXPECT_EQ(CopiesIn(0), 30u);
    EXPECT_EQ(CopiesIn(1), 1u);
    EXPECT_EQ(CopiesIn(2), 1u);
    // The crate at x = 29 is the last in the batch, and half a box reaches beyond its centre.
    EXPECT_FLOAT_EQ(Batch(0).bounds().max().x, 29.5f);
    EXPECT_EQ(Batch(0).tangents().front().w, -1);

    // When crate 3 leaves, those behind it move up, so the fourth copy is now the crate at x = 4.
    // Crate 30 was alone in its batch, whose renderer is switched off while the child object
    // stays.
    crates[3]->object().setActive(false);
    crates[30]->object().setActive(false);
    Draw();
    EXPECT_EQ(CopiesIn(0), 29u);
    EXPECT_FLOAT_EQ(Batch(0).vertices()[3 * box->vertices().size()].x, box->vertices().front().x + 4);
    EXPECT_FALSE(manager->children()[1]->Need<MeshRenderer>().enabled());
    // A crate that comes back joins at the end, as copy 29, and doesn't get its old place.
    crates[3]->object().setActive(true);
    Draw();
    EXPECT_FLOAT_EQ(Batch(0).vertices()[29 * box->vertices().size()].x, box->vertices().front().x + 3);

    // The place left by crate 0 goes to crate 30, which thus moves from the second batch to the
    // first: 30 + 0.5 = 30.5.
    crates[0]->object().setActive(false);
    crates[30]->object().setActive(true);
    Draw();
    EXPECT_FLOAT_EQ(Batch(0).bounds().max().x, 30.5f) << "one has taken the other's place";

    // The version tells whether the mesh was written again. Without this check a batch rebuilt in
    // each frame would go unnoticed, as its picture is the same.
    const uint32_t version = Batch(0).version();
    Draw();
    EXPECT_EQ(Batch(0).version(), version) << "nothing has moved";
    crates[1]->place().Move(Vector3::Up);
    Draw();
    EXPECT_NE(Batch(0).version(), version);
}

TEST_F(BatchRendering, ShowsWhatTheMembersWouldShowThemselves) {
    wood->setColor({0.8f, 0.5f, 0.2f});
    std::vector<BatchRenderBehavior*> crates;
    // Four columns and three rows, each crate with its own rotation and a scale from 0.5 to 1.05,
    // so that a wrong transform of positions or normals shows in the shading.
    for (int i = 0; i < 12; ++i) {
        crates.push_back(
            &AddCrate({static_cast<float>(i % 4) * 1.6f - 2.4f, static_cast<float>(i / 4) - 1.2f, 5}, wood));
        crates.back()->place().setEulerAngles({i * 15.0f, i * 40.0f, 0});
        crates.back()->place().setLocalScale(Vector3::One * (0.5f + 0.05f * static_cast<float>(i)));
    }
    // Draws the crates once batched and once by themselves and compares the pixels. They are
    // switched off before the manager comes or goes and on afterwards, because they choose between
    // batch and own renderer when they come on.
    const auto compare = [&] {
        for (BatchRenderBehavior* each : crates) each->object().setActive(false);
        Object& batches = Object::Make("Batches");
        batches.Add<BatchRenderManager>();
        for (BatchRenderBehavior* each : crates) each->object().setActive(true);
        Draw();
        EXPECT_FALSE(crates.front()->meshRenderer()->enabled());
        const std::vector<ByteColor> batched = pixels;

        for (BatchRenderBehavior* each : crates) each->object().setActive(false);
        batches.Destroy();
        Draw();
        for (BatchRenderBehavior* each : crates) each->object().setActive(true);
        Draw();
        EXPECT_TRUE(crates.front()->meshRenderer()->enabled());
        int different = 0;
        int lit = 0;
        for (size_t i = 0; i < pixels.size(); ++i) {
            const Color gap = Color(pixels[i]) - Color(batched[i]);
            // A pixel differs if one of its channels is off by more than 0.02, which leaves room
            // for rounding.
            different += std::max({std::abs(gap.r), std::abs(gap.g), std::abs(gap.b)}) > 0.02f;
            lit += pixels[i].r > 0;
        }
        // Guards against two empty pictures, which would be equal as well.
        EXPECT_GT(lit, 2000);
        EXPECT_LT(different, 20) << "pixels at the edges";
    };
    compare();
    // The crate is moved between two complete rounds, so the new batches have to be built from its
    // new place.
    crates[5]->place().Move({0.3f, 0.4f, -1});
    compare();
}

} // namespace
