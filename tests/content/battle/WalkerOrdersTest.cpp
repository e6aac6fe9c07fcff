// Tests the orders of a walking figure: where it aims, and how another device repeats them.
#include "game/battle/actors/covers/CoverHost.h"
#include "tests/content/battle/Yard.h"

namespace Walking {
namespace {

using WalkerOrders = Yard;

TEST_F(WalkerOrders, ALobIsAimedHigherTheFartherItsTargetOnTheSameLevel) {
    using enum Framework::Weapons::Weapon::BulletDirectType;
    const Figure figure = MakeFigureIn(*open);
    figure.weapon.aimOffsetFactor = 0.1f;
    figure.weapon.aimOffsetRange = {10, 30};

    // The expected lifts fit the distance, capped at the end of the range, less its start, times
    // the factor: (30 - 10) * 0.1 = 2 at 40, (20 - 10) * 0.1 = 1 at 20, and nothing at 8, which is
    // below the range. The last three rows keep the 40 and change the height, which takes lift
    // away: half is left at 0.25 and at -1.75, none at 3.
    struct Case {
        Vector3 fromMuzzle;
        float lift;
    };
    for (const auto& [fromMuzzle, lift] : {Case{{0, -1, 40}, 2},
                                           {{0, -1, 20}, 1},
                                           {{0, -1, 8}, 0},
                                           {{0, 0.25f, 40}, 1},
                                           {{0, -1.75f, 40}, 1},
                                           {{0, 3, 40}, 0}}) {
        // The condition stays false, so this lasts the full three seconds. The muzzle moves as he
        // takes aim, hence the target is set anew from it before each frame.
        Within(3, [&] {
            figure.input.setTarget(figure.weapon.spawnPosition() + fromMuzzle);
            return false;
        });
        // Within calls its condition once more after its last frame, so the target has just been
        // set again and needs a frame to take effect.
        Play(FrameTime);
        EXPECT_NEAR((figure.input.aimTarget->place().position() - figure.input.target()).y, lift, 0.1f) << fromMuzzle.z;
        EXPECT_EQ(figure.weapon.directBullets, lift > 0 ? DirectToTargetXZ : DirectToTarget);
        EXPECT_EQ(figure.weapon.target, figure.input.target());
    }
}

// One figure after the other, because they would block each other.
TEST_F(WalkerOrders, ATwinFedWithHisMessagesTakesTheSameCoversAndFiresWithHim) {
    uint16_t id = 0;
    for (Cover* cover : {low, high, open}) {
        cover->coverId = ++id;
        CoverHost::Register(*cover);
    }
    constexpr int TicksPerCover = 160;
    const auto follow = [](const Figure& figure, const std::function<void(int tick)>& steer) {
        figure.slot().clipSize = 100;
        figure.slot().setClipAmmo(100);
        Play(FrameTime);
        dynamic_cast<Framework::AI::BehaviorTree&>(*figure.walker.behavior()).updateTimeInterval =
            0; // a commander's tree runs in each frame, too
        std::string story;
        for (int tick = 0, rounds = figure.slot().clipAmmo(); tick < 3 * TicksPerCover; ++tick) {
            steer(tick);
            Play(ActorInput::SendInterval);
            // A digit is added when the clip holds less than a tick ago: 100 to 99 at the cover
            // with id 1 adds "1". An unchanged or fuller clip adds nothing.
            if (std::exchange(rounds, figure.slot().clipAmmo()) <= figure.slot().clipAmmo()) continue;
            story += std::to_string(figure.walker.currentCover()->coverId);
        }
        figure.object.Destroy();
        Play(FrameTime);
        return story;
    };

    std::vector<std::optional<ActorInput::Message>> messages;
    const Figure first = MakeFigure({0, 0, -2});
    // One entry is kept per tick, empty ones too, so that the twin can use the tick as its index.
    const std::string shots = follow(first, [&](int tick) {
        first.input.setChangeCover(CoverHost::GetCover(uint16_t(tick / TicksPerCover + 1)));
        // Of the 160 ticks for a cover, 130 are for getting there, 20 for firing and 10 for
        // falling silent before the next order.
        const bool fires = tick % TicksPerCover >= 130 && tick % TicksPerCover < 150;
        first.input.setIsAim(fires);
        first.input.setIsFiring(fires);
        messages.push_back(first.input.GetMessage());
    });
    // Without a shot from each cover, two empty stories would match as well.
    for (const char cover : {'1', '2', '3'}) EXPECT_NE(shots.find(cover), std::string::npos) << shots;

    const Figure twin = MakeFigure({0, 0, -2});
    EXPECT_EQ(follow(twin,
                     [&](int tick) {
                         if (const auto& message = messages[size_t(tick)]) twin.input.ReadFrom(*message);
                     }),
              shots);
}

} // namespace
} // namespace Walking
