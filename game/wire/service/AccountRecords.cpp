/*
 * Gives each record of the web service a table that pairs numbers with its members, for storing
 * and loading it. A table holds pointers to members and no values, so one per type, built at the
 * first call, serves all records of that type. The members' names don't get into the tables:
 * renaming one changes nothing in the data, but renumbering it does. A new member therefore needs
 * a number that its table doesn't use yet, and the existing ones have to keep theirs.
 */
#include "game/wire/service/AccountRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& RequestIdData::wireTable() {
    static const WireTableOf<RequestIdData> table({
        {1, &RequestIdData::market},
        {2, &RequestIdData::deviceId},
    });
    return table;
}

// The counter goes round: the device gets it in an ActiveResult and returns it here, under 3 in
// both tables. The records still can't stand in for each other, as 2 is the text deviceId here and
// the flag ok there.
const WireTable& DeviceIdData::wireTable() {
    static const WireTableOf<DeviceIdData> table({
        {1, &DeviceIdData::userId},
        {2, &DeviceIdData::deviceId},
        {3, &DeviceIdData::counter},
    });
    return table;
}

const WireTable& ActiveResult::wireTable() {
    static const WireTableOf<ActiveResult> table({
        {1, &ActiveResult::userId},
        {2, &ActiveResult::ok},
        {3, &ActiveResult::counter},
    });
    return table;
}

// The numbers 5, 6 and 9 are left out, so a line's position doesn't give its number: ib is the
// fifth line but has 7. Closing the gaps would change the numbers of ib, market and marketId.
const WireTable& GetPlayerDataRequest::wireTable() {
    static const WireTableOf<GetPlayerDataRequest> table({
        {1, &GetPlayerDataRequest::userId},
        {2, &GetPlayerDataRequest::startUp},
        {3, &GetPlayerDataRequest::deviceId},
        {4, &GetPlayerDataRequest::version},
        {7, &GetPlayerDataRequest::ib},
        {8, &GetPlayerDataRequest::market},
        {10, &GetPlayerDataRequest::marketId},
    });
    return table;
}

// The numbers run from 1 to 19 without a gap, in the order of declaration, so the next free one is
// 20. A member inserted further up must still get a new number at the end. The members that the
// game doesn't use, such as quit with 16, keep their numbers occupied.
const WireTable& PlayerLoadData::wireTable() {
    static const WireTableOf<PlayerLoadData> table({
        {1, &PlayerLoadData::leagueId},
        {2, &PlayerLoadData::medals},
        {3, &PlayerLoadData::totalMedals},
        {4, &PlayerLoadData::state},
        {5, &PlayerLoadData::stateEndTime},
        {6, &PlayerLoadData::squadId},
        {7, &PlayerLoadData::squadPoints},
        {8, &PlayerLoadData::name},
        {9, &PlayerLoadData::data},
        {10, &PlayerLoadData::info},
        {11, &PlayerLoadData::maxChangeNameCounter},
        {12, &PlayerLoadData::winStreak},
        {13, &PlayerLoadData::resetLeague},
        {14, &PlayerLoadData::resetWinstreak},
        {15, &PlayerLoadData::maxWinStreakBug},
        {16, &PlayerLoadData::quit},
        {17, &PlayerLoadData::absoluteWinStreak},
        {18, &PlayerLoadData::sendG},
        {19, &PlayerLoadData::streakFailes},
    });
    return table;
}

// Not a mirror of PlayerLoadData, though many members have the same names: name is 2 here and 8
// there, data 12 and 9, info 13 and 10. A record stored with one table can't be loaded with the
// other.
const WireTable& PlayerSaveData::wireTable() {
    static const WireTableOf<PlayerSaveData> table({
        {1, &PlayerSaveData::userId},
        {2, &PlayerSaveData::name},
        {3, &PlayerSaveData::leagueId},
        {4, &PlayerSaveData::medals},
        {5, &PlayerSaveData::allTimeMedals},
        {6, &PlayerSaveData::squadPoints},
        {7, &PlayerSaveData::power},
        {8, &PlayerSaveData::xp},
        {9, &PlayerSaveData::golds},
        {10, &PlayerSaveData::cash},
        {11, &PlayerSaveData::email},
        {12, &PlayerSaveData::data},
        {13, &PlayerSaveData::info},
        {14, &PlayerSaveData::force},
        {15, &PlayerSaveData::winStreak},
        {16, &PlayerSaveData::version},
        {17, &PlayerSaveData::absoluteWinStreak},
    });
    return table;
}

const WireTable& RestoreIdData::wireTable() {
    static const WireTableOf<RestoreIdData> table({
        {1, &RestoreIdData::state},
        {2, &RestoreIdData::userId},
        {3, &RestoreIdData::delay},
    });
    return table;
}

// Here marketId comes before market, with 4 and 5, while GetPlayerDataRequest has market first,
// with 8 and 10.
const WireTable& EnableSaveOnlineData::wireTable() {
    static const WireTableOf<EnableSaveOnlineData> table({
        {1, &EnableSaveOnlineData::userId},
        {2, &EnableSaveOnlineData::saveToken},
        {3, &EnableSaveOnlineData::email},
        {4, &EnableSaveOnlineData::marketId},
        {5, &EnableSaveOnlineData::market},
    });
    return table;
}

// Resembles RestoreIdData, with delay under 3 in both, but userId is 1 here and 2 there.
const WireTable& SaveOnlineResultData::wireTable() {
    static const WireTableOf<SaveOnlineResultData> table({
        {1, &SaveOnlineResultData::userId},
        {2, &SaveOnlineResultData::error},
        {3, &SaveOnlineResultData::delay},
    });
    return table;
}

const WireTable& PlayerCurrencyData::wireTable() {
    static const WireTableOf<PlayerCurrencyData> table({
        {1, &PlayerCurrencyData::userId},
        {2, &PlayerCurrencyData::golds},
        {3, &PlayerCurrencyData::cash},
    });
    return table;
}

// These two members also occur in PlayerLoadData, but under 4 and 10, so this record needs a table
// of its own.
const WireTable& PlayerInfoData::wireTable() {
    static const WireTableOf<PlayerInfoData> table({
        {1, &PlayerInfoData::state},
        {2, &PlayerInfoData::info},
    });
    return table;
}

const WireTable& ValidateNameData::wireTable() {
    static const WireTableOf<ValidateNameData> table({
        {1, &ValidateNameData::validName},
        {2, &ValidateNameData::invalidChars},
    });
    return table;
}

// Both members are strings, so swapping their numbers would still compile and put each id in the
// other's place.
const WireTable& BazaarIdData::wireTable() {
    static const WireTableOf<BazaarIdData> table({
        {1, &BazaarIdData::userId},
        {2, &BazaarIdData::bazaarId},
    });
    return table;
}

} // namespace Zub::Service
