// An armed figure that plays clips when it is told to: for pictures, and for scenes without a battle.
#pragma once

#include "content/models/figures/FigureModel.h"

namespace Engine {
class BodyPoser;
class ClipPlayer;
} // namespace Engine

namespace Olvex::Content {

class Puppet : public Engine::Component {
public:
    // Makes an object into the figure, standing, with his own weapons or with another one.
    static Puppet& Make(Engine::Object& figure, const FigureModel& model);
    static Puppet& Make(Engine::Object& figure, const FigureModel& model, const WeaponModel& weapon);
    static Puppet& MakeUnarmed(Engine::Object& figure, const FigureModel& model);

    // From the next motion on he holds this weapon, whose object the caller has put into his hand.
    void Wield(const WeaponModel& weapon, Engine::Object& held) { Wield(weapon, held, StanceOf(weapon)); }

    // A motion that doesn't loop rests at its end. One that is playing goes on.
    void Play(Motion motion, float fade = 0.2f);
    void Freeze(Motion motion, float time = 0); // at once
    void Fire();                                // one kick of the weapon; of the bow, one arrow

    Stance stance() const { return stance_; }
    Engine::Vector3 muzzle() const; // in the world

    // Its weights for aiming and looking are the caller's; the left hand is the puppet's.
    Engine::BodyPoser& poser() const;

    void LateStep() override;

private:
    static Puppet& Make(const Skeleton& skeleton, const WeaponModel& weapon, Stance stance);
    static Puppet& Make(const Skeleton& skeleton);
    void Wield(const WeaponModel& weapon, Engine::Object& held, Stance stance);
    const std::string& Load(Motion motion); // into the player, under this name

    Stance stance_ = Stance::Rifle;
    Engine::Vector3 muzzle_;
    Engine::Ref<Engine::Object> weapon_;
    Engine::Ref<Engine::ClipPlayer> player_;
    Engine::Ref<Engine::BodyPoser> poser_;
};

} // namespace Olvex::Content
