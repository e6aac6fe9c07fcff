// The scene of the showroom's sequence: in a port, two soldiers wait for a drone that brings a crate.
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

// Names of the guard's clips.
inline constexpr const char *Standing = "Stand", *Looking = "Look", *Kneeling = "Kneel", *Showing = "Show";

struct Cast {
    Engine::Camera* camera;
    Engine::Animator* officer; // has a pistol in his right hand; the left one is free
    Engine::ClipPlayer* guard; // has a rifle
    Engine::ParticleSystem* smoke;
    Engine::Object* dust; // raised by the landing
    Lamps* lamps;
    Flyer* drone; // its origin is the underside of the crate
    Inset* inset; // the picture from the drone's camera
    TitleCard* title;
    Engine::SoundSource* voice;
    Engine::SoundSource* rotor;
    Engine::SoundSource* effects;
    Engine::Vector3 stepPlace; // where the officer puts his left foot: on top of a box
};

Cast MakeCast(); // also builds the scenery

} // namespace Olvex::Content::Delivery
