// The widgets of the result page that show the money, experience, medals and squad points of the last battle.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class ImageFillLinearValue;
class ImageFillText;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

class RankUpDialog;

// ---- Money ----

// Counts its amounts up, beginning a moment after its start.
class ResultRow : public Engine::Component {
public:
    Engine::Ref<Framework::LinearText> value, vipValue, golds, vipGolds;
    Engine::Ref<Engine::Object> goldsPanel; // shown if there is any gold

    void SetData(int cash, int vipCash, int gold = 0, int vipGold = 0);
    static void Enlarge(Framework::LinearText& text); // stretches the text to the full height of its parent

    void Started() override { Start(Count()); }

private:
    std::array<std::pair<Framework::LinearText*, int>, 4> amounts() const;
    Engine::Routine Count();

    int value_ = 0, vipValue_ = 0, golds_ = 0, vipGolds_ = 0;
};

class ResultsInfoRows : public Engine::Component {
public:
    Engine::Ref<ResultRow> leagueBounce, battleRewards, winStreak, totalEarnings; // each may be none
    Engine::Ref<Engine::Label> winstreaksCount;
    std::vector<Engine::Ref<Engine::Image>> vipElements; // coloured for VIPs, grey for others

    void Enabled() override;
};

// ---- Experience ----

// Fills up rank by rank, and shows the congratulations for each new rank in between.
class ResultsXPBar : public Engine::Component {
public:
    Engine::Ref<Framework::ImageFillLinearValue> fill;
    Engine::Ref<Framework::ImageFillText> text;  // the experience gained within the present rank
    Engine::Ref<RankUpDialog> rankUp;            // may be none
    Engine::Ref<Engine::Object> next, dailyNext; // one of them is activated at the end

    int rank() const { return rank_; } // the rank that the bar shows now; 0 before it starts

    void Started() override { Start(Play()); }

private:
    Engine::Routine Play();
    Engine::Routine FillRank(double fromXp, double toXp);
    Engine::Routine Congratulate(int newRank);

    int rank_ = 0;
};

// ---- Standings ----

// Shows the medals won in the label of its object.
class ResultMedalsText : public Engine::Component {
public:
    void Started() override;
};

class ResultSquadPoints : public Engine::Component {
public:
    Engine::Ref<Engine::Label> points, total; // won by the player, and the squad's total

    void Started() override;
};

} // namespace Olvex::Game
