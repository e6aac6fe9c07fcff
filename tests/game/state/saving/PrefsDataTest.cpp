// Tests the facts that are stored outside the saved profile.
#include "game/state/saving/PrefsData.h"

#include <gtest/gtest.h>

#include "engine/storage/Preferences.h"

using Olvex::Game::PrefsData;
namespace Preferences = Engine::Preferences;

namespace {

// Calls `check` for each preference with its key and its value on a new device.
void ForEach(auto check) {
    // The keys and first values are spelled out here, not taken from PrefsData. If a key were
    // changed there, devices would no longer find what they have stored, and this list makes that
    // visible.
    check(PrefsData::firstTime, "FTIMEIKEY", true);
    check(PrefsData::autoSignIn, "AUTSIGNGOOGLE", false);
    check(PrefsData::originalPlayerName, "ORIGPNKEY", std::string());
    check(PrefsData::viewedVersionInfo, "VIEWVINFO", 1);
    check(PrefsData::boughtLootBoxes, "BOUGHTLB", 0);
    check(PrefsData::rewardLootBoxe, "REWLB", false);
    check(PrefsData::vipLootBoxe, "VIPLB", false);
    check(PrefsData::lastBattleCash, "LBCASH", 0);
    check(PrefsData::lastBattleXP, "LBXP", 0);
    check(PrefsData::looseReward, "LOOSRW", 12);
    check(PrefsData::autoRejectInvites, "RIC", false);
    check(PrefsData::lastInvasionId, "LIVI", std::string());
    check(PrefsData::selectedWeapons, "SELECTEDWPS", 0);
    check(PrefsData::preSelectedWPTab, "SELECTEDWPT", -1);
}

void ExpectFresh() {
    ForEach([](auto& preference, const char* key, auto fresh) { EXPECT_EQ(preference(), fresh) << key; });
}

TEST(PrefsData, KeepsEachFactUnderItsKeyUntilAnotherPlayerComes) {
    ExpectFresh();
    // Each type needs a value that differs from the first one, or the checks after Reset would
    // pass even if Reset did nothing.
    ForEach([]<class T>(auto& preference, const char* key, T fresh) {
        if constexpr (std::is_same_v<T, std::string>) {
            preference = "سرباز";
            EXPECT_EQ(Preferences::GetText(key), "سرباز");
        } else if constexpr (std::is_same_v<T, bool>) {
            preference = !fresh;
            // A bool is stored as the number 0 or 1. The default of -1 keeps an absent entry from
            // passing for false.
            EXPECT_EQ(Preferences::GetInt(key, -1), !fresh) << key;
        } else {
            preference = 7937;
            EXPECT_EQ(Preferences::GetInt(key), 7937) << key;
        }
        EXPECT_NE(preference(), fresh) << key;
    });

    PrefsData::Reset();
    Preferences::Reload(); // as if the program had been restarted
    ExpectFresh();
}

TEST(PrefsData, SavesOnlyWhatChanged) {
    // 12 is what looseReward gives on a new device, so the assignment changes nothing and leaves
    // nothing to save.
    PrefsData::looseReward = 12;
    EXPECT_FALSE(PrefsData::isDirty()) << "it reads as that already";
    PrefsData::looseReward = 6;
    EXPECT_TRUE(PrefsData::isDirty());
    PrefsData::Save();
    EXPECT_FALSE(PrefsData::isDirty());
    // After the reload, the 6 has to come from what Save stored.
    Preferences::Reload();
    EXPECT_EQ(PrefsData::looseReward(), 6);
}

} // namespace
