#include "game/wire/LeagueDesc.h"

#include "engine/math/Round.h"

namespace Zub::Service {

using enum LeagueId;
using enum LeagueAdvancement;

// The columns are those of the header: who moves up and down, the days of a season, and the rewards.
const LeagueDesc LeagueDesc::Descriptions[20] = {
    {None, Fixed, 10, -1, 1, 200, 2, 100},         {Rookie3, Fixed, 50, -1, 1, 400, 1, 1000},
    {Rookie2, Fixed, 100, -1, 1, 500, 1, 1200},    {Rookie1, Fixed, 150, -1, 1, 600, 1, 1400},
    {Bronze3, Relative, 50, -1, 1, 800, 2, 2000},  {Bronze2, Relative, 50, 30, 1, 900, 2, 2250},
    {Bronze1, Relative, 50, 30, 1, 1000, 2, 2500}, {Silver3, Relative, 30, -1, 3, 1250, 3, 3000},
    {Silver2, Relative, 30, 30, 3, 1500, 3, 3250}, {Silver1, Relative, 30, 30, 3, 1750, 3, 3500},
    {Gold3, Relative, 30, -1, 7, 2000, 4, 4000},   {Gold2, Relative, 30, 30, 7, 2250, 4, 4250},
    {Gold1, Relative, 30, 30, 7, 2500, 4, 4500},   {Elite3, Relative, 25, 30, 7, 2750, 5, 5000},
    {Elite2, Relative, 25, 30, 7, 3000, 5, 5250},  {Elite1, Relative, 25, 30, 7, 3250, 5, 5500},
    {Master3, Relative, 20, 30, 7, 3500, 6, 6000}, {Master2, Relative, 20, 30, 7, 3750, 6, 6250},
    {Master1, Relative, 20, 30, 7, 4000, 6, 6500}, {Champion, Relative, 0, 30, 7, 5000, 7, 7000},
};

const LeagueDesc* LeagueDesc::GetDesc(LeagueId id) {
    return id <= Champion ? &Descriptions[static_cast<int>(id)] : nullptr;
}

int LeagueDesc::GetMinUserInLeague(LeagueId league) {
    if (league <= Silver3) return 30;
    if (league <= Gold3) return 25;
    if (league <= Elite3) return 21;
    return league <= Master3 ? 18 : 15;
}

// In the rookies' leagues whoever has enough medals moves up. In all others the best part of the group does, and the
// last part moves down. Places count from 0, so that 30 % of 30 players, which is 8.99... here, are the places 0 to 8.
// Who has won no medals moves down in any case, but never to Bronze 3.
std::vector<LeagueDesc::SectionPlan> LeagueDesc::Plan(const std::vector<int>& medals, LeagueId league) {
    const int count = static_cast<int>(medals.size());
    if (count == 0) return {};
    const LeagueDesc* desc = GetDesc(league);
    if (!desc) return {{league, count}};

    const auto next = league == Champion ? Champion : static_cast<LeagueId>(static_cast<int>(league) + 1);
    const auto previous = league == None ? None : static_cast<LeagueId>(static_cast<int>(league) - 1);
    const bool full = count >= GetMinUserInLeague(league);
    const auto share = [count](int percent) { return Engine::Round::Down(PercentOf(count, percent)); };
    const int lastUp = full ? share(desc->advanceValue) : -1;
    const int lastStaying = count >= 30 ? count - share(desc->demotePercent) : count;

    const auto destination = [&](int place) {
        const int own = medals[static_cast<size_t>(place)];
        if (desc->advancement == Fixed) return full && own >= desc->advanceValue ? next : league;
        if (own > 0 && place <= lastUp && league != Champion) return next;
        const bool isIdle = own <= 0 && previous >= Bronze2;
        return isIdle || place > lastStaying ? previous : league;
    };

    std::vector<SectionPlan> sections;
    for (int place = 0; place < count; ++place) {
        const LeagueId to = destination(place);
        if (sections.empty() || sections.back().league != to) sections.push_back({to, 0});
        ++sections.back().count;
    }
    return sections;
}

} // namespace Zub::Service
