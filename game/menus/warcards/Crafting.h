// Two ways to get warcards with time: three cards are crafted into a better one, and every few hours one is free.
#pragma once

#include "engine/time/DateTime.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

class CraftedWarcard;
class SwipeArrows;

// The state of the craft is kept in the player's profile. Cards in the slots stay in his collection until he claims the
// result.
class CraftWarcadsTab : public WarcardsView {
public:
    std::vector<Engine::Ref<WarcardSlot>> slots;
    Engine::Ref<SwipeArrows> arrowAnimation;
    Engine::Ref<Engine::Image> resultSlot;
    Engine::Ref<Engine::Label> description;
    Engine::Ref<TimerText> craftTimer;
    Engine::Ref<Engine::Object> timerObject;
    Engine::Ref<Engine::Object> craftingMask; // covers the list while a craft is running
    Engine::Ref<Engine::Object> craftButton;
    Engine::Ref<Engine::Object> craftAsPossible; // crafts as many as possible; only with the subscription
    Engine::Ref<Engine::Object> claimButton;
    Engine::Ref<CraftedWarcard> craftedWarcard;

    static bool isCraftingEnable(); // whether a craft is running or waits to be claimed
    static Engine::DateTime GetCraftEndTime(const Engine::DateTime& start);

    bool IsSelected(const WarcardItem& item) const override;
    void Select(WarcardItem& item) override; // puts the card into the first empty slot
    void SlotSelect(int index);              // empties the slot
    void ResultClick();                      // starts the craft or claims its result
    void ResultClickAssPossible(); // the same, but the claim repeats the craft as often as the player's copies allow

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

// A random card for watching a video.
class RandomWarcard : public Engine::Component {
public:
    Engine::Ref<MyWarcadsTab> warcads;
    Engine::Ref<CraftedWarcard> craftedWarcard;
    Engine::Ref<TimerText> timer;       // the time until the next card; hidden when one is available
    Engine::Ref<Engine::Object> button; // shown when a card is available

    bool isAvailable() const { return isAvailable_; }
    void GetRandomWarcard(); // shows the video first
    void GetCard();

    void Created() override;
    void Enabled() override { CheckAvailability(); }
    void FrameStep() override;

private:
    void CheckAvailability();

    bool isAvailable_ = false;
};

} // namespace Olvex::Game
