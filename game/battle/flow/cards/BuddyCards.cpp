/*
 * Warcards that bring a commander into the battle as an extra fighter for one side. They share one
 * path: pick a user record for the side, let Spawn build the figure at that side's invader cover,
 * and pass the result to ShowSign. What differs is the record: BuddyCardEntity takes the buddy
 * that the HUD holds, while PlayerBuddyCardEntity and Buddy take the side's own commander from
 * GameBoard. The remaining code finds the name, description and icon that a card shows.
 */
#include "game/battle/flow/cards/BuddyCards.h"

#include "engine/objects/Scene.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/army/Soldiers.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/presentation/bodies/DestroyBody.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

namespace {

constexpr std::string_view UserIdKey = "UID";
constexpr float BodyLies = 3; // seconds

// The direction in which the side's commander faces.
Engine::Quaternion FacingOf(bool player) {
    // Without a commander of its own, the side faces against the other one: if he looks to 90
    // degrees, the figure looks to 270. With neither, the angle is 0.
    if (const Actor* own = GameActorManager::CommanderOf(player)) return own->place().rotation();
    const Actor* other = GameActorManager::CommanderOf(!player);
    return Engine::Quaternion::Euler(0, other ? other->place().eulerAngles().y + 180 : 0, 0);
}

} // namespace

// With a database the id comes from the card's attribute, otherwise from the field. setUserId
// writes the field in both cases, so the id can also be set on a card that has no database.
std::string BuddyCardEntity::userId() const { return database() ? GetAttributeAsString(UserIdKey, "") : userId_; }

void BuddyCardEntity::setUserId(const std::string& userId) {
    userId_ = userId;
    if (database()) SetAttribute(UserIdKey, userId);
}

// The name is only known while the squad's table is loaded and lists the user. Otherwise it is
// empty, and GetDescription then returns an empty text too.
std::string BuddyCardEntity::uiName() const {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    const std::shared_ptr<UserData> owner = squad && squad->hasTable() ? squad->GetUser(userId()) : nullptr;
    return owner ? owner->shownName() : "";
}

std::string BuddyCardEntity::GetDescription() const {
    const std::string owner = uiName();
    return owner.empty() ? "" : Engine::NumberText::Format(Texts::CardDescBuddy(), "", owner);
}

// Returns null without a record or without a PlayerStart. The pointer it returns is to a component
// of the new figure, so the caller does not own it.
Actor* BuddyCardEntity::Spawn(std::shared_ptr<UserData> record, bool player) {
    const PlayerStart* start = PlayerStart::instance();
    if (!record || !start) return nullptr;
    const MultipartEntity* soldier = Soldiers::instance()->GetItem(record->selectedCharacter());
    // Soldier 1 stands in for a character that the list does not have.
    if (!soldier) soldier = Soldiers::instance()->GetItem(1);
    const Cover& cover = *(player ? start->playerInvader : start->opponentInvader);

    Engine::Object& figure =
        Engine::Templates::at(soldier->gamePath()).Copy(cover.place().position(), FacingOf(player));
    figure.setTag(TagOfSide(player));
    auto& buddy = figure.Add<BuddyController>();
    // The record is moved away here, so whatever is needed from it, such as the selected
    // character, must be read before.
    buddy.SetData(std::move(record));
    figure.Add<DestroyBody>([](DestroyBody& remains) {
        remains.delay = BodyLies;
        remains.moveToGround = true;
    });
    return &buddy;
}

std::shared_ptr<UserData> BuddyCardEntity::FigureFor(bool player) const {
    return player ? Hud::Get().playerBuddy() : Hud::Get().opponentBuddy();
}

// The second parameter has no use here: the figure's stay is not limited by it.
void BuddyCardEntity::DoTheJob(bool player, float) { ShowSign(Spawn(FigureFor(player), player)); }

// The commander's own record, so a second figure of him joins the fight. It may be null for the
// opponent's side, and Spawn then returns null.
std::shared_ptr<UserData> PlayerBuddyCardEntity::FigureFor(bool player) const { return GameBoard::RecordOf(player); }

// Before there is a saved game, id and name are empty instead of being read from a profile.
std::string PlayerBuddyCardEntity::userId() const { return SaveGame::myInstance() ? SaveGame::profile().userId() : ""; }

std::string PlayerBuddyCardEntity::uiName() const {
    return SaveGame::myInstance() ? SaveGame::profile().player()->shownName() : "";
}

Engine::Ref<Engine::Sprite> Buddy::GetIcon() const { return SaveGame::profile().player()->GetIcon(0); }

// Borrows Spawn from BuddyCardEntity, so both kinds of card place their figures by the same rules.
void Buddy::DoTheJob(bool player, float) { ShowSign(BuddyCardEntity::Spawn(GameBoard::RecordOf(player), player)); }

} // namespace Olvex::Game
