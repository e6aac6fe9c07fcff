// Shows new warcards face down, to be turned over. The player already has them.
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

// Needs an animator on the same object, with the triggers "Show" and "Reset".
class NewWarcard : public WarcardInfo {
public:
    void SetData(WarcardEntity* card) override; // activates the object and lays the card face down
    void Show();                                // turns the card over; only the first call has an effect
    bool isShowed() const { return isShowed_; }

    Engine::Event<> shown;

    void Enabled() override { Turn(); }

private:
    void Turn();

    bool isShowed_ = false;
};

using NewWarcards = std::vector<Engine::Ref<NewWarcard>>;

// Shows the cards of every pack that was bought or given. Can be closed when all cards are turned over.
class CardpackResultDialog : public FadeDialog {
public:
    static constexpr size_t Positions = 9;

    NewWarcards cards;
    Engine::Ref<Engine::Button> continueButton;
    Engine::Ref<WarcardsView> warcads; // the list of the player's cards, which may be open below

    void ShowCards(std::string caption, Warcards::Cards drawn); // waits if the dialog still shows another pack

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Started() override;

private:
    void LayOut(const Warcards::Cards& drawn);
    void CheckContinue();

    std::deque<Warcards::Cards> packs_; // the packs still to be shown
};

// Shows the rare cards that a VIP gets each day. Closes by itself with OK.
class DailyVIPWarcardsDialog : public FadeDialog {
public:
    NewWarcards cards;

    void Give(Response response = {}); // draws the cards, gives them to the player and opens the dialog

    void Show(bool wasInStack) override;

    void Started() override;
    void FrameStep() override;

private:
    void OnCardShown();

    Warcards::Cards drawn_;
    Framework::TimeWatch closing_;
};

// Turns over cards that the player has already received, one after the other.
class CraftedWarcard : public FadeDialog {
public:
    Engine::Ref<Engine::Object> warcardPrefab; // a template with a NewWarcard
    Engine::Ref<Engine::Object> content;       // the parent of the cards
    Engine::Ref<Engine::Object> continueButton;

    // `view` is refreshed afterwards.
    void ShowCards(WarcardsView* view, std::string caption, const Warcards::Cards& drawn);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    Engine::Routine Reveal();

    NewWarcards warcards_;
    Engine::Ref<WarcardsView> view_;
};

} // namespace Olvex::Game
