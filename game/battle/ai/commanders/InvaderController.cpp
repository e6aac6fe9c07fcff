/*
 * Sets up an invader from the squad's invasion record. The record is read again at each question,
 * but his weapon class is looked up once, in Started, and SelectWeapon then orders that one
 * whenever the tree asks.
 */
#include "game/battle/ai/commanders/InvaderController.h"

#include "framework/core/battle/Health.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"

namespace Olvex::Game {

namespace {

constexpr float LeastSmartFactor = 0.2f;
constexpr float SmartestSquadRank = 70;

const Zub::Service::InvasionData& Invasion() { return LeagueManager::squad()->invasion(); }

} // namespace

Cover* InvaderController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    return start ? start->opponentInvader.get() : nullptr;
}

// A factor of 0.05 becomes 0.2, while 0.6 stays.
float InvaderController::maxSmartFactor() const { return std::max(Invasion().smartFactor, LeastSmartFactor); }

float InvaderController::experience() const {
    // Rank 35 gives 0.5. There is no upper limit here, so ranks above 70 give more than 1.
    return static_cast<float>(LeagueManager::squad()->rank()) / SmartestSquadRank;
}

bool InvaderController::seeksCloseCombat() const {
    return Invasion().invadeType == Zub::Service::InvadeType::Shotguner;
}

void InvaderController::FillHealth() {
    const auto whole = static_cast<float>(Invasion().hp);
    // With 1000 hp and 300 damage he starts at 700 of 1000.
    health()->Reset(whole - static_cast<float>(Invasion().damage), whole);
}

void InvaderController::Started() {
    OpponentController::Started();
    // If the weapon isn't found, he keeps the Primary class.
    if (const WeaponEntity* own = Weapons::instance()->GetWeapon(Invasion().weaponType)) {
        weaponType_ = own->weaponClass().type;
    }
}

InvaderController::Result InvaderController::SelectWeapon(bool) {
    input().setSelectedWeapon(weaponType_);
    return Result::Success;
}

} // namespace Olvex::Game
