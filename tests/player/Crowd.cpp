/*
 * Makes up the players and squads that fill the leagues, divisions and best lists. Nearly
 * everything is computed from a player's place, counted from 0, so the same place has the same id
 * and name in each list. One place belongs to the real profile, whose id and saved record are put
 * in instead. Points fall as the place grows, so the lists come out already sorted.
 */
#include "tests/player/Crowd.h"

#include "content/catalogue/MadeUpArmies.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/persian/Persian.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Testing {

using namespace Zub::Service;
using Engine::TimeSpan;
using Framework::Persian;
using Framework::UniversalTime;
using Framework::IO::SaveUtil;
using Game::SaveGame;
using Game::UserInfo;

namespace {

// NameAt takes the place modulo 10, so this list must keep ten names; the squad names below are
// likewise taken modulo 5.
constexpr const char* PlayerNames[] = {"Sand Viper", "کاوه آهنگر", "Ironside", "Night Falcon", "سردار شرق",
                                       "Marta",      "Old Guard",  "آرش",      "Rust & Dust",  "Colonel Quill"};
constexpr const char* SquadNames[] = {"Desert Foxes", "عقاب‌های البرز", "Last Light", "Iron Tide",
                                      "Night Owls"};

} // namespace

// Negative days give a time in the past: -0.2 is 4 hours and 48 minutes ago.
int64_t Crowd::In(double days) { return (UniversalTime::now() + TimeSpan::FromDays(days)).toBinary(); }

std::string Crowd::IdAt(int place) const {
    return place == own ? SaveGame::profile().userId() : "M" + std::to_string(place);
}

// The first ten places have plain names; after that the number keeps them apart, so place 13 is
// "Night Falcon 13".
std::string Crowd::NameAt(int place) {
    return Persian::Convert(PlayerNames[place % 10] + (place < 10 ? "" : " " + std::to_string(place)));
}

// The place also serves as the number from which the army is made.
std::vector<uint8_t> Crowd::RecordAt(int place) const {
    static const Content::MadeUpArmies armies;
    if (place == own) return SaveUtil::SaveToBinaryContent(SaveGame::profile().player());
    // The division drops the remainder, so ranks rise by one for every two places: 5 at the place
    // Players - 1, and 6 at Players - 2 and Players - 3.
    const int rank = 5 + (Players - place) / 2;
    const auto player = armies.Make(NameAt(place), rank, static_cast<uint32_t>(place));
    // The same formula as in WeeklyLeague and BestWinners, so that a made-up record agrees with
    // its row. The real profile keeps its own medals.
    player->allTimeMedals = 9000 - 80 * place;
    return SaveUtil::SaveToBinaryContent(player);
}

LeagueData Crowd::WeeklyLeague(LeagueId id, int count) const {
    LeagueData league{.id = id, .isEnable = true, .endTime = In(3)};
    for (int i = 0; i < count; ++i) {
        // With a count of 20, the first number falls from 48 to -9. The last three places are
        // always below zero, so lists also show negative values.
        league.users.push_back({IdAt(i), id, 3 * (count - i) - 12, 9000 - 80 * i, i % 3 == 0, RecordAt(i)});
    }
    return league;
}

DivisionData Crowd::Division(const std::string& squadId, int members) const {
    DivisionData division{.id = DivisionId::Division5, .endTime = In(12), .isEnabled = true};
    division.playerSquad = {
        .squadId = squadId, .points = 4200, .name = SquadNames[3], .division = division.id, .icon = 44};
    for (int i = 0; i < 30; ++i) {
        const bool isOwn = i == 21;
        division.squads.push_back({.squadId = isOwn ? squadId : "S" + std::to_string(i),
                                   .name = Persian::Convert(SquadNames[i % 5]),
                                   .members = 10 + i % 7,
                                   .points = 9000 - 250 * i,
                                   .icon = 1 + 5 * i,
                                   .division = division.id});
    }
    for (int i = 0; i < members; ++i) {
        // The points reach 0 at the 21st member and would be negative beyond. The own player is
        // among the members only if his place is below their number.
        division.playerSquad.members.push_back({.userId = IdAt(i),
                                                .points = 900 - 45 * i,
                                                .isOnline = i % 2 == 0,
                                                .data = RecordAt(i),
                                                .lastOnTime = In(-0.2)});
    }
    return division;
}

BestSquadUserDataCollection Crowd::BestMembers(int count) const {
    BestSquadUserDataCollection best;
    for (int i = 0; i < count; ++i) {
        // Each player gets a squad id of his own, though the squad names repeat after five. Every
        // fourth one is a leader, beginning with the first.
        best.users.push_back({.bestUserId = IdAt(i),
                              .bestUserPoints = 3000 - 40 * i,
                              .bestUserDegree = i % 4 == 0 ? SquadDegree::Leader : SquadDegree::Captain,
                              .squadId = "S" + std::to_string(i),
                              .squadPoints = 9000,
                              .squadName = Persian::Convert(SquadNames[i % 5]),
                              .squadIcon = 1 + 2 * i,
                              .userData = RecordAt(i),
                              .order = i});
    }
    return best;
}

BestWinnerUserDataCollection Crowd::BestWinners(int count) const {
    BestWinnerUserDataCollection best;
    best.endTime = UniversalTime::now() + TimeSpan::FromDays(5);
    for (int i = 0; i < count; ++i) {
        // Id and record are made once and shared by the three lists, so a player is the same in
        // each of them.
        const std::string id = IdAt(i);
        const std::vector<uint8_t> record = RecordAt(i);
        best.users.push_back({id, 120 - i, i % 3 == 0, record, i});
        best.absoluteUsers.push_back({id, 240 - i, i % 3 == 0, record, i});
        best.topUsers.push_back({id, 9000 - 80 * i, 140 - i, i, 260 - i, record});
    }
    return best;
}

// The ids are those of the members in Division, so the two can be matched. Here even the own
// player gets made-up statistics.
SquadInfoData Crowd::Infos(int members) const {
    SquadInfoData infos{.squadId = "Own"};
    for (int i = 0; i < members; ++i) {
        UserInfo info;
        info.Validate();
        // The factors 7, 3, 11, 13, 17 and 19 share no divisor with 20, so up to 20 members all
        // differ in each statistic, and each statistic orders them differently. Member 1 has 500 +
        // 17 * 7 = 619 battles, member 3 only 517, since 21 % 20 is 1. Losses end at 271 and thus
        // stay below the battles, which start at 500.
        info.stats.totalBattles = 500 + 17 * (i * 7 % 20);
        info.stats.totalLoses = 100 + 9 * (i * 3 % 20);
        info.stats.kills = 4000 + 130 * (i * 11 % 20);
        info.stats.accuracy = 40 + i * 13 % 20;
        info.stats.unitDeployed = 900 + 40 * (i * 17 % 20);
        info.stats.warcardsPlayed = 300 + 20 * (i * 19 % 20);
        infos.members.push_back({IdAt(i), SaveUtil::SaveToBinaryContent(info)});
    }
    return infos;
}

} // namespace Olvex::Testing
