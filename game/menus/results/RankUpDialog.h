// The congratulations on a new rank.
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

// It lists what the rank opens. After the boot camp each fresh show also pays the rank's gold and refills the dogtags.
class RankUpDialog : public Framework::Dialog {
public:
    int rank = 0;              // set before it is shown
    bool itemSelected = false; // the player has left it for the page of one of its items

    Engine::Ref<Engine::Object> panel;      // each show switches its children off, for the scene to bring them in
    Engine::Ref<Engine::Object> background; // for where the result page isn't behind it
    Engine::Ref<Framework::MenuPage> resultScreen;

    std::vector<Engine::Ref<RankIcon>> rankIcons;
    Engine::Ref<Engine::Label> rankText;
    Engine::Ref<Framework::ImageFillLinearValue> health, warcards;

    // ---- Its items ----

    Engine::Ref<Engine::Object> content; // their parent
    Engine::Ref<SequenceActive> sequence;
    Engine::Ref<Engine::Mask> mask; // off while they come in

    Engine::Ref<Engine::Object> rewardLocationItemPrefab; // with a RankupLocationItem
    Engine::Ref<Engine::Object> warcardsUnlockItemPrefab;
    Engine::Ref<Engine::Object> rewardItemPrefab;        // with a RankupRewardItem
    Engine::Ref<Engine::Object> rewardDiamondItemPrefab; // with a RankupRewardDiamondItem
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

// A unit or a weapon.
class RankupRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon, extraIcon;
    Engine::Ref<Engine::Label> name1, name2;
    Engine::Ref<ScheduledSwitch> turns;  // between those two
    Engine::Ref<Engine::Object> details; // has the button

    Engine::Ref<RankUpDialog> dialog;
    Engine::Ref<Entity> entity;

    void ShowDetails(); // leaves the dialog, and the result page below it, for the page of its entity

    void Started() override;
};

class RankupLocationItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name;

    void SetScene(BattleScene scene);
};

// The gold.
class RankupRewardDiamondItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> count;
};

} // namespace Olvex::Game
