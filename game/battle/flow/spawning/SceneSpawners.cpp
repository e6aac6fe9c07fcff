/*
 * Gathers the unit spawners and the score box spawner below each side's root object when the
 * component is created, and then picks among them for a request. The lists are filled once. A
 * change of sides swaps them and writes new tags, so lookups by side stay right without another
 * search.
 */
#include "game/battle/flow/spawning/SceneSpawners.h"

#include "framework/core/Utility.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"

namespace Olvex::Game {

UnitSpawner* SceneSpawners::GetSpawner(uint8_t unitId, bool playerSide) const {
    std::vector<UnitSpawner*> willing;
    for (const Engine::Ref<UnitSpawner>& spawner : (playerSide ? player_ : opponent_).units) {
        const UnitSpawnerFeed* feed = spawner->spawnerFeed();
        if (feed && feed->IsSupport(unitId) && spawner->hasFreeCover()) willing.push_back(spawner.get());
    }
    return willing.empty() ? nullptr : Framework::Utility::Random(willing);
}

ScoreBoxSpawner* SceneSpawners::GetScoreBoxSpawner(bool playerSide) const {
    return (playerSide ? player_ : opponent_).scoreBox.get();
}

void SceneSpawners::SwitchSide() {
    std::swap(player_, opponent_);
    // The swap alone isn't enough: ScoreBoxSpawnerFeed chooses its drone template by this tag, and
    // UnitSpawner hands it on to each unit.
    player_.setTag(PlayerTag);
    opponent_.setTag(OpponentTag);
}

void SceneSpawners::Created() {
    instance_ = this;
    player_ = Side::Below(player.get());
    opponent_ = Side::Below(opponent.get());
}

SceneSpawners::Side SceneSpawners::Side::Below(const Engine::Object* root) {
    // Without a root the side stays empty, and both getters return null.
    if (!root) return {};
    const std::vector<UnitSpawner*> found = root->FindAllBelow<UnitSpawner>();
    return {{found.begin(), found.end()}, root->FindBelow<ScoreBoxSpawner>()};
}

void SceneSpawners::Side::setTag(const char* tag) const {
    for (const Engine::Ref<UnitSpawner>& spawner : units) spawner->object().setTag(tag);
    if (scoreBox) scoreBox->object().setTag(tag);
}

} // namespace Olvex::Game
