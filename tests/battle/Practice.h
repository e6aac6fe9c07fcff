// Scenes that play ranked battles one after the other, for a player with an invented record.
#pragma once

#include <cstdint>
#include <functional>

#include "content/catalogue/MadeUpArmies.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// Lives through all scenes. Both sides have weapons, units and cards for their rank. Overwrites the player's record.
class Practice : public Engine::Component {
public:
    static constexpr const char* SceneName = "Practice";

    static void Register(); // registers the scenes
    static Practice* instance() { return instance_.get(); }

    static inline int rank = 12; // the rank of both sides
    static inline Game::BattleScene map = Game::BattleScene::Village;
    static inline bool onlyRiflemen = false; // all units are riflemen, and there are no cards

    // Set by the program that runs the battles. Each may be none.
    static inline std::function<Engine::Routine()> chooseMode; // can change the next battle into a mission or invasion
    // Called before each battle.
    static inline std::function<void(Game::UserData& player, Game::UserData& opponent)> prepare;
    static inline std::function<void(const std::string& result)> report; // called when a battle is paid and saved

    void CloseBattle(); // call it after the battle's scene was left

    void Created() override;
    void Started() override;

private:
    Engine::Routine Begin();
    Engine::Routine SignIn();
    Engine::Routine Upload();
    Engine::Routine SaveAndGoOn();
    void AdoptMadeUpPlayer() const;
    Engine::Routine OpenBattle();
    std::shared_ptr<Game::UserData> MakeUp(const std::string& name) const;

    static inline Engine::Ref<Practice> instance_;

    MadeUpArmies armies_;
};

} // namespace Olvex::Content
