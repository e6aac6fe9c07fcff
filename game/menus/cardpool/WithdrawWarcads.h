// The panel in which the player takes a warcard that a squad mate lends.
#pragma once

#include "framework/ui/pages/StepsBack.h"
#include "game/menus/cardpool/CardPool.h"
#include "game/menus/warcards/WarcardItem.h"

namespace Olvex::Framework {
class DynamicScrollView;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class BuddyCardEntity;

// One card can be taken each time the panel is opened. The player gets it once the service has removed it from the
// mate's donation. If another mate was faster, the player can choose again.
class WithdrawWarcads : public Engine::Component, public IWarcadsView, public Framework::StepsBack {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // the rows need a WarcardItem
    Engine::Ref<BuddyCardEntity> buddyEntity;             // represents the mate's figure in the list

    Engine::Ref<Engine::Object> selectPanel, selectedPanel; // shown before and after the choice
    Engine::Ref<WarcardInfo> selectedWarcard;               // moves from its row to the middle of the screen
    Engine::Ref<Engine::Object> leaveButton;                // leaves without a card; hidden after the choice
    Engine::Ref<Engine::Object> saving, closeButton;

    Engine::Ref<Engine::Label> name, fromName;
    Engine::Ref<SoldierIconLoader> icon;

    void Show(PoolMember donor);
    void Close();
    bool StepBack() override; // closes the panel, but not while a card is being taken

    bool IsSelected(const WarcardItem&) const override { return false; }
    void Select(WarcardItem& item) override;

    void Created() override;

private:
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);
    void Offer();
    void ListCards();
    Engine::Routine Take(Engine::Ref<WarcardItem> row);
    void FlyFrom(const WarcardItem& row);
    Engine::Routine Leave();

    PoolMember user_; // the member who lends the cards
    bool isWithdrawed_ = false;
};

} // namespace Olvex::Game
