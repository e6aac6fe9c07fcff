// Loads the game's scenes and knows the maps on which battles are fought.
#pragma once

#include <string>
#include <vector>

#include "framework/core/scenes/SceneLoadManager.h"
#include "game/database/Icon.h"
#include "game/state/BattleScene.h"

namespace Olvex::Game {

// Every scene has a loader of its own, and all loaders list the same maps.
class SceneLoader : public Framework::SceneLoadManager {
public:
    struct BattleSceneData {
        std::string name; // seen only by designers
        BattleScene scene = BattleScene::Village;
        int unlockRank = 1;
        Icon icon = {};

        const std::string& uiName() const;
    };

    static SceneLoader* myInstance(); // or none

    std::vector<BattleSceneData> scenes;

    // ---- The maps ----

    // The map's data, or none.
    static const BattleSceneData* GetSceneData(BattleScene scene);
    static const BattleSceneData* GetUnlockedByRank(int rank); // the map that opens at exactly this rank, or none
    static BattleScene GetRandomScene(); // one of the maps open to the player; the village if there is none

    // ---- The map of the next battle ----

    static BattleScene battleScene() { return battleScene_; }
    static std::string_view battleSceneName();
    static void setBattleScene(BattleScene scene); // for Random, a map is drawn at once
    void LoadBattleScene();

private:
    static inline BattleScene battleScene_ = BattleScene::Random; // until a map is chosen
};

} // namespace Olvex::Game
