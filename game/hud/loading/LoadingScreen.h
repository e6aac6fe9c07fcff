// The screen before a battle.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/scenes/Loading.h"
#include "framework/text/Language.h"

namespace Olvex::Game {

// Loads the map that was chosen last.
class LoadingScreen : public Framework::Loading {
public:
    Engine::Ref<Engine::Object> battlePanel; // compares the two sides
    Engine::Ref<Engine::Object> tipsPanel;   // in its place before a mission or an invasion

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
    static inline std::optional<Framework::Language> language_; // of those
};

} // namespace Olvex::Game
