/*
 * Turns the description of a role into shared meshes, materials and skins, and builds figures from
 * them. The expensive part happens once per id; making a figure afterwards just adds a skeleton
 * and renderers that refer to the shared parts. Colours that can be chosen are kept out of the
 * meshes: uniforms then come from a texture, and separate hair gets its colour from its material.
 */
#include "content/models/figures/FigureModel.h"

#include "content/models/Materials.h"
#include "content/models/SideColor.h"
#include "content/models/figures/GroundSpot.h"
#include "content/models/figures/dress/Cast.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The brightness of faces whose colour comes from a texture or a chosen hair colour. It leaves room for lighter faces,
// since white is the maximum. Those textures and colours are lighter by the same factor.
constexpr float Grey = 0.85f;

constexpr Uniform Swatches{Paint::Swatch(1)(Grey), Paint::Swatch(2)(Grey), Paint::Swatch(3)(Grey),
                           Paint::Swatch(4)(Grey)};

Ref<Texture> SkinOf(const Uniform& uniform) {
    // A swatch of 0.85 times a texture that is lighter by 1 / 0.85 gives the intended colour
    // again.
    constexpr float Lighter = 1 / Grey;
    return MakeSkin({uniform.shirt(Lighter), uniform.trousers(Lighter), uniform.vest(Lighter), uniform.trim(Lighter)});
}

void AddBody(FigureModel& made, const Role& role) {
    Outfit outfit = role.outfit;
    made.bodyMaterial = MaterialOf(Finish::Solid);
    if (!role.furtherSkins.empty()) {
        // The exchange makes the first skin from the real uniform, and leaves the swatches in its
        // place for the mesh. So it must come before AddFigure. Roles without further skins keep
        // their uniform's colours in the mesh.
        made.skins = {SkinOf(std::exchange(outfit.look.uniform, Swatches))};
        std::ranges::transform(role.furtherSkins, std::back_inserter(made.skins), SkinOf);
        // The material is copied, since a texture set on the common one would appear on everything
        // else that uses it.
        made.bodyMaterial = Assets::Create<Material>(*made.bodyMaterial);
        made.bodyMaterial->setTexture(made.skins[0]);
    }
    Model model(Model::ForAnyDistance);
    AddFigure(model, outfit);
    made.body = model.Build(Skeleton::JointCount);
    made.body->name = role.name;
    made.body->setBounds({{}, Vector3::One * 2.6f}); // around the hips, large enough for any pose
}

void AddHair(FigureModel& made, const Role& role) {
    Look undyed = role.outfit.look;
    // The hair is modelled in white, so that its colour can come from the material below and
    // change without a new mesh.
    undyed.hair = Color::White;
    Model model(Model::ForAnyDistance);
    AddPiece(model, Bone::Head, role.hair, undyed);
    made.hair = model.Build();
    made.hairMaterial = Assets::Create<Material>(*MaterialOf(Finish::Solid));
    made.hairMaterial->setColor("_BlendColor", role.outfit.look.hair);
    made.hairMaterial->setColor("_DarkestBlend", Paint(0x302a2e)); // otherwise black hair would have no visible shape
    made.hairMaterial->setColor("_SpecColor", Paint(0x48444e));
}

FigureModel Complete(const Role& role) {
    FigureModel made;
    made.name = role.name;
    made.weapon = role.weapon;
    made.leftWeapon = role.leftWeapon;
    if (role.leftWeapon) {
        // A left weapon decides the stance, whatever the right hand holds. If it isn't a shield,
        // the figure counts as one with two revolvers.
        made.stance = role.leftWeapon == UnitWeapon::Shield ? Stance::Shield : Stance::Revolvers;
    } else {
        made.stance = StanceOf(WeaponModel::Of(role.weapon));
    }
    AddBody(made, role);
    if (role.hair) AddHair(made, role);
    return made;
}

template <class Id>
const FigureModel& Shared(Id id) {
    static std::map<Id, FigureModel> made;
    const auto found = made.find(id);
    // The model is completed before it is inserted, so nothing is stored if that throws. Later
    // insertions don't move it, so the returned reference stays valid.
    return found != made.end() ? found->second : made.emplace(id, Complete(RoleOf(id))).first->second;
}

} // namespace

const FigureModel& FigureModel::Of(Game::UnitNames id) { return Shared(id); }

const FigureModel& FigureModel::Of(Game::SoldierNames id) { return Shared(id); }

Skeleton FigureModel::Make(Object& figure) const {
    const Skeleton skeleton = Skeleton::Build(figure);
    auto& renderer = figure.MakeChild("Body").Add<SkinnedRenderer>();
    // The mesh refers to its bones by index, so they must be listed in the order of the joints.
    for (size_t i = 0; i < Skeleton::JointCount; ++i) renderer.bones.push_back(&skeleton[Skeleton::Joint(i)]);
    Dress(renderer, body);
    renderer.setMaterial(bodyMaterial);
    renderer.shadow = Renderer::Shadow::Moving;
    if (hair) {
        // Show first gives the hair the common solid material, which the figure's own one then
        // replaces.
        Show(skeleton[Bone::Head].MakeChild("Hair"), hair, Finish::Solid, Renderer::Shadow::Moving)
            .setMaterial(hairMaterial);
    }
    GroundSpot::Make(figure, skeleton[Bone::Hips]);
    figure.Add<SideColor>();
    return skeleton;
}

Stance StanceOf(const WeaponModel& weapon) {
    // In the order of WeaponModel::Hold.
    constexpr Stance Stances[] = {Stance::Rifle,   Stance::Pistol, Stance::Launcher,
                                  Stance::Grenade, Stance::Bow,    Stance::Shield};
    // The table is needed because Stance has shield and bow in the opposite order. A new kind of
    // hold needs an entry here.
    return Stances[static_cast<size_t>(weapon.hold)];
}

} // namespace Olvex::Content
