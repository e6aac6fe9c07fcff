/*
 * Gives each lobby message a table that pairs numbers with its members, and checks some messages
 * after they are read. MessageEncoder uses the same table for writing and reading, so both
 * directions agree on the numbers; two devices understand each other only if their tables do too.
 * After loading, it calls Check() on the types that have one, which cuts lists that belong
 * together to a common length or throws for a scene out of range. The tables are static locals,
 * built at the first call and then shared, so references to them stay valid.
 */
#include "game/wire/relay/LobbyMessages.h"

#include "engine/base/Errors.h"
#include "game/state/BattleScene.h"
#include "game/wire/WireTable.h"

namespace Zub::MPServer {

using Olvex::Game::BattleScene;
using ServerEncoding::WireTableOf;

namespace {

// The fields of InviteMSG, followed by those of the message itself.
template <class T, class... Own>
WireTableOf<T> InviteTable(const Own&... own) {
    // The shared lines use 1 to 7 and the callers' own lines start at 20, which leaves 8 to 19
    // unused. A new shared field must not take a number that one of the callers passes. Without
    // own lines the list just ends after 7.
    return WireTableOf<T>({
        {1, &T::inviterId},
        {2, &T::invitedId},
        {3, &T::inviterName},
        {4, &T::invitedName},
        {5, &T::equalSettings},
        {6, &T::battleMode},
        {7, &T::sceneId},
        own...,
    });
}

// An enumeration with a fixed underlying type can hold any value of that type, here 0 to 255, so a
// loaded scene may be none of the named ones. The type is unsigned, so one comparison covers the
// range; Max itself is refused too.
void CheckScene(BattleScene scene) {
    if (scene >= BattleScene::Max) throw Engine::InputOutputError("a message names no battle scene");
}

} // namespace

const WireTable& PlayerInfoMSG::wireTable() {
    static const WireTableOf<PlayerInfoMSG> table({
        {1, &PlayerInfoMSG::playerId},
        {2, &PlayerInfoMSG::playerName},
    });
    return table;
}

const WireTable& PlayersStateMSG::wireTable() {
    static const WireTableOf<PlayersStateMSG> table({
        {1, &PlayersStateMSG::users},
        {2, &PlayersStateMSG::states},
    });
    return table;
}

void PlayersStateMSG::Check() {
    // A request has users but no states. Without this return the common length would be 0, and the
    // list of users in question would be erased.
    if (states.empty()) return;
    // Afterwards states[i] belongs to users[i] for every index. With 3 users and 2 states the
    // third user is dropped, because nothing was said about him; surplus states are dropped
    // likewise.
    const size_t count = std::min(users.size(), states.size());
    users.resize(count);
    states.resize(count);
}

const WireTable& PlayerDisconnectedMSG::wireTable() {
    static const WireTableOf<PlayerDisconnectedMSG> table({{1, &PlayerDisconnectedMSG::playerId}});
    return table;
}

const WireTable& FeatureStateMSG::wireTable() {
    static const WireTableOf<FeatureStateMSG> table({
        {1, &FeatureStateMSG::userId},
        {2, &FeatureStateMSG::friendBattle},
        {3, &FeatureStateMSG::coopBattle},
        {4, &FeatureStateMSG::arena},
        {5, &FeatureStateMSG::groupChat},
        {6, &FeatureStateMSG::userChat},
    });
    return table;
}

const WireTable& StoreStateMSG::wireTable() {
    // The third value in the line of subscriptionDays is the default for a body without this
    // field. It makes a missing number read as -1, unknown, and not as 0 days left.
    static const WireTableOf<StoreStateMSG> table({
        {1, &StoreStateMSG::senderId},
        {2, &StoreStateMSG::recieverId},
        {3, &StoreStateMSG::get},
        {4, &StoreStateMSG::subscriptionDays, -1},
    });
    return table;
}

const WireTable& RecentBattleDeletedMSG::wireTable() {
    static const WireTableOf<RecentBattleDeletedMSG> table({
        {1, &RecentBattleDeletedMSG::player1},
        {2, &RecentBattleDeletedMSG::player2},
    });
    return table;
}

// The three invitation messages inherit this, so MessageEncoder::Read finds it on each of them. A
// derived message that declares its own Check() hides this one and has to call it.
void InviteMSG::Check() const { CheckScene(sceneId); }

const WireTable& InviteToBattleMSG::wireTable() {
    using Line = WireTableOf<InviteToBattleMSG>::Line;
    // The line is spelled out as a Line because a bare list in braces has no type from which
    // InviteTable could deduce its parameter pack.
    static const auto table = InviteTable<InviteToBattleMSG>(Line{20, &InviteToBattleMSG::version});
    return table;
}

const WireTable& InviteBattleAnswerMSG::wireTable() {
    using Line = WireTableOf<InviteBattleAnswerMSG>::Line;
    static const auto table = InviteTable<InviteBattleAnswerMSG>(Line{20, &InviteBattleAnswerMSG::result});
    return table;
}

const WireTable& CancelInvitationMSG::wireTable() {
    static const auto table = InviteTable<CancelInvitationMSG>();
    return table;
}

const WireTable& PrepareForBattleMSG::wireTable() {
    // Numbers apply within one message only: sceneId is 3 here but 7 in the invitations, and
    // battleMode is 7 here but 6 there. Lines can't be copied from one table to the other.
    static const WireTableOf<PrepareForBattleMSG> table({
        {1, &PrepareForBattleMSG::playerId},
        {2, &PrepareForBattleMSG::opponentId},
        {3, &PrepareForBattleMSG::sceneId},
        {4, &PrepareForBattleMSG::switchSide},
        {5, &PrepareForBattleMSG::equalSettings},
        {6, &PrepareForBattleMSG::yourOpponent},
        {7, &PrepareForBattleMSG::battleMode},
    });
    return table;
}

void PrepareForBattleMSG::Check() const { CheckScene(sceneId); }

const WireTable& DailyMissionDataMSG::wireTable() {
    static const WireTableOf<DailyMissionDataMSG> table({
        {1, &DailyMissionDataMSG::units},
        {2, &DailyMissionDataMSG::unitLevels},
        {3, &DailyMissionDataMSG::unitAbLevels},
        {4, &DailyMissionDataMSG::dailyMissionType},
        {5, &DailyMissionDataMSG::duration},
        {6, &DailyMissionDataMSG::cashReward},
        {7, &DailyMissionDataMSG::xpReward},
        {8, &DailyMissionDataMSG::unitCount},
        {9, &DailyMissionDataMSG::heroicReward},
        {10, &DailyMissionDataMSG::goldReward},
        {11, &DailyMissionDataMSG::battleScene},
    });
    return table;
}

void DailyMissionDataMSG::Check() {
    CheckScene(battleScene);
    // A unit without both of its levels is dropped: sizes of 5, 5 and 4 leave 4 entries in each
    // list. Unlike in PlayersStateMSG, an empty list isn't a special case here and empties the
    // other two as well.
    const size_t count = std::min({units.size(), unitLevels.size(), unitAbLevels.size()});
    // The loop goes over pointers, so that the message's own lists are resized and not copies of
    // them.
    for (auto* list : {&units, &unitLevels, &unitAbLevels}) list->resize(count);
}

const WireTable& GetReadyOpponentMSG::wireTable() {
    static const WireTableOf<GetReadyOpponentMSG> table({
        {1, &GetReadyOpponentMSG::playerId},
        {2, &GetReadyOpponentMSG::version},
        {3, &GetReadyOpponentMSG::rank},
        {4, &GetReadyOpponentMSG::power},
    });
    return table;
}

const WireTable& ReadyOpponentResultMSG::wireTable() {
    static const WireTableOf<ReadyOpponentResultMSG> table({
        {1, &ReadyOpponentResultMSG::playerId},
        {2, &ReadyOpponentResultMSG::opponentId},
    });
    return table;
}

const WireTable& RemovePlayerReadyMSG::wireTable() {
    static const WireTableOf<RemovePlayerReadyMSG> table({{1, &RemovePlayerReadyMSG::playerId}});
    return table;
}

} // namespace Zub::MPServer
