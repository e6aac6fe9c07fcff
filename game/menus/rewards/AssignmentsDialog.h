// Where the player claims his assignments, and the big reward that they lead to.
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

// One slot of the regular assignments.
class AssignmentItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> valid; // all that is seen of an assignment
    Engine::Ref<TimerText> timer;      // in its place, until the slot opens again
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> description, assignmentReward, reward;
    Engine::Ref<CurrencyIcon> rewardIcon;
    Engine::Ref<Engine::Object> questionButton, claimButton, skipButton;
    Engine::Ref<Engine::Object> skipAnimation; // may be none
    Engine::Ref<Engine::Object> barObject;
    Engine::Ref<Framework::ImageFillLinearValue> barFill;

    void SetData(int slot);
    void SetProgressState(const AssignmentState& pre, const AssignmentState& now); // what a battle has changed

    void Claim();
    void Skip(); // asks first
    void ShowMoreInfo();
    void Pass(); // for developers: completes it

    void FrameStep() override;

private:
    void ShowWaiting();
    void OnSkipAnswered(Framework::DialogResult answer);
    Engine::Routine Replace(bool claims);

    Engine::Ref<AssignmentEntity> entity_;
    int slot_ = 0;
};

// What the two large views share. Each of these may be none.
class AssignmentsWithReward : public AssignmentView {
public:
    Engine::Ref<Engine::Label> okButton;
    Engine::Ref<Engine::Object> getRewardButton, allDone;

    virtual bool isRewardDue() const = 0;
    virtual void GetReward() = 0; // if it is due

protected:
    void ShowWhetherDue() const;
    static void FinishReward(); // each ends with a pack of gold cards
};

class NormalAssignments : public AssignmentsWithReward {
public:
    std::array<Engine::Ref<AssignmentItem>, 3> items;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Label> state;
    Engine::Ref<Engine::Object> rewards; // may be none, with its three texts
    Engine::Ref<Engine::Label> goldRewards, cashRewards, vipRewards;
    bool progress = false; // it also shows what the last battle has changed

    bool isRewardDue() const override;
    void GetReward() override;
    void Add(); // for developers: five points

    void Refresh() override;
    void Enabled() override;

private:
    int goldRewards_ = 0; // as last drawn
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
    std::array<AssignmentReward, 5> rewards; // weapon, helmet, cash, cards, power band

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

// Only its button closes it, and that takes the reward which is due.
class AssignmentsDialog : public FadeDialog {
public:
    Engine::Ref<NormalAssignments> normal;
    Engine::Ref<StarterAssignments> starter;
    Engine::Ref<Framework::MenuPage> nextPage; // follows it once, unless it has a reward to hand over; may be none

    bool isEmpty() const; // it has neither an assignment nor a reward to show
    void Ok() { Close(Framework::DialogResult::OK); }

    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
