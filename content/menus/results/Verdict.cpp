// The column of the result page that all tabs share: who has won, and the player's standing.
#include "content/menus/common/Cheers.h"
#include "content/menus/common/Standing.h"
#include "content/menus/missions/Missions.h"
#include "content/menus/results/ResultParts.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/Mask.h"
#include "framework/text/Format.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/results/Earnings.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Format::Convert;

namespace Olvex::Content::Menus::Results {

namespace {

using Pictures::Icon;

// ---- Conditions for parts that only some battles have ----

bool IsWon() { return GameBoard::instance()->results.isLocalPlayerWon; }
// Takes whatever is not recorded as the local player's win as lost, so exactly one of the two
// conditions holds and their parts may share a place.
bool IsLost() { return !IsWon(); }
bool IsRanked() { return BattleManager::gameMode == GameMode::RankedBattle; }
bool IsInSquad() { return IsRanked() && !SaveGame::profile().player()->squadId().empty(); }

bool LacksNoMedals() { // then the way to the next league is hidden
    const PlayerLeagueLoader& league = *LeagueManager::player();
    return league.leagueId() == LeagueId::Champion || league.requiredMedalsToNextLeague() == 0;
}

// Sits on the parent of the part it governs, because the part itself stays inactive until the
// condition has been asked.
class OnlyIf : public Component {
public:
    bool (*holds)() = nullptr;
    Ref<Object> shown;

    // Asks once and does not look again, so the result, the mode and the league must be final by
    // the time the page starts.
    void Started() override { shown->setActive(holds()); }
};

// Adds a separate OnlyIf per call: AddHero() alone needs three, for the light, the victory and the
// defeat. The part must already have a parent. It is returned so that a call can be wrapped around
// a builder.
Object& When(bool (*holds)(), Object& shown) {
    shown.setActive(false);
    auto& condition = shown.parent()->Add<OnlyIf>();
    condition.holds = holds;
    condition.shown = &shown;
    return shown;
}

// ---- The outcome ----

// Celebrates a victory, but only after the new warcards were shown, which cover it.
class WaitsForCards : public Component {
public:
    Ref<Object> cheers;

    void FrameStep() override {
        const bool hasCards = !GameBoard::instance()->results.warcards.empty();
        // A negative index means that no tab is open yet, so the check is repeated in the next
        // frame. Without cards the tab panel is not even looked up.
        if (hasCards && object().parent()->FindBelow<Framework::TabPanel>()->selectedTab() < 0) return;
        cheers->setActive(IsWon());
        // Ends the polling once the outcome is applied; otherwise setActive() would run each frame
        // and overrule a later hiding of the confetti.
        setEnabled(false);
    }
};

// The word is both the object's name and the key of its text. Both outcomes use the same place,
// from 232 down to 372, which leaves 8 above the standings at 380.
void AddOutcome(Object& panel, bool (*holds)(), const char* word, const char* remark, const Color& color) {
    Object& outcome = When(holds, AddBox(panel, word, {Inside(Margin), Top(232, 140)}));
    Entrance::Add(outcome, Entrance::Kind::Pop, 0.3f);
    AddText(outcome, {{}, Top(0, 76)}, Key{word}, {.style = TextStyle::Hero, .color = color, .outlined = true});
    AddText(outcome, {{}, Top(72, 60)}, Key{remark}, {.color = Hue::Muted, .wraps = true});
}

void AddHero(Object& panel) {
    Object& light = When(IsWon, AddBox(panel, "Light", Inset(3)));
    // Glow and rays begin 130 and 150 above the box, so the mask has to cut them off at its edge.
    light.Add<Mask>();
    AddGlow(light, {Middle(520), Top(-130, 520)}, Hue::Go.withAlpha(0.55f));
    AddRays(light, {Middle(560), Top(-150, 560)});

    Object& hero = AddBox(panel, "Hero", {Middle(190), Top(32, 190)});
    AddOwnPortrait(hero, {});
    // Looks up the loader below the hero, so the portrait has to be added first.
    SharpenPortrait(*hero.FindBelow<SoldierIconLoader>());
    AddOwnRankIcon(hero, {End(-30, 76), Bottom(-12, 76)});
    AddOutcome(panel, IsWon, "Victory", "Awesome", Hue::Gold);
    AddOutcome(panel, IsLost, "Defeat", "TryHarder", Hue::TooDear);
}

// ---- Standings ----

class DogtagsLeft : public Component {
public:
    // Rewrites the text each frame, so it follows a change while the page is open; 3 of 5 tags
    // read "3/5".
    void FrameStep() override {
        const Dogtags& tags = *Dogtags::instance();
        object().Need<Label>().setText(Convert(tags.count()) + "/" + Convert(tags.maxCount()));
    }
};

void AddMedals(Object& column) {
    Object& well = AddWell(column, {{}, Top(0, 92)});
    AddOwnLeagueIcon(well, {Start(8, 110), Inside(6)});
    AddOwnLeagueName(well, {Between(120, Gap), Top(6, 32)}, ValueLook);
    AddValueOf<ResultMedalsText>(well, {Between(120, Gap), Bottom(6, 48)}, Icon("Value/Medals"),
                                 {.style = TextStyle::Title, .outlined = true})
        .object()
        .name = "Medals won";
}

void AddSeasonEnd(Object& column, const Spot& spot) {
    Object& well = When(LacksNoMedals, AddWell(column, spot));
    AddText(well, {Inside(Gap), Middle(32, -20)}, Key{"CurrentLeague"}, {.color = Hue::Muted});
    AddOwnLeagueTimer(well, {{}, Middle(36, 18)});
}

void AddSquadPoints(Object& column, const Spot& spot) {
    Object& well = When(IsInSquad, AddWell(column, spot));
    well.name = "Squad points";
    auto& squad = well.Add<ResultSquadPoints>();
    squad.points = &AddValue(well, {Start(6, 84)}, Icon("Value/SquadPoints"), "");
    squad.total = &AddValue(well, {Between(92, 6)}, Icon("Page/Squad"), "",
                            {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::End});
}

void AddStandings(Object& panel) {
    constexpr Span foot = Bottom(0, 48);
    constexpr float TagsWidth = 124;
    Object& column = When(IsRanked, AddBox(panel, "Standings", {Inside(), Between(380, PanelPadding)}));
    AddMedals(column);
    // Shared by the way to the next league and the season's end, which stand in for each other. It
    // starts at 100, 8 below the medals, which end at 92.
    constexpr Spot outlook{{}, Top(100, 124)};
    AddWayToNextLeague(column, outlook);
    AddSeasonEnd(column, outlook);
    // Begins at 124 + 8 = 132, just past the dogtags; outside a squad this place stays empty.
    AddSquadPoints(column, {Between(TagsWidth + 8, 0), foot});
    AddValueOf<DogtagsLeft>(AddWell(column, {Start(0, TagsWidth), foot}), {}, Icon("Value/Dogtag")).object().name =
        "Dogtags left";
}

} // namespace

void AddVerdict(Object& parent, const Spot& spot) {
    Object& panel = AddPanel(parent, "Verdict", spot);
    AddHero(panel);
    AddStandings(panel);
    // Uses the same place as the standings, so a battle must not be both ranked and a daily
    // mission.
    When(BattleManager::isDailyMission, AddMissionVerdict(panel, {Inside(), Between(380, PanelPadding)}));

    Object& cheers = AddConfetti(*parent.parent());
    cheers.setActive(false);
    AddSignal(cheers, "Completed");
    // The waiting is done on the panel and not on the confetti, which is itself inactive until a
    // win is to be celebrated.
    panel.Add<WaitsForCards>().cheers = &cheers;
}

void AddMood(Object& backdrop) {
    const Spot above{Middle(1900), Top(-650, 1300)};
    When(IsWon, AddGlow(backdrop, above, Hue::Plain.withAlpha(0.6f)).object());
    When(IsLost, AddPlate(backdrop, {}, Plates::Solid(), Hue::Ink.withAlpha(0.45f)).object());
}

} // namespace Olvex::Content::Menus::Results
