// The field of Duel with all that aircraft and their crews need, and two commanders who never fire.
#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/presentation/Scheduler.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/ai/SceneAISettings.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/database/army/Units.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/content/catalogue/army/BestAbility.h"

namespace Duelling {

class Airfield : public Duel {
protected:
    Airfield() {
        Object& managers = Object::Make("managers");
        managers.Add<Olvex::Framework::Modules::Scheduler>();
        managers.Add<SceneAISettings>().sceneWitdh = 12;
        auto& pools = managers.Add<UnitCache>();
        pools.player = &MakePools(true);
        pools.opponent = &MakePools(false);
        OpenForHandlers();
        for (Actor* commander : Commanders()) commander->health()->Reset(1e6f, 1e6f);
    }

    // Takes a unit from its pool, like the spawners do. The positions are those for the player's side, and mirrored for
    // the other.
    template <class Unit = UnitActor>
    Unit& Send(UnitNames kind, bool player = true, const Vector3& from = {6, 8, -25}) {
        BattleManager::CacheUnits(std::array{static_cast<uint8_t>(kind)}, player);
        const auto turn = Engine::Quaternion::Euler(0, player ? 0 : 180, 0);
        Object& model = Engine::Templates::at(Units::instance()->GetUnit(kind)->gamePath());
        Object& object = *Olvex::Framework::CacheManager::Spawn(&model, turn * from, turn, TagOfSide(player));
        object.setTag(TagOfSide(player));
        Play(0.1f);
        return object.Need<Unit>();
    }

    // A rifleman without a cover, who does nothing and has a lot of health.
    WalkerUnit& SendVictim(bool player, const Vector3& at = {-3, 0, -7}) {
        auto& victim = Send<WalkerUnit>(Rifleman, player, at);
        victim.setBehavior(nullptr);
        victim.walker().input().ResetParams();
        victim.health()->Reset(1e6f, 1e6f);
        return victim;
    }

    // Gives this type its best ability, for all units that either side spawns from now on.
    void UnlockAbility(UnitNames kind) {
        info().units = opponentRecord->info->units = std::vector{WithBestAbility(kind)};
    }

    static bool IsHurt(const Actor& actor) { return actor.health()->currentHealth() < actor.health()->maxHealth; }
    static bool IsPooled(const Actor& actor) { return !actor.object().active(); }
    std::array<Actor*, 2> Commanders() const { return {hero.get(), opponent.get()}; }

    ~Airfield() override {
        for (const Engine::LogEntry& entry : Engine::Log::recent()) {
            EXPECT_EQ(entry.kind, Engine::LogKind::Plain) << entry.message;
        }
    }

private:
    static Olvex::Framework::CacheGroup& MakePools(bool player) {
        Object& pools = Object::Make("pools");
        pools.setTag(TagOfSide(player));
        return pools.Add<Olvex::Framework::CacheGroup>();
    }
};

} // namespace Duelling
