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

// He says what he is told to, and reacts by himself to grenades, hits and deaths. So that no chorus comes of it, a line
// that one has said rests for his whole side. Made while the option of speech is off, he is mute for good.
class HumanSoundManager : public Engine::Component {
public:
    bool isis = false;     // he has one of the invaders' voices
    std::string forceName; // else one of these, parted by ';'; empty: any of the units'

    void Play(HumanSoundType type); // the opposing commander never speaks
    ActorType actorType() const;    // his side: PlayerFriend, EnemyFriend or None

    void Created() override;

private:
    Actor* actor() const; // a commander gets his controller after he was created
    std::string DrawVoice() const;
    Framework::TimeWatch* RestOf(HumanSoundType type) const; // none: he has no such line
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

// He laughs now and then when he has hit the player's commander, whatever the option of speech.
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
