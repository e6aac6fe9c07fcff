// Tests materials and their values.
#include "engine/picture/materials/Material.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace {

TEST(MaterialTest, KeepsValuesByNameOrByKeptProperty) {
    Material material;
    // Stands for the same value as its name, so what is set by one can be read by the other.
    const MaterialProperty shine("_Shine");
    EXPECT_FALSE(material.Has("_Shine"));
    // A colour that was never set reads as white.
    EXPECT_EQ(material.color(), Color::White);
    material.setNumber("_Shine", 0.5f);
    material.setColor("_Color", Color::Red);
    material.setTextureOffset({0.25f, 0});
    EXPECT_TRUE(material.Has(shine));
    EXPECT_EQ(material.number(shine), 0.5f);
    EXPECT_EQ(material.color(), Color::Red);
    // Without a name, the offset goes to the main texture. The scale keeps its default.
    EXPECT_EQ(material.textureOffset("_MainTex"), Vector2(0.25f, 0));
    EXPECT_EQ(material.textureScale(), Vector2::One);
    EXPECT_EQ(material.texture(), nullptr);

    const Material copy = material;
    material.setColor(Color::Blue);
    // A copy has values of its own and doesn't follow later changes.
    EXPECT_EQ(copy.color(), Color::Red);
    // A property made without a name can't be set.
    EXPECT_THROW(material.setColor(MaterialProperty(), Color::Red), ArgumentError);
}

TEST(MaterialTest, OwnMaterialsBelongToOneRenderer) {
    const Ref<Material> shared = Assets::Create<Material>();
    const Ref<Material> cloak = Assets::Create<Material>();
    auto& one = Object::Make("one").Add<MeshRenderer>();
    auto& other = Object::Make("other").Add<MeshRenderer>();
    one.setMaterials({shared, nullptr});
    other.setMaterial(shared);

    // Gives the renderer its own copy in place of the shared material, so the other renderer stays
    // white. Further calls return the same copy.
    one.OwnMaterial().setColor(Color::Red);
    EXPECT_EQ(&one.OwnMaterial(), one.material().get());
    EXPECT_EQ(other.material()->color(), Color::White);
    // An empty slot has nothing to copy, so this throws, whereas reading a slot past the end just
    // gives null.
    EXPECT_THROW(one.OwnMaterial(1), InvalidOperation);
    EXPECT_EQ(one.material(2), nullptr);

    // Replaces the material for a while and restores it.
    const Ref<Material> own = one.material();
    one.setMaterial(cloak);
    EXPECT_EQ(one.material(), cloak);
    one.setMaterial(own);
    EXPECT_EQ(one.material()->color(), Color::Red);

    // A copied renderer has a material of its own, which outlives the original.
    Object& copy = one.object().Copy();
    // Changes the original after the copy was made, so the copy has to remain red.
    one.OwnMaterial().setColor(Color::Blue);
    one.object().Destroy();
    // Destroy takes effect in the course of a frame.
    World::Current().RunFrame(0.1);
    // The renderer owned this material, so it is gone with it even though a Ref still points
    // there.
    EXPECT_FALSE(own);
    ASSERT_TRUE(copy.Need<MeshRenderer>().material());
    EXPECT_EQ(copy.Need<MeshRenderer>().material()->color(), Color::Red);
    World::Current().End();
}

} // namespace
