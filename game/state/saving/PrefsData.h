// Small values about the player that are stored on this device only, neither in the profile nor in the cloud.
#pragma once

#include <string>

namespace Olvex::Game {

// An entry of the device's preferences: a bool, an int or a std::string. It is read with `firstTime()` and set with
// `firstTime = false`. Changes are stored by the next Save.
template <class T>
class Preference {
public:
    constexpr explicit Preference(const char* key, int otherwise = 0) : key_(key), otherwise_(otherwise) {}
    Preference(const Preference&) = delete;

    T operator()() const;
    void operator=(const T& value);
    void Reset(); // restores the default value

private:
    const char* key_;
    int otherwise_; // the default value; for texts it is ""
};

class PrefsData {
public:
    static inline Preference<bool> firstTime{"FTIMEIKEY", true}; // whether this is the first run on this device
    static inline Preference<bool> autoSignIn{"AUTSIGNGOOGLE"};  // sign in to the store's games account automatically
    // The name as the player has typed it, before it was shaped for display.
    static inline Preference<std::string> originalPlayerName{"ORIGPNKEY"};
    static inline Preference<int> viewedVersionInfo{"VIEWVINFO", 1}; // the version whose changes were shown last

    // The date of the player's last visit, as the number that DateTime::toBinary gives, until he has been welcomed
    // back. Then "".
    static inline Preference<std::string> lastVisit{"LASTVISIT"};

    // Whether the service lacks something that had to be uploaded at once.
    static inline Preference<bool> isUploadOwed{"UPOWED"};

    // Loot boxes that have not been opened yet.
    static inline Preference<int> boughtLootBoxes{"BOUGHTLB"}; // bought, or given as a reward
    static inline Preference<bool> rewardLootBoxe{"REWLB"};    // won in a battle
    static inline Preference<bool> vipLootBoxe{"VIPLB"};       // won in a battle by a VIP

    static inline Preference<int> lastBattleCash{"LBCASH"};
    static inline Preference<int> lastBattleXP{"LBXP"};
    // The medals that the player loses at the next start if he leaves a ranked battle. 0 once the battle has ended
    // properly.
    static inline Preference<int> looseReward{"LOOSRW", 12};

    static inline Preference<bool> autoRejectInvites{"RIC"};      // reject invitations to squads
    static inline Preference<std::string> lastInvasionId{"LIVI"}; // the last invasion whose result was shown

    // What was selected last on the weapons page. selectedWeapons: a weapon's id for each class, one byte each, the
    // lowest byte first (primary, special, explosive, handgun). preSelectedWPTab: the class, or -1.
    static inline Preference<int> selectedWeapons{"SELECTEDWPS"};
    static inline Preference<int> preSelectedWPTab{"SELECTEDWPT", -1};

    static bool isDirty(); // whether there are changes to be stored by Save
    static void Save();
    static void Reset(); // of all that belongs to the player: call it when another one uses the device; also saves
};

} // namespace Olvex::Game
