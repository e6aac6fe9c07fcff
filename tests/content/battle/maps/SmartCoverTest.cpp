// Tests which cover smart cover chooses for the player.
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/covers/SmartCover.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/state/BootcampState.h"
#include "tests/content/battle/ai/Duel.h"

using namespace Duelling;
using Olvex::Framework::HitSource;

namespace {

// The player's cover has a neighbour in each direction, 6 m away.
class SmartCovering : public Duel {
protected:
    // The bootcamp is completed before the duel opens, so the tests start from the choices of a
    // fully trained player. One test sets it back to an earlier camp.
    SmartCovering() {
        profile().bootcamp = BootcampState::Completed;
        OpenForHandlers();
        // The sectors run clockwise as seen from above, in steps of 45 degrees from the z axis.
        // Sector 0 lies ahead at z + 6, sector 2 to the right at x + 6, sector 4 behind and sector
        // 6 to the left.
        for (int sector = 0; sector < CoverLink::Sectors; ++sector) {
            Object& object = Object::Make();
            object.place().setPosition(near.start->place().position() +
                                       Engine::Quaternion::Euler(0, 45.0f * sector, 0) * Vector3(0, 0, 6));
            Cover& cover = object.Add<Cover>();
            // The id equals the sector, which is how Swipe turns the chosen cover back into a
            // sector.
            cover.coverId = static_cast<uint16_t>(sector);
            cover.playerCover = true;
            near.start->link()->links.at(static_cast<size_t>(sector)).covered = &cover;
        }
        smart = &Object::Make().Add<SmartCover>();
    }

    Cover& Neighbour(int sector) const { return *near.start->link()->GetLink(sector).covered; }

    // The sector of the cover to which a swipe sends him, or -1. He doesn't actually go there.
    int Swipe(bool right = true) {
        // The request is cleared before the swipe, so that a swipe without a result gives -1 and
        // not the previous choice. It is cleared again afterwards, before a frame can act on it.
        WalkerInput& input = hero->walker().input();
        input.setChangeCover(nullptr);
        right ? smart->ToRight() : smart->ToLeft();
        const Cover* chosen = input.changeCover();
        input.setChangeCover(nullptr);
        return chosen ? chosen->coverId : -1;
    }
    // With 2,000 swipes a share of 0.4 has a standard deviation of about 0.011, so a tolerance of
    // 0.04 leaves room for chance.
    float ShareOf(int sector) {
        return Duel::ShareOf(2'000, [&] { return Swipe() == sector; });
    }

    // The order of his choices if each chosen cover is blocked afterwards, such as "43210".
    std::string Order(bool right) {
        std::string order;
        // Closing each chosen cover forces the next swipe to its second best. The loop ends only
        // when a swipe finds nothing, so it relies on closed covers never being chosen.
        for (int sector; (sector = Swipe(right)) >= 0; Neighbour(sector).playerCover = false) {
            order += std::to_string(sector);
        }
        // The whole ring is opened again, because a test may call this several times.
        for (int sector = 0; sector < CoverLink::Sectors; ++sector) Neighbour(sector).playerCover = true;
        return order;
    }

    // The distance is counted along the z axis, so enemies stand in the direction of sector 0.
    Dummy& AddEnemy(UnitNames kind, float distance = 15) {
        return AddDummy(kind, hero->place().position() + Vector3::Forward * distance, false);
    }

    // The source must be set before the event is raised, since a listener can read it there. The
    // long lifetime keeps the grenade in place while a test plays several seconds.
    GrenadeBullet& LandGrenade(const Vector3& position, HitSource source) {
        Object& object = Object::Make();
        object.place().setPosition(position);
        auto& grenade = object.Add<GrenadeBullet>([](GrenadeBullet& added) { added.lifeTime = 1'000; });
        grenade.source = source;
        GameEvents::RaiseGrenadeGrounded(grenade);
        return grenade;
    }

    Ref<SmartCover> smart;
};

TEST_F(SmartCovering, TheNearerTheNearestRusherTheFurtherBackHeGoes) {
    // The enemies add up, but each new one is nearer than those before and so decides the order.
    // His first choice moves from sector 2 at 12 m to 3 at 7 m and 4 at 4 m.
    AddEnemy(UnitNames::RusherShotgun, 12);
    EXPECT_EQ(Order(true), "23410");
    AddEnemy(UnitNames::RusherShotgun, 7);
    EXPECT_EQ(Order(true), "32410");
    AddEnemy(UnitNames::RusherShotgun, 4);
    EXPECT_EQ(Order(true), "43210");
    // A swipe to the left mirrors the order: sector 3 becomes 5, 2 becomes 6, 1 becomes 7, while 4
    // and 0 stay.
    EXPECT_EQ(Order(false), "45670");
}

TEST_F(SmartCovering, HeGoesForwardOnlyWhenThereIsLittleToFear) {
    EXPECT_NEAR(ShareOf(0), 0.4f, 0.04f);
    profile().bootcamp = BootcampState::Camp3;
    EXPECT_EQ(ShareOf(0), 0);
    profile().bootcamp = BootcampState::Completed;

    // The shares of sectors 2 and 3 add up to 1, so nothing is left for the sectors ahead.
    AddEnemy(UnitNames::DefenderRifleSoldier);
    AddEnemy(UnitNames::ShooterLMGSoldier);
    EXPECT_NEAR(ShareOf(2), 0.65f, 0.04f);
    EXPECT_NEAR(ShareOf(3), 0.35f, 0.04f);

    // Defenders now outnumber the shooter by two to one, and sectors 0 and 1 return with 0.15
    // each.
    AddEnemy(UnitNames::DefenderRifleSoldier);
    EXPECT_NEAR(ShareOf(0), 0.15f, 0.04f);
    EXPECT_NEAR(ShareOf(1), 0.15f, 0.04f);
}

TEST_F(SmartCovering, HeSkipsWhatIsTakenAndForFiveSecondsWhatLiesNearAGrenadeOfTheEnemy) {
    AddEnemy(UnitNames::RusherShotgun, 4);
    // Going straight back from neighbour 4 keeps the grenades more than 7 m from neighbours 3 and
    // 5, so they can rule out only sector 4.
    const auto behind = [&](float metres) { return Neighbour(4).place().position() + Vector3::Back * metres; };
    // Neither grenade counts: the first is close but from his own side, the second is from the
    // enemy but beyond the limit, which lies between 3.9 and 4.1 m.
    LandGrenade(behind(1), HitSource::PlayerFriend);
    LandGrenade(behind(4.1f), HitSource::Enemy);
    EXPECT_EQ(Swipe(), 4);

    LandGrenade(behind(3.9f), HitSource::EnemyFriend);
    Play(4.9f);
    EXPECT_EQ(Swipe(), 3);
    Neighbour(3).actor = opponent.get();
    EXPECT_EQ(Swipe(), 2);
    // This makes 5.1 s since the grenade landed. Sector 4 is open again, while 3 is still taken.
    Play(0.2f);
    EXPECT_EQ(Swipe(), 4);
}

} // namespace
