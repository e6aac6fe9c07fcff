#include "game/wire/service/SquadRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& WarcardData::wireTable() {
    static const WireTableOf<WarcardData> table({
        {1, &WarcardData::userId},
        {2, &WarcardData::reputation},
        {3, &WarcardData::donatedBuddy},
        {4, &WarcardData::donatedCards},
    });
    return table;
}

bool WarcardData::HasDonatedCard() const { return donatedBuddy || donatedCards != decltype(donatedCards){}; }

int WarcardData::GetNextEmptyIndex(int start) const {
    for (size_t i = static_cast<size_t>(std::max(start, 0)); i < donatedCards.size(); ++i) {
        if (!donatedCards[i]) return static_cast<int>(i);
    }
    return -1;
}

bool WarcardData::Rearrange() {
    const auto old = donatedCards;
    std::stable_partition(donatedCards.begin(), donatedCards.end(), [](uint8_t card) { return card != 0; });
    return donatedCards != old;
}

const WireTable& SquadUserData::wireTable() {
    static const WireTableOf<SquadUserData> table({
        {1, &SquadUserData::userId},
        {2, &SquadUserData::points},
        {3, &SquadUserData::leagueId},
        {4, &SquadUserData::degree},
        {5, &SquadUserData::isOnline},
        {6, &SquadUserData::order},
        {7, &SquadUserData::data},
        {9, &SquadUserData::invasionDisable},
        {10, &SquadUserData::hostageEndTime},
        {11, &SquadUserData::damage},
        {12, &SquadUserData::lastOnTime},
        {"WC", &SquadUserData::warcards},
    });
    return table;
}

Engine::DateTime SquadUserData::hostageEnd() const {
    return Engine::DateTime::TryFromBinary(hostageEndTime).value_or(Engine::DateTime::Min);
}

const WireTable& SquadData::wireTable() {
    static const WireTableOf<SquadData> table({
        {1, &SquadData::squadId},
        {2, &SquadData::points},
        {3, &SquadData::wins},
        {4, &SquadData::battleWins},
        {5, &SquadData::battleLosses},
        {6, &SquadData::name},
        {7, &SquadData::bestPoints},
        {8, &SquadData::leaderUserId},
        {9, &SquadData::division},
        {10, &SquadData::power},
        {11, &SquadData::medals},
        {12, &SquadData::bestMedals},
        {13, &SquadData::totalMedals},
        {14, &SquadData::icon},
        {15, &SquadData::globalPosition},
        {16, &SquadData::longitude},
        {17, &SquadData::latitude},
        {18, &SquadData::xp},
        {19, &SquadData::minAllTimeMedals},
        {20, &SquadData::memberNeedAccepted},
        {21, &SquadData::message},
        {22, &SquadData::members, "M_"},
        {23, &SquadData::coAuthority, CoLeaderAuthority::All},
        {24, &SquadData::bestUser},
        {25, &SquadData::bestUserPoints},
        {26, &SquadData::changeCounter},
        {27, &SquadData::maxChangeNameCounter},
        {"INV", &SquadData::invasion},
    });
    return table;
}

const WireTable& DivisionSquadData::wireTable() {
    static const WireTableOf<DivisionSquadData> table({
        {1, &DivisionSquadData::squadId},
        {2, &DivisionSquadData::name},
        {3, &DivisionSquadData::members},
        {4, &DivisionSquadData::points},
        {5, &DivisionSquadData::icon},
        {6, &DivisionSquadData::longitude},
        {7, &DivisionSquadData::latitude},
        {8, &DivisionSquadData::medals},
        {9, &DivisionSquadData::totalMedals},
        {10, &DivisionSquadData::xp},
        {11, &DivisionSquadData::minAllTimeMedals},
        {12, &DivisionSquadData::memberNeedAccepted},
        {13, &DivisionSquadData::division},
    });
    return table;
}

const WireTable& DivisionData::wireTable() {
    static const WireTableOf<DivisionData> table({
        {1, &DivisionData::id},
        {2, &DivisionData::endTime},
        {"PS", &DivisionData::playerSquad},
        {3, &DivisionData::squads, "SQ_"},
        {4, &DivisionData::requestedJoinUsers, "RJ_"},
        {5, &DivisionData::isEnabled, true},
    });
    return table;
}

const WireTable& LoadDivisionInput::wireTable() {
    static const WireTableOf<LoadDivisionInput> table({
        {1, &LoadDivisionInput::squadId},
        {2, &LoadDivisionInput::userId},
    });
    return table;
}

const WireTable& PlayerSquadInfoData::wireTable() {
    static const WireTableOf<PlayerSquadInfoData> table({
        {1, &PlayerSquadInfoData::userId},
        {2, &PlayerSquadInfoData::info},
    });
    return table;
}

const WireTable& SquadInfoData::wireTable() {
    static const WireTableOf<SquadInfoData> table({
        {1, &SquadInfoData::squadId},
        {2, &SquadInfoData::members, "M_"},
    });
    return table;
}

PlayerSquadInfoData SquadInfoData::GetMember(const std::string& userId) const {
    const auto isMember = [&](const PlayerSquadInfoData& member) { return member.userId == userId; };
    const auto member = std::find_if(members.begin(), members.end(), isMember);
    return member == members.end() ? PlayerSquadInfoData{.userId = userId} : *member;
}

} // namespace Zub::Service
