// Tests the clothes, skins and weapons of soldiers and commanders, in battle and in the menu.
#include "content/arsenal/Layers.h"
#include "content/battle/weapons/BattlePools.h"
#include "content/models/figures/FigureModel.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/core/battle/Health.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/managers/InventoryItem.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/looks/MenuUnitInventory.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/database/army/SoldierEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/presentation/bodies/Leftovers.h"
#include "game/presentation/materials/HairMaterial.h"
#include "game/presentation/materials/UnitMaterial.h"
#include "tests/content/catalogue/NewPlayer.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Content::FigureModel;
using Olvex::Framework::CacheManager;
using Rehearsal::Frame;
using Rehearsal::Frames;

namespace {

// Stands in for a commander other than the player: data() hands out a record that the test fills
// in, so the looks that come from it can be told from the player's.
class Stranger : public HumanControllerBase {
public:
    // One record serves all instances. It is static, so a test can fill it in before the component
    // exists, and its values outlast the figure.
    static inline UserData record;

    ActorType actorType() const override { return ActorType::Enemy; }
    const UserData& data() const override { return record; }
    Cover* startCover() const override { return nullptr; }
};

// Counts how often an event is raised. It is a component so that it can sit on the figure and be
// passed as the listener along with its method.
class Watcher : public Component {
public:
    int changes = 0;
    void Count() { ++changes; }
};

class Looks : public NewPlayer {
protected:
    // Hands out a copy, so that what a test does to the figure leaves the registered template as
    // it was.
    static Object& Make(const std::string& name) { return Templates::at(name).Copy(); }

    // Lists what is worn as "item@parent " in the order in which the loaders are found, with a
    // space after each entry, the last one too. A figure without loaded objects gives an empty
    // string.
    static std::string WornBy(const Object& figure) {
        std::string names;
        for (const auto* loader : figure.FindAllBelow<SoldierSlotLoader>()) {
            for (const Object* item : loader->LoadedObjects()) names += item->name + "@" + item->parent()->name + " ";
        }
        return names;
    }

    // The figure must have a child named "Hair" with a renderer on it, because the result of the
    // search is used without a check.
    static Color DyeOf(const Object& figure) {
        return figure.FindNamed("Hair")->Need<MeshRenderer>().material()->color("_BlendColor");
    }
};

} // namespace

TEST_F(Looks, EverySoldierAndWornItemOfTheCatalogueLoads) {
    // The result is dropped on purpose: lines logged earlier must not count in the comparison at
    // the end.
    Rehearsal::Logged();
    std::vector<MultipartEntity*> items;
    for (const SoldierNames id : FigureModel::SoldierIds()) items.push_back(Soldiers::instance()->GetItem(id));
    // This has to run while the list holds soldiers only. A soldier that the figure models leave
    // out counts 0 here, and one listed twice counts 2.
    for (const auto& soldier : *Soldiers::instance()) EXPECT_EQ(std::ranges::count(items, soldier.get()), 1);
    for (const auto* kind :
         std::array<MultipartEntityContainer*, 3>{Helmets::instance(), Glasses::instance(), Accessories::instance()}) {
        for (const auto& item : *kind) {
            // Id 0 is left out, as it stands for an empty slot and has no model to load.
            if (item->localId != 0) items.push_back(item.get());
        }
    }
    // Only the sum of 42 is compared, so adding a soldier or a worn item to the catalogue means
    // raising the matching number.
    EXPECT_EQ(items.size(), 19u + 23u);
    for (const MultipartEntity* item : items) {
        // The game template is only looked into, while the menu one is copied, so that its
        // components run in the frames below and can log what goes wrong.
        EXPECT_TRUE(Templates::at(item->gamePath()).FindBelow<MeshRenderer>());
        EXPECT_TRUE(Make(item->menuPath()).FindBelow<MeshRenderer>());
    }
    Frames(3, 0.02);
    EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines());
}

TEST_F(Looks, AMenuFigureWearsWhatThePlayerDoesAndTriesOthersOn) {
    // The choices are made before the figure is copied, because the loaders read them in its first
    // frame: helmet 4 then shows as Helmet01, and accessories 1 and 3 as the cigarette and the
    // radio.
    player().selectedHelmet = 4;
    player().selectedAccessory = 1;
    player().selectedAccessory3 = 3;
    Object& figure = Make("Soldiers/Menu/Tolvaren");
    auto& helmets = *figure.FindBelow<HelmetLoader>();
    auto& accessories = *figure.FindBelow<AccessoryLoader>();
    EXPECT_FALSE(helmets.isLoaded());
    Frame();
    EXPECT_EQ(WornBy(figure), "Helmet01@Head Cigarette01@Head Radio01@Chest ");
    EXPECT_EQ(accessories.LoadedObjectsIds(), (std::vector<uint8_t>{1, 3}));
    EXPECT_FALSE(figure.FindNamed("Hair")->active());

    auto& watcher = figure.Add<Watcher>();
    helmets.slotChanged.Add(&watcher, &Watcher::Count);
    // Kept as a Ref because it turns null once the object is destroyed, which shows after the next
    // frame that the old helmet is gone and not merely hidden.
    const Ref<Object> old = helmets.loadedObject();
    helmets.LoadSlot(3);
    accessories.LoadSlot(9); // worn on the back, where it replaces the radio
    Frame();
    EXPECT_FALSE(old);
    EXPECT_EQ(WornBy(figure), "Cap01@Head Cigarette01@Head Accessory9@Chest ");

    // Both ids leave the head bare and bring the hair back, but they differ in state: 99 is no
    // known slot and counts as not loaded, while 0 is a valid choice of nothing and counts as
    // loaded.
    for (const uint8_t nothing : {99, 0}) {
        helmets.LoadSlot(nothing);
        EXPECT_TRUE(figure.FindNamed("Hair")->active());
        EXPECT_EQ(helmets.isLoaded(), nothing == 0);
    }
    // The helmet loader was called with 3, 99 and 0 since the watcher subscribed, and only one of
    // these calls raised the event. The accessory change goes through another loader and isn't
    // counted.
    EXPECT_EQ(watcher.changes, 1);
}

TEST_F(Looks, AFigureCanWearItsOwnVariantsAndInheritsTheRest) {
    Templates::Register("Helmets/Menu/Crown", [] { Object::Make("Crown"); });
    Object& figure = Make("Soldiers/Menu/Tolvaren");
    // The hood is part of the figure from the start and is switched off, so the loader has to find
    // and show it instead of creating it.
    Object& hood = figure.FindNamed("Custom")->MakeChild("Hood");
    hood.setActive(false);
    auto& helmets = *figure.FindBelow<HelmetLoader>();
    auto& own = figure.Add<SoldierSlotLoaderData>();
    // In one step the loader gets the figure's own data, and the data it had before becomes the
    // base to fall back on. Assigning helmets.data first would lose the old pointer.
    own.base = std::exchange(helmets.data, &own);
    // The two slots cover both sources: with the Custom place the name means an object already on
    // the figure, otherwise a template that is copied and put at the local position.
    own.slots = {{.id = 1, .slotPlace = SoldierSlotPlace::Custom, .resourceName = "Hood"},
                 {.id = 2, .localPosition = {0, 1, 0}, .resourceName = "Crown"}};
    helmets.gameMode = true;

    helmets.LoadSlot(1);
    EXPECT_TRUE(hood.active());
    helmets.LoadSlot(2);
    // A custom object must survive the change of slot. If it were destroyed like a created item,
    // it couldn't be shown again.
    EXPECT_FALSE(hood.active() || hood.doomed());
    EXPECT_EQ(WornBy(figure), "Crown@Head ");
    EXPECT_EQ(helmets.loadedObject()->place().localPosition().y, 1);
    // The figure's own data has only ids 1 and 2, so id 3 is answered by the base, and its owner
    // tells which of the two it came from.
    EXPECT_EQ(own.GetSlot(3)->owner, own.base);
}

TEST_F(Looks, ACommanderLooksAsHisOwnRecordSaysAndDropsWhatIsLoose) {
    // The player's helmet serves as a decoy: if the commander took his looks from the player,
    // Helmet01 would turn up in the list below.
    player().selectedHelmet = 4;
    player().hairColor = 2;
    Stranger::record.selectedGlasses = 2;
    Stranger::record.hairColor = 200;
    Object& figure = Make("Soldiers/Game/Tolvaren");
    figure.Need<WalkerInventory>().setEnabled(false); // unarmed
    figure.Add<Stranger>();
    // A loose item with a body of its own: it is kinematic and moves with the figure during life,
    // and on death it is let go and loses its parent.
    auto& pipe = figure.MakeChild().Add<Body>();
    pipe.object().Add<DeadFallObject>();
    const Object& inMenu = Make("Soldiers/Menu/Tolvaren");
    Frames(2, 0.02);
    EXPECT_EQ(WornBy(figure), "Glasses02@Head ");
    // Color 200 lies past the end of the palette, and the last color is used. The menu figure has
    // no commander, so its hair follows the player's 2.
    EXPECT_EQ(DyeOf(figure), HairMaterial::colors().back());
    EXPECT_EQ(DyeOf(inMenu), HairMaterial::colors()[2]);

    EXPECT_TRUE(pipe.kinematic());
    figure.Need<Olvex::Framework::Health>().Kill();
    Frames(2, 0.02);
    EXPECT_FALSE(pipe.kinematic() || pipe.object().parent());
}

TEST_F(Looks, TheOpponentsUnitsNeverWearThePlayersSkin) {
    // The textures are blank, since they are told apart by identity and not by content.
    const Skins skins = {Assets::Create<Texture>(), Assets::Create<Texture>(), Assets::Create<Texture>()};
    const Ref<Material> material = Assets::Create<Material>();
    material->setTexture(skins[0]);
    const auto makeUnit = [&](const char* tag) -> MeshRenderer& {
        Object& unit = Object::Make();
        unit.setTag(tag);
        auto& skin = unit.Add<UnitMaterial>();
        skin.unit = static_cast<uint8_t>(UnitNames::DefenderRifleSoldier);
        skin.textures = skins;
        auto& renderer = unit.Add<MeshRenderer>();
        renderer.setMaterial(material);
        return renderer;
    };
    // The second pass adds a manager, which changes how materials are shared: with it two units in
    // the same skin use one material, without it each has its own.
    for (const bool managed : {false, true}) {
        if (managed) Object::Make().Add<UnitMaterialManager>();
        // Each row holds the chosen index, the player's skin and the opponent's. Choosing 2 gives
        // 2 against 0, and choosing 0 gives 0 against 1, so the sides differ. Index 5 is outside
        // the three skins and counts as 0.
        for (const auto& [chosen, own, other] : {std::array{2, 2, 0}, {0, 0, 1}, {5, 0, 1}}) {
            Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier)->setMaterialIndex(chosen);
            const MeshRenderer &mine = makeUnit("Player"), &second = makeUnit("Player"), &his = makeUnit("Opponent");
            Frames(2, 0);
            EXPECT_EQ(mine.material()->texture(), skins[own]) << chosen;
            EXPECT_EQ(his.material()->texture(), skins[other]) << chosen;
            EXPECT_EQ(mine.material() == second.material(), managed);
        }
    }
    // The material that all units started from must keep its texture, or one unit's skin would
    // spread to the others.
    EXPECT_EQ(material->texture(), skins[0]);
}

TEST_F(Looks, AMenuInventoryHoldsThePrimaryWeaponOnce) {
    Olvex::Content::MakeBattlePools();
    Object& figure = Object::Make();
    auto& inventory = figure.Add<MenuUnitInventory>([&](MenuUnitInventory& added) {
        added.equipSlots = {&figure.MakeChild("Hand")};
        added.groups.emplace_back().autoEquip = true;
    });
    Save(); // writes the player's chosen weapons into his record
    UserData unknown;
    // No weapon has this id. Loading such a record must leave the group empty instead of failing.
    unknown.primaryWeapon = 250;
    inventory.Load(unknown);
    EXPECT_TRUE(inventory.groups[0].items().empty());
    inventory.Load(player());
    // Loading the same record again must not add a second copy of the weapon, hence the single
    // item below.
    inventory.Load(player());
    ASSERT_EQ(inventory.groups[0].items().size(), 1u);
    EXPECT_EQ(inventory.groups[0].equippedItem()->object().parent()->name, "Hand");
}

TEST_F(Looks, ASoldierOfTheMenusHoldsTheWeaponThatHeIsGivenInsteadOfHisOwn) {
    const Object& soldier =
        Templates::at(Soldiers::instance()->GetItem(player().selectedCharacter())->menuPath()).Copy();
    const Object& hand = *soldier.FindNamed("Hold");
    Save();
    soldier.Need<MenuUnitInventory>().Load(player());
    // The copied model may bring a weapon of its own to the hand, so exactly one child may be
    // visible, and the next check makes sure that it is the one added last.
    EXPECT_EQ(std::ranges::count_if(hand.children(), &Object::activeInTree), 1);
    EXPECT_TRUE(hand.children().back()->activeInTree());
}

TEST_F(Looks, ARiflemanFallsSinksAndStandsAgainAsTheSameObject) {
    Olvex::Content::Layer::Arrange();
    Object& ground = Object::Make("Ground");
    Object& floor = ground.MakeChild("Floor");
    floor.setLayer(Layer::Ground);
    // The box is 1 high and its center lies at -0.5, so its top is at height 0, where the soldier
    // is spawned.
    floor.place().setLocalPosition({0, -0.5f, 0});
    floor.Add<BoxCollider>().setSize({20, 1, 20});
    ground.Add<NavigationSurface>();
    Object& original = Templates::at(Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier)->gamePath());
    // The pool holds a single soldier, so each life has to reuse the one that was returned. This
    // is what the set of addresses proves at the end.
    Olvex::Content::MakeBattlePools().Add(original, 1);

    std::set<Object*> bodies;
    for (int life = 0; life < 3; ++life) {
        Object& soldier = *CacheManager::Spawn(&original, {}, {});
        bodies.insert(&soldier);
        const Place& head = soldier.FindNamed("Head")->place();
        const auto& unit = soldier.Need<WalkerUnit>();
        Rehearsal::Pass(1);
        EXPECT_TRUE(Rehearsal::Near(head.position(), {0, 1.45f, 0}, 0.25f)) << life;
        EXPECT_TRUE(unit.walker().running() && unit.inventory()->equippedWeapon() && !unit.isDead());

        unit.health()->Kill();
        // By now he lies on the floor: the head has come down from about 1.45 to between 0 and
        // 0.5, within 2 of where he stood.
        Rehearsal::Pass(2.9);
        EXPECT_TRUE(Rehearsal::Near(head.position(), {0, 0.2f, 0}, 2)) << life;
        EXPECT_NEAR(head.position().y, 0.25f, 0.25f) << life;
        Rehearsal::Pass(0.8);
        // At 3.7 seconds after death he must be back in the pool. The loop stops here otherwise,
        // because the next spawn could not get the same object.
        ASSERT_FALSE(soldier.active());
    }
    EXPECT_EQ(bodies.size(), 1u);
}
