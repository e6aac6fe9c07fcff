// The place and the cast of the showroom's sequence: two soldiers in a port wait for a crate.
#pragma once

#include "content/showroom/stands/sequence/Props.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"

namespace Olvex::Content::Delivery {

inline constexpr Engine::Vector3 PadPlace{0, 0, 2.8f};
inline constexpr Engine::Vector3 OfficerPlace{-2, 0, 2};

// The clips that the guard has, by name.
inline constexpr const char *Standing = "Stand", *Looking = "Look", *Kneeling = "Kneel", *Showing = "Show";

struct Cast {
    Engine::Camera* camera;
    Engine::Animator* officer; // with a pistol, and a left hand that is free
    Engine::ClipPlayer* guard; // with a rifle
    Engine::ParticleSystem* smoke;
    Engine::Object* dust; // of the landing
    Lamps* lamps;
    Flyer* drone; // at the foot of its crate
    Inset* inset; // what the drone sees
    TitleCard* title;
    Engine::SoundSource* voice;
    Engine::SoundSource* rotor;
    Engine::SoundSource* effects;
    Engine::Vector3 stepPlace; // for the officer's left foot, on top of a box
};

Cast MakeCast(); // with the scenery

} // namespace Olvex::Content::Delivery
