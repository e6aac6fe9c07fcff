/*
 * Lists the tool stands and offers two helpers to them: a line of help on the screen, and a check
 * that the saved game is loaded. If it isn't, IsGameLoaded starts the application and leaves an
 * object that tries to load it in each frame, then opens the showroom's scene anew. A caller that
 * gets false should therefore build nothing yet.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/tools/Stands.h"
#include "content/startup/StartUp.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Content {

namespace {

class OpensAgain : public Engine::Component {
public:
    void FrameStep() override {
        auto& save = *Game::SaveGame::myInstance();
        save.LoadDatabase(); // does nothing until the clock has been set
        if (save.isDatabaseLoaded()) Engine::Scenes::Load("Showroom");
    }
};

class Hint : public Engine::Component {
public:
    std::string text;
    // From 0 at the top edge to 1 at the bottom. On a display 720 high, 1 puts the box at 694, so
    // that it still fits whole.
    float down = 1;

    void DeveloperStep() override {
        constexpr float Height = 26, Width = 620;
        const float top = (static_cast<float>(Engine::Display::height()) - Height) * down;
        Engine::DeveloperControls::Box({0, top, Width, Height}, {text});
    }
};

} // namespace

void MakeHint(const std::string& text, float down) {
    auto& hint = Engine::Object::Make("Hint").Add<Hint>();
    hint.text = text + " Escape leads back.";
    hint.down = down;
}

bool IsGameLoaded() {
    const Game::SaveGame* save = Game::SaveGame::myInstance();
    // The instance may be null here, so it is tested before it is asked.
    if (save && save->isDatabaseLoaded()) return true;
    BuildApplication();
    Engine::Object::Make("Loading").Add<OpensAgain>();
    return false;
}

Stands ToolStands() {
    return {{"Accounts", &BuildAccounts},   {"HiddenPanel", &BuildHiddenPanel}, {"Drivers", &BuildDrivers},
            {"Firefight", &BuildFirefight}, {"FromAbove", &BuildFromAbove},     {"MenuPages", &BuildMenuPages}};
}

} // namespace Olvex::Content
