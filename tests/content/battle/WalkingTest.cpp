// Tests how figures walk: covers, turns, vaults over walls, and pauses.
#include "content/battle/Audio.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/CharacterBody.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/walking/LeanOffset.h"
#include "game/battle/actors/walking/WalkerHabits.h"
#include "tests/content/battle/Yard.h"

namespace Walking {
namespace {

using OnFoot = Yard;

TEST_F(OnFoot, ANewFigureIsInNoCoverUntilItIsSentToOne) {
    const Figure figure = MakeFigure({3, 0, -8});
    Play(1);
    EXPECT_EQ(figure.task(), "Idle");
    EXPECT_FALSE(figure.body().isStable());

    figure.input.setChangeCover(low);
    // The run must begin within half a second of the order, and the claim on the cover is checked
    // before he arrives.
    ASSERT_TRUE(Within(0.5f, [&] { return figure.body().isRun; }));
    EXPECT_EQ(low->actor, &figure.walker) << "it is his while he is on the way";
    ASSERT_TRUE(Within(3, [&] { return figure.body().isInCover; }));
    // Arrival counts from further off than the final place: he may still be 0.6 away when he is in
    // cover, and has to close up to 0.2 in the second after it.
    EXPECT_LT(figure.distanceTo(*low), 0.6f);
    Play(1);
    EXPECT_EQ(figure.task(), "HideInCover");
    EXPECT_TRUE(figure.Shows("Duck"));
    EXPECT_LT(figure.distanceTo(*low), 0.2f);
    // The wall in front of this cover is 1.1 high, so his head is hidden behind it.
    EXPECT_LT(figure[Bone::HeadPoint].position().y, 1.1f);
}

TEST_F(OnFoot, TheBodyFacesTheWayWhileTheFigureFacesTheEnemy) {
    const Figure figure = MakeFigureIn(*low);
    figure.input.setChangeCover(high);
    // The covers are 6 apart along the x axis, so at -2 he has a third of the way behind him and
    // is in full run.
    ASSERT_TRUE(Within(2, [&] { return figure.position().x < -2; }));
    // The root bone turns to the left with the run while the object itself keeps looking along the
    // z axis. Aiming relies on the object, the legs on the bone.
    EXPECT_LT(Vector3::Angle(figure[Bone::Root].forward(), Vector3::Left), 10);
    EXPECT_LT(Vector3::Angle(figure.object.place().forward(), Vector3::Forward), 1);
    EXPECT_FALSE(low->actor);
    EXPECT_EQ(figure.walker.previousCover(), low);

    Play(2.5f);
    EXPECT_TRUE(figure.Shows("Stand"));
    EXPECT_LT(Vector3::Angle(figure[Bone::Root].forward(), Vector3::Forward), 1);
}

TEST_F(OnFoot, WhoWalksKeepsHisAimAndHisFeetDoNotSlideWhicheverWayHeGoes) {
    const Vector3 start{-6, 0, -10};
    for (const float side : {0.0f, 60.0f, 90.0f, 180.0f}) {
        SCOPED_TRACE(side);
        const Figure figure = MakeFigure(start);
        Play(0.1f);
        figure.input.setRunMode(false);
        figure.walker.animatorManager().startMode->setValue(false);
        figure.walker.SetSpeed(2);
        // The way to the cover is about 13.4 long. Its ninefold, turned by the side, puts the
        // target some 120 away, so the direction of aim hardly changes while he walks.
        figure.input.setTarget(start + Quaternion::Euler(0, side, 0) * (open->place().position() - start) * 9);
        figure.input.setChangeCover(open);
        // Two seconds at speed 2 bring him into an even walk. With the measured second he covers
        // about 6 of the 13.4, so he doesn't reach the cover before the end.
        Play(2);

        float way = 0, slid = 0;
        for (int frame = 0; frame < 60; ++frame) {
            const Vector3 before[] = {figure.position(), figure[Bone::LeftFoot].position(),
                                      figure[Bone::RightFoot].position()};
            Play(FrameTime);
            way += Vector3::Distance(before[0], figure.position());
            // The foot that moved less in a frame is taken for the one on the ground, and its
            // movement is the slide. Over a way of 2 the sum must stay below 0.7.
            slid += std::min(Vector3::Distance(before[1], figure[Bone::LeftFoot].position()),
                             Vector3::Distance(before[2], figure[Bone::RightFoot].position()));
        }
        EXPECT_NEAR(way, 2, 0.1f);
        EXPECT_LT(slid, 0.35f * way);
        const Vector3 aim = figure.input.target() - figure.weapon.place().position();
        EXPECT_LT(Vector3::Angle(figure.weapon.place().forward(), aim), 3);
        // He has to be gone before the next one starts from the same place.
        figure.object.Destroy();
        Play(0.1f);
    }
}

TEST_F(OnFoot, AnotherOrderTurnsHimRoundOnTheWay) {
    const Figure figure = MakeFigureIn(*low);
    figure.input.setChangeCover(high);
    ASSERT_TRUE(Within(2, [&] { return figure.position().x < -2; }));
    figure.input.setChangeCover(open);
    // This waits the whole 1.5 seconds to show that he doesn't go on to the first cover before he
    // turns. That cover must also be given up, or nobody else could take it.
    EXPECT_FALSE(Within(1.5f, [&] { return figure.distanceTo(*high) < 2; }));
    EXPECT_FALSE(high->actor);
    EXPECT_TRUE(Within(3, [&] { return figure.body().isInCover && figure.distanceTo(*open) < 0.3f; }));
}

TEST_F(OnFoot, AUnitStandsAsideAwayFromItsLean) {
    const Figure figure = MakeFigure({});
    figure.walker.coverOffsetFactor = 0.5f;
    low->offset = 0.8f;
    // The cover is cleared first, so that each call is a change of cover although it is the same
    // one each time. The destination then shows the new direction: 0.5 * 0.8 = 0.4, to the
    // negative side for Left and to the positive one for Right.
    const auto sideways = [&](CoverDirection direction) {
        low->direction = direction;
        figure.walker.setCurrentCover(nullptr);
        figure.walker.setCurrentCover(low);
        return figure.walker.destination().x;
    };
    EXPECT_NEAR(sideways(CoverDirection::Left), -0.4f, 1e-4);
    EXPECT_NEAR(sideways(CoverDirection::Right), 0.4f, 1e-4);
    EXPECT_NEAR(sideways(CoverDirection::Center), 0, 1e-4);
    figure.walker.DisableCoverOffset();
    EXPECT_NEAR(sideways(CoverDirection::Left), 0, 1e-4);
}

TEST_F(OnFoot, HeVaultsAWallInBothDirectionsAndIsHeard) {
    Content::AddFootSteps(ground);
    const Figure figure =
        MakeFigureIn(*behindLong, [](const auto& parts) { Content::AddBodySounds(parts.health.object(), 1, false); });
    // He starts behind the wall, so the order matters: the first round takes him over it and the
    // second brings him back.
    for (Cover* cover : {beyondLong, behindLong}) {
        figure.input.setChangeCover(cover);
        ASSERT_TRUE(Within(3, [&] { return figure.body().isVault; }));
        EXPECT_FALSE(figure.object.Need<CharacterBody>().detectsCollisions());
        // The middle of the wall is at 0.9 on the z axis and its top at 1.1, so both feet must be
        // above the top there. Collisions are off meanwhile, or the wall would hold him up.
        ASSERT_TRUE(Within(1, [&] { return std::abs(figure.position().z - 0.9f) < 0.05f; }));
        for (const Bone foot : {Bone::LeftFoot, Bone::RightFoot}) EXPECT_GT(figure[foot].position().y, 1.1f);

        ASSERT_TRUE(Within(4, [&] { return figure.body().isInCover && figure.distanceTo(*cover) < 0.3f; }));
        EXPECT_FALSE(figure.walker.isVaulting());
        EXPECT_TRUE(figure.object.Need<CharacterBody>().detectsCollisions());
    }
    // Two vaults were made, so each of the two sounds must have been played exactly twice,
    // whichever variant of the clip was chosen.
    for (const char* sound : {"Step/Jump", "Step/Land"}) {
        const auto isIt = [&](const OneShot& heard) { return heard.clip->name.starts_with(sound); };
        EXPECT_EQ(std::ranges::count_if(Sound::oneShots(), isIt), 2) << sound;
    }
}

TEST_F(OnFoot, AVaultEndsAlsoWhenItIsCutShortOrTheWeaponChanges) {
    const Figure figure = MakeFigureIn(*behindLong);
    figure.input.setChangeCover(beyondLong);
    ASSERT_TRUE(Within(3, [&] { return figure.position().z > 0.5f; }));
    // The new controller replaces the states in the middle of the vault, so its end can't depend
    // on the old vault state running out. He still has to arrive.
    figure.animator.setController(Content::WalkerStatesOf(Stance::Pistol));
    ASSERT_TRUE(Within(4, [&] { return figure.body().isInCover && figure.distanceTo(*beyondLong) < 0.3f; }));

    figure.input.setChangeCover(behindLong);
    ASSERT_TRUE(Within(3, [&] { return figure.body().isVault; }));
    // Here the vault state is left early by a fade to the run. Two frames later the vault must be
    // over, and he must still find his way to the cover.
    figure.animator.CrossFade("Run");
    Play(2 * FrameTime);
    EXPECT_FALSE(figure.walker.isVaulting());
    EXPECT_TRUE(Within(6, [&] { return figure.body().isInCover && figure.distanceTo(*behindLong) < 0.3f; }));
}

TEST_F(OnFoot, CalledBackOverAWallHeNeitherRunsOnTheSpotNorSlidesDucked) {
    const Figure figure = MakeFigureIn(*behindLong);
    figure.input.setChangeCover(beyondLong);
    // He is past the middle of the wall at 0.9 when he is called back, so he has to land on the
    // far side and vault again.
    ASSERT_TRUE(Within(3, [&] { return figure.position().z > 1; }));
    figure.input.setChangeCover(behindLong);
    Vector3 last = figure.position();
    int idleFrames = 0, slidingFrames = 0;
    ASSERT_TRUE(Within(4, [&] {
        // The condition runs once a frame, so the way since the last call divided by the frame
        // time is his speed. The first call measures 0, as no frame has passed since the position
        // was stored.
        const float speed = Vector3::Distance(std::exchange(last, figure.position()), figure.position()) / FrameTime;
        idleFrames += figure.Shows("Run") && speed < 0.1f;
        slidingFrames += figure.Shows("Duck") && speed > 1.5f;
        return figure.body().isInCover && figure.distanceTo(*behindLong) < 0.3f;
    }));
    // Half a second of running on the spot is allowed in all, for turning and for the start of the
    // vault, but just a few frames of sliding while ducked.
    EXPECT_LT(idleFrames, 30);
    EXPECT_LT(slidingFrames, 5);
}

TEST_F(OnFoot, PausedOverAWallHeStaysWhereHeLands) {
    const Figure figure = MakeFigureIn(*behindLong);
    figure.input.setChangeCover(beyondLong);
    ASSERT_TRUE(Within(3, [&] { return figure.body().isVault; }));
    figure.input.setIsPaused(true);
    // A pause doesn't stop a vault halfway. He finishes it, stands still where he came down, and
    // takes up the same order when the pause ends.
    ASSERT_TRUE(Within(3, [&] { return !figure.walker.isVaulting(); }));
    const Vector3 landing = figure.position();
    Play(1);
    EXPECT_LT(Vector3::Distance(figure.position(), landing), 0.1f);
    figure.input.setIsPaused(false);
    EXPECT_TRUE(Within(4, [&] { return figure.body().isInCover && figure.distanceTo(*beyondLong) < 0.3f; }));
}

TEST_F(OnFoot, APauseHoldsHimAndHeGoesOnAfterIt) {
    const Figure figure = MakeFigureIn(*low);
    figure.input.setChangeCover(high);
    ASSERT_TRUE(Within(2, [&] { return figure.position().x < -1; }));
    figure.input.setIsPaused(true);
    Play(3);
    // At -1 he had less than 5 left to go. In three seconds he would have arrived, so more than 3
    // left means that he really stopped, with some room for slowing down.
    EXPECT_GT(figure.distanceTo(*high), 3);
    EXPECT_FALSE(figure.body().isRun);

    figure.input.setIsPaused(false);
    EXPECT_TRUE(Within(3, [&] { return figure.body().isInCover && figure.distanceTo(*high) < 0.3f; }));

    Play(1);
    // The end of a pause takes up an unfinished order. Here there is none, and a request for the
    // cover he is in would send him off again for nothing.
    figure.input.setIsPaused(true);
    figure.input.setIsPaused(false);
    EXPECT_FALSE(figure.walker.changeCoverRequest()) << "he is there already";
}

TEST_F(OnFoot, APauseThatEndsWithinAFrameDoesNotStopHim) {
    const Figure figure = MakeFigureIn(*low);
    figure.input.setChangeCover(high);
    ASSERT_TRUE(Within(2, [&] { return figure.position().x < -1; }));
    // No frame is played between the two calls, so the pause has come and gone before he is
    // updated. The order must survive that.
    figure.input.setIsPaused(true);
    figure.input.setIsPaused(false);
    EXPECT_TRUE(Within(3, [&] { return figure.body().isInCover && figure.distanceTo(*high) < 0.3f; }));
}

TEST_F(OnFoot, WhoWasPushedAwayRunsBackAndHidesAgain) {
    const Figure figure = MakeFigureIn(*low);
    // No order is given after the push. His task remains HideInCover, and it is this task that
    // notices the distance and makes him run back.
    figure.object.place().setPosition({0, 0, -6});
    EXPECT_TRUE(Within(1, [&] { return figure.body().isRun; }));
    EXPECT_EQ(figure.task(), "HideInCover");
    EXPECT_TRUE(Within(3, [&] { return figure.Shows("Duck") && figure.distanceTo(*low) < 0.3f; }));
}

TEST_F(OnFoot, TheSecondAtACoverMakesDoWithBeingNearIt) {
    const Figure first = MakeFigureIn(*low);
    const Figure second = MakeFigure({-5, 0, -0.2f});
    second.input.setChangeCover(low);
    // Both conditions are needed: he counts as in cover and has also stopped trying to get there,
    // although the first one keeps him more than 0.5 away.
    ASSERT_TRUE(Within(6, [&] { return second.body().isInCover && !second.walker.isGoingToCover(); }));
    EXPECT_GT(second.distanceTo(*low), 0.5f);

    // It isn't free before both have left.
    second.input.setChangeCover(open);
    Play(1);
    EXPECT_EQ(low->actor, &first.walker);
    // He comes back while the first is still there. When the first leaves, the cover must pass to
    // him rather than become free with somebody beside it.
    second.input.setChangeCover(low);
    Play(1);
    first.input.setChangeCover(open);
    Play(1);
    EXPECT_EQ(low->actor, &second.walker);
}

TEST_F(OnFoot, WhoIsPushedALittleFromHisOccupiedCoverArrivesAllTheSame) {
    const Vector3 cover = low->place().position();
    // This figure gets no order and so doesn't claim the cover. He just stands almost on its spot
    // and keeps the commander from reaching it.
    MakeFigure(cover + Vector3{-0.22f, 0, -0.1f});
    const Figure commander = MakeFigure({-5, 0, -0.2f});
    commander.walker.setRecoverIfStuck(false);
    commander.input.setChangeCover(low);
    ASSERT_TRUE(Within(3, [&] { return commander.distanceTo(*low) < 1.42f; }));
    Play(0.5f);
    // The push goes straight away from the cover, so 0.12 is added to his distance: 1.4 would
    // become 1.52. The assertion below makes sure that this leaves the stop distance, as otherwise
    // nothing would be tested.
    commander.object.place().setPosition(commander.position() + (commander.position() - cover).normalized() * 0.12f);
    Play(0.1f);
    ASSERT_GT(commander.distanceTo(*low), commander.walker.slipCoverStopDistance);
    EXPECT_TRUE(Within(5, [&] { return commander.body().isInCover && !commander.walker.isGoingToCover(); }));
}

TEST_F(OnFoot, OfTwoWhoChooseOneCoverAtOnceOneRunsToItsNeighbour) {
    Cover& beside = AddCover({2.5f, 0, -4}, CoverDirection::Center, Posture::Standing);
    // The neighbour is found through the links of the cover. Without this entry the one who comes
    // too late would have nowhere to go.
    open->link()->links[6].visible = &beside;
    open->playerCover = beside.playerCover = true;
    const Figure figures[] = {MakeFigure({6, 0, -10}), MakeFigure({3, 0, -10})};
    // Both orders are given before the next frame, so neither finds the cover taken when he is
    // sent.
    for (const Figure& figure : figures) figure.input.setChangeCover(open);
    Play(4);
    EXPECT_NE(figures[0].walker.currentCover(), figures[1].walker.currentCover());
    for (const Figure& figure : figures) {
        EXPECT_TRUE(figure.body().isInCover);
        EXPECT_LT(figure.distanceTo(*figure.walker.currentCover()), 0.5f);
    }

    // A commander isn't sent to covers for units.
    beside.playerCover = false;
    // The neighbour is freed, so that its missing playerCover flag is the one thing that keeps the
    // commander away from it.
    beside.actor = nullptr;
    const Figure commander = MakeFigure({-3, 0, -10});
    commander.input.setChangeCover(open);
    Play(0.5f);
    EXPECT_EQ(commander.walker.currentCover(), open);
}

TEST_F(OnFoot, OnlyTheHostSendsWhoIsStuckToANeighbour) {
    open->link()->links[1].visible = beyondLong;
    for (const bool host : {false, true}) {
        BattleManager::playerId = host ? 1 : 2;
        const Figure figure = MakeFigure({0, 0, -10});
        // At this speed he gets at most 0.25 far in 2.5 seconds, out of 6, which makes him count
        // as stuck.
        figure.walker.SetSpeed(0.1f);
        figure.input.setChangeCover(open);
        Play(2.5f);
        // As player 1, the host, he is sent on to the linked cover. As player 2 he keeps the one
        // he was ordered to.
        EXPECT_EQ(figure.walker.currentCover(), host ? beyondLong : open);
        figure.object.Destroy();
    }
}

TEST_F(OnFoot, AFadeIsBusyIfEitherStateIsAndReadyOnlyIfBothAre) {
    const Figure figure = MakeFigure({});
    // With the animator off no state reports by itself, so the four reports below are all there is
    // to combine.
    figure.animator.setEnabled(false);
    Play(0.1f);
    figure.walker.ReportBodyState({.isAim = true, .isInCover = true, .posture = Posture::Standing});
    figure.walker.ReportBodyState({.isRun = true, .isAim = true});
    figure.walker.ReportBodyState({.isAim = true, .isInCover = true, .posture = Posture::Crouched});
    figure.walker.ReportBodyState({.isVault = true}); // one vault more than was ordered
    Play(0.1f);
    const BodyState& body = figure.body();
    // One report with isRun is enough to set it. isInCover is missing in some reports and so is
    // false, the vault doesn't count because none was ordered, and Crouched replaces the earlier
    // Standing.
    EXPECT_TRUE(body.isRun && body.isAim);
    EXPECT_FALSE(body.isInCover || body.isVault);
    EXPECT_EQ(body.posture, Posture::Crouched);
}

TEST_F(OnFoot, HeFallsFreesHisCoverAndWalksAgainInHisNextLife) {
    const Figure figure = MakeFigureIn(*behindLong);
    figure.input.setChangeCover(beyondLong);
    ASSERT_TRUE(Within(3, [&] { return figure.body().isVault; }));
    // He dies in the middle of a vault, when his collisions are off and the cover ahead is already
    // his. Both must be put right: the cover at once, the collisions by his next life.
    figure.walker.health()->Kill();
    Play(1.2f);
    EXPECT_TRUE(figure.Shows("Dead"));
    EXPECT_LT(figure[Bone::HeadPoint].position().y, 0.5f);
    EXPECT_FALSE(beyondLong->actor);
    EXPECT_FALSE(figure.walker.inventory()->equippedWeapon());

    // The same object is switched off, moved and switched on again for the next life. Nothing of
    // the old one may remain, so his behavior must be gone in between and he starts without an
    // order.
    figure.object.setActive(false);
    figure.walker.events()->RaiseCached(nullptr, {});
    EXPECT_FALSE(figure.walker.behavior());
    figure.object.place().setPosition({0, 0, -5});
    figure.object.setActive(true);
    Play(0.5f);
    EXPECT_EQ(figure.task(), "Idle");
    EXPECT_TRUE(figure.object.Need<CharacterBody>().detectsCollisions());
    figure.input.setChangeCover(low);
    EXPECT_TRUE(Within(3, [&] { return figure.Shows("Duck") && figure.distanceTo(*low) < 0.3f; }));
}

TEST_F(OnFoot, InTheOpenHeKneelsByTurnsButNotBehindAWall) {
    const auto kneeling = [](const Content::WalkerParts& parts) {
        // With both ends of the interval at 3 the change comes at a known time: he kneels after
        // the 2 seconds of MakeFigureIn and stands again 2 seconds later.
        parts.skeleton.figure().Add<WalkerPosture>().interval = {3, 3};
    };
    const Figure figure = MakeFigureIn(*open, kneeling);
    EXPECT_TRUE(figure.Shows("Duck"));
    Play(2);
    EXPECT_TRUE(figure.Shows("Stand"));
    figure.input.setChangeCover(high);
    // Eight seconds are more than two intervals, so he would have knelt in this time if the wall
    // didn't forbid it.
    EXPECT_FALSE(Within(8, [&] { return figure.input.forcePosture() == Posture::Crouched; }));

    BattleManager::playerId = 2;
    EXPECT_EQ(MakeFigureIn(*beyondLong, kneeling).input.forcePosture(), Posture::Unknown) << "on a guest";
}

TEST_F(OnFoot, HisAccelerationGrowsWhileHeRuns) {
    // The start is 15 away from the cover, which leaves him room to run while the acceleration
    // rises from 4 to 12.
    const Figure figure = MakeFigure(
        {0, 0, -15}, [](const Content::WalkerParts& parts) { parts.skeleton.figure().Add<WalkerAcceleration>(); });
    const auto& agent = figure.object.Need<NavigationAgent>();
    Play(0.5f);
    EXPECT_EQ(agent.acceleration, 4);
    figure.input.setChangeCover(low);
    Play(2);
    EXPECT_NEAR(agent.acceleration, 12, 0.2f);
}

TEST_F(OnFoot, WithoutAnAgentGravityBringsHimDown) {
    Content::Layer::LetMeet(Game::Layer::Player, Game::Layers::Ground);
    const Figure figure = MakeFigure({0, 2, -10}, [](const Content::WalkerParts& parts) {
        // Switching the agent off isn't enough, because the locomotion would enable it again by
        // itself.
        parts.locomotion.autoEnableAgent = false;
        parts.skeleton.figure().Need<NavigationAgent>().setEnabled(false);
        parts.skeleton.figure().Add<WalkerGravity>();
    });
    // A free fall from a height of 2 takes about 0.64 seconds, so he has landed by then, and must
    // not have drifted or sunk into the ground.
    Play(1.5f);
    EXPECT_LT(Vector3::Distance(figure.position(), {0, 0, -10}), 0.1f);
}

TEST_F(OnFoot, ALeanMovesHimOutAndBack) {
    const Figure figure = MakeFigureIn(*high, [](const Content::WalkerParts& parts) {
        parts.skeleton.figure().Add<LeanOffset>().leans = {{LeanType::Hi_Right, 0.5f, -1}};
    });
    auto& lean = figure.object.Need<LeanOffset>();
    // The agent would otherwise hold him at his place on the navigation surface and work against
    // the shift.
    figure.object.Need<NavigationAgent>().setEnabled(false);
    // Neither an exit without an enter nor a lean that isn't in the list may move him.
    lean.Exit();
    lean.Enter(LeanType::Lo_Left);
    Play(0.6f);
    EXPECT_NEAR(figure.position().x, -6, 0.01f);

    lean.Enter(LeanType::Hi_Right);
    Play(0.25f);
    // The listed shift of 0.5 takes him from -6 to -5.5, and leaving the lean takes him back.
    EXPECT_NEAR(figure.position().x, -5.5f, 0.05f);
    lean.Exit();
    Play(0.5f);
    EXPECT_NEAR(figure.position().x, -6, 0.01f);
}

} // namespace
} // namespace Walking
