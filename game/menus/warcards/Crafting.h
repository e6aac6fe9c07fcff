// Warcards that cost time: three are crafted into a better one, and every few hours one is free.
#pragma once

#include "engine/time/DateTime.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

class CraftedWarcard;
class SwipeArrows;

// All its state is in the player's profile. The cards in the slots stay counted until the result is claimed.
class CraftWarcadsTab : public WarcardsView {
public:
    std::vector<Engine::Ref<WarcardSlot>> slots;
    Engine::Ref<SwipeArrows> arrowAnimation;
    Engine::Ref<Engine::Image> resultSlot;
    Engine::Ref<Engine::Label> description;
    Engine::Ref<TimerText> craftTimer;
    Engine::Ref<Engine::Object> timerObject;
    Engine::Ref<Engine::Object> craftingMask; // over the list, while a craft is under way
    Engine::Ref<Engine::Object> craftButton;
    Engine::Ref<Engine::Object> craftAsPossible; // with the subscription
    Engine::Ref<Engine::Object> claimButton;
    Engine::Ref<CraftedWarcard> craftedWarcard;

    static bool isCraftingEnable(); // a craft is under way: it runs, or waits to be claimed
    static Engine::DateTime GetCraftEndTime(const Engine::DateTime& start);

    bool IsSelected(const WarcardItem& item) const override;
    void Select(WarcardItem& item) override; // into the first empty slot
    void SlotSelect(int index);              // empties it
    void ResultClick();                      // starts the craft, or claims it
    void ResultClickAssPossible();           // the claim will repeat it as often as the player's copies allow

    void UpdateContent() override;
    void RefreshSlots();

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    const std::string& GetAllWarcardsTitle() const override;
    void InitializeItem(WarcardItem& item) override { CheckDisable(item); }
    int GetCandidate(const WarcardEntity& card) const override;
    bool IncludeBuddyCards() const override { return false; }

private:
    void SetSlot(int index, uint8_t cardId);
    void Claim();
    void CheckDisable(WarcardItem& item) const;
    void CheckResult();

    bool craftAsPoss_ = false;
};

// The card that a watched video grants.
class RandomWarcard : public Engine::Component {
public:
    Engine::Ref<MyWarcadsTab> warcads;
    Engine::Ref<CraftedWarcard> craftedWarcard;
    Engine::Ref<TimerText> timer;       // until the next; its object is hidden when that is there
    Engine::Ref<Engine::Object> button; // seen when it is there

    bool isAvailable() const { return isAvailable_; }
    void GetRandomWarcard(); // after a video
    void GetCard();

    void Enabled() override { CheckAvailability(); }
    void FrameStep() override;

private:
    void CheckAvailability();

    bool isAvailable_ = false;
};

} // namespace Olvex::Game
