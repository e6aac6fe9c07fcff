#include "game/battle/flow/cards/WarcardEntity.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::NumberText::Format;
using Framework::Localization;

namespace {

constexpr std::string_view ExecuteCountKey = "EXCOUNT";
constexpr std::string_view UnlockKey = "UNLOCK";
constexpr int LettersInALine = 20;

} // namespace

void WarcardEntity::Created() {
    Entity::Created();
    name = TextName();
}

std::string WarcardEntity::TextName() const {
    if (!name.empty()) return name;
    const std::string& own = object().name;
    const bool hasTier = own.ends_with("_B") || own.ends_with("_S") || own.ends_with("_G");
    return hasTier ? own.substr(0, own.size() - 2) : own;
}

std::string WarcardEntity::uiName() const {
    return Localization::GetText(Format(UINameFormat, TextName()), Localization::ItemTexts);
}

std::string WarcardEntity::GetDescription() const {
    return Localization::GetText(Format(UIDescFormat, TextName()), Localization::ItemTexts);
}

std::string WarcardEntity::uiDesc() const {
    std::string text;
    if (!Engine::Log::Contain("Warcard", nullptr, [&] { text = GetDescription(); })) {
        Engine::Log::Error(
            Format("Error while get desc of warcardId: {0}, Name: {1}, Format:{2}", id, TextName(), UIDescFormat));
    }
    return Localization::isRightToLeft() ? Framework::Persian::WordWrap(text, LettersInALine) : text;
}

void WarcardEntity::setCount(int count) { Entity::setCount(std::min(count, MaxCount)); }

void WarcardEntity::Add(int added) {
    const int fitting = std::min(added, MaxCount - count());
    if (fitting >= 1) Entity::Add(fitting);
}

void WarcardEntity::Unlock() { SetAttribute(UnlockKey, 1); }

int WarcardEntity::executeCount() const { return GetAttributeAsInt(ExecuteCountKey, 0); }
void WarcardEntity::setExecuteCount(int count) { SetAttribute(ExecuteCountKey, count); }

void WarcardEntity::Execute(bool player) {
    if (player) {
        setExecuteCount(executeCount() + 1);
        Saved<int32_t>& played = SaveGame::profile().playerInfo()->stats.warcardsPlayed;
        played = played() + 1;
        Warcards::instance()->RemoveFromDeck(*this);
        GameSaver::SetDirty();
    } else if (const auto& opponent = GameBoard::opponent(); opponent && opponent->warcardDeck()) {
        opponent->warcardDeck()->Remove(cardNumber());
    }
    DoTheJob(player, player ? GameDatabase::rankFactor() : GameDatabase::opponentRankFactor());
    GameEvents::RaiseWarcardExecuted(*this, player);
}

void WarcardEntity::DoTheJob(bool, float) {
    Engine::Log::Warning("The warcard " + TextName() + " has no effect", this);
}

} // namespace Olvex::Game
