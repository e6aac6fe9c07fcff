// The dialog in which the player chooses the map for his ranked battles, and the button that opens it.
#pragma once

#include <vector>

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/app/SceneLoader.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class SceneItem;

class SelectLocationDialog : public FadeDialog {
public:
    Engine::Ref<SceneItem> prefab; // copied for each map of the SceneLoader
    Engine::Ref<Engine::Object> content;

    void Select(BattleScene scene); // also closes the dialog

    void Show(bool wasInStack) override;

private:
    std::vector<Engine::Ref<SceneItem>> items_;
};

class SceneItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name; // for a locked map: the rank that unlocks it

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
    Engine::Ref<Engine::Image> icon; // hidden for a random map
    Engine::Ref<Engine::Label> location;

    void Click();

    void FrameStep() override;

private:
    void Follow() override { battleScene_ = BattleScene::Max; }

    BattleScene battleScene_ = BattleScene::Max; // the map shown now
};

} // namespace Olvex::Game
