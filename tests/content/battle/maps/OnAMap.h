// A ranked battle on one of the game's maps.
#pragma once

#include "content/battle/maps/Layout.h"
#include "engine/objects/Scene.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/flow/spawning/SceneSideSwitcher.h"
#include "tests/content/catalogue/goals/InBattle.h"
#include "tests/framework/gameplay/Armoury.h"

class OnAMap : public InBattle {
protected:
    using Cover = Olvex::Game::Cover;

    // Loads a map without its director. So there are no commanders, and the test chooses the player's side of the map.
    static void Load(Olvex::Game::BattleScene map, bool switchSide = false) {
        using namespace Olvex::Game;
        Engine::Scenes::Load(std::string(BattleSceneNames[static_cast<size_t>(map)]));
        BattleManager::instance()->object().setActive(false);
        SceneSideSwitcher::instance()->ValidateScene(switchSide);
    }

    static std::vector<Cover*> AllCovers() { return Olvex::Framework::Utility::FindObjectsOfTypeAll<Cover>(); }
    static Cover& CoverWith(int id) {
        const std::vector<Cover*> all = AllCovers();
        const auto found = std::ranges::find(all, id, &Cover::coverId);
        return *Engine::Ref(found != all.end() ? *found : nullptr);
    }

    static void Play(float seconds) { Armoury::Play(seconds, 60); }
};
