// Tests the painted pictures of the catalogue's items.
#include "content/pictures/Pictures.h"

#include <gtest/gtest.h>

#include "content/catalogue/Goals.h"
#include "engine/base/Log.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/SoldierEntity.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/leagues/League.h"
#include "game/database/offers/VIPData.h"
#include "game/database/offers/ValuePackItems.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Content;

namespace {

class CataloguePictures : public NewPlayer {
protected:
    // ASSERT_TRUE returns from this helper alone, so a missing picture is reported once, the
    // dereference after it is never reached, and the caller's loop goes on to the next icon.
    static void ExpectPicture(const Game::Icon& icon, const std::string& owner) {
        const Ref<Sprite> sprite = icon.Load();
        ASSERT_TRUE(sprite) << owner << " has no picture '" << icon.asset << "'";
        // Load has to hand the sprite out before it is painted, so nothing above this check may
        // call Paint on it.
        EXPECT_TRUE(sprite->unpainted()) << icon.asset;
    }

    // Entity needs an icon field and an owning object whose name goes into the failure text. The
    // check for emptiness matters because a search that finds no rows would otherwise pass without
    // testing a single picture.
    template <class Entity>
    static void ExpectPictures() {
        const std::vector<Entity*> all = database().object().FindAllBelow<Entity>(true);
        EXPECT_FALSE(all.empty()) << typeid(Entity).name();
        for (const Entity* each : all) ExpectPicture(each->icon, each->object().name);
    }
};

TEST_F(CataloguePictures, EveryRowHasOneAndNoneIsPaintedYet) {
    using namespace Game;
    ExpectPictures<UnitEntity>();
    ExpectPictures<UnitAbilityEntity>();
    ExpectPictures<WeaponEntity>();
    ExpectPictures<SoldierEntity>();
    ExpectPictures<MultipartEntity>();
    ExpectPictures<WarcardEntity>();
    ExpectPictures<AssignmentEntity>();
    ExpectPictures<League>();

    const Warcards& cards = *Warcards::instance();
    // These icons are fields of shared settings rather than of rows, so the template above does
    // not reach them. A new one has to be added to this list by hand.
    for (const Icon& icon : {cards.bigBronze, cards.bigSilver, cards.bigGolden, cards.smallBronze, cards.smallSilver,
                             cards.smallGolden, cards.bronzePack.icon, cards.silverPack.icon, cards.goldPack.icon,
                             database().vip->smallIcon, database().vip->bigIcon}) {
        ExpectPicture(icon, "the catalogue");
    }
    ExpectPicture(ValuePackEntity::instance()->unlockingCharacter->bust, "the value pack");
    for (const auto& map : BuildSceneLoader().scenes) ExpectPicture(map.icon, "a map");
}

TEST(Pictures, AnUnknownOneIsAnErrorThatNamesIt) {
    // Each case pairs a text with the call that must fail. The calls are wrapped in functions so
    // that they run inside the try block and not while the table is built.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"Icons/Currency/Shells", [] { Pictures::Icon("Currency/Shells"); }},
        {"Icons/Weapon/200", [] { Pictures::Of(static_cast<Game::WeaponNames>(200)); }},
        {"Ranks/71", [] { Pictures::Rank(71, Pictures::Size::Large); }},
        {"Icons/League/0", [] { Pictures::Of(Zub::Service::LeagueId::None); }},
        {"menu-squad-148", [] { Pictures::Emblem(148); }},
    };
    for (const auto& [name, ask] : cases) {
        try {
            ask();
            // Reached only when the call returned without throwing. The failure is not fatal, so
            // the remaining cases still run.
            ADD_FAILURE() << name;
        } catch (const ArgumentError& error) {
            // Only the name has to occur in the message, for instance "Ranks/71" for rank 71, so
            // the wording around it is free to change.
            EXPECT_NE(std::string(error.what()).find(name), std::string::npos) << error.what();
        }
    }
}

// The visible part of a sprite.
struct Seen {
    // Paints the sprite and then measures its area of the texture. A texture must exist after
    // Paint, so callers keep an OffScreen alive while they construct this.
    explicit Seen(Sprite& sprite) {
        sprite.Paint();
        const auto left = static_cast<int>(sprite.area.x), bottom = static_cast<int>(sprite.area.y);
        const auto width = static_cast<int>(sprite.area.width), height = static_cast<int>(sprite.area.height);
        for (int y = 0; y < height; ++y) {
            const ByteColor* row = &sprite.texture->pixels()[(bottom + y) * sprite.texture->width() + left];
            // Multiplying by 31 before adding each row's hash makes the order of rows count. Equal
            // pixels give equal marks within one run, but std::hash promises no stable values
            // between runs, so marks must not be stored.
            mark = mark * 31 + std::hash<std::string_view>()({reinterpret_cast<const char*>(row), width * 4u});
            const bool isEdge = y == 0 || y == height - 1;
            // The first and last rows are checked at each pixel, the others only at both ends:
            // with a width of 256, x is 0 and then 255.
            for (int x = 0; x < width; x += isEdge ? 1 : width - 1) isCutOff = isCutOff || row[x].a > 200;
            // Every eighth pixel stands for eight. In a 256 by 256 area an opaque sample adds
            // 8/65536, and all 32 samples in all 256 rows add up to 1. For widths that eight does
            // not divide, the sum is only an estimate.
            for (int x = 0; x < width; x += 8) cover += row[x].a > 200 ? 8 / sprite.area.width / sprite.area.height : 0;
        }
    }

    size_t mark = 0;
    float cover = 0;
    bool isCutOff = false;
};

struct Family {
    const char* name;
    bool whole; // whether it must not touch the edge
};

class AllOfAFamily : public testing::TestWithParam<Family> {};

TEST_P(AllOfAFamily, ShowSomethingAndDifferFromEachOther) {
    const OffScreen device;
    std::map<size_t, std::string> known;
    for (const std::string& name : Pictures::Names(GetParam().name)) {
        // Taken before Seen paints the sprite, because a layout that relied on this size must not
        // shift once the picture is there.
        const Vector2 promised = Pictures::Named(name)->sizeOnCanvas();
        const Seen seen(*Pictures::Named(name));
        EXPECT_EQ(Pictures::Named(name)->sizeOnCanvas(), promised) << name;
        EXPECT_GT(seen.cover, 0.04f) << name;
        EXPECT_FALSE(GetParam().whole && seen.isCutOff) << name;
        // When the mark is already known, emplace keeps the old entry and returns it. The
        // comparison then sets the earlier name against this one, and the failure shows both
        // twins.
        EXPECT_EQ(known.emplace(seen.mark, name).first->second, name);
    }
    // With fewer than two pictures nothing would have been compared, so a prefix that matches
    // nothing fails here.
    EXPECT_GT(known.size(), 1u);
    EXPECT_TRUE(Log::recent().empty());
}

// Each name is the prefix handed to Pictures::Names. Where the flag is false, opaque pixels at the
// edge are accepted.
constexpr Family Families[] = {{"Icons/Rank/", true},       {"Icons/League/", true},  {"Icons/Division/", true},
                               {"Squads/", true},           {"Icons/Warcard/", true}, {"Icons/Ability/", false},
                               {"Icons/Weapon/", true},     {"Icons/Unit/", false},   {"Icons/Soldier/", false},
                               {"Icons/Accessory/", false}, {"Icons/Helmet/", false}, {"Icons/Map/", false},
                               {"Icons/Glasses/", false}};

// GoogleTest allows no slashes in these names, so "Icons/Rank/" becomes "IconsRank".
INSTANTIATE_TEST_SUITE_P(Pictures, AllOfAFamily, testing::ValuesIn(Families), [](const auto& each) {
    std::string name = each.param.name;
    std::erase(name, '/');
    return name;
});

// The soldier family is excused from the edge check above, so the figures that must keep clear of
// the edge are named here one by one.
TEST(Pictures, AFigureWithoutAFrameIsNotCutOff) {
    const OffScreen device;
    EXPECT_FALSE(Seen(*Pictures::Icon("Soldier/9/Bust/0")).isCutOff);
    for (int invader = 50; invader <= 57; ++invader) {
        EXPECT_FALSE(Seen(*Pictures::Icon("Soldier/" + std::to_string(invader))).isCutOff) << invader;
    }
}

TEST(Pictures, APhotographWaitsForAPainter) {
    const Ref<Sprite> tank = Pictures::Of(Game::UnitNames::ExplosiveTank);
    // Without a device Paint leaves the texture empty. Seen paints the same sprite again once the
    // device exists, so the first attempt must not count as done. Declaring the device earlier
    // would defeat the test.
    tank->Paint();
    EXPECT_FALSE(tank->texture);
    const OffScreen device;
    EXPECT_GT(Seen(*tank).cover, 0.2f);
}

} // namespace
