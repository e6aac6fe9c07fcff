/*
 * Takes a warcard from the press of a button to its effect, and gives the effects their shared
 * helpers. Execute records the play, takes the card from the deck, runs the subclass's DoTheJob
 * and then raises the event. Play, ExecuteForGuest and ExecuteReported decide when a device may
 * call it: the host executes at once and reports the card, while a guest only asks and waits for
 * the report. The texts are looked up by a name that is derived from the object's.
 */
#include "game/battle/flow/cards/WarcardEntity.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/CardSign.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/net/Relay.h"
#include "game/net/SharedChance.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::NumberText::Format;
using Framework::Localization;

namespace {

constexpr std::string_view ExecuteCountKey = "EXCOUNT";
constexpr std::string_view UnlockKey = "UNLOCK";
constexpr int LettersInALine = 20;

} // namespace

void WarcardEntity::Created() {
    Entity::Created();
    // From here on TextName returns this stored name, so renaming the object later doesn't change
    // the text keys.
    name = TextName();
}

std::string WarcardEntity::TextName() const {
    if (!name.empty()) return name;
    const std::string& own = object().name;
    // An object "Medic_S" gives "Medic", and so the key "WCard_Medic": the tiers of a card share
    // their texts.
    const bool hasTier = own.ends_with("_B") || own.ends_with("_S") || own.ends_with("_G");
    return hasTier ? own.substr(0, own.size() - 2) : own;
}

std::string WarcardEntity::uiName() const {
    return Localization::GetText(Format(UINameFormat, TextName()), Localization::ItemTexts);
}

std::string WarcardEntity::GetDescription() const {
    return Localization::GetText(Format(UIDescFormat, TextName()), Localization::ItemTexts);
}

std::string WarcardEntity::uiDesc() const {
    std::string text;
    // Subclasses build this text from formats and values. If that fails, the error is logged with
    // the card's id, and the text stays empty.
    if (!Engine::Log::Contain("Warcard", nullptr, [&] { text = GetDescription(); })) {
        Engine::Log::Error(
            Format("Error while get desc of warcardId: {0}, Name: {1}, Format:{2}", id, TextName(), UIDescFormat));
    }
    return Framework::Format::WordWrap(text, LettersInALine);
}

std::string WarcardEntity::Describe(const std::string& first, const std::string& second) const {
    // The call names the base class on purpose: overrides of GetDescription call Describe, and a
    // virtual call would lead back to them without end.
    return Format(WarcardEntity::GetDescription(), first, second);
}

float WarcardEntity::playerPower() { return GameDatabase::rankFactor(); }

void WarcardEntity::setCount(int count) { Entity::setCount(std::min(count, MaxCount)); }

void WarcardEntity::Add(int added) {
    // With 250 cards, adding 10 adds 5. At the maximum, or for a negative number, nothing is left
    // to add and the count stays.
    const int fitting = std::min(added, MaxCount - count());
    if (fitting >= 1) Entity::Add(fitting);
}

void WarcardEntity::Unlock() { SetAttribute(UnlockKey, 1); }

int WarcardEntity::executeCount() const { return GetAttributeAsInt(ExecuteCountKey, 0); }
void WarcardEntity::setExecuteCount(int count) { SetAttribute(ExecuteCountKey, count); }

// ---- Playing it ----

void WarcardEntity::Execute(bool player) {
    if (player) {
        // Only the player's own plays go into the statistics and the save; a card of the opponent
        // changes nothing but his deck. The save comes before the effect, so the play is already
        // recorded when DoTheJob runs.
        setExecuteCount(executeCount() + 1);
        Saved<int32_t>& played = SaveGame::profile().playerInfo()->stats.warcardsPlayed;
        played = played() + 1;
        Warcards::instance()->RemoveFromDeck(*this);
        GameSaver::SaveNow(false);
    } else if (const auto& opponent = GameBoard::opponent(); opponent && opponent->warcardDeck()) {
        opponent->warcardDeck()->Remove(cardNumber());
    }
    // The power follows the rank of the side that plays, also for a hostile card. The event comes
    // last, so its listeners find the effect already begun.
    DoTheJob(player, player ? playerPower() : GameDatabase::opponentRankFactor());
    GameEvents::RaiseWarcardExecuted(*this, player);
}

void WarcardEntity::Play() {
    Relay* relay = BattleManager::gameMode == GameMode::FriendBattle ? Relay::current.get() : nullptr;
    if (BattleManager::isServer()) {
        if (relay) relay->WarcardExecuted(cardNumber(), SaveGame::profile().userId());
        Execute(true);
    } else if (relay) {
        // The guest doesn't execute the card here. It takes effect when the host's report reaches
        // ExecuteReported, which keeps both devices in step.
        relay->ExecuteWarcard(cardNumber());
    }
}

void WarcardEntity::ExecuteForGuest() {
    if (!BattleManager::isServer()) return;
    // Seen from the host, the guest is the opponent. The report carries the guest's user id, so
    // the guest's own device takes the card as the player's.
    Execute(false);
    const std::shared_ptr<UserData>& guest = GameBoard::opponent();
    if (Relay::current && guest) Relay::current->WarcardExecuted(cardNumber(), guest->userId());
}

// The sides are named from each device's own view, so the report names a user, and the comparison
// turns that into the local side.
void WarcardEntity::ExecuteReported(const std::string& userId) { Execute(userId == SaveGame::profile().userId()); }

// ---- What effects share ----

void WarcardEntity::SpawnExtraUnit(bool player, UnitNames unit, int count) {
    const SceneSpawners* spawners = SceneSpawners::instance();
    if (!spawners) return;
    const auto unitId = static_cast<uint8_t>(unit);
    BattleManager::CacheUnits({&unitId, 1}, player); // no army has this unit, and a guest needs its pool too
    // This must come after the caching: a guest prepares the pool, but only the host spawns.
    if (!BattleManager::isServer()) return;
    if (UnitSpawner* spawner = spawners->GetSpawner(unitId, player)) {
        spawner->SpawnUnit(unit, count);
        return;
    }
    const UnitEntity* kind = Units::instance()->GetUnit(unit);
    Engine::Log::Warning(Format("{0} UnitSpawners does not support unit type: {1}", TagOfSide(player),
                                kind ? kind->object().name : std::to_string(unitId)));
}

std::vector<UnitActor*> WarcardEntity::GetOppositeUnits(bool player, UnitFightMode fightMode) {
    std::vector<UnitActor*> units = ActorManager::GetActor<UnitActor>(ActorManager::Friends(!player), true);
    std::erase_if(units, [fightMode](const UnitActor* unit) { return !Intersect(unit->fightMode(), fightMode); });
    return units;
}

SharedChance WarcardEntity::DrawFor(bool player) {
    const Engine::Ref<BattleManager> battle = BattleManager::instance();
    // A new battle starts both counts at 0. The card's object name, the side's id and the number
    // of the draw then identify each draw: the third card of a side has number 2 on both devices,
    // as long as both call this once for each card played.
    if (std::exchange(battle_, battle) != battle) draws_[0] = draws_[1] = 0;
    return {object().name, player ? BattleManager::playerId : BattleManager::opponentId, draws_[player]++};
}

// Seven units with `most` 3 lose four; a list that is short enough stays as it is.
void WarcardEntity::KeepAtRandom(std::vector<UnitActor*>& units, size_t most, const SharedChance& chance) {
    while (units.size() > most) chance.TakeAny(units, &UnitActor::controllerId);
}

void WarcardEntity::ShowSign(Actor* bearer, float seconds) const {
    const Engine::Object* model = bearer && !sign.empty() ? Engine::Templates::Find(sign) : nullptr;
    if (model) model->Copy(bearer->place().position(), {}).Need<CardSign>().Follow(*bearer, seconds);
}

} // namespace Olvex::Game
