// The choice of the map for the player's ranked battles.
#pragma once

#include <vector>

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/app/SceneLoader.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class SceneItem;

class SelectLocationDialog : public FadeDialog {
public:
    Engine::Ref<SceneItem> prefab; // copied for each of the scene loader's maps
    Engine::Ref<Engine::Object> content;

    void Select(BattleScene scene); // and leaves

    void Show(bool wasInStack) override;

private:
    std::vector<Engine::Ref<SceneItem>> items_;
};

class SceneItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name; // of a locked one: the rank that opens it

    void SetData(SelectLocationDialog& dialog, const SceneLoader::BattleSceneData& data);
    void Click();

private:
    Engine::Ref<SelectLocationDialog> dialog_;
    BattleScene scene_ = BattleScene::Random;
    bool isLocked_ = false;
};

// Shows the chosen map, and opens the dialog.
class SelectLocationButton : public Framework::FollowsLanguage {
public:
    Engine::Ref<SelectLocationDialog> dialog;
    Engine::Ref<Engine::Image> icon; // transparent for a random map
    Engine::Ref<Engine::Label> location;

    void Click();

    void FrameStep() override;

private:
    void Follow() override { battleScene_ = BattleScene::Max; }

    BattleScene battleScene_ = BattleScene::Max; // that it shows
};

} // namespace Olvex::Game
