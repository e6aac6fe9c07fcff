// Who the last battle's opponent was.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class LeagueIcon;
class RankIcon;
class RegionIcon;
class ReportAbuseUserDialog;
class SoldierIconLoader;

class EnemyTab : public Engine::Component {
public:
    Engine::Ref<SoldierIconLoader> icon;
    Engine::Ref<LeagueIcon> league;
    Engine::Ref<RegionIcon> region;
    Engine::Ref<RankIcon> rank;
    Engine::Ref<Engine::Label> rankNumber, allTimeMedals, power;
    Engine::Ref<ReportAbuseUserDialog> abuseDialog;

    void ReportAbuse();

    void Started() override;
};

// All that he owns, below its object. The SequenceActive there brings them in.
class EnemyUnits : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // with an EnemyUnitItem

    void Started() override;
};

} // namespace Olvex::Game
