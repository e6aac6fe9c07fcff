// A player's public record, as opponents, friends, squad mates and everybody in a ranking see it. The service stores
// its binary form for each player, and separately that of the inventory.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "game/state/StateRecord.h"

namespace Engine {
class Sprite;
class Texture;
} // namespace Engine
namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

class UserInfo;
class WarcardDeckData;

class UserData : public SavedRecord<UserData> {
public:
    static constexpr size_t UnitSlots = 8;

    static std::shared_ptr<UserData> CreateUserData(); // a valid new record

    Saved<uint8_t> version;
    Saved<uint32_t> serverVersion; // grows with each upload; of two copies the one with the higher number is newer

    Saved<std::string> userId;
    Saved<std::string> playerName;
    Saved<int64_t> gameStartDate;
    Saved<uint8_t> region;

    Saved<std::string> squadId; // empty without a squad
    Saved<std::string> squadName;
    Saved<int32_t> squadPoints; // earned for the present squad

    Saved<int64_t> xp;
    Saved<uint8_t> rank;            // computed from xp
    Saved<uint16_t> lastRankReward; // the highest rank for which the player was congratulated
    Saved<int32_t> allPower;        // the power of the whole army

    Saved<Zub::Service::LeagueId> currentLeague;
    Saved<int32_t> medals; // in the present season
    Saved<int32_t> allTimeMedals;
    Saved<int32_t> winstreak;
    Saved<int32_t> absWinstreak; // the absolute streak: a lost battle ends it, but only shortens `winstreak`

    // The outfit of the figure: ids of items in the catalogue; 0 means none.
    Saved<uint8_t> selectedCharacter;
    Saved<uint8_t> selectedHelmet;
    Saved<uint8_t> selectedGlasses;
    Saved<uint8_t> selectedAccessory;
    Saved<uint8_t> selectedAccessory2;
    Saved<uint8_t> selectedAccessory3;
    Saved<uint8_t> hairColor;
    void TakeOffAll(); // removes helmet, glasses and accessories

    Saved<uint8_t> primaryWeapon;
    Saved<uint8_t> specialWeapon;
    Saved<uint8_t> explosiveWeapon;
    Saved<uint8_t> handGunWeapon;

    Saved<std::vector<uint8_t>> selectedUnits; // the army for battles: a unit's id or 0 for each slot
    Saved<uint8_t> covertSlot;                 // an additional unit, or 0
    Saved<std::shared_ptr<WarcardDeckData>> warcardDeck;

    // The inventory. Neither saved nor copied with this record.
    std::shared_ptr<UserInfo> info;
    int playerLeagueOrder = 0; // the place in the league's table, from 1
    int allTimeOrder = 0;

    bool isPlayer() const; // whether this is the player at this device
    bool isOnline() const { return isOnline_ || isPlayer(); }
    void setOnline(bool online) { isOnline_ = online; }

    void Validate();
    UserData CloneCopy() const; // the copy uses the same deck

    // A name for a player who has not chosen one: a number and the word for "fighter". Other classes recognise default
    // names by this word.
    static std::string GetRandomName();
    static std::string Fighter();
    static std::string SparringPartner(); // the opponent's name in the boot camp

    // The name to show. Default names are stored in Persian and shown in the selected language.
    static std::string ShownName(const std::string& name);
    std::string shownName() const { return ShownName(playerName()); }
    // For searches by name: turns a part of a default name, as the player reads and types it ("Fighter 12"), into the
    // stored one. Empty if it is no such part, or if both are the same, as in Persian.
    static std::string StoredPart(std::string_view typed);

    // ---- Portraits of the figure, one for each of its poses ----

    static constexpr size_t Poses = 3;
    static constexpr size_t AsEnemy = Poses; // to be added to a pose: the same portrait in red, for opponents

    Engine::Ref<Engine::Sprite> GetIcon(size_t pose) const { return icons_->at(pose); }
    void SetIcon(size_t pose, const Engine::Ref<Engine::Texture>& picture); // destroys the old picture
    void DestroyIcon(size_t pose) { SetIcon(pose, {}); }
    void DestroyIcons(); // after a change of his outfit; a record that nobody has any more destroys its own
    void CopyIcons(const UserData& other) { icons_ = other.icons_; } // both records share the portraits afterwards

    static const RecordTable& recordTable();

private:
    struct Icons : std::array<Engine::Ref<Engine::Sprite>, 2 * Poses> {
        ~Icons();
    };

    bool isOnline_ = false;
    std::shared_ptr<Icons> icons_ = std::make_shared<Icons>();
};

} // namespace Olvex::Game
