/*
 * Fills the two boards from the league loaders and turns their data into rows. Fill copies the
 * loaded table into scrollView, one shared object for each row, and FillRow chooses the row widget
 * by the type of that object: a UserData becomes a player, a LeagueId a heading. Both loaders come
 * from LeagueManager, and the headings compare their league with the player's own. A Fill that
 * finds no loaded table returns false and adds nothing.
 */
#include "game/menus/boards/ScoreBoards.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/layout/MultiTransform.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;
using Olvex::Framework::RowData;
using Olvex::Framework::Format::Convert;

namespace Olvex::Game {

namespace {

// Also the base for the order of a player outside the table, who gets 101.
constexpr int LastAllTimePlace = 100;
// Players in the league; in a larger one the tip for the first place isn't shown.
constexpr int MostWithFirstPlaceTip = 30;

using Section = PlayerLeagueLoader::Section;

} // namespace

// ---- Rows ----

void ScoreBoardPlayerLeagueItem::SetData(std::shared_ptr<UserData> user) {
    // The parameter is moved away here, so the lines below read the user back through
    // this->user().
    SetUser(std::move(user));
    position->setText(Convert(this->user()->playerLeagueOrder));
    medals->setText(Convert(this->user()->medals()));
}

void ScoreBoardAllTimeItem::SetData(std::shared_ptr<UserData> user) {
    SetUser(std::move(user));
    ShowPlace(this->user()->allTimeOrder, LastAllTimePlace);
    medals->setText(Convert(this->user()->allTimeMedals()));
    leagueIcon->setShownId(this->user()->currentLeague());
    leagueName->setShownId(this->user()->currentLeague());
}

void ScoreBoardPlayerHeaderItem::SetData(LeagueId leagueId) const {
    // Relies on LeagueId growing with the league's rank: with own league 3, a group bound for 4
    // reads as promoting, 2 as demoting and 3 as staying.
    const LeagueId own = LeagueManager::player()->leagueId();
    const std::string& format = leagueId > own   ? Texts::PromotingToFormat()
                                : leagueId < own ? Texts::DemotingToFormat()
                                                 : Texts::StayingAtFormat();
    league->setShownId(leagueId);
    message->setText(NumberText::Format(format, LeagueName::GetName(leagueId, false)));
}

void ScoreBoard::FillRow(Object& row, const RowData& data) {
    // Data of another type gives null and leaves the row untouched.
    if (auto user = data.As<UserData>()) row.Need<ScoreBoardItem>().SetData(std::move(user));
}

bool ScoreBoard::IsOwn(const RowData& data) const {
    // A heading holds no UserData, so it never counts as the player's own row.
    const auto user = data.As<UserData>();
    return user && user->isPlayer();
}

// ---- The weekly league ----

LeagueLoaderBase* PlayerLeagueScoreboard::loader() const { return LeagueManager::player(); }

bool PlayerLeagueScoreboard::Fill() {
    const PlayerLeagueLoader* table = LoadedLeague();
    if (!table) return false;
    // With a single section there is nothing to tell apart, so the players are listed without a
    // heading.
    if (table->sections().size() > 1) {
        for (const Section& section : table->sections()) {
            // Skipped before the heading is added, or a heading would stand above no players.
            if (section.users.empty()) continue;
            // The league is wrapped in an object of its own, since FillRow knows a heading by this
            // type.
            if (table->isLeagueEnable()) scrollView->Add(std::make_shared<LeagueId>(section.league), headerPrefab);
            for (const auto& row : section.users) scrollView->Add(row->data);
        }
    } else {
        for (const auto& user : table->users()) scrollView->Add(user);
    }
    if (table->league()) ShowTips(*table);
    // Has to follow ShowTips, which switches headerTip. Without a league the tip stays as it was,
    // and the layout follows that state.
    layouts->Restore(headerTip->active() ? "Default" : "NoTip");
    return true;
}

// A league with Fixed advancement shows the medals still to be reached, another one the reward for
// the first place. With 31 players in an enabled league that isn't Fixed, both tips and their
// parent are hidden, and Fill then picks "NoTip"; with 30 the reward is shown.
void PlayerLeagueScoreboard::ShowTips(const PlayerLeagueLoader& table) const {
    const bool needsMedals = table.league()->advancement() == Zub::Service::LeagueAdvancement::Fixed;
    const bool isCrowded = table.isLeagueEnable() && std::ssize(table.users()) > MostWithFirstPlaceTip;
    getMedalTip->object().setActive(needsMedals);
    firstPlaceTip->object().setActive(!needsMedals && !isCrowded);
    headerTip->setActive(needsMedals || !isCrowded);
    if (needsMedals) {
        // Takes the next league to be the next number, so the values of LeagueId must stay
        // consecutive.
        const auto next = static_cast<LeagueId>(static_cast<int>(table.leagueId()) + 1);
        getMedalTip->getText->setText(NumberText::Format(Texts::GetFormat(), table.requiredMedalsToNextLeague()));
        getMedalTip->text->setText(
            NumberText::Format(Texts::ToAdvanceLeagueFormat(), LeagueName::GetName(next, false)));
    } else {
        firstPlaceTip->getText->setText(
            NumberText::Format(Texts::LeagueFirstPlaceFormat(), table.league()->firstPlaceCashReward()));
    }
}

void PlayerLeagueScoreboard::FillRow(Object& row, const RowData& data) {
    // Headings are handled here because the base method knows only players.
    if (const auto league = data.As<LeagueId>()) return row.Need<ScoreBoardPlayerHeaderItem>().SetData(*league);
    ScoreBoard::FillRow(row, data);
}

// ---- The best players of all time ----

LeagueLoaderBase* AllTimeLeagueScoreboard::loader() const { return LeagueManager::allTime(); }

// The player himself is always listed; if he isn't one of the best, he comes last.
bool AllTimeLeagueScoreboard::Fill() {
    const AllTimeLeagueLoader* table = IfLoaded(LeagueManager::allTime());
    if (!table) return false;
    const std::shared_ptr<UserData>& player = SaveGame::profile().player();
    for (const auto& user : table->users()) scrollView->Add(user);
    if (scrollView->Contains(player)) return true;

    // A separate object, so that the order and league set below don't change the player's own
    // record in the profile.
    const auto last = std::make_shared<UserData>(player->CloneCopy());
    last->CopyIcons(*player);
    last->allTimeOrder = LastAllTimePlace + 1;
    last->currentLeague = LeagueManager::player()->leagueId();
    scrollView->Add(last);
    return true;
}

} // namespace Olvex::Game
