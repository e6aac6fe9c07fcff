/*
 * Builds three models for the opening of loot boxes: a box that rises and throws its lid open, a
 * bare figure that shows off a worn item, and a short burst of effects. RegisterLootModels ties a
 * builder to each template name, and a builder fills the root object it is given. The box joins
 * two motions: a height curve on the cube, and animator clips for body and lid that address these
 * parts by their path below the root.
 */
#include "content/menus/soldier/LootModels.h"

#include "content/Templates.h"
#include "content/battle/soldiers/MenuSoldier.h"
#include "content/battle/soldiers/Wardrobe.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "content/pictures/Photographs.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/sequences/TransformAnimation.h"
#include "game/menus/soldier/LootBox.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;
using Olvex::Framework::TransformAnimation;

namespace Olvex::Content::Menus {

namespace {

// The last key of the lid lies at OpenTime, so OpenTime must stay above 0.46 to keep the keys in
// order.
constexpr float RiseTime = 0.6f, OpenTime = 0.7f; // seconds

// Climbs from the part to the root and joins the names on the way back: "b" inside "a" inside the
// root gives "a/b", without the root's own name. The part must lie below the root, or the climb
// runs past the topmost parent.
std::string PathOf(const Object& part, const Object& root) {
    return part.parent() == &root ? part.name : PathOf(*part.parent(), root) + "/" + part.name;
}

// The box shrinks first, and then jumps up and opens its lid.
Ref<AnimatorController> MakeBoxStates(const std::string& body, const std::string& lid) {
    // The shut clip sets the same two properties that the opening clip moves. Going back to Closed
    // therefore brings the lid from -105 to 0.
    const Ref<Clip> shut = Assets::Create<Clip>(1.0f, true), opening = Assets::Create<Clip>(OpenTime);
    shut->Scale(body, {{0, Vector3::One}});
    shut->Turn(lid, {{0, Vector3::Zero}});
    // Width and height change against each other, so the volume hardly varies: 1.12 x 0.8 x 1.12
    // is about 1.00, and 0.94 x 1.15 x 0.94 about 1.02.
    opening->Scale(
        body, {{0, Vector3::One}, {0.2f, {1.12f, 0.8f, 1.12f}}, {0.35f, {0.94f, 1.15f, 0.94f}}, {0.55f, Vector3::One}});
    // The lid waits until 0.22, just after the body is lowest at 0.2. It swings too far, to -125,
    // and settles at -105.
    opening->Turn(lid, {{0, Vector3::Zero},
                        {0.22f, Vector3::Zero},
                        {0.34f, {-70, 0, 0}},
                        {0.46f, {-125, 0, 0}},
                        {OpenTime, {-105, 0, 0}}});

    const Ref<AnimatorController> states = Assets::Create<AnimatorController>();
    states->AddBoolean("IsOpen");
    AnimatorLayer& layer = states->AddLayer("Base");
    AnimatorState &closed = layer.Add("Closed", shut), &open = layer.Add("Open", opening);
    closed.To(open).When("IsOpen");
    open.To(closed).Unless("IsOpen");
    return states;
}

void BuildBox(Object& root) {
    auto& box = root.Add<Game::LootBox>();
    box.upSound = Sounds::Of("Menu/BoxUp");
    box.openSound = Sounds::Of("Menu/BoxOpen");
    box.cube = &ChildAt(root, "Cube", {}, {0, 215, 0});
    auto& rise = box.cube->Add<TransformAnimation>();
    rise.component = TransformAnimation::TransformAnimationComponent::LocalPositionY;
    rise.curve = Curve::EaseInOut(0, -2.6f, RiseTime, 0);

    const Object& body = BattleProps::Add(*box.cube, BattleProp::LootBox);
    // The paths start below the root because the animator sits there. The prop must contain an
    // object named "Lid".
    root.Add<Animator>().setController(MakeBoxStates(PathOf(body, root), PathOf(*body.FindNamed("Lid"), root)));
    root.Add<Game::LootBoxAnimatorManager>();
    auto& view = root.Add<Game::PreviewParams>();
    view.size = 2.9f;
    view.offsetY = 0.4f;
}

// A figure from the belt up, without clothes and in one colour, so that only the worn item stands out.
void BuildMannequin(Object& root) {
    MakeMenuFigure(root, FigureModel::Of(FigureModel::SoldierIds().front()));
    for (MeshRenderer* part : root.FindAllBelow<MeshRenderer>(true)) {
        const std::string& name = part->object().name;
        part->setEnabled(name == "Body" || name == "Hair");
        // The list keeps its length, so a mesh with three materials gets the dummy three times.
        part->setMaterials(std::vector(part->materials().size(), Pictures::DummyMaterial()));
    }
    AddWardrobe(Skeleton(root), false);
    auto& view = root.Need<Game::PreviewParams>();
    view.size = 1.55f;
    view.offsetY = 1.45f;
}

void BuildHighlight(Object& root) {
    Effects::Add(ChildAt(root, "Burst", {0, -0.45f, 0}), Effect::Celebration, 0.45f);
    // The highlight's lifetime is taken from the effect, so it follows when the effect's duration
    // changes.
    root.Add<Framework::CacheLifeTime>().lifeTime = Effects::Duration(Effect::Celebration);
}

} // namespace

void RegisterLootModels() {
    RegisterTemplate(LootBoxTemplate, BuildBox);
    RegisterTemplate(MannequinTemplate, BuildMannequin);
    RegisterTemplate(LootHighlightTemplate, BuildHighlight);
}

} // namespace Olvex::Content::Menus
