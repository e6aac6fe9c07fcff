#include "game/battle/flow/cards/BuddyCards.h"

#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

namespace {

constexpr std::string_view UserIdKey = "UID";

} // namespace

std::string BuddyCardEntity::userId() const { return database() ? GetAttributeAsString(UserIdKey, "") : userId_; }

void BuddyCardEntity::setUserId(const std::string& userId) {
    userId_ = userId;
    if (database()) SetAttribute(UserIdKey, userId);
}

std::string BuddyCardEntity::uiName() const {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    const std::shared_ptr<UserData> owner = squad && squad->isLoaded() ? squad->GetUser(userId()) : nullptr;
    return owner ? owner->playerName() : "";
}

std::string BuddyCardEntity::GetDescription() const {
    const std::string owner = uiName();
    return owner.empty() ? "" : Engine::NumberText::Format(Texts::CardDescBuddy(), "", owner);
}

std::string PlayerBuddyCardEntity::userId() const { return SaveGame::myInstance() ? SaveGame::profile().userId() : ""; }

std::string PlayerBuddyCardEntity::uiName() const {
    return SaveGame::myInstance() ? SaveGame::profile().player()->playerName() : "";
}

Engine::Ref<Engine::Sprite> Buddy::GetIcon() const { return SaveGame::profile().player()->GetIcon(0); }

} // namespace Olvex::Game
