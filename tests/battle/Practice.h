// Ranked battles, one after the other, for a player who is made up for them.
#pragma once

#include <cstdint>
#include <functional>

#include "content/catalogue/MadeUpArmies.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// It lasts through all scenes. Both sides have weapons, units and cards of their rank. It overwrites the
// player's record.
class Practice : public Engine::Component {
public:
    static constexpr const char* SceneName = "Practice";

    static void Register(); // its scenes
    static Practice* instance() { return instance_.get(); }

    static inline int rank = 12; // of both sides
    static inline Game::BattleScene map = Game::BattleScene::Village;
    static inline bool onlyRiflemen = false; // and no cards

    // For who runs it. Each may be none.
    static inline std::function<Engine::Routine()> chooseMode; // makes the next battle another than a ranked one
    static inline std::function<void(Game::UserData& player, Game::UserData& opponent)> prepare; // before each battle
    static inline std::function<void(const std::string& result)> report; // when one is paid and saved

    void CloseBattle(); // once its scene has been left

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
