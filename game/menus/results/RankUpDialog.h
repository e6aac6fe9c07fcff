// The dialog that congratulates the player on a new rank.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/ui/pages/Dialog.h"
#include "game/database/Economy.h"
#include "game/state/BattleScene.h"

namespace Engine {
class Mask;
}
namespace Olvex::Framework {
class ImageFillLinearValue;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Game {

class RankIcon;
class RankupRewardItem;
class ScheduledSwitch;
class SequenceActive;
struct Icon;

// Lists what the rank unlocks. After the boot camp each new opening also pays the rank's gold and refills the dogtags.
class RankUpDialog : public Framework::Dialog {
public:
    int rank = 0;              // has to be set before the dialog is shown
    bool itemSelected = false; // whether the player has left the dialog for the page of a unit or weapon

    // The panel's children are deactivated whenever the dialog opens, and then shown one by one by the scene's
    // animations.
    Engine::Ref<Engine::Object> panel;
    Engine::Ref<Engine::Object> background; // shown if the result page isn't behind the dialog
    Engine::Ref<Framework::MenuPage> resultScreen;

    std::vector<Engine::Ref<RankIcon>> rankIcons;
    Engine::Ref<Engine::Label> rankText;
    Engine::Ref<Framework::ImageFillLinearValue> health, warcards;

    // ---- The list ----

    Engine::Ref<Engine::Object> content; // the parent of its items
    Engine::Ref<SequenceActive> sequence;
    Engine::Ref<Engine::Mask> mask; // disabled while the items move in

    Engine::Ref<Engine::Object> rewardLocationItemPrefab; // a template with a RankupLocationItem
    Engine::Ref<Engine::Object> warcardsUnlockItemPrefab;
    Engine::Ref<Engine::Object> rewardItemPrefab;        // a template with a RankupRewardItem
    Engine::Ref<Engine::Object> rewardDiamondItemPrefab; // a template with a RankupRewardDiamondItem
    Engine::Ref<Engine::Object> rewardDogtagsRefilledPrefab;

    void Show(bool wasInStack) override;

private:
    void ShowRank() const;
    void ListUnlocks();
    void PayReward() const;
    Engine::Object& AddItem(const Engine::Ref<Engine::Object>& prefab) const;
    RankupRewardItem& AddUnlocked(Entity& entity, const Icon& picture, const std::string& name);
    Engine::Routine LiftMask();
};

// An unlocked unit or weapon.
class RankupRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon, extraIcon;
    Engine::Ref<Engine::Label> name1, name2;
    Engine::Ref<ScheduledSwitch> turns;  // shows the two names in turn
    Engine::Ref<Engine::Object> details; // contains the button

    Engine::Ref<RankUpDialog> dialog;
    Engine::Ref<Entity> entity;

    void ShowDetails(); // closes the dialog and the result page, and opens the page of the unit or weapon

    void Started() override;
};

class RankupLocationItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name;

    void SetScene(BattleScene scene);
};

// The gold for the new rank.
class RankupRewardDiamondItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> count;
};

} // namespace Olvex::Game
