// All sounds of the game. A clip knows its length at once and is shared, but is only mixed when it is first heard. The
// functions throw ArgumentError for an unknown name or id. Names are "Family/Name"; those with a * are loops:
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
Clips TakesOf(std::string_view name); // several variants of a sound, to choose from at random

std::vector<std::string> Names(); // sorted by families
bool IsLoop(std::string_view name);

// ---- Weapons. Those of the same kind differ in pitch ----

struct OfWeapon {
    Clips shots;            // empty for weapons that only have a loop
    Clip start, loop, stop; // for miniguns and flame throwers; the barrels take as long to start as `start` lasts
    Clip reload, completeReload, empty;

    // Adds a sound source if there is none, and the component that plays these sounds: WeaponLoopSound or WeaponSound.
    void AddTo(Engine::Object& weapon) const;
};

OfWeapon Of(Game::WeaponNames id);
OfWeapon Of(UnitWeapon id);

// ---- Machines ----

struct OfVehicle {
    Clip start, loop, death, deathLoop; // flying machines have no start
    float movingPitch = 1;              // of the loop while moving; 1 at rest
};

OfVehicle OfEngine(Game::UnitNames id); // for all machines except turrets and the robot

// The sounds by their index. All: 0 coming down (a loop), 1 landing. Robot: 2 waking up, 3 dying, 4 lifting a leg, 5 to
// 8 steps, 9 opening its launcher.
Clips OfDroppedMachine();

// ---- For scenes ----

// Adds a SoundManager for the menus' sounds. They are played by the last part of their names, such as "Click", which
// also has the index 0.
void AddSoundManager(Engine::Object& object);
int SignalIndex(std::string_view name); // of a sound in that SoundManager

// Adds an AudioController whose volume follows the user's settings. It is silent until one of its triggers "Menu",
// "Battle", "BattleEnd" and "Loading" is set.
void AddMusic(Engine::Object& object);

// Mixes all long sounds in advance, since mixing them when they are first heard would delay a frame. Keep the result,
// and wait with `Until` if it must be done.
Engine::ClipMaking MakeAhead();

} // namespace Olvex::Content::Sounds
