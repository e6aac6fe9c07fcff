/*
 * Places a player's battles on an even grid in time and draws the result of each from his number
 * and the battle's index. Nothing is stored: BattlesUntil turns a time into an index, and the
 * other methods build on it. The second numbers 0, 1 and 2 in the draws stand for rhythm, phase
 * and skill.
 */
#include "servers/web/madeup/Career.h"

#include "servers/web/madeup/Chance.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

using namespace Habits;

int64_t Career::rhythm() const {
    return TimeSpan::TicksPerDay / (FewestBattles + DrawOf({number_, 0}, MostBattles - FewestBattles + 1));
}

int64_t Career::phase() const { return static_cast<int64_t>(ChanceOf({number_, 1}) * static_cast<double>(rhythm())); }

// Battle k takes place at k * rhythm - phase. With rhythm 100 and phase 30, the time 170 gives 200
// / 100 = 2, so battle 2 at 170 itself counts, and NextBattle returns 3 * 100 - 30 = 270.
int64_t Career::BattlesUntil(int64_t time) const { return (time + phase()) / rhythm(); }

int64_t Career::NextBattle(int64_t time) const { return (BattlesUntil(time) + 1) * rhythm() - phase(); }

int64_t Career::LastBattle(int64_t time) const { return NextBattle(time) - rhythm(); }

Campaign Career::In(Span span, Campaign campaign) const {
    const double skill = LeastSkill + ChanceOf({number_, 2}) * (BestSkill - LeastSkill);
    const int64_t last = BattlesUntil(span.to);
    for (int64_t battle = BattlesUntil(span.from) + 1; battle <= last; ++battle) {
        if (ChanceOf({number_, battle}) < skill) {
            ++campaign.wins;
            campaign.medals += MedalsWon;
            campaign.streak.Win();
            campaign.absolute.Win();
        } else {
            ++campaign.losses;
            campaign.medals = std::max(campaign.medals - MedalsLost, 0);
            campaign.streak.now = std::max(campaign.streak.now - StreakLost, 0);
            campaign.absolute.now = 0;
        }
    }
    return campaign;
}

} // namespace Olvex::Servers
