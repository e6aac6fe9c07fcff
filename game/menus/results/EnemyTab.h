// The tab of the result page that shows the opponent of the last battle.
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

// Creates an item for each unit that the opponent owns, as a child of its object. Needs a SequenceActive on the same
// object, which shows the items one by one.
class EnemyUnits : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // a template with an EnemyUnitItem

    void Started() override;
};

} // namespace Olvex::Game
