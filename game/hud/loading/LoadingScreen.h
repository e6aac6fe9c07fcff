// The loading screen before a battle.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/scenes/Loading.h"
#include "framework/text/Language.h"

namespace Olvex::Game {

// Loads the map that the SceneLoader has chosen.
class LoadingScreen : public Framework::Loading {
public:
    Engine::Ref<Engine::Object> battlePanel; // shows the comparison of the two sides
    Engine::Ref<Engine::Object> tipsPanel;   // replaces the comparison before missions and invasions

    void Created() override;

protected:
    Framework::LoadSceneData scenesToLoad() const override;
};

// Shows a random tip in the label on its object.
class HintText : public Engine::Component {
public:
    static const std::vector<std::string>& hints(); // in the selected language

    void Started() override;

private:
    static inline std::vector<std::string> hints_;
    static inline std::optional<Framework::Language> language_; // the language of `hints_`
};

} // namespace Olvex::Game
