// Tests the templates of units, and above all the models that the menu shows.
#include "content/battle/units/UnitRows.h"
#include "engine/objects/Scene.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "framework/core/battle/Controller.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/database/army/Units.h"
#include "game/presentation/materials/UnitMaterial.h"
#include "game/widgets/icons/PreviewParams.h"
#include "tests/content/catalogue/NewPlayer.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Game;

namespace {

class MenuUnitsTest : public NewPlayer {};

// Compares the id in the row with the one that the model's own class reports, so a class that
// inherits another unit's id is caught. A missing template ends the test, as the next line needs
// the model.
TEST_F(MenuUnitsTest, EachRowHasAUnitThatFightsUnderItsOwnId) {
    for (const auto& [id, name] : Olvex::Content::UnitRows()) {
        const Object* model = Templates::Find(Units::instance()->GetUnit(id)->gamePath());
        ASSERT_TRUE(model) << name << " isn't registered in content/battle/units";
        EXPECT_EQ(model->Need<UnitActor>().unitId(), id) << name << "'s class has no unitId of its own";
    }
}

TEST_F(MenuUnitsTest, EachRowHasAModelThatTurnsWithinThePreviewAndDoesNotFight) {
    for (const auto& [id, name] : Olvex::Content::UnitRows()) {
        const UnitEntity* unit = Units::instance()->GetUnit(id);
        SCOPED_TRACE(unit->menuPath());
        Object& model = Templates::at(unit->menuPath()).Copy();
        Rehearsal::Frames(2, 0.02);
        EXPECT_FALSE(model.FindBelow<Olvex::Framework::Controller>());

        // The reach is the distance of the farthest bone from the preview's center, which lies
        // offsetY above the origin. Turning about the vertical axis doesn't change it, so one pose
        // is enough. With a size of 4, it must lie between 0.2 and 2.
        const auto& preview = model.Need<PreviewParams>();
        float reach = 0;
        for (const Ref<Object>& bone : model.FindBelow<SkinnedRenderer>()->bones) {
            reach = std::max(reach, Vector3::Distance(bone->place().position(), Vector3::Up * preview.offsetY));
        }
        EXPECT_GT(reach, 0.05f * preview.size);
        EXPECT_LT(reach, 0.5f * preview.size);
        // Each model is removed before the next one is copied, so that they don't pile up in the
        // scene.
        model.Destroy();
    }
    EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines{});
}

TEST_F(MenuUnitsTest, ASoldierShowsEachSkinAsItIsChosen) {
    UnitEntity& unit = *Units::instance()->GetUnit(UnitNames::ShooterLMGSoldier);
    Object& model = Templates::at(unit.menuPath()).Copy();
    auto& skins = model.Need<UnitMaterial>();
    // Going to 2 and then back to 0 shows that a later choice replaces an earlier one. Refresh()
    // has to follow each choice, and at() throws if the unit lacks that skin.
    for (const size_t index : {2u, 0u}) {
        unit.setMaterialIndex(static_cast<int>(index));
        skins.Refresh();
        Rehearsal::Frames(3, 0.02);
        EXPECT_EQ(model.FindBelow<SkinnedRenderer>()->material()->texture(), skins.textures.at(index));
    }
}

} // namespace
