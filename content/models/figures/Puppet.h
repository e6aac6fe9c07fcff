// A figure with a weapon that plays clips on command. Used for pictures, and in scenes without a battle.
#pragma once

#include "content/models/figures/FigureModel.h"

namespace Engine {
class BodyPoser;
class ClipPlayer;
} // namespace Engine

namespace Olvex::Content {

class Puppet : public Engine::Component {
public:
    // Turns an object into the figure, standing, with its own weapons or with the given one.
    static Puppet& Make(Engine::Object& figure, const FigureModel& model);
    static Puppet& Make(Engine::Object& figure, const FigureModel& model, const WeaponModel& weapon);
    static Puppet& MakeUnarmed(Engine::Object& figure, const FigureModel& model);

    // Sets the weapon for all following motions. `held` is its object, which the caller has already put into his hand.
    void Wield(const WeaponModel& weapon, Engine::Object& held) { Wield(weapon, held, StanceOf(weapon)); }

    // Does nothing if the motion is already playing. A motion that doesn't loop stays at its end.
    void Play(Motion motion, float fade = 0.2f);
    void Freeze(Motion motion, float time = 0); // without a transition
    void Fire();                                // one shot; with a bow, one arrow

    Stance stance() const { return stance_; }
    Engine::Vector3 muzzle() const; // in the world

    // The caller may set its weights for aiming and looking. The left hand is controlled by the puppet.
    Engine::BodyPoser& poser() const;

    void LateStep() override;

private:
    static Puppet& Make(const Skeleton& skeleton, const WeaponModel& weapon, Stance stance);
    static Puppet& Make(const Skeleton& skeleton);
    void Wield(const WeaponModel& weapon, Engine::Object& held, Stance stance);
    const std::string& Load(Motion motion); // adds the clip to the player; returns its name there

    Stance stance_ = Stance::Rifle;
    Engine::Vector3 muzzle_;
    Engine::Ref<Engine::Object> weapon_;
    Engine::Ref<Engine::ClipPlayer> player_;
    Engine::Ref<Engine::BodyPoser> poser_;
};

} // namespace Olvex::Content
