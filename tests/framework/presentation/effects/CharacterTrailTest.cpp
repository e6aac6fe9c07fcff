// Tests the copies that a fast character leaves behind.
#include "framework/presentation/effects/CharacterTrail.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"

using namespace Engine;
using Olvex::Framework::Effects::CharacterTrail;

namespace {

// A mesh of one triangle on one bone.
class Ghosts : public testing::Test {
protected:
    // The bone's bind matrix is the identity, so the triangle simply goes where the bone goes.
    // That makes the pose kept in a copy readable from its first vertex.
    Ghosts() {
        const Ref<Mesh> mesh = Assets::Create<Mesh>();
        mesh->setVertices(std::array{Vector3::Zero, Vector3::Up, Vector3::Right});
        mesh->setTriangles(std::array<uint32_t, 3>{0, 1, 2});
        mesh->setSkin(std::array<Mesh::Carriers, 3>{}, std::array{Matrix4::Identity});
        auto& skin = figure.Add<SkinnedRenderer>();
        skin.setMesh(mesh);
        skin.bones = {&bone};
        trail = &figure.Add<CharacterTrail>();
        trail->material = Assets::Create<Material>();
    }

    // Moves the figure before each frame, at 64 frames a second. The step is a power of two, so
    // the places come out exact: a speed of 32 is 0.5 m per frame.
    void Run(double seconds, float speed = 0) {
        for (long i = std::lround(seconds * 64); i > 0; --i) {
            figure.place().Move({0, 0, speed / 64});
            World::Current().RunFrame(1 / 64.0);
        }
    }

    // The search also finds the figure's own renderer, which is told apart by the trail on its
    // object. With alsoFaded, copies that are switched off and waiting to be used again count too.
    static std::vector<MeshRenderer*> Copies(bool alsoFaded = false) {
        std::vector<MeshRenderer*> all = World::Current().FindAll<MeshRenderer>(alsoFaded);
        std::erase_if(all, [](const MeshRenderer* each) { return each->Find<CharacterTrail>(); });
        return all;
    }

    Object& figure = Object::Make("dasher");
    Object& bone = figure.MakeChild();
    CharacterTrail* trail;
};

} // namespace

TEST_F(Ghosts, KeepThePoseAndPlaceOfTheirMomentAndFade) {
    Run(1);
    EXPECT_TRUE(Copies().empty());
    bone.place().setLocalPosition({0, 2, 0});
    trail->setIsActive(true);
    // A single frame with the trail on leaves one copy, at z = 0.5 and with the bone 2 m up.
    // Afterwards the bone goes back and the figure runs on, which must not change the copy.
    Run(1 / 64.0, 32);
    trail->setIsActive(false);
    bone.place().setLocalPosition({});
    Run(31 / 64.0, 32);

    ASSERT_EQ(Copies().size(), 1u);
    const MeshRenderer& copy = *Copies()[0];
    EXPECT_EQ(copy.object().name, "dasher_Copy0");
    EXPECT_EQ(copy.place().position(), Vector3(0, 0, 0.5f));
    EXPECT_EQ(copy.mesh()->vertices()[0], Vector3(0, 2, 0));
    // After 32 frames, or 0.5 s, half the opacity is gone. The trail's own material keeps its
    // alpha of 1, so each copy has to fade a material of its own.
    EXPECT_EQ(copy.material()->color().a, 0.5f);
    EXPECT_EQ(trail->material->color().a, 1);
    Run(0.5);
    EXPECT_TRUE(Copies().empty());
}

TEST_F(Ghosts, ComeByTimeOrDistanceAndAreUsedAgain) {
    trail->setIsActive(true);
    Run(3);
    // The figure stands still, so these copies are due to time alone. Faded ones are counted as
    // well: without reuse there would be more and more of them.
    EXPECT_NEAR(static_cast<double>(Copies(true).size()), 10, 1);
    // The first run at full speed makes as many copies as are needed at once. The second one must
    // get by with those, without a single allocation.
    Run(3, 32);
    const size_t before = allocations();
    Run(3, 32);
    EXPECT_EQ(allocations(), before);
    EXPECT_GE(Copies().size(), 31u);
}

TEST_F(Ghosts, VanishWithTheirFigureAndLeaveNothingBehind) {
    trail->setIsActive(true);
    Run(0.5);
    const Ref<Mesh> mesh = Copies().at(0)->mesh();
    const Ref<Material> material = Copies().at(0)->material();
    // The copies are not children that go off with the figure by themselves in the eyes of this
    // test: they must be hidden at once, before another frame runs.
    figure.setActive(false);
    EXPECT_TRUE(Copies().empty());
    figure.Destroy();
    World::Current().RunFrame(0.1);
    EXPECT_TRUE(Copies(true).empty());
    // A Ref turns empty once its asset is destroyed, so these two show that the mesh and material
    // made for a copy go with the trail and don't pile up.
    EXPECT_FALSE(mesh || material);
}
