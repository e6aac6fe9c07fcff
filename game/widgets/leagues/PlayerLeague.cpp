/*
 * Keeps widgets in step with a league table. In each frame a LeagueListener compares its table's
 * version with the one it last told of, and on a difference calls the operation UpdateContent by
 * name on its object. The LeagueContent widgets offer that operation through their name table and
 * then read the league afresh from LeagueManager. PlayerLeaguesInfo and PlayerLeagueDesc do
 * without the listener and subscribe to leagueLoaded of the player's loader instead.
 */
#include "game/widgets/leagues/PlayerLeague.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

using namespace Engine;
using Zub::Service::LeagueDesc;

namespace Olvex::Game {

namespace {

LeagueId OwnLeague() { return LeagueManager::player() ? LeagueManager::player()->leagueId() : LeagueId::None; }

std::string RulesOf(LeagueId id) {
    using NumberText::Format, TextFormat::Highlight;
    // Ids below Bronze3 are never looked up. They get the general text without numbers, as does an
    // id for which there is no description.
    const LeagueDesc* rules = id >= LeagueId::Bronze3 ? LeagueDesc::GetDesc(id) : nullptr;
    if (!rules) return Format(Texts::PlayerLeaguesDesc(), Highlight);
    const int fewest = LeagueDesc::GetMinUserInLeague(id), up = rules->advanceValue, down = rules->demotePercent;
    // This test comes first, so a league in which both values are below 1 gets this text too.
    if (up < 1) return Format(Texts::PlayerLeaguesDesc4(), Highlight, fewest, down);
    if (down < 1) return Format(Texts::PlayerLeaguesDesc3(), Highlight, fewest, up);
    return Format(Texts::PlayerLeaguesDesc2(), Highlight, fewest, up, down);
}

} // namespace

// ---- LeagueListener ----

void LeagueListener::Created() {
    GameEvents::lookAgain.Add(this, &LeagueListener::LookAgain);
    Framework::Localization::languageChanged().Add(this, &LeagueListener::OnLanguageChanged);
}

// Forgetting the version makes the next FrameStep tell again, provided that the table's own
// version isn't 0.
void LeagueListener::OnLanguageChanged() { preVersion_ = 0; }

void LeagueListener::Started() {
    // A table that was loaded before this component started is shown at once. Tell stores its
    // version, so FrameStep doesn't repeat the call.
    if (leagueType != LeagueType::Squad && IfLoaded(loader())) Tell();
}

void LeagueListener::FrameStep() {
    LeagueLoaderBase* table = loader();
    if (!table) return;
    if (table->version() != preVersion_) Tell();
    if (table->isOverdue()) table->Reload();
}

void LeagueListener::LookAgain() {
    if (running() && loader() && loader()->isExpired()) loader()->Reload();
}

LeagueLoaderBase* LeagueListener::loader() const {
    if (leagueType == LeagueType::Player) return LeagueManager::player();
    if (leagueType == LeagueType::AllTime) return LeagueManager::allTime();
    return LeagueManager::squad();
}

void LeagueListener::Tell() {
    // Stored before the call, so that a version that changes during UpdateContent still counts as
    // new in the next frame. The loader isn't tested here: callers must have one.
    preVersion_ = loader()->version();
    NameTable::Call(object(), "UpdateContent", {}, false);
}

// ---- Widgets that need a LeagueListener on the same object ----

const NameTable* LeagueContent::names() const {
    // Built on the first call and then shared by all derived widgets. The entry points to a
    // virtual method, so a call by name reaches the override.
    static const NameTable table =
        NameTable(Component::names()).Operation("UpdateContent", &LeagueContent::UpdateContent);
    return &table;
}

void PlayerLeagueIdDepended::UpdateContent() { object().Need<LeagueIdDepended>().setShownId(OwnLeague()); }

void PlayerLeagueTitle::UpdateContent() { league->setShownId(OwnLeague()); }

void PlayerLeagueTimer::Created() {
    Framework::Localization::languageChanged().Add(this, &PlayerLeagueTimer::UpdateContent);
}

void PlayerLeagueTimer::UpdateContent() {
    const PlayerLeagueLoader* league = LeagueManager::player();
    // A missing league or an end that has passed gives 0, so the timer gets no negative time.
    const bool ends = league && league->endTime() > Framework::UniversalTime::now();
    object().Need<TimerText>().CountToEnd(ends ? league->timeToEnd() : 0);
}

void LeagueObject::UpdateContent() {
    // OwnLeague() is None if there is no loader, so the first test also guards the pointer in the
    // second.
    Framework::Utility::Activate(objects, OwnLeague() != LeagueId::None && LeagueManager::player()->isLeagueEnable());
}

// ---- The others ----

void PlayerLeaguesInfo::Created() {
    if (LeagueManager::player()) LeagueManager::player()->leagueLoaded.Add(this, &PlayerLeaguesInfo::Enabled);
}

void PlayerLeaguesInfo::Enabled() {
    constexpr int StepsInATier = 3;
    if (!LoadedLeague()) return;
    // This takes the ids to run without gaps, three to a tier. If Bronze3 is 1, an own id of 8
    // gives (8 + 2) % 3 = 1, and the tiers show 2, 5, 8, 11 and 14. Adding 2 instead of
    // subtracting 1 keeps the remainder from being negative for an id of 0.
    const int step = (static_cast<int>(OwnLeague()) + StepsInATier - 1) % StepsInATier;
    int id = static_cast<int>(LeagueId::Bronze3) + step;
    for (const auto* tier : {&bronze, &silver, &gold, &elite, &master}) {
        for (const Ref<LeagueIdDepended>& widget : *tier) widget->setShownId(static_cast<LeagueId>(id));
        id += StepsInATier;
    }
}

void PlayerLeagueDesc::Created() {
    if (LeagueManager::player()) LeagueManager::player()->leagueLoaded.Add(this, &PlayerLeagueDesc::Follow);
}

void PlayerLeagueDesc::Follow() { object().Need<Label>().setText(RulesOf(OwnLeague())); }

void PlayerLeagueButton::Click() {
    if (LoadedLeague() && OwnLeague() != LeagueId::None) menu->ShowPage(*page);
}

} // namespace Olvex::Game
