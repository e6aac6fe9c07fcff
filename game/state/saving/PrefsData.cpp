/*
 * Implements the typed preferences on a store that holds texts and ints, so a bool is kept as an
 * int. Reads go to the store each time, without a copy here.
 */
#include "game/state/saving/PrefsData.h"

#include "engine/storage/Preferences.h"

namespace Olvex::Game {

namespace Preferences = Engine::Preferences;

template <class T>
T Preference<T>::operator()() const {
    if constexpr (std::is_same_v<T, std::string>) {
        return Preferences::GetText(key_);
    } else if constexpr (std::is_same_v<T, bool>) {
        // 1 reads as true, 0 and negative numbers as false.
        return Preferences::GetInt(key_, otherwise_) > 0;
    } else {
        return Preferences::GetInt(key_, otherwise_);
    }
}

template <class T>
void Preference<T>::operator=(const T& value) {
    // A missing entry reads as its default, so assigning 1 to an unset viewedVersionInfo writes
    // nothing.
    if (value == (*this)()) return;
    if constexpr (std::is_same_v<T, std::string>) {
        Preferences::SetText(key_, value);
    } else {
        Preferences::SetInt(key_, value);
    }
}

template <class T>
void Preference<T>::Reset() {
    if constexpr (std::is_same_v<T, std::string>) {
        *this = "";
    } else {
        *this = static_cast<T>(otherwise_);
    }
}

// The templates are defined only in this file, so a Preference of another type fails to link
// without a line here.
template class Preference<bool>;
template class Preference<int>;
template class Preference<std::string>;

bool PrefsData::isDirty() { return Preferences::changed(); }

void PrefsData::Save() {
    if (isDirty()) Preferences::Flush();
}

void PrefsData::Reset() {
    const auto reset = [](auto&... all) { (all.Reset(), ...); };
    // A new preference must be added here, or the next player inherits its value.
    reset(firstTime, autoSignIn, originalPlayerName, viewedVersionInfo, lastVisit, isUploadOwed, boughtLootBoxes,
          rewardLootBoxe, vipLootBoxe, lastBattleCash, lastBattleXP, looseReward, autoRejectInvites, lastInvasionId,
          selectedWeapons, preSelectedWPTab);
    Save();
}

} // namespace Olvex::Game
