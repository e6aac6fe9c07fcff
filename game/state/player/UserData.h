// A player as others see one: opponents, friends, squad members and all who stand in a ranking. The service stores the
// binary form of this record for each player, and beside it that of the inventory.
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

    static std::shared_ptr<UserData> CreateUserData(); // validated

    Saved<uint8_t> version;
    Saved<uint32_t> serverVersion; // counts the uploads; the copy with the higher one is the newer

    Saved<std::string> userId;
    Saved<std::string> playerName;
    Saved<int64_t> gameStartDate;
    Saved<uint8_t> region;

    Saved<std::string> squadId; // empty when in none
    Saved<std::string> squadName;
    Saved<int32_t> squadPoints; // earned for this squad

    Saved<int64_t> xp;
    Saved<uint8_t> rank;            // follows from the experience
    Saved<uint16_t> lastRankReward; // the highest rank that the player was congratulated on
    Saved<int32_t> allPower;        // of the army

    Saved<Zub::Service::LeagueId> currentLeague;
    Saved<int32_t> medals; // of the league's season
    Saved<int32_t> allTimeMedals;
    Saved<int32_t> winstreak;
    Saved<int32_t> absWinstreak; // for the rankings

    // The figure, by the items' ids in the catalogue; 0 is none.
    Saved<uint8_t> selectedCharacter;
    Saved<uint8_t> selectedHelmet;
    Saved<uint8_t> selectedGlasses;
    Saved<uint8_t> selectedAccessory;
    Saved<uint8_t> selectedAccessory2;
    Saved<uint8_t> selectedAccessory3;
    Saved<uint8_t> hairColor;
    void TakeOffAll(); // helmet, glasses and accessories

    Saved<uint8_t> primaryWeapon;
    Saved<uint8_t> specialWeapon;
    Saved<uint8_t> explosiveWeapon;
    Saved<uint8_t> handGunWeapon;

    Saved<std::vector<uint8_t>> selectedUnits; // the active army, a unit's id or 0 in each slot
    Saved<uint8_t> covertSlot;                 // one more unit
    Saved<std::shared_ptr<WarcardDeckData>> warcardDeck;

    // Not saved with the record, nor copied.
    std::shared_ptr<UserInfo> info;
    int playerLeagueOrder = 0; // the place in this week's table
    int allTimeOrder = 0;

    bool isPlayer() const; // the one at this phone
    bool isOnline() const { return isOnline_ || isPlayer(); }
    void setOnline(bool online) { isOnline_ = online; }

    void Validate();
    UserData CloneCopy() const; // shares the deck

    // A name for a player who has not chosen one: a number and the word for fighter. The screens know it by that form.
    static std::string GetRandomName();
    static std::string Fighter();
    static std::string SparringPartner(); // the opponent's name in the boot camp

    // A name as screens show it: those that the game gives are stored in Persian, and shown in the reader's language.
    static std::string ShownName(const std::string& name);
    std::string shownName() const { return ShownName(playerName()); }

    // ---- Portraits of the figure, one for each pose ----

    static constexpr size_t Poses = 3;
    static constexpr size_t AsEnemy = Poses; // added to a pose: the same in red, for those whom he fights

    Engine::Ref<Engine::Sprite> GetIcon(size_t pose) const { return icons_->at(pose); }
    void SetIcon(size_t pose, const Engine::Ref<Engine::Texture>& picture); // the old one is destroyed
    void DestroyIcon(size_t pose) { SetIcon(pose, {}); }
    void DestroyIcons(); // whoever drops a record that was shown calls this
    static void Destroy(const std::vector<std::shared_ptr<UserData>>& players); // the icons of all that are there
    void CopyIcons(const UserData& other) { icons_ = other.icons_; }            // they share them from now on

    static const RecordTable& recordTable();

private:
    using Icons = std::array<Engine::Ref<Engine::Sprite>, 2 * Poses>;

    bool isOnline_ = false;
    std::shared_ptr<Icons> icons_ = std::make_shared<Icons>();
};

} // namespace Olvex::Game
