// New warcards: they come face down, and are turned over. By then they are the player's.
#pragma once

#include <deque>
#include <vector>

#include "game/battle/flow/cards/Warcards.h"
#include "game/widgets/FadePage.h"
#include "game/widgets/items/WarcardInfo.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class WarcardsView;

// The animator on its object has the triggers "Show" and "Reset".
class NewWarcard : public WarcardInfo {
public:
    void SetData(WarcardEntity* card) override; // switches its object on, face down
    void Show();                                // only the first counts
    bool isShowed() const { return isShowed_; }

    Engine::Event<> shown;

    void Enabled() override { Turn(); }

private:
    void Turn();

    bool isShowed_ = false;
};

using NewWarcards = std::vector<Engine::Ref<NewWarcard>>;

// Every pack that is bought or granted is opened here. It can be left when all its cards are turned over.
class CardpackResultDialog : public FadeDialog {
public:
    static constexpr size_t Positions = 9;

    NewWarcards cards;
    Engine::Ref<Engine::Button> continueButton;
    Engine::Ref<WarcardsView> warcads; // the collection, which may lie under it

    void ShowCards(std::string caption, Warcards::Cards drawn); // while it is busy, they wait their turn

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Started() override;

private:
    void LayOut(const Warcards::Cards& drawn);
    void CheckContinue();

    std::deque<Warcards::Cards> packs_; // that are still to be shown
};

// The rare cards that a VIP gets each day. It closes by itself, with OK.
class DailyVIPWarcardsDialog : public FadeDialog {
public:
    NewWarcards cards;

    void Give(Response response = {}); // draws them for the player, and opens

    void Show(bool wasInStack) override;

    void Started() override;
    void FrameStep() override;

private:
    void OnCardShown();

    Warcards::Cards drawn_;
    Framework::TimeWatch closing_;
};

// Turns over, one after the other, cards that the player has got already.
class CraftedWarcard : public FadeDialog {
public:
    Engine::Ref<Engine::Object> warcardPrefab; // with a NewWarcard
    Engine::Ref<Engine::Object> content;       // the parent of its copies
    Engine::Ref<Engine::Object> continueButton;

    void ShowCards(WarcardsView* view, std::string caption, const Warcards::Cards& drawn); // that list is refreshed

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    Engine::Routine Reveal();

    NewWarcards warcards_;
    Engine::Ref<WarcardsView> view_;
};

} // namespace Olvex::Game
