// What the last battle has brought: money, experience, medals and points for the squad.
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

// Counts its amounts up, a moment after it has started.
class ResultRow : public Engine::Component {
public:
    Engine::Ref<Framework::LinearText> value, vipValue, golds, vipGolds;
    Engine::Ref<Engine::Object> goldsPanel; // shown when there is gold

    void SetData(int cash, int vipCash, int gold = 0, int vipGold = 0);
    static void Enlarge(Framework::LinearText& text); // over the height of its parent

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
    std::vector<Engine::Ref<Engine::Image>> vipElements; // grey for who is no VIP

    void Enabled() override;
};

// ---- Experience ----

// Fills up rank by rank, and stops for the congratulations on each new one.
class ResultsXPBar : public Engine::Component {
public:
    Engine::Ref<Framework::ImageFillLinearValue> fill;
    Engine::Ref<Framework::ImageFillText> text;  // the experience gained within the rank
    Engine::Ref<RankUpDialog> rankUp;            // may be none
    Engine::Ref<Engine::Object> next, dailyNext; // one is switched on at the end

    int rank() const { return rank_; } // that the bar stands for now; 0 before its start

    void Started() override { Start(Play()); }

private:
    Engine::Routine Play();
    Engine::Routine FillRank(double fromXp, double toXp);
    Engine::Routine Congratulate(int newRank);

    int rank_ = 0;
};

// ---- Standings ----

// In the label on its object.
class ResultMedalsText : public Engine::Component {
public:
    void Started() override;
};

class ResultSquadPoints : public Engine::Component {
public:
    Engine::Ref<Engine::Label> points, total; // won by the player, and held by his squad

    void Started() override;
};

} // namespace Olvex::Game
