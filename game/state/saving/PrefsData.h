// Small facts about this device's player that belong neither in the saved profile nor in the cloud.
#pragma once

#include <string>

namespace Olvex::Game {

// An entry of the device's preferences: a bool, an int or a std::string. It is read with `firstTime()` and set with
// `firstTime = false`, and lasts from the next Save on.
template <class T>
class Preference {
public:
    constexpr explicit Preference(const char* key, int otherwise = 0) : key_(key), otherwise_(otherwise) {}
    Preference(const Preference&) = delete;

    T operator()() const;
    void operator=(const T& value);
    void Reset(); // to what it reads as when it was never set

private:
    const char* key_;
    int otherwise_; // texts are empty
};

class PrefsData {
public:
    static inline Preference<bool> firstTime{"FTIMEIKEY", true};           // the first run on this device
    static inline Preference<bool> autoSignIn{"AUTSIGNGOOGLE"};            // to the store's games account
    static inline Preference<std::string> originalPlayerName{"ORIGPNKEY"}; // as typed, before it is shaped for display
    static inline Preference<int> viewedVersionInfo{"VIEWVINFO", 1};       // the version whose news were shown last

    // When he was here before, a date's serial number, until he has been welcomed; empty: he has been.
    static inline Preference<std::string> lastVisit{"LASTVISIT"};

    // Loot boxes that wait to be opened.
    static inline Preference<int> boughtLootBoxes{"BOUGHTLB"}; // or granted
    static inline Preference<bool> rewardLootBoxe{"REWLB"};    // for a battle
    static inline Preference<bool> vipLootBoxe{"VIPLB"};       // for a battle of a VIP

    static inline Preference<int> lastBattleCash{"LBCASH"};
    static inline Preference<int> lastBattleXP{"LBXP"};
    // The medals that it costs to have left a ranked battle: taken at the next start, 0 once a battle has ended well.
    static inline Preference<int> looseReward{"LOOSRW", 12};

    static inline Preference<bool> autoRejectInvites{"RIC"};      // to squads
    static inline Preference<std::string> lastInvasionId{"LIVI"}; // the last one whose outcome was shown

    // What was last selected on the weapons page: a weapon for each class, a byte each from the lowest on (primary,
    // special, explosive, handgun), and the class, from 0; -1: none.
    static inline Preference<int> selectedWeapons{"SELECTEDWPS"};
    static inline Preference<int> preSelectedWPTab{"SELECTEDWPT", -1};

    static bool isDirty(); // something waits for Save
    static void Save();
    static void Reset(); // for another player on the same device; saves
};

} // namespace Olvex::Game
