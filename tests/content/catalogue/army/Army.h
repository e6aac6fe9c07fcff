// A new player, with helpers for his weapons, units and cards.
#pragma once

#include "engine/base/Log.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/WeaponNames.h"
#include "tests/content/catalogue/NewPlayer.h"

// Gives tests short access to the weapons, units and cards of the running game, and lets them set
// levels, choose an opponent and read the log. The lookups by id are dereferenced unchecked, so an
// id must exist in the tables. Levels are written to the database under the id of the item's
// upgrade, which is why SetLevel works for whatever has one. TakeComplaints empties the log, so
// each call reports just what came since the one before.
class Army : public NewPlayer {
protected:
    static Olvex::Game::Weapons& weapons() { return *Olvex::Game::Weapons::instance(); }
    static Olvex::Game::Units& units() { return *Olvex::Game::Units::instance(); }
    static Olvex::Game::Warcards& cards() { return *Olvex::Game::Warcards::instance(); }

    static Olvex::Game::WeaponEntity& weapon(uint8_t id) { return *weapons().GetWeapon(id); }
    static Olvex::Game::UnitEntity& unit(uint8_t id) { return *units().GetUnit(id); }
    static Olvex::Game::WarcardEntity& card(Olvex::Game::WarcardNames name) { return *cards().GetWarcard(name); }

    template <class Item>
    static void SetLevel(const Item& item, int level) {
        database().SetUpgradeLevel(item.upgrade().id, level);
    }

    // Sets the opponent of the next battle, who owns nothing yet.
    static Olvex::Game::UserData& MeetOpponent(uint8_t rank) {
        const auto opponent = Olvex::Game::UserData::CreateUserData();
        opponent->info = Olvex::Game::UserInfo::CreateUserInfo();
        opponent->rank = rank;
        // The local pointer ends with this function, so the returned reference is good only as
        // long as the record is held elsewhere.
        Olvex::Game::GameBoard::setOpponent(opponent);
        return *opponent;
    }

    // The warnings and errors since the last call, each followed by "; ".
    static std::string TakeComplaints() {
        std::string text;
        for (const Engine::LogEntry& entry : Engine::Log::recent()) {
            if (entry.kind == Engine::LogKind::Warning || entry.kind == Engine::LogKind::Error)
                text += entry.message + "; ";
        }
        Engine::Log::Forget();
        return text;
    }
};
