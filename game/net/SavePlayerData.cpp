/*
 * Uploads the player's record and merges the answer into it. The constructor copies the record's
 * values into the request. When the answer arrives, ProcessResult hands both to CarryOver, which
 * applies the differences between them to the live record. So the request must stay unchanged
 * until then.
 */
#include "game/net/SavePlayerData.h"

#include "engine/base/Log.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/io/SaveUtil.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/text/Texts.h"

namespace ZubClient {

using Olvex::Framework::SceneLoadManager;
using Olvex::Framework::IO::Saved;
using Olvex::Framework::IO::SaveUtil;
using Olvex::Game::UserData;

namespace {

// Amounts above INT32_MAX are sent as INT32_MAX; a plain cast would make them negative.
int32_t Amount(uint32_t money) { return static_cast<int32_t>(std::min<uint32_t>(money, INT32_MAX)); }

// Adds the difference to the number that was sent. So changes made on this device in the meantime, for example by a
// battle, are kept.
void Shift(Saved<int32_t>& own, int64_t change) {
    // If 100 was sent, 130 is answered and the record now says 105, it becomes 105 + 30 = 135. The
    // sum is made in 64 bits and clamped before the cast, so it can't wrap or fall below 0.
    own = static_cast<int32_t>(std::clamp<int64_t>(own() + change, 0, INT32_MAX));
}

void CarryOver(const Service::PlayerLoadData& answer, const Service::PlayerSaveData& sent, UserData& player) {
    if (answer.resetLeague && player.info) {
        player.info->stats.leagueLoses = 0;
        player.info->stats.leagueBattles = 0;
    }
    Shift(player.medals, int64_t{answer.medals} - sent.medals);
    Shift(player.allTimeMedals, int64_t{answer.totalMedals} - sent.allTimeMedals);
    // The player has changed his name in the meantime, and the service doesn't know it yet.
    const bool isRenamed = player.playerName() != sent.name;
    if (!answer.name.empty() && !isRenamed) player.playerName = answer.name;
    Shift(player.winstreak, int64_t{answer.winStreak} - sent.winStreak);
    // Capped at 0, so the answer can lower this number but not raise it: with 8 sent, an answer of
    // 5 gives -3, and one of 10 gives 0.
    Shift(player.absWinstreak, std::min<int64_t>(int64_t{answer.absoluteWinStreak} - sent.absoluteWinStreak, 0));
    // Comes after the shifts, so that a reset wins over them.
    if (answer.resetWinstreak) {
        player.winstreak = 0;
        player.absWinstreak = 0;
        if (player.info) player.info->winstreakBug = 0;
    }
    // An empty id leaves both the squad and its points as they are.
    if (!answer.squadId.empty()) {
        player.squadId = answer.squadId;
        Shift(player.squadPoints, int64_t{answer.squadPoints} - sent.squadPoints);
    }
}

} // namespace

// std::exchange clears force_ while reading it, so setting it once affects a single call.
SavePlayerData::SavePlayerData(const UserData& data, std::string email)
    : ServiceCall("SavePlayerData", {.userId = data.userId(),
                                     .name = data.playerName(),
                                     .leagueId = data.currentLeague(),
                                     .medals = data.medals(),
                                     .allTimeMedals = data.allTimeMedals(),
                                     .squadPoints = data.squadPoints(),
                                     .power = data.allPower(),
                                     .xp = data.xp(),
                                     .email = std::move(email),
                                     .data = SaveUtil::SaveToBinaryContent(data),
                                     .force = std::exchange(force_, false),
                                     .winStreak = data.winstreak(),
                                     .version = Caller::current().version(),
                                     .absoluteWinStreak = data.absWinstreak()}) {
    saving_.Begin(10);
    if (data.info) {
        request.golds = Amount(data.info->golds());
        request.cash = Amount(data.info->cash());
        request.info = SaveUtil::SaveToBinaryContent(*data.info);
    } else {
        Engine::Log::Error("UserData.Info can not be null when save to cloud");
    }
}

bool SavePlayerData::isSaving() { return saving_.isEnabledButNotOver(); }

void SavePlayerData::ProcessResult(std::span<const uint8_t> content) {
    saving_.End();
    ServiceCall::ProcessResult(content);
    // Another player may be in use since the call was made, and his record must not take this
    // answer.
    if (request.userId != OwnId() || result_.maxChangeNameCounter == 0) return;
    CarryOver(result_, request, *Caller::current().player());
    if (result_.state == Service::PlayerState::Normal) return;
    if (SceneLoadManager* scenes = SceneLoadManager::instance()) scenes->Load(Olvex::Game::Texts::SCENE_SP());
}

} // namespace ZubClient
