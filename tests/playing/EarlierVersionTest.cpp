// Tests that a player keeps everything when he updates from an earlier version.
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/Compression.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/StoredValues.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Testing;

namespace {

// Copies the files of a player of rank 21, which olvex-life saved with an earlier version. The service's database is
// compressed.
void TakeEarlierFolder() {
    const std::string kept = Assets::folder() + "/../tests/playing/earlier/", own = Files::persistentFolder() + "/";
    for (const char* name : {"preferences", "OlvexSettings.tsv"})
        Files::Write(own + name, Files::ReadBytes(kept + name));
    Files::Write(own + "WebService.db", Framework::IO::Decompress(Files::ReadBytes(kept + "WebService.db.gz")));
    Assets::Unload(&Plugins::SettingsManager::instance());
    Preferences::Reload();
}

class EarlierVersion : public GameTest {};

} // namespace

TEST_F(EarlierVersion, LeavesItsPlayerWithAllThatHeHad) {
    TakeEarlierFolder();
    const std::map<std::string, std::string> before = StoredValues();
    player.clock.utc = StoredProfile()->lastSaveDateTime().toSystem().toUtc();
    game.OpenMenu();
    ASSERT_TRUE(Game::SaveGame::myInstance()->Save(false));

    // Clocks go on. That of the last upgrade does when a new unit gets its first level. MCNC is how much dearer a new
    // name can get: the service tells it at each start, and it was 250 once.
    const std::set<std::string> changes{"/Root/PS/I0/MCNC",
                                        "/Root/PS/I0/LsDt/BIN",
                                        "/Root/PS/I0/LsGt",
                                        "/Root/PS/I0/NSTL",
                                        "/Root/PS/I0/PUI/Stats/TimePlayed",
                                        "/Root/PS/I0/LUATL"};
    std::map<std::string, std::string> after = StoredValues();
    for (const auto& [place, value] : before) {
        EXPECT_TRUE(after[place] == value || changes.contains(place)) << place << " was " << value;
    }
    EXPECT_GT(before.size(), 1'000u);
}
