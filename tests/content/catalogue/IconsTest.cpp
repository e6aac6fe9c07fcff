// The catalogue only names its pictures, so a wrong name would show no sooner than on its screen.
#include "content/catalogue/Goals.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/offers/VIPData.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;

namespace {

using CatalogueIcons = NewPlayer;

// The fold over the comma operator runs the check once for each type, in the order of the template
// arguments. The checks are expectations and not assertions, so one run reports every picture that
// is missing.
template <class... Items>
void ExpectIcons(const Engine::Object& database) {
    const auto expect = [](const auto& items) {
        // A loop over nothing would pass, so a type without any entity in the database has to fail
        // by itself.
        EXPECT_FALSE(items.empty());
        for (const auto* item : items) {
            EXPECT_TRUE(item->icon.Load()) << Entity::GetPath(item) << ": " << item->icon.asset;
        }
    };
    (expect(database.FindAllBelow<Items>()), ...);
}

} // namespace

TEST_F(CatalogueIcons, AreAllThere) {
    ExpectIcons<UnitEntity, UnitAbilityEntity, WeaponEntity, MultipartEntity, WarcardEntity, AssignmentEntity>(
        database().object());

    const Warcards& cards = *Warcards::instance();
    // These pictures are fields of the card collection and of the VIP data, which the search by
    // entity type above doesn't cover.
    std::vector<Icon> others = {cards.bronzePack.icon,     cards.silverPack.icon,  cards.goldPack.icon,
                                cards.bigBronze,           cards.bigSilver,        cards.bigGolden,
                                cards.smallBronze,         cards.smallSilver,      cards.smallGolden,
                                database().vip->smallIcon, database().vip->bigIcon};
    for (const auto& map : Olvex::Content::BuildSceneLoader().scenes) others.push_back(map.icon);
    // A bare icon has no entity whose path could be shown, so the message has only the name of the
    // asset.
    for (const Icon& icon : others) EXPECT_TRUE(icon.Load()) << icon.asset;
}
