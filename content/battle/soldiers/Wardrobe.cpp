/*
 * Makes the items that soldiers wear, and gives figures the loaders for them. RegisterWornItems
 * registers a builder for each item in each folder, one for battles and one for the menus.
 * AddWardrobe adds the loaders, which share the slot lists that SlotsOf makes at first use.
 * Templates and lists both take their ids and names from WornModel, which keeps them in step.
 */
#include "content/battle/soldiers/Wardrobe.h"

#include "content/Templates.h"
#include "content/models/effects/Bits.h"
#include "content/models/figures/WornModel.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/presentation/bodies/Leftovers.h"
#include "game/presentation/bodies/Smoke.h"
#include "game/presentation/materials/HairMaterial.h"

using namespace Engine;

namespace Olvex::Content {

using Game::SoldierSlotLoaderData;
using Game::SoldierSlotPlace;
using Kind = WornModel::Kind;

namespace {

// Glasses have two folders, since slot loaders and the catalogue use different names.
constexpr std::pair<Kind, const char*> Folders[] = {{Kind::Helmet, "Helmets"},
                                                    {Kind::Glasses, "Glasses"},
                                                    {Kind::Glasses, "GlassesEntity"},
                                                    {Kind::Accessory, "Accessories"}};

constexpr int CigaretteId = 1;

// Sets what the smoke of the tip and the breath have in common. The caller still has to set rate,
// speed and size.
ParticleSystem& AddWisps(Object& object, const Vector3& position, const Vector3& angles) {
    object.place().setLocalPosition(position);
    object.place().setLocalEulerAngles(angles);
    auto& smoke = object.Add<ParticleSystem>();
    Dress(smoke, Bit::Steam);
    smoke.inWorld = true;
    // Enough for the breath, the denser of the two: 10 a second that live for up to 1.1 seconds
    // make about 11 at once.
    smoke.limit = 12;
    smoke.angle = 10;
    smoke.lifeTime = {0.7f, 1.1f};
    smoke.sizeOverLife = Curve::Linear(0, 0.5f, 1, 1);
    return smoke;
}

void LightCigarette(Object& cigarette) {
    auto& tip = AddWisps(cigarette.MakeChild("Smoke"), {0.107f, 0.057f, 0.22f}, {-90, 0, 0});
    tip.rate = 4;
    tip.speed = 0.15f;
    tip.size = 0.018f;
    auto& breath = AddWisps(cigarette.MakeChild("Breath"), {0, 0.08f, 0.13f}, {});
    breath.rate = 10;
    breath.speed = 0.4f;
    breath.size = 0.04f;

    auto& smoker = cigarette.Add<Game::CigaretteSmock>();
    smoker.smock = &tip;
    smoker.breath = &breath;
    smoker.interval = {4, 8};
}

// Lets an item fall to the ground when the commander dies.
void LetFall(Object& item, const Box& bounds) {
    item.setLayer(Game::Layer::Weapons);
    auto& box = item.Add<BoxCollider>();
    // The mesh needn't lie around the item's origin, so the box and the centre of mass both use
    // the middle of its bounds. Otherwise it would tumble around a point beside itself.
    box.setCenter(bounds.center);
    box.setSize(bounds.size());
    auto& body = item.Add<Body>();
    body.setMassCenter(bounds.center);
    // Something this small could otherwise pass through the ground between two physics steps.
    body.setDetection(Detection::Continuous);
    item.Add<Game::DeadFallObject>();
}

void BuildItem(Object& root, Kind kind, int id, bool inBattle) {
    const WornModel& model = WornModel::Of(kind, id);
    model.Make(root);
    const bool isCigarette = kind == Kind::Accessory && id == CigaretteId;
    if (isCigarette) LightCigarette(root);
    // Helmets and other accessories get no physics here. In the menus nothing falls, but the
    // cigarette smokes there too.
    if (inBattle && (isCigarette || kind == Kind::Glasses)) LetFall(root, model.mesh->bounds());
}

// Every item fits every soldier, so all share one list for each kind of item.
SoldierSlotLoaderData& SlotsOf(Kind kind) {
    static std::map<Kind, Ref<SoldierSlotLoaderData>> made;
    Ref<SoldierSlotLoaderData>& data = made[kind];
    if (data) return *data;
    // The list is a component and needs an object to sit on, so an otherwise empty template
    // carries it.
    data = &Templates::Make([] { Object::Make("Slots").Add<SoldierSlotLoaderData>(); }).Need<SoldierSlotLoaderData>();
    for (const int id : WornModel::Ids(kind)) {
        // An id must fit into a byte: 256 would become 0 and be mistaken for another item.
        // Whatever isn't worn on the head goes to Spine2, since AddWardrobe offers just these two
        // places.
        data->slots.push_back(
            {.id = static_cast<uint8_t>(id),
             .slotPlace = WornModel::BoneOf(kind, id) == Bone::Head ? SoldierSlotPlace::Head : SoldierSlotPlace::Spine2,
             .resourceName = WornModel::NameOf(kind, id)});
    }
    return *data;
}

template <class Loader>
Loader& AddLoader(Object& wardrobe, Kind kind, bool inBattle) {
    auto& loader = wardrobe.Add<Loader>();
    loader.gameMode = inBattle;
    loader.data = &SlotsOf(kind);
    return loader;
}

} // namespace

void RegisterWornItems() {
    for (const auto& [kind, folder] : Folders) {
        for (const int id : WornModel::Ids(kind)) {
            for (const bool inBattle : {true, false}) {
                // The binding copies kind, id and inBattle, so the builder doesn't depend on the
                // variables of the loops.
                RegisterTemplate(std::string(folder) + (inBattle ? "/Game/" : "/Menu/") + WornModel::NameOf(kind, id),
                                 std::bind(BuildItem, std::placeholders::_1, kind, id, inBattle));
            }
        }
    }
}

void AddWardrobe(const Skeleton& skeleton, bool inBattle) {
    Object& wardrobe = skeleton.figure().MakeChild("Wardrobe");
    wardrobe.Add<Game::SoldierSlotPlaceReference>().slots = {
        {"Head", SoldierSlotPlace::Head, &skeleton[Bone::Head]},
        {"Chest", SoldierSlotPlace::Spine2, &skeleton[Bone::Chest]}};
    auto& helmet = AddLoader<Game::HelmetLoader>(wardrobe, Kind::Helmet, inBattle);
    AddLoader<Game::GlassesLoader>(wardrobe, Kind::Glasses, inBattle);
    AddLoader<Game::AccessoryLoader>(wardrobe, Kind::Accessory, inBattle);

    // A figure may have no hair. Then the helmet loader has no defaults to bring back when the
    // helmet is off.
    if (Object* hair = skeleton[Bone::Head].Child("Hair")) {
        hair->Add<Game::HairMaterial>();
        helmet.defaults = {hair};
    }
}

} // namespace Olvex::Content
