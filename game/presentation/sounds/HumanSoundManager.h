// The voices of soldiers and invaders.
#pragma once

#include <string>

#include "framework/core/TimeWatch.h"
#include "game/presentation/sounds/HumanSounds.h"

namespace Olvex::Game {

class Actor;
class GrenadeBullet;
class PlayerController;
class UnitActor;
enum class ActorType : uint8_t;

// Plays the lines that others request, and reacts by itself to grenades, hits and deaths. To avoid a chorus, a line
// that one soldier has said is blocked for his whole side for some seconds. If speech is off in the options when the
// soldier is created, he never speaks.
class HumanSoundManager : public Engine::Component {
public:
    bool isis = false;     // use one of the invaders' voices
    std::string forceName; // otherwise one of these voices, separated by ';'; empty: any of the units' voices

    void Play(HumanSoundType type); // the opposing commander never speaks
    ActorType actorType() const;    // the soldier's side: PlayerFriend, EnemyFriend or None

    void Created() override;

private:
    Actor* actor() const; // looked up when needed, because a commander gets his controller after his creation
    std::string DrawVoice() const;
    // The time for which the line is blocked; none if the soldier never says it.
    Framework::TimeWatch* RestOf(HumanSoundType type) const;
    void Say(HumanSoundType type);
    Engine::Routine CallName();

    void WarnOf(const GrenadeBullet& grenade, HumanSoundType line);
    void OnGrenadeSpawned(GrenadeBullet& grenade) { WarnOf(grenade, HumanSoundType::IncomingGrenade); }
    void OnGrenadeGrounded(GrenadeBullet& grenade) { WarnOf(grenade, HumanSoundType::WatchIt); }
    void OnUnitKilled(UnitActor& unit);
    void OnUnitBulletHit(UnitActor& unit);
    void OnPlayerHit(PlayerController& player);

    mutable Engine::Ref<Actor> actor_;
    Engine::Ref<Engine::SoundSource> source_;
    Engine::Ref<HumanSounds> sounds_;
};

// An invader laughs now and then when he has hit the player's commander, even if speech is off in the options.
class InvaderSoundManager : public Engine::Component {
public:
    void Created() override;

private:
    void OnPlayerHit(PlayerController& player);
    Engine::Routine Laugh();

    Engine::Ref<Engine::SoundSource> source_;
    Engine::Ref<HumanSounds> sounds_;
    Framework::TimeWatch interval_;
};

} // namespace Olvex::Game
