/*
 * Brings a figure to life by joining its skeleton, a clip player, a poser for the limbs and a held
 * weapon. The stance set by Wield selects the clips, so it must be known before a motion is
 * played. Clips are loaded into the player when they are first needed. In every late step the left
 * hand is drawn to the weapon's fore grip, but just as far as the clip has already brought it
 * close.
 */
#include "content/models/figures/Puppet.h"

#include "engine/animation/BodyPoser.h"
#include "engine/animation/ClipPlayer.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Where the clip brings the left hand near to the fore grip, the hand is moved onto it: partly within `Reaching`, and
// fully within `Gripping`. In metres.
constexpr float Gripping = 0.1f;
constexpr float Reaching = 0.16f;

} // namespace

Puppet& Puppet::Make(Object& figure, const FigureModel& model) {
    const Skeleton skeleton = model.Make(figure);
    if (model.leftWeapon) WeaponModel::Of(*model.leftWeapon).Make(skeleton[Bone::LeftProp]);
    // The stance comes from the model here, since the right weapon alone wouldn't reveal a shield
    // or a second revolver.
    return Make(skeleton, WeaponModel::Of(model.weapon), model.stance);
}

Puppet& Puppet::Make(Object& figure, const FigureModel& model, const WeaponModel& weapon) {
    return Make(model.Make(figure), weapon, StanceOf(weapon));
}

Puppet& Puppet::MakeUnarmed(Object& figure, const FigureModel& model) { return Make(model.Make(figure)); }

Puppet& Puppet::Make(const Skeleton& skeleton, const WeaponModel& weapon, Stance stance) {
    Puppet& puppet = Make(skeleton);
    puppet.Wield(weapon, weapon.Make(skeleton[Bone::Hold]), stance);
    // This puts the bones into the resting pose at once, and the player then starts the same
    // motion without a fade.
    TakePose(skeleton, Motion::Stand, stance);
    puppet.Play(Motion::Stand, 0);
    return puppet;
}

Puppet& Puppet::Make(const Skeleton& skeleton) {
    auto& puppet = skeleton.figure().Add<Puppet>();
    puppet.player_ = &skeleton.figure().Add<ClipPlayer>();
    puppet.poser_ = &skeleton.AddPoser();
    return puppet;
}

void Puppet::Wield(const WeaponModel& weapon, Object& held, Stance stance) {
    stance_ = stance;
    muzzle_ = weapon.muzzle;
    weapon_ = &held;

    BodyPoser::Limb& arm = poser_->limb(LimbName::LeftHand);
    // The old grip is released first, because with most stances the function ends before a new one
    // is set.
    arm.target.object = nullptr;
    arm.positionWeight = 0;
    if (stance != Stance::Rifle && stance != Stance::Launcher) return;
    arm.target.object = held.Child("ForeGrip");
    // An existing grip is used again, so wielding the same object twice doesn't add a second one.
    if (!arm.target.object) arm.target.object = &held.MakeChild("ForeGrip");
    arm.target.object->place().setLocalPosition(weapon.foreGrip);
}

void Puppet::Play(Motion motion, float fade) { player_->CrossFade(Load(motion), fade); }

void Puppet::Freeze(Motion motion, float time) {
    player_->Stop();
    const Skeleton skeleton(object());
    // A recoil moves just a part of the figure, so the rest first takes the aiming pose.
    if (motion == Motion::Kick) TakePose(skeleton, Motion::Aim, stance_);
    TakePose(skeleton, motion, stance_, time);
}

void Puppet::Fire() { Play(Motion::Kick, 0); }

// This needs a weapon from an earlier Wield.
Vector3 Puppet::muzzle() const { return weapon_->place().PointToWorld(muzzle_); }

BodyPoser& Puppet::poser() const { return *poser_; }

void Puppet::LateStep() {
    BodyPoser::Limb& arm = poser_->limb(LimbName::LeftHand);
    if (!arm.target.object) return;
    const Vector3 gap = place().VectorToLocal(arm.target.object->place().position() - arm.end->place().position());
    // The limits are in falling order, so the weight rises as the gap shrinks: 0 at 0.16 m, 0.5 at
    // 0.13 and 1 at 0.1.
    arm.positionWeight = Math::InverseLerp(Reaching, Gripping, gap.length());
}

const std::string& Puppet::Load(Motion motion) {
    const Ref<Clip> clip = ClipOf(motion, stance_);
    // The name contains the stance, so clips of several stances can be in the player together.
    // Returning a reference to it is possible because the map in ClipOf keeps the clip.
    if (player_->clip(clip->name)) return clip->name;
    player_->Add(clip->name, clip);
    PlayedClip& played = *player_->clip(clip->name);
    if (motion == Motion::Kick) {
        played.layer = 1;
        // The recoils of bows and revolvers are made as loops, but one call of Fire must play them
        // once.
        played.wrapMode = WrapMode::Once;
    } else if (!clip->loops) {
        // Other clips that don't loop hold their last pose until something else is played.
        played.wrapMode = WrapMode::ClampForever;
    }
    return clip->name;
}

} // namespace Olvex::Content
