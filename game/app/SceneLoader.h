// The game's changes of scene, and the maps on which it is played.
#pragma once

#include <string>
#include <vector>

#include "framework/core/scenes/SceneLoadManager.h"
#include "game/database/Icon.h"
#include "game/state/BattleScene.h"

namespace Olvex::Game {

// Each scene has its own, and all have the same maps.
class SceneLoader : public Framework::SceneLoadManager {
public:
    struct BattleSceneData {
        std::string name; // for the designer
        BattleScene scene = BattleScene::Village;
        int unlockRank = 1;
        Icon icon = {};

        const std::string& uiName() const;
    };

    static SceneLoader* myInstance(); // or none

    std::vector<BattleSceneData> scenes;

    // ---- The maps ----

    // The first that fits, or none.
    static const BattleSceneData* GetSceneData(BattleScene scene);
    static const BattleSceneData* GetUnlockedByRank(int rank); // that this very rank opens
    static BattleScene GetRandomScene();                       // of those open to the player; else the village

    // ---- That of the next battle ----

    static BattleScene battleScene() { return battleScene_; }
    static std::string_view battleSceneName();
    static void setBattleScene(BattleScene scene); // for Random, one is drawn at once
    void LoadBattleScene();

private:
    static inline BattleScene battleScene_ = BattleScene::Random; // until the first is chosen
};

} // namespace Olvex::Game
