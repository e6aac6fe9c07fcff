// Where the player takes a warcard that a squad mate lends.
#pragma once

#include "game/menus/cardpool/CardPool.h"
#include "game/menus/warcards/WarcardItem.h"

namespace Olvex::Framework {
class DynamicScrollView;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class BuddyCardEntity;

// One card each time that it is opened. It is the player's when the service has taken it from the mate's donation. If
// another mate was quicker, he chooses anew.
class WithdrawWarcads : public Engine::Component, public IWarcadsView {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // its rows have a WarcardItem
    Engine::Ref<BuddyCardEntity> buddyEntity;             // stands in the list for the mate's figure

    Engine::Ref<Engine::Object> selectPanel, selectedPanel; // before the choice, and after it
    Engine::Ref<WarcardInfo> selectedWarcard;               // flies from its row into the middle
    Engine::Ref<Engine::Object> leaveButton;                // before the choice: without a card
    Engine::Ref<Engine::Object> saving, closeButton;

    Engine::Ref<Engine::Label> name, fromName;
    Engine::Ref<SoldierIconLoader> icon;

    void Show(PoolMember donor);
    void Close();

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

    PoolMember user_; // the donor
    bool isWithdrawed_ = false;
};

} // namespace Olvex::Game
