/*
 * Shows how the player stands in his league. LeagueMap turns the loaded standings into a marker on
 * a bar, with a fill or coloured zones behind it, and shows a lock while no league is known.
 * LeaguePosition plays a timed panel with his place when it is enabled, and LeaguePage asks for
 * new standings when it opens. Medals and name come from the saved profile, not from the
 * standings.
 */
#include "game/menus/leagues/LeagueMap.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/localized/Mirroring.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Localization;
using Framework::Format::Convert;

namespace {

constexpr int AllPlayers = 100; // percent

// Seconds.
constexpr float BeforePosition = 1;
constexpr float PositionStays = 5;
constexpr float PositionLeaves = 3;

UserData& Player() { return *SaveGame::profile().player(); }

} // namespace

void LeaguePage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    PlayerLeagueLoader& league = *LeagueManager::player();
    if (!league.isLoaded() || league.isExpired()) league.Reload();
}

// ---- LeagueMap ----

void LeagueMap::UpdateContent() {
    const PlayerLeagueLoader* standings = LoadedLeague();
    const League* league = standings ? standings->league() : nullptr;
    unlock->setActive(league != nullptr);
    lock->setActive(!league);
    if (!league) return;

    // `goal` has two meanings: a number of medals in a league with fixed advancement, the
    // percentage of players who move up in the others.
    const int own = Player().medals(), goal = league->advanceValue();
    const bool isFixed = league->advancement() == LeagueAdvancement::Fixed;
    fill->object().setActive(isFixed);
    if (isFixed) {
        SetPosition(static_cast<float>(own) / static_cast<float>(goal));
        medals->setText(Convert(own) + " / " + Convert(goal));
        return Divide(0, 0, AllPlayers);
    }
    SetPosition(standings->position());
    medals->setText(Convert(own));
    if (!standings->isLeagueEnable()) return Divide(0, AllPlayers, 0);
    // A negative percentage counts as nobody moving down. With 20 to demote and a goal of 30 the
    // zones get 20, 50 and 30.
    const int down = std::max(league->demotePercent(), 0);
    Divide(down, AllPlayers - down - goal, goal); // in the highest league `goal` is 0
}

void LeagueMap::SetPosition(float position) {
    const float way = Math::Clamp01(position);
    // The marker is mirrored for right-to-left languages, but the fill amount isn't. At 0.25 the
    // marker then stands at 0.75, the fill amount stays 0.25, and `medalsInfo` is turned because
    // 0.75 is above 0.5.
    const float x = Localization::isRightToLeft() ? 1 - way : way;
    playerPosition->setAnchorMin({x, 0});
    playerPosition->setAnchorMax({x, 1});
    fill->setFillAmount(way);
    if (medalsInfo) medalsInfo->setIsRightToLeft(x > 0.5f);
}

void LeagueMap::Divide(int down, int stay, int up) const {
    for (const auto& [zone, share] : {std::pair(red, down), std::pair(white, stay), std::pair(green, up)}) {
        zone->object().setActive(share > 0);
        zone->setFlexibleWidth(static_cast<float>(share));
    }
}

// ---- LeaguePosition ----

void LeaguePosition::Enabled() {
    // Hidden first, so that nothing shows during the first pause of Pass or if the conditions
    // below fail.
    panel->object().setActive(false);
    if (SaveGame::profile().bootcamp() > BootcampState::Camp3 && LoadedLeague()) Start(Pass());
}

Routine LeaguePosition::Pass() {
    co_await Seconds(BeforePosition);
    const std::string place = Convert(Player().playerLeagueOrder);
    medals->setText(Convert(Player().medals()));
    name->setText(Player().shownName());
    pos->setText(Localization::isRightToLeft() ? "." + place : place + ".");
    panel->object().setActive(true);
    // Puts the panel outside at once, so that the motion in starts from there.
    panel->OutNow();
    panel->In();
    co_await Seconds(PositionStays);
    panel->Out();
    co_await Seconds(PositionLeaves);
    panel->object().setActive(false);
}

} // namespace Olvex::Game
