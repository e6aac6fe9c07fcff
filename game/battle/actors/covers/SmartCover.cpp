/*
 * Turns a swipe into a change of cover for the player's commander. The swipe supplies five sector
 * numbers, ChooseOrder ranks them by the enemies present and some chance, and ChangeCover takes
 * the first sector whose cover will do. Landed grenades are collected from an event and dropped
 * again in FrameStep; their list serves to rule out covers near them.
 */
#include "game/battle/actors/covers/SmartCover.h"

#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/GameEvents.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr float GrenadeMemory = 5; // seconds
constexpr float GrenadeReach = 4;  // metres

float Draw() { return Engine::Random::Range(0.0f, 1.0f); }

bool IsOpponentAiming() {
    const HumanControllerBase* opponent = GameActorManager::CommanderOf(false);
    return opponent && opponent->walker().bodyState().isAim;
}

} // namespace

bool SmartCover::IsCoverSafe(const Cover& cover) const {
    return std::ranges::none_of(grenades_, [&](const GrenadeInfo& info) {
        // The reference is tested first, as a grenade may be gone before FrameStep has removed its
        // entry.
        return info.grenade && Framework::MathHelper::HorizontalDistance(info.grenade->place().position(),
                                                                         cover.place().position()) < GrenadeReach;
    });
}

std::vector<UnitActor*> SmartCover::GetEnemies(UnitCategory type, bool sort) {
    std::vector<UnitActor*> units = ActorManager::GetEnemyFriends<UnitActor>(true);
    std::erase_if(units, [type](const UnitActor* unit) { return !unit->IsOf(type); });
    if (!sort) return units;
    // Sorting writes to the units: ChooseOrder later reads this distance from the first of them.
    for (UnitActor* unit : units) unit->distance = unit->distanceToPlayer();
    std::ranges::stable_sort(units, Framework::IDistanceComparer{});
    return units;
}

int SmartCover::GetEnemyCount(UnitCategory type) { return static_cast<int>(GetEnemies(type, false).size()); }

SmartCover::Order SmartCover::ChooseOrder(const Ways& ways) {
    // The names are bound by position, so they must follow the order of the members of Ways. After
    // a swipe to the left, `back` is 4, 5, 6, 7, 0.
    const auto [middle, b1, f1, b2, f2] = ways;
    const Order forward{f2, f1, middle, b1, b2};
    const Order slantForward{f1, f2, middle, b1, b2};
    const Order sideways{middle, b1, f1, b2, f2};
    const Order sidewaysOrBack{middle, b1, b2, f1, f2};
    const Order slantBack{b1, middle, b2, f1, f2};
    const Order back{b2, b1, middle, f1, f2};

    // Rushers outrank all that follows: if there is one, nothing is left to chance. With the
    // nearest at 7 m, the result is slantBack.
    if (const std::vector<UnitActor*> rushers = GetEnemies(UnitCategory::Rusher, true); !rushers.empty()) {
        const float nearest = rushers.front()->distance;
        return nearest < 5 ? back : nearest < 10 ? slantBack : sidewaysOrBack;
    }

    const bool isTrained = SaveGame::profile().bootcamp() > BootcampState::Camp3;
    if (Draw() < 0.4f && isTrained && ActorManager::enemyFriendAliveCount() < 2 && !IsOpponentAiming()) return forward;
    const int attackers = GetEnemyCount(UnitCategory::Shooter) + GetEnemyCount(UnitCategory::Explosive);
    // Each test draws anew. Where its other conditions hold, this one passes in 30% of cases,
    // split evenly between the two forward orders.
    if (Draw() < 0.3f && isTrained && GetEnemyCount(UnitCategory::Defender) > attackers) {
        return Draw() < 0.5f ? forward : slantForward;
    }

    // One draw is kept for all comparisons, so that the shares add up: 50% sideways, 35% slantBack
    // and 15% sidewaysOrBack.
    const float draw = Draw();
    if (draw < 0.35f || draw >= 0.85f) return sideways;
    return draw < 0.7f ? slantBack : sidewaysOrBack;
}

void SmartCover::ChangeCover(const Order& order) const {
    const HumanControllerBase* commander = GameActorManager::CommanderOf(true);
    const Cover* current = commander ? commander->walker().currentCover() : nullptr;
    if (!current || !current->link()) return;
    // The order of the sectors decides, not the distance of their covers. If none qualifies, the
    // input keeps what it had.
    for (const int sector : order) {
        Cover* cover = current->link()->GetLink(sector).covered.get();
        if (cover && !cover->actor && cover->playerCover && IsCoverSafe(*cover)) {
            commander->walker().input().setChangeCover(cover);
            return;
        }
    }
}

void SmartCover::Created() {
    if (GlobalSettings::smartCover()) {
        GameEvents::grenadeGrounded.Add(this, &SmartCover::OnGrenadeGrounded);
    } else {
        setEnabled(false);
    }
}

void SmartCover::OnGrenadeGrounded(GrenadeBullet& grenade) {
    if (IsOfOpponentSide(grenade.source)) grenades_.push_back({&grenade, Engine::Time::now()});
}

void SmartCover::FrameStep() {
    // A grenade that landed at second 12 counts until second 17, unless it dies or vanishes
    // earlier.
    std::erase_if(grenades_, [](const GrenadeInfo& info) {
        return !info.grenade || info.grenade->isDead() || Engine::Time::now() - info.time > GrenadeMemory;
    });
}

} // namespace Olvex::Game
