// The part of the relay's client that keeps a battle equal on two devices. The host decides and reports; the guest asks
// and follows.
#include "engine/base/Log.h"
#include "engine/text/NumberText.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "game/hud/frame/WinLoseUI.h"
#include "game/net/relay/ClientHealth.h"
#include "game/net/relay/ClientManager.h"
#include "game/net/relay/MPBullet.h"

namespace Olvex::Game {

using namespace Framework;
using namespace Zub::MPServer;
using Engine::Log::Warning;
using Engine::NumberText::Format;

namespace {

// The game mode alone isn't enough: it stays set in the menu until another one is chosen.
bool IsInRelayBattle() {
    // Admit checks this before any battle message is handled. The handlers rely on it: the one for
    // the final hit dereferences the main player without a check of its own.
    return BattleManager::isMultiplayer() && BattleManager::instance() && ActorManager::mainPlayer();
}

bool IsFriendBattle() { return BattleManager::gameMode == GameMode::FriendBattle; }

ClientHealth* HealthOf(const Actor* actor) { return actor ? actor->Find<ClientHealth>() : nullptr; }

// Outside friend battles this gives null without touching the card list, and the callers then drop
// the message.
WarcardEntity* CardOf(uint8_t cardId) { return IsFriendBattle() ? Warcards::instance()->GetWarcard(cardId) : nullptr; }

// ---- On the host ----

void SpawnBoxForGuest(GuestWishes& guest) {
    const ScoreBoxManager* boxes = ScoreBoxManager::instance();
    // The guest's wish is taken only if there is a manager that can spawn the crate.
    if (boxes && guest.TakeCrate()) boxes->Spawn(false);
}

// After the battle the card can't change anything any more, and stays in the guest's deck.
void ExecuteForGuest(const ClientExecuteWarcardMSG& wish, GuestWishes& guest) {
    if (BattleManager::isOver()) return;
    WarcardEntity* card = CardOf(wish.warcardId);
    // TakeCard decides whether the guest may play this card now; a refused wish has no effect and
    // gets no answer here.
    if (card && guest.TakeCard(*card)) card->ExecuteForGuest();
}

// ---- On the guest ----

// Positions that are far too large cause overflows in physics and navigation.
bool IsOnTheMap(const NPCSpawnedMSG& unit) {
    // Both comparisons are false for NaN, so broken numbers are refused as well. A proper rotation
    // has a dot product of 1 with itself; the limit of 2 leaves room for rounding, which Follow
    // removes by normalizing, while four components of 1 give 4 and are refused.
    constexpr float Farthest = 1'000; // metres from the origin
    return unit.position.length() < Farthest && Engine::Quaternion::Dot(unit.rotation, unit.rotation) < 2;
}

// Repeats a spawn of the host with the host's controller id, under which later reports about the
// unit look it up. The message doesn't name a side: it follows from the tag of the spawner's
// object.
void Follow(const NPCSpawnedMSG& unit) {
    // The cast gives null both for an unknown id and for a spawner of another kind, so one check
    // covers both.
    auto* spawner = dynamic_cast<UnitSpawner*>(Spawner::GetSpawner(unit.spawnerId));
    if (!spawner) return Warning(Format("Can not find spawner id: {0}", unit.spawnerId));
    if (!Units::instance()->GetUnit(unit.assetId) || !IsOnTheMap(unit)) return;
    const bool player = IsTaggedPlayer(spawner->object());
    BattleManager::CacheUnits({&unit.assetId, 1}, player); // a unit called by a warcard has no pool yet
    spawner->SpawnUnit(unit.assetId, unit.controllerId, unit.position, unit.rotation.normalized(),
                       player ? ActorType::PlayerFriend : ActorType::EnemyFriend);
}

void Follow(const ScoreBoxSpawnedMSG& box) {
    auto* spawner = dynamic_cast<ScoreBoxSpawner*>(Spawner::GetSpawner(box.spawnerId));
    if (!spawner) return Warning(Format("Can not find ScoreBoxSpawner id: {0}", box.spawnerId));
    const Bonus bonus{static_cast<BonusType>(box.bonusType), box.bonusValue};
    // The type arrives as a plain byte and may lie outside the enumeration, so it is compared
    // before the bonus is used. The value is then brought within the limits of this device's own
    // table.
    if (bonus.type < BonusType::Max)
        spawner->Spawn(ScoreBoxBonus::instance()->WithinLimits(bonus), box.droneId, box.boxId);
}

void Follow(const WarcardExecutedMSG& played) {
    if (WarcardEntity* card = CardOf(played.warcardId)) card->ExecuteReported(played.playerId);
}

// The host also reports the hit that has killed his own commander. Before that he has reported the commander's health
// as 0.
bool HasHostFallen() {
    // The reported health is looked at too, because ClientHealth stores a report at once but may
    // apply it later: the host's commander can still be standing here although 0 has arrived.
    // HealthOf passes null on, so a non-null result also means that `host` can be dereferenced.
    const Actor* host = ActorManager::mainEnemy();
    const ClientHealth* shared = HealthOf(host);
    return shared && (host->isDead() || shared->serverHealth() <= 0);
}

// Ends the battle on the guest by rebuilding the deadly hit from the hitter's id alone. `section`
// belongs to the caller and is raised before each step, so that it shows how far this has come: by
// two if a commander has already fallen, by four in a full run.
void Follow(const FinalHitMSG& last, int& section) {
    if (!IsFriendBattle()) return;
    ++section;
    Actor* actor = FindSharedActor(last.controllerId);
    // Set before the early return below, so that the final actor is known even if the guest's
    // commander is already dead or the host has lost. It is null if the id isn't found here.
    WinLoseUI::finalActorForceByServer = actor;
    ++section;
    Actor& commander = *ActorManager::mainPlayer();
    // If the host has fallen, the final hit was the guest's, and his commander must survive it.
    if (commander.isDead() || HasHostFallen()) return;

    ++section;
    const WalkerInventory* inventory = actor ? actor->Find<WalkerInventory>() : nullptr;
    // Every hitter that isn't the enemy commander counts as one of his units. If the hitter is
    // unknown, the hit is put down to the commander himself, without a weapon and with the
    // opponent's tag.
    const bool byUnit = actor && actor->actorType() != ActorType::Enemy;
    HitEventArgs hit(nullptr, inventory ? inventory->equippedWeapon() : nullptr, HitType::Bullet,
                     byUnit ? HitSource::EnemyFriend : HitSource::Enemy, nullptr);
    ++section;
    Health& health = *commander.health();
    // More than health and kevlar together: with 80 health and 50 kevlar the damage is 131.
    hit.setDamage(health.currentHealth() + health.kevlar() + 1);
    hit.tag = actor ? actor->object().tag() : OpponentTag;
    commander.events()->RaiseHit(nullptr, hit);
    health.Kill(); // a single hit can't take all health of a commander
}

// ---- On both devices ----

void Follow(const HealthChangedMSG& report) {
    // Reports about actors that aren't here are skipped. SetHealth tells the two meanings apart:
    // before the battle the value is a commander's full health, later it is his or a unit's
    // current health.
    if (ClientHealth* shared = HealthOf(FindSharedActor(report.controllerId))) shared->SetHealth(report.health);
}

// ---- Messages that only one of the devices may receive ----

struct OneWay {
    MessageType type;
    // True if only the host may receive the message, false if only the guest may.
    bool toHost;
    const char* warning = nullptr; // logged if the other device receives the message
};
// Types that aren't listed, such as health and inputs, are accepted by both devices. A new message
// for one side needs an entry here, or the other side will handle it too.
constexpr OneWay OneWays[] = {
    {MessageType::ClientSpawnNPC, true, "invalid request to spawn npc(i am not server)"},
    {MessageType::ClientSpawnScoreBox, true, "invalid request to spawn Scorebox(i am not server)"},
    {MessageType::ClientExecuteWarcard, true, "invalid request to execute warcard(i am not server)"},
    {MessageType::SpawnSubunit, false, "invalid request to spawn subunit(i am not a client)"},
    {MessageType::NPCSpawned, false},
    {MessageType::ScoreBoxSpawned, false},
    {MessageType::WarcardExecuted, false},
    {MessageType::UnitKilled, false},
    {MessageType::FinalHit, false},
};

bool Admit(MessageType type) {
    if (!IsInRelayBattle()) return false;
    const auto way = std::ranges::find(OneWays, type, &OneWay::type);
    // On the guest, isServer() is false: NPCSpawned (toHost false) is admitted there, and
    // ClientSpawnNPC (toHost true) is refused.
    if (way == std::end(OneWays) || way->toHost == BattleManager::isServer()) return true;
    if (way->warning) Warning(way->warning);
    return false;
}

} // namespace

// Decodes a body only after Admit has accepted its type, so the cases needn't check the battle or
// the side again. Types without a case are ignored.
void ClientManager::ReceiveInBattle(MessageType type, Bytes body) {
    if (!Admit(type)) return;
    switch (type) {
        case MessageType::ClientSpawnNPC: {
            // Nothing is spawned at this point: the units are handed to guest_, which keeps the
            // guest's wishes.
            const auto wish = MessageEncoder::Read<ClientSpawnNPCMSG>(body);
            return guest_.AddUnits(wish.assetId, wish.count);
        }
        case MessageType::ClientSpawnScoreBox:
            // The body isn't read, since this request is sent as a bare type.
            return SpawnBoxForGuest(guest_);
        case MessageType::ClientExecuteWarcard:
            return ExecuteForGuest(MessageEncoder::Read<ClientExecuteWarcardMSG>(body), guest_);

        case MessageType::NPCSpawned:
            return Follow(MessageEncoder::Read<NPCSpawnedMSG>(body));
        case MessageType::SpawnSubunit:
            return subUnits_.Add(MessageEncoder::Read<SpawnSubUnitMSG>(body));
        case MessageType::ScoreBoxSpawned:
            return Follow(MessageEncoder::Read<ScoreBoxSpawnedMSG>(body));
        case MessageType::WarcardExecuted:
            return Follow(MessageEncoder::Read<WarcardExecutedMSG>(body));
        case MessageType::UnitKilled:
            return deaths_.Take(MessageEncoder::Read<UnitKilledMSG>(body));
        case MessageType::FinalHit:
            return Trace("FinalHit", 1,
                         [&](int& section) { Follow(MessageEncoder::Read<FinalHitMSG>(body), section); });

        case MessageType::HealthChanged:
            return Follow(MessageEncoder::Read<HealthChangedMSG>(body));
        case MessageType::BulletDead:
            return MPBulletManager::BulletDead(MessageEncoder::Read<BulletDeadMSG>(body).position);
        case MessageType::WalkerInput:
            return inputs_.Take(MessageEncoder::Read<WalkerInputMSG>(body));
        case MessageType::FlyerInput:
            return inputs_.Take(MessageEncoder::Read<FlyerInputMSG>(body));
        case MessageType::VehicleInput:
            return inputs_.Take(MessageEncoder::Read<VehicleInputMSG>(body));
        case MessageType::GunnerInput:
            return inputs_.Take(MessageEncoder::Read<GunnerInputMSG>(body));
        case MessageType::ShooterRobotInput:
            return inputs_.Take(MessageEncoder::Read<ShooterRobotInputMSG>(body));
        default:
            return;
    }
}

// ---- Messages sent by the battle ----

void ClientManager::SendInput(const AnyInputMSG& message) {
    // The visitor passes on the concrete message instead of the variant, so each kind of input is
    // sent as its own type.
    std::visit([this](const auto& kind) { SendMessage(kind); }, message);
}

void ClientManager::SpawnUnit(uint8_t unitId, int count) {
    // The count travels as one byte, so it must be from 0 to 255: 256 would arrive as 0.
    SendMessage(ClientSpawnNPCMSG{unitId, static_cast<uint8_t>(count)});
}

void ClientManager::UnitSpawned(uint8_t unitId, uint16_t controllerId, uint16_t spawnerId,
                                const Engine::Vector3& position, const Engine::Quaternion& rotation) {
    // The message has the spawner's id before the controller's, unlike the parameters. Both are
    // uint16_t, so the compiler wouldn't notice a mix-up.
    SendMessage(NPCSpawnedMSG{unitId, spawnerId, controllerId, position, rotation});
}

void ClientManager::CreateSubUnit(uint16_t unitId, uint8_t subunitType, uint16_t subunitId) {
    SendMessage(SpawnSubUnitMSG{unitId, subunitType, subunitId});
}

void ClientManager::ExecuteWarcard(uint8_t cardId) { SendMessage(ClientExecuteWarcardMSG{cardId}); }

void ClientManager::WarcardExecuted(uint8_t cardId, const std::string& userId) {
    SendMessage(WarcardExecutedMSG{cardId, userId});
}

void ClientManager::SpawnScoreBox() { Send(MessageType::ClientSpawnScoreBox); }

void ClientManager::ScoreBoxSpawned(uint16_t spawnerId, uint16_t droneId, uint16_t boxId, uint8_t bonusType,
                                    int32_t bonusValue) {
    SendMessage(ScoreBoxSpawnedMSG{spawnerId, droneId, boxId, bonusType, bonusValue});
}

// Sent by both devices, for the host's actors as well as the guest's. ClientHealth sends 0 for a
// dying actor, and before the battle the full health of the own commander.
void ClientManager::HealthChanged(uint16_t controllerId, float health) {
    SendMessage(HealthChangedMSG{controllerId, health});
}

// For a crate, `hitter` tells who wins it; for other actors, which side has killed them.
void ClientManager::UnitKilled(uint16_t controllerId, uint8_t hitter) {
    SendMessage(UnitKilledMSG{controllerId, hitter});
}

void ClientManager::BulletDead(const Engine::Vector3& position) { SendMessage(BulletDeadMSG{.position = position}); }

void ClientManager::SendFinalHit() {
    // Without a final hitter nothing is sent. Otherwise the id is enough, as the guest works out
    // weapon, source and damage himself.
    if (const Actor* hitter = WinLoseUI::FindFinalHit()) SendMessage(FinalHitMSG{hitter->controllerId});
}

// ---- Shared health ----

void ClientManager::ShareHealth(Engine::Object& object) {
    // May be called repeatedly for the same object. A second component would listen to the same
    // health and send each change twice.
    if (!object.Find<ClientHealth>()) object.Add<ClientHealth>();
}

uint8_t ClientManager::HitterOf(const Engine::Object& object) const {
    const ClientHealth* shared = object.Find<ClientHealth>();
    // 0 is also what ClientHealth resets the field to when a pooled unit is disabled, so an object
    // without shared health looks like one without a reported hitter.
    return shared ? shared->hitter : 0;
}

} // namespace Olvex::Game
