/*
 * Defines how a player's profile is stored and brings it into a usable state. The record table
 * ties each stored field to its number and names, and is also given Validate. CreateProfile starts
 * from an empty profile and leaves it to Validate to fill the gaps, which in turn takes a missing
 * player from CreateDefaultPlayerData. After Validate, the profile and its player share one
 * UserInfo, so a change through either is seen by both.
 */
#include "game/state/Profile.h"

#include "engine/time/Random.h"
#include "framework/io/RecordTable.h"
#include "game/state/UserData.h"
#include "game/state/UserInfo.h"

namespace Olvex::Game {

using namespace Framework::IO;

// The table is built on the first call and then shared. The rows aren't sorted by number, so look
// through the whole list, and the note on the removed fields, before giving a number to a new
// field.
const RecordTable& Profile::recordTable() {
    static const RecordTableOf<Profile, Framing::Tagged, &Profile::Validate> table({
        // 12 and 53 belonged to fields that are gone.
        {1, "Vr", "Version", &Profile::version},
        {2, "UI", "UserId", &Profile::userId, EmptyIsNone},
        {3, "GI", "GoogleId", &Profile::googleId, EmptyIsNone},
        {4, "LsGt", "LastSaveGameTime", &Profile::lastSaveGameTime},
        {5, "LsDt", "LastSaveDateTime", &Profile::lastSaveDateTime},
        {6, "Uls", "Unlocks", &Profile::unlocks},
        {8, "DT", "Database", &Profile::database, CData},
        {10, "PUD", "Player", &Profile::player},
        {11, "PUI", "PlayerInfo", &Profile::playerInfo},
        {30, "CDR", "ContinuousDR", &Profile::continuousDR},
        {63, "NDTL", "NextDogtagTimeL", &Profile::nextDogtagTimeL},
        {64, "NIDTL", "NextInvasionDogtagTimeL", &Profile::nextInvasionDogtagTimeL},
        {65, "NSTL", "NextSkirmishTimeL", &Profile::nextSkirmishTimeL},
        {18, "JRSI", "JoinRequestedSquadId", &Profile::joinRequestedSquadId, EmptyIsNone},
        {19, "JRSN", "JoinRequestedSquadName", &Profile::joinRequestedSquadName, EmptyIsNone},
        {67, "LRWL", "LastRandomWarcardL", &Profile::lastRandomWarcardL},
        {25, "Rt", "Rated", &Profile::rated},
        {26, "Ri", "RateIndex", &Profile::rateIndex},
        {28, "Pws", "Powers", &Profile::powers},
        {29, "APs", "AssignmentPoints", &Profile::assignmentPoints},
        {31, "BCS", "Bootcamp", &Profile::bootcamp},
        {32, "STn", "SaveToken", &Profile::saveToken, EmptyIsNone},
        {47, "MId", "MarketId", &Profile::marketId, EmptyIsNone},
        {68, "LUATL", "LastUpdateActivityTimeL", &Profile::lastUpdateActivityTimeL},
        {35, "DMs", "DailyMissions", &Profile::dailyMissions},
        {36, "PBS", "PreferedBattleScene", &Profile::preferedBattleScene},
        {69, "LRMTL", "LastReduceMovieTimeL", &Profile::lastReduceMovieTimeL},
        {70, "LBGTL", "LastGoldenBoxTimeL", &Profile::lastGoldenBoxTimeL},
        {71, "WSTL", "WinstreakTimeL", &Profile::winstreakTimeL},
        {41, "GIC", "GetInvitationCode", &Profile::getInvitationCode},
        {42, "ESF", "ExtraSmartFactor", &Profile::extraSmartFactor},
        {43, "BC", "BattleCounter", &Profile::battleCounter},
        {44, "EM", "Email", &Profile::email, EmptyIsNone},
        {45, "LBs", "LastBattles", &Profile::lastBattles},
        {73, "LCWL", "LastCardWithdrawTimeL", &Profile::lastCardWithdrawTimeL},
        {48, "BITs", "BlackItems", &Profile::blackItems},
        {49, "BMST", "BlackMarketStartTime", &Profile::blackMarketStartTime},
        {51, "RBTs", "RestoreBattles", &Profile::restoreBattles},
        {52, "MCNC", "MaxChangeNameCounter", &Profile::maxChangeNameCounter},
        {54, "AP", "AcceptPrivacy", &Profile::acceptPrivacy},
        {75, "FDTL", "FreeDogtagTimeL", &Profile::freeDogtagTimeL},
        {59, "EF", "ExchangeFactor", &Profile::exchangeFactor},
        {60, "MWSB", "MaxWinStreakBug", &Profile::maxWinStreakBug},
        {76, "LCNL", "LastChangeNameL", &Profile::lastChangeNameL},
        {77, "LSQC", "LastSquadChangeNameL", &Profile::lastSquadChangeNameL},
        {78, "LSD", "LastSqDegree", &Profile::lastSqDegree},
        {79, "LSQDC", "LastSquadChangeDescL", &Profile::lastSquadChangeDescL},
        {80, "SFS", "StreakFailes", &Profile::streakFailes},
    });
    return table;
}

std::shared_ptr<Profile> Profile::CreateProfile() {
    auto profile = std::make_shared<Profile>();
    profile->Validate();
    return profile;
}

// Validate runs last, so that it sees the player with the info and the starting values in place.
std::shared_ptr<UserData> Profile::CreateDefaultPlayerData() {
    auto player = std::make_shared<UserData>();
    player->userId = "user";
    player->rank = 1;
    player->info = std::make_shared<UserInfo>();
    player->info->cash = 2000;
    player->info->golds = 30;
    player->Validate();
    return player;
}

// Gives 0 while the player or its info is missing; the setter then does nothing.
double Profile::totalPlayTime() const { return player() && player()->info ? player()->info->stats.timePlayed() : 0; }

void Profile::setTotalPlayTime(double seconds) {
    if (player() && player()->info) player()->info->stats.timePlayed = seconds;
}

// Fills in what is missing and keeps values that are already set, apart from the version. The
// order matters: the player must exist before its info is read, and the info before its battle
// statistics are.
void Profile::Validate() {
    version = 1;
    if (lastSaveDateTime().year() < 1) lastSaveDateTime = DateTime::CreateDateTime();
    dailyMissions.Validate();

    // A list that is too short is replaced as a whole, so two stored bands would be lost and three
    // new ones made. A longer list stays as it is.
    if (powers().size() < 3) powers = std::vector<PowerBand>(3);
    for (PowerBand& band : powers.Edit()) {
        if (band.endTime().year() < 1) band.End(); // a new one
    }

    if (!player()) player = CreateDefaultPlayerData();
    // The profile's own info wins. If only the player has one, the profile takes it over; if
    // neither has, a new one is made. The next line then gives the player the same object.
    if (!playerInfo()) playerInfo = player()->info ? player()->info : std::make_shared<UserInfo>();
    player()->info = playerInfo();
    playerInfo()->Validate();

    // 0 counts as not yet set, so the counter is taken from the statistics. For a player without
    // battles this simply gives 0 again.
    if (battleCounter() == 0) battleCounter = playerInfo()->stats.totalBattles();
    // Drawn once: a factor other than 0 is kept, and it is stored with the profile.
    if (exchangeFactor() == 0) exchangeFactor = Engine::Random::Range(98'457, 129'093);
}

} // namespace Olvex::Game
