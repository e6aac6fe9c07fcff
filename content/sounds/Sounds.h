// All that is heard. A clip has its length at once, is shared, and is mixed only when somebody really hears it.
// An unknown name or id throws ArgumentError. Names are "Family/Name"; those with a * are loops:
//
//     Shot/     Rifle Smg MachineGun Minigun Sniper Shotgun Pistol Revolver Launcher Rocket Throw Bow Beam Bash
//               Autocannon Cannon Mortar Salvo
//     Fire/     MinigunStart Minigun* MinigunStop FlameStart Flame* FlameStop Beam* Burning*
//     Reload/   Rifle RifleEmpty Belt Bolt Shells Pistol Revolver Launcher Rocket Pin Arrow Tank Cell Pump Empty Switch
//     Flight/   Whistle Bomb Rocket* Jet Dash Parachute Rope
//     Hit/      Ground Stone Wood Metal Body Shield Ricochet Bounce Casing Splinter Debris
//     Blast/    Small Large Huge Far Smoke Fire Shock
//     Weather/  Rain* Wind* Thunder
//     Step/     Walk Jump Land Fall
//     Engine/   Car* Truck* Tank* Wheely*, each also with "Start" behind it; Rotor* HeavyRotor* Drone* Failing* Death
//     Machine/  Beep Descent* Landing Waking Collapse Servo Stamp Hatch
//     Hud/      Tick Alarm TimeUp NewWave WaveDone Check Card Crate Heal Win Lose
//     Menu/     Click Back Page Window Error Failed Count Countdown Search Found Pay Equip Upgrade Reward Incomplete
//               Completed Promoted RankUp BuyVIP GainDogtag BreakDogtag BoxUp BoxOpen CardFlip
//     Music/    Menu* Battle* BattleEnd* Loading*
//     Unit1/ to Unit8/ and Invader1/ to Invader4/, the voices:
//               Reload StartFire ThrowGrenade IncomingGrenade Name Laugh TakingFire WatchIt Pain Die Talk
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "content/models/weapons/WeaponModel.h"
#include "engine/sound/ClipMaking.h"
#include "engine/sound/SoundClip.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content::Sounds {

using Clip = Engine::Ref<Engine::SoundClip>;
using Clips = std::vector<Clip>;

Clip Of(std::string_view name);
Clips TakesOf(std::string_view name); // to draw from: what is heard again and again has several

std::vector<std::string> Names(); // family by family
bool IsLoop(std::string_view name);

// ---- Weapons: siblings differ in pitch ----

struct OfWeapon {
    Clips shots;            // none if it only roars
    Clip start, loop, stop; // of miniguns and the flame thrower; a spin-up lasts as long as its start
    Clip reload, completeReload, empty;

    // A sound source, unless the weapon's object has one, and the WeaponLoopSound or WeaponSound that plays these.
    void AddTo(Engine::Object& weapon) const;
};

OfWeapon Of(Game::WeaponNames id);
OfWeapon Of(UnitWeapon id);

// ---- Machines ----

struct OfVehicle {
    Clip start, loop, death, deathLoop; // what flies has no start
    float movingPitch = 1;              // of the loop; 1 is at rest
};

OfVehicle OfEngine(Game::UnitNames id); // of all machines but turrets and the robot

// By index: 0 it comes down (a loop), 1 it lands; the robot's 2 it wakes, 3 dies, 4 lifts a leg, 5 to 8 stamps,
// 9 opens its launcher.
Clips OfDroppedMachine();

// ---- For scenes ----

// A SoundManager that plays the menus' signals by the last part of their names: "Click", which is also index 0.
void AddSoundManager(Engine::Object& object);
int SignalIndex(std::string_view name); // in that SoundManager

// An AudioController that follows the user's volume. It is silent until one of its triggers "Menu", "Battle",
// "BattleEnd" and "Loading" is set.
void AddMusic(Engine::Object& object);

// Mixes all that would hold up a frame when it is first heard. Keep the result, and wait `Until` it is done.
Engine::ClipMaking MakeAhead();

} // namespace Olvex::Content::Sounds
