/*
 * Sets up a row of fuel barrels that can set each other off, with two figure targets and a sign
 * nearby. A single template is built on first use and pooled. Each place then spawns its own
 * barrel from it, watches until that barrel no longer stands, and replaces it after a pause.
 */
#include "content/showroom/range/Barrels.h"

#include "content/arsenal/Blasts.h"
#include "content/arsenal/Layers.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Targets.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Physics.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/ExplosiveObject.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Content::Arsenal;

namespace Olvex::Content::Range {

namespace {

// Each barrel stands within reach of its neighbour's blast.
constexpr Vector3 Places[] = {{6.4f, 0, 12}, {7.5f, 0, 12.5f}, {7, 0, 13.7f},   {8.2f, 0, 14.7f},
                              {7.7f, 0, 16}, {8.7f, 0, 17},    {8.2f, 0, 18.3f}};

void BuildBarrel() {
    Object& barrel = Object::Make("Barrel");
    MakePoolable(barrel);
    BattleProps::Add(barrel, BattleProp::FuelBarrel);
    // The short delay before it dies makes a row go off one after another instead of in a single
    // frame.
    Target::Add(barrel, BattleProps::BoundsOf(BattleProp::FuelBarrel), 80, Stock::HitMetal).health().dieDelay = 0.12f;
    barrel.Add<HealthRegenerator>();
    AddBlastParams(barrel, 140);
    AddDebris(barrel);

    auto& explosive = barrel.Add<Dynamics::ExplosiveObject>();
    explosive.expPrefab = &TemplateOf(Stock::LargeBlast);
    explosive.firePrefab = &TemplateOf(Stock::Fire);
    explosive.firePositions = {&barrel.MakeChild("Lid")};
    explosive.firePositions.front()->place().setLocalPosition({0, 0.9f, 0});
    // A rifle bullet of 20 takes the 80 health down to this threshold. At 20 a second the fire
    // then needs about 3 seconds for the remaining 60.
    explosive.fireHealthThreshold = 60;
    explosive.fireDamageSpeed = 20;
}

Object& BarrelTemplate() {
    static Ref<Object> made;
    // The pool and the places must use the same template object, so it is made once and kept.
    if (!made) made = &Templates::Make(BuildBarrel);
    return *made;
}

// Keeps a barrel at its place: some seconds after one has exploded, it spawns the next.
class BarrelPlace : public Component {
public:
    void FrameStep() override {
        if (barrel_ && !barrel_->isStanding()) {
            // Let go of it at once: barrels are pooled, so the same object may soon stand at
            // another place.
            barrel_ = nullptr;
            emptyWatch_.Begin(7);
        }
        // After the 7 seconds the place also waits until no player is within 0.8 m, or the barrel
        // would appear inside him.
        if (barrel_ || !emptyWatch_.isOver() || IsTaken()) return;
        barrel_ = &CacheManager::Spawn(&BarrelTemplate(), place().position(), {})->Need<Target>();
    }

private:
    bool IsTaken() const {
        return !Physics::FindInSphere(place().position(), 0.8f, LayerMask::Of(Layer::Player)).empty();
    }

    Ref<Target> barrel_;
    TimeWatch emptyWatch_;
};

} // namespace

void MakeBarrels(CacheGroup& pools) {
    // One barrel for each place, as a place never holds more than one.
    pools.Add(BarrelTemplate(), static_cast<int>(std::size(Places)));
    for (const Vector3& at : Places) Object::Make("Barrel place").Add<BarrelPlace>().place().setPosition(at);
    MakeFigureTarget({8.9f, 0, 13.3f});
    MakeFigureTarget({6.5f, 0, 16.6f});
    MakeSign({"FUEL", "One bullet lights a barrel", {10.4f, 0, 18.6f}, 20, 3.4f, 1.6f});
}

} // namespace Olvex::Content::Range
