// Finds a computer-led commander's next target: what suits his strategy, or a score box.
#pragma once

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class Actor;
class OpponentStrategy;
class SmartCommander;
class UnitActor;
enum class UnitCategory : int32_t;

class OpponentTargets {
public:
    explicit OpponentTargets(SmartCommander& commander) : commander_(&commander) {}

    Actor* Find(OpponentStrategy& strategy); // none: the other side's commander

    void AnnounceBox(bool player);
    bool isShootingBox() const;

private:
    Actor* FindScoreBox(const OpponentStrategy& strategy);
    Actor* FindFor(OpponentStrategy& strategy) const;
    Actor* FindLastShooter() const;
    Actor* FindOffender(OpponentStrategy& strategy) const;
    UnitActor* PickTarget(UnitCategory wanted, UnitCategory otherwise) const;

    Engine::Ref<SmartCommander> commander_;
    Framework::TimeWatch scoreBoxWatch_; // once it is over, he looks for a box
};

} // namespace Olvex::Game
