/*
 * Makes the objects that the skirmish copies: a soldier for each side, who differ only in colour
 * and in the blue flag, and a bullet. A soldier's root carries the collider, the agent, the
 * animator and the Soldier, while his visible parts are children. The animator's clips find these
 * children by the paths "Figure", "Figure/Gun" and "Shadow", so their names and nesting must stay
 * as they are there.
 */
#include "tests/content/skirmish/Templates.h"

#include "content/scenes/SceneParts.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/storage/Assets.h"
#include "tests/content/skirmish/Bullet.h"
#include "tests/content/skirmish/Soldier.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The keys of the "Fire" clip begin and end at this same place; change both together.
constexpr Vector3 Hand{0.3f, 1.3f, 0.35f};

// The soldier's shadow: a dark spot with soft edges.
void AddShadow(Object& object) {
    const Ref<Material> material = MakePlainMaterial(Shader::Blend::Transparent);
    material->setTexture(MakeSpot(32, &Soft));
    material->setColor(Color::Black.withAlpha(0.7f));
    MeshBuilder ground;
    // Slightly above the ground, so that the two surfaces don't fight for the same pixels.
    ground.position = {0.25f, 0.03f, 0.1f};
    ground.AddPlane({1.5f, 1.2f});
    // A child of the soldier and not of his figure, so it stays flat when the figure leans or
    // falls.
    Show(object.MakeChild("Shadow"), ground).setMaterial(material);
}

void BuildSoldier(bool blue, const Color& color) {
    Object& object = Object::Make("Soldier");
    Object& figure = object.MakeChild("Figure");
    MeshBuilder body;
    body.color = color;
    body.position = {0, 0.75f, 0};
    body.AddCapsule(0.32f, 1.5f, 12);
    body.position = {0, 1.65f, 0};
    body.AddSphere(0.23f, 12); // the helmet
    body.color = {0.8f, 0.62f, 0.48f};
    // A little lower and further forward than the helmet, so that the face shows at the front and
    // is covered at the back.
    body.position = {0, 1.58f, 0.06f};
    body.AddSphere(0.2f, 12);
    Show(figure, body);
    Object& gun = figure.MakeChild("Gun");
    gun.place().setLocalPosition(Hand);
    MeshBuilder barrel;
    barrel.color = {0.15f, 0.16f, 0.18f};
    // The barrel reaches from -0.5 to 0.5 along z. Soldier::Shoot takes its front end as the
    // muzzle.
    barrel.AddBox({0.1f, 0.14f, 1});
    Show(gun, barrel);

    AddShadow(object);
    auto& collider = object.Add<CapsuleCollider>();
    // Half the height, so that the capsule stands on the ground at the soldier's feet.
    collider.setCenter({0, 0.9f, 0});
    collider.setRadius(0.35f);
    collider.setHeight(1.8f);
    auto& agent = object.Add<NavigationAgent>();
    // Wider than the collider, which leaves 0.05 between him and the walls he passes.
    agent.radius = 0.4f;
    agent.turnSpeed = 300;
    // Soldier::Vault moves him over links in time with the animation.
    agent.crossesLinks = false;
    object.Add<Animator>().setController(Assets::Load<AnimatorController>("Skirmish/Soldier"));
    // Added after the agent and the animator, which Soldier::Created asks for. His skirmish and
    // home aren't set here, but Enabled uses both, so they have to be filled in before he is
    // enabled.
    auto& soldier = object.Add<Soldier>();
    soldier.blue = blue;
    soldier.gun = &gun;
}

} // namespace

void BuildBlueSoldier() { BuildSoldier(true, {0.2f, 0.4f, 0.75f}); }
void BuildRedSoldier() { BuildSoldier(false, {0.75f, 0.25f, 0.18f}); }

void BuildBullet() {
    Object& bullet = Object::Make("Bullet");
    bullet.Add<Bullet>();
    // The bullet gets no mesh here; what is seen of it is a short trail that narrows and fades.
    auto& trail = bullet.Add<TrailRenderer>();
    trail.lifeTime = 0.09f;
    trail.startWidth = 0.13f;
    trail.endWidth = 0.03f;
    trail.startColor = {1, 0.97f, 0.7f};
    trail.endColor = {1, 0.55f, 0.1f, 0.1f};
}

} // namespace Olvex::Content
