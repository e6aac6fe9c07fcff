// The dialog in which the player claims his assignments, and the mega reward for many of them.
#pragma once

#include "framework/ui/pages/DialogResult.h"
#include "game/database/goals/assignments/AssignmentState.h"
#include "game/menus/rewards/AssignmentViews.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class ImageFillLinearValue;
}

namespace Olvex::Game {

class CurrencyIcon;
class TimerText;

// A slot for a regular assignment.
class AssignmentItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> valid; // the parent of all that describes the assignment
    Engine::Ref<TimerText> timer;      // shown instead while the slot waits for its next assignment
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> description, assignmentReward, reward;
    Engine::Ref<CurrencyIcon> rewardIcon;
    Engine::Ref<Engine::Object> questionButton, claimButton, skipButton;
    Engine::Ref<Engine::Object> skipAnimation; // played when the assignment is replaced; may be none
    Engine::Ref<Engine::Object> barObject;
    Engine::Ref<Framework::ImageFillLinearValue> barFill;

    void SetData(int slot);
    // Shows the progress made in a battle.
    void SetProgressState(const AssignmentState& pre, const AssignmentState& now);

    void Claim();
    void Skip(); // asks the player first
    void ShowMoreInfo();
    void Pass(); // for developers: completes the assignment

    void FrameStep() override;

private:
    void ShowWaiting();
    Engine::Routine Replace(bool claims);

    Engine::Ref<AssignmentEntity> entity_;
    int slot_ = 0;
};

// The base of the views for regular and for starter assignments. Its three parts may each be none.
class AssignmentsWithReward : public AssignmentView {
public:
    Engine::Ref<Engine::Label> okButton;
    Engine::Ref<Engine::Object> getRewardButton, allDone;

    virtual bool isRewardDue() const = 0;
    virtual void GetReward() = 0; // does nothing if no reward is due

protected:
    void ShowWhetherDue() const;
    static void FinishReward(); // adds the pack of gold cards that belongs to each reward
};

class NormalAssignments : public AssignmentsWithReward {
public:
    std::array<Engine::Ref<AssignmentItem>, 3> items;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Label> state;
    Engine::Ref<Engine::Object> rewards; // this and its three texts may be none
    Engine::Ref<Engine::Label> goldRewards, cashRewards, vipRewards;
    bool progress = false; // also show the progress made in the last battle

    bool isRewardDue() const override;
    void GetReward() override;
    void Add(); // for developers: adds five points

    void Refresh() override;
    void Enabled() override;

private:
    void LookAgain() override;

    int goldRewards_ = 0; // the amounts shown; they are drawn by chance
    int cashRewards_ = 0;
};

class StarterAssignments : public AssignmentsWithReward {
public:
    struct AssignmentReward {
        Engine::Ref<Engine::Image> icon;
        Engine::Ref<Engine::Label> name;

        void Show(const Engine::Ref<Engine::Sprite>& picture, const std::string& text) const;
    };

    Engine::Ref<Engine::Label> completeTime, completeDescription;
    Engine::Ref<Engine::Label> activeNumber, description, rewardCount;
    Engine::Ref<CurrencyIcon> rewardCurrency;
    Engine::Ref<Engine::Object> claimButton, skipAnimation;
    AssignmentBarPart::Parts parts;
    std::array<AssignmentReward, 5> rewards; // weapon, helmet, cash, cards and power band

    bool isRewardDue() const override;
    void GetReward() override;
    void Claim();

    void Refresh() override;

private:
    void ShowActive(const AssignmentEntity& starter) const;
    void ShowCompleted() const;
    void ShowRewards() const;
    Engine::Routine Claiming(Engine::Ref<AssignmentEntity> starter);
};

// Can only be closed with its button, which also takes a reward that is due.
class AssignmentsDialog : public FadeDialog {
public:
    Engine::Ref<NormalAssignments> normal;
    Engine::Ref<StarterAssignments> starter;
    Engine::Ref<Framework::MenuPage> nextPage; // shown once after closing, unless a reward is handed over; may be none

    bool isEmpty() const; // whether there is neither an assignment nor a reward
    void Ok() { Close(Framework::DialogResult::OK); }

    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
