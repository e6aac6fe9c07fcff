// The feats of both sides in the last battle.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/battle/flow/results/AccoladParameter.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class ImageFillLinearValue;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

class AccoladIcon;
class AccoladsState;
class SoldierIconLoader;

// The SequenceActive on its object brings in the portraits, the sum, and then each accolade.
class AccoladsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> characterInfo; // holds the portraits
    Engine::Ref<SoldierIconLoader> playerIcon, enemyIcon;
    Engine::Ref<Engine::Object> items;  // their parent
    Engine::Ref<Engine::Object> prefab; // with an AccoladResultItem

    void Started() override;

private:
    Engine::Object& MakeItem(AccoladParameter accolade) const;
};

class AccoladResultItem : public Engine::Component {
public:
    AccoladParameter parameter{};
    Engine::Ref<AccoladIcon> icon;
    Engine::Ref<Engine::Label> title;

    Engine::Ref<Framework::LinearText> playerXValue, opponentXValue; // how often
    Engine::Ref<Framework::LinearText> playerValue, opponentValue;   // the points for that
    Engine::Ref<Framework::ImageFillLinearValue> whiteBar, blueBar;  // the player's share of them; the white one leads
    Engine::Ref<Engine::Object> playerBest, opponentBest;

    void Enabled() override;

private:
    Engine::Routine Play();
    void Reset() const;
    int CountOf(const AccoladsState& side) const;
    int PointsOf(const AccoladsState& side) const;

    bool isComplete_ = false; // else it begins anew: the player may leave the tab while it counts
};

} // namespace Olvex::Game
