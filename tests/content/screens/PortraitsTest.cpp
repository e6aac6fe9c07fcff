// Tests the portraits of players and soldiers.
#include "content/menus/common/Standing.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/OffScreen.h"
#include "game/database/army/SoldierEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "tests/content/screens/WithHosts.h"

using namespace Engine;
using namespace Olvex::Game;
using Rehearsal::Frame, Rehearsal::Frames;

namespace {

class Portraits : public WithHosts {
protected:
    // Each call makes a separate record with no portrait yet, wearing the first soldier, so tests
    // can change one without touching another or the player's own.
    static std::shared_ptr<UserData> Stranger() {
        const auto record = UserData::CreateUserData();
        record->selectedCharacter = Soldiers::instance()->GetFirst()->localId;
        return record;
    }
    // The loader is already loading when this returns, so the pose has to be set before SetData.
    SoldierIconLoader& Show(const std::shared_ptr<UserData>& record, IconPose pose = IconPose::Default) {
        auto& loader = Make<SoldierIconLoader, Image>();
        loader.pose = pose;
        loader.SetData(record);
        return loader;
    }
    static void Wait() { Frames(20, 0.01); }
    // Counts the figures standing in the world to be photographed. Zero after Wait shows that they
    // were cleared away.
    static size_t Figures() { return World::Current().FindAll<MenuIdleAnimatorManager>().size(); }
};

TEST_F(Portraits, AreMadeOnceAndSharedByAllWhoShowThePlayer) {
    const auto record = Stranger();
    // Both loaders ask before any frame has run, so the second one comes while the portrait is
    // still pending.
    SoldierIconLoader &first = Show(record), &second = Show(record);
    EXPECT_TRUE(first.isLoading() && first.object().Child("Spinner")->active());
    EXPECT_FALSE(first.icon()->enabled());
    Wait();
    ASSERT_TRUE(record->GetIcon(0));
    // The third loader is made only now, after the wait, and is checked without another frame: a
    // record that already has its portrait must show it at once.
    for (SoldierIconLoader* each : {&first, &second, &Show(record)}) {
        EXPECT_TRUE(each->icon()->enabled() && !each->isLoading());
        EXPECT_EQ(each->icon()->sprite(), record->GetIcon(0));
    }
    EXPECT_EQ(Figures(), 0u);
}

TEST_F(Portraits, StayWithWhoWasPhotographedWhenTheRowIsUsedAgain) {
    const auto before = Stranger(), after = Stranger();
    SoldierIconLoader& loader = Show(before);
    // One frame brings the figure into the world but does not finish the portrait, so the loader
    // gets its new record in the middle of the work. The picture under way must still end up with
    // the old record.
    Frame();
    ASSERT_EQ(Figures(), 1u);
    loader.SetData(after);
    Wait();
    ASSERT_TRUE(before->GetIcon(0) && after->GetIcon(0));
    EXPECT_EQ(loader.icon()->sprite(), after->GetIcon(0));
}

TEST_F(Portraits, LoadingEndsWithoutASoldierAndWithTheLoader) {
    const auto broken = Stranger(), left = Stranger();
    broken->selectedCharacter = 222;
    SoldierIconLoader &leaving = Show(left), &loader = Show(broken);
    Frame();
    Log::Forget();
    // Destroyed while its portrait is pending. The reference is dead from here on, so the checks
    // below look at the record and at the number of figures instead.
    leaving.object().Destroy();
    Wait();
    EXPECT_TRUE(Rehearsal::LoggedOnce("invalid selected character id: 222"));
    EXPECT_FALSE(loader.isLoading() || left->GetIcon(0));
    EXPECT_EQ(Figures(), 0u);
}

TEST_F(Portraits, AFigureThatThrowsEndsTheSpinnerAndIsNotAskedForAgain) {
    // Throws at the first pose only. The count must still be 1 after twenty frames, which rules
    // out a retry in each frame, while a new SetData has to try again and succeed.
    struct Clumsy : SoldierIconLoader {
        int tries = 0;
        void SetPose() override {
            if (++tries == 1) throw InvalidOperation("he has tripped");
        }
    };
    expectsExceptions = true;
    auto& loader = Make<Clumsy, Image>();
    loader.SetData(Stranger());
    Wait();
    EXPECT_FALSE(loader.isLoading() || loader.object().Child("Spinner")->active() || loader.icon()->enabled());
    EXPECT_EQ(loader.tries, 1);
    EXPECT_EQ(Figures(), 0u);
    loader.SetData(Stranger());
    Wait();
    EXPECT_TRUE(loader.icon()->enabled());
}

TEST_F(Portraits, ThePlayersOwnIsTakenAnewWhenHeHasChanged) {
    Olvex::Content::Menus::AddOwnPortrait(*canvas, {});
    // The reference is kept across both rounds, so the portrait must be replaced in this same
    // image and not in a new one.
    const Image& shown = *canvas->FindBelow<SoldierIconLoader>()->icon();
    // SetData is not called here, so the loader has to notice by itself that the icons are gone.
    // The second round starts with a portrait on show, which must give way to the new one.
    for (int dress = 0; dress < 2; ++dress) {
        player().DestroyIcons();
        Wait();
        EXPECT_TRUE(shown.enabled() && shown.sprite() && shown.sprite() == player().GetIcon(0)) << dress;
    }
}

TEST_F(Portraits, ShowTheSoldierAsHeIsDressedOnNothing) {
    // Must outlive the wait and the reading of pixels, since the portraits are painted and read
    // back through it.
    const OffScreen device;
    const auto bare = Stranger(), dyed = Stranger(), dressed = Stranger();
    dyed->hairColor = 3;
    dressed->selectedHelmet = 1;
    dressed->selectedGlasses = 1;
    for (const auto& record : {bare, dyed, dressed}) Show(record);
    // The same record in another pose is kept apart: the default pose is found at icon 0 and this
    // one at icon 1.
    Show(bare, IconPose::Big);
    Wait();
    std::set<std::vector<uint8_t>> different;
    for (const auto& portrait : {bare->GetIcon(0), dyed->GetIcon(0), dressed->GetIcon(0), bare->GetIcon(1)}) {
        // A spot near the corner must be fully transparent and the middle fully opaque, so the
        // figure is there and no background was painted behind it.
        EXPECT_EQ(portrait->texture->pixel(2, 253).a, 0);
        EXPECT_EQ(portrait->texture->pixel(128, 128).a, 1);
        // Equal pictures encode to equal bytes and fall together in the set, so a size of four
        // proves that all four differ.
        different.insert(portrait->texture->EncodePng());
    }
    EXPECT_EQ(different.size(), 4u);
}

TEST_F(Portraits, AnEnemyAndAnInvaderWearRedAndTheSamePlayerElsewhereBlue) {
    const OffScreen device;
    const auto player = Stranger(), invader = Stranger();
    invader->selectedCharacter = SoldierEntity::FirstInvaderId;
    auto& asEnemy = Make<SoldierIconLoader, Image>();
    // Set before SetData, like the pose, which is why this loader is not made with Show.
    asEnemy.asEnemy = true;
    asEnemy.SetData(player);
    // The friendly portrait uses the same record as the enemy one, so sharing by record and pose
    // alone would give both the same colour. The invader is shown without the enemy flag and must
    // turn red through his id.
    const Image *friendly = Show(player).icon(), *invading = Show(invader).icon();
    Wait();
    // Counts clearly red pixels minus clearly blue ones. Red 0.8 with blue 0.2 differs by 0.6 and
    // adds 1, the reverse takes 1 away, and differences up to 0.45 count as neither. The result
    // lies within 32768 either way, the number of pixels visited.
    const auto redness = [](const Image* portrait) {
        const Texture& picture = *portrait->sprite()->texture;
        int red = 0;
        for (int x = 0; x < 256; ++x) {
            for (int y = 0; y < 128; ++y) { // the collar and the shoulders
                const Color color = picture.pixel(x, y);
                red += (color.r > color.b + 0.45f) - (color.b > color.r + 0.45f);
            }
        }
        return red;
    };
    EXPECT_LT(redness(friendly), -500);
    EXPECT_GT(redness(asEnemy.icon()), 500);
    EXPECT_GT(redness(invading), 200);
}

TEST_F(Portraits, AMenuSoldierIdlesAgainAndAgainTalksAndFreezes) {
    MultipartEntity& soldier = *Soldiers::instance()->GetFirst();
    Object& figure = Templates::at(soldier.menuPath()).Copy();
    const auto isIn = [&](const char* state) { return figure.Need<Animator>().state().hash == NameHash(state); };
    int actions = 0;
    // Runs 45 seconds in steps of 0.1. An action is counted in the frame that leaves the standing
    // state, so it counts once however long it lasts.
    for (int i = 0; i < 450; ++i) {
        const bool stood = isIn("Body.Stand");
        Frame(0.1);
        actions += stood && !isIn("Body.Stand");
    }
    // Three to nine actions in 45 seconds mean one every 5 to 15 seconds on average. The range
    // leaves room for varying pauses.
    EXPECT_TRUE(actions >= 3 && actions <= 9) << actions;

    auto& talker = figure.Need<TalkMenuAnimatorManager>();
    // The last pair is a helmet too, yet it must lead to the general remark, so the kind of item
    // alone does not decide the state.
    const std::pair<const MultipartEntity*, const char*> remarks[] = {
        {&soldier, "Body.TalkOfSoldiers"},
        {Helmets::instance()->GetItem(10), "Body.TalkOfHelmets"},
        {Glasses::instance()->GetItem(1), "Body.TalkOfGlasses"},
        {Accessories::instance()->GetItem(3), "Body.TalkOfAccessories"},
        {Helmets::instance()->GetItem(0), "Body.TalkOfAnything"}};
    for (const auto& [item, state] : remarks) {
        talker.Say(*item);
        Frames(5, 0.1);
        EXPECT_TRUE(isIn(state)) << state;
    }
    // With no bindings left there is nothing to match the soldier against, and Say must still
    // settle on talk number 1.
    talker.bindings.clear();
    talker.Say(soldier);
    EXPECT_EQ(talker.talkNumber->value(), 1);
    Frames(50, 0.1);

    // Once the figure is frozen, a further remark must not bring it out of the bind pose.
    figure.Need<MenuIdleAnimatorManager>().GoToBindPose();
    talker.Say(soldier);
    Frames(5, 0.1);
    EXPECT_TRUE(isIn("Body.BindPose"));
}

TEST_F(Portraits, AFixedBoneIsTurnedOnceAndNotFurtherEachFrame) {
    Object& figure = Templates::at(Soldiers::instance()->GetFirst()->menuPath()).Copy();
    auto& manager = figure.Need<MenuIdleAnimatorManager>();
    Object& head = *figure.FindNamed("Head");
    figure.Add<MenuIdleIkFixer>().bones = {{&head, {0, 40, 0}}};
    // The bind pose keeps the animation from moving the head, so the angle measured below comes
    // from the fixer alone.
    manager.GoToBindPose();
    Frames(2, 0.01);
    const Quaternion animated = head.place().localRotation();
    // Half the weight of a 40 degree turn is 20 degrees. Three frames follow, so a turn added to
    // the previous frame's result would reach 60 instead.
    manager.ikFix->setValue(0.5f);
    Frames(3, 0.01);
    EXPECT_NEAR(Quaternion::Angle(animated, head.place().localRotation()), 20, 0.1);
}

} // namespace
