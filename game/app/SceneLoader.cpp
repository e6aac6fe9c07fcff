/*
 * Answers questions about the maps from the current loader's list and keeps the choice for the
 * next battle. The choice is static, so it outlives the loader of the scene where it was made.
 * Call setBattleScene before LoadBattleScene, which loads the scene by the chosen map's name.
 */
#include "game/app/SceneLoader.h"

#include "framework/core/Utility.h"
#include "framework/text/Localization.h"
#include "game/database/GameDatabase.h"

namespace Olvex::Game {

using BattleSceneData = SceneLoader::BattleSceneData;

namespace {

std::string_view NameOf(BattleScene scene) {
    if (scene >= BattleScene::Max) throw Engine::OutOfRange("there is no such battle scene");
    return BattleSceneNames[static_cast<size_t>(scene)];
}

// Without a loader of this class the list is empty, so lookups find nothing and GetRandomScene
// falls back to the village.
std::span<const BattleSceneData> Maps() {
    const SceneLoader* loader = SceneLoader::myInstance();
    return loader ? loader->scenes : std::span<const BattleSceneData>();
}

// Returns a pointer into the loader's own vector, so it is valid only while that loader lives and
// its list is unchanged. With duplicates, the first entry wins.
template <class Value>
const BattleSceneData* FindMap(Value BattleSceneData::* field, Value value) {
    const std::span<const BattleSceneData> maps = Maps();
    const auto found = std::ranges::find(maps, value, field);
    return found == maps.end() ? nullptr : &*found;
}

} // namespace

const std::string& BattleSceneData::uiName() const { return Framework::Localization::GetText(NameOf(scene)); }

SceneLoader* SceneLoader::myInstance() { return dynamic_cast<SceneLoader*>(instance()); }

const BattleSceneData* SceneLoader::GetSceneData(BattleScene scene) { return FindMap(&BattleSceneData::scene, scene); }

const BattleSceneData* SceneLoader::GetUnlockedByRank(int rank) { return FindMap(&BattleSceneData::unlockRank, rank); }

BattleScene SceneLoader::GetRandomScene() {
    const int rank = GameDatabase::instance()->rank();
    std::vector<BattleScene> open;
    for (const BattleSceneData& map : Maps()) {
        // An entry for Random itself is skipped, so a draw always ends in a real map. At rank 3,
        // maps with unlock ranks 1 and 3 take part and one with 5 does not.
        if (map.scene != BattleScene::Random && map.unlockRank <= rank) open.push_back(map.scene);
    }
    return open.empty() ? BattleScene::Village : Framework::Utility::Random(open);
}

std::string_view SceneLoader::battleSceneName() { return NameOf(battleScene_); }

void SceneLoader::setBattleScene(BattleScene scene) {
    battleScene_ = scene == BattleScene::Random ? GetRandomScene() : scene;
}

void SceneLoader::LoadBattleScene() { Loading(std::vector{std::string(battleSceneName())}); }

} // namespace Olvex::Game
