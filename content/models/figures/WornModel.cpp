/*
 * Finds wearable items in tables by kind and id, turns their pieces into meshes on first use, and
 * hangs them on figures. Of keeps each finished model in a static map, and PutOn uses Make to show
 * such a model on a new child of the right bone. Names, bones and ids are read straight from the
 * tables.
 */
#include "content/models/figures/WornModel.h"

#include "content/models/Materials.h"
#include "content/models/Rows.h"
#include "content/models/SideColor.h"
#include "content/models/figures/dress/Faces.h"
#include "content/models/figures/dress/Gear.h"
#include "content/models/figures/dress/Headgear.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Kind = WornModel::Kind;

// A row that ends before `cloth` gets Olive, as Cap01 does. One that writes {} there, to reach the
// later fields, gets a default Paint instead.
struct Item {
    int id;
    const char* name;
    Piece piece;
    Paint cloth = Palette::Olive;
    Bone bone = Bone::Head;
    Piece lenses = nullptr;
};

// clang-format off
constexpr Item Helmets[] = {
    {1,  "Beanie01", Headgear::Beanie,       0x4b505c},
    {2,  "Boonie01", Headgear::Boonie,       0xb39b68},
    {3,  "Cap01",    Headgear::Cap},
    {4,  "Helmet01", Headgear::Helmet},
    {5,  "Helmet5",  Headgear::ScoutHelmet,  0xc9ab74},
    {6,  "Helmet6",  Headgear::LeafyHelmet,  0x5c6b3c},
    {7,  "Helmet7",  Headgear::JumpHelmet},
    {8,  "Helmet8",  Headgear::NightHelmet,  0x3b3f49},
    {9,  "Helmet9",  Headgear::GuardHelmet},
    {10, "Helmet10", Headgear::WingedHelmet},
};

constexpr Item Glasses[] = {
    {1, "Glasses01", Faces::Shades},
    {2, "Glasses02", Faces::ShootingFrame, {}, Bone::Head, Faces::ShootingLenses},
    {3, "Glasses03", Faces::GoggleFrame,   {}, Bone::Head, Faces::GoggleLens},
};

// Three of them can be worn at once: one on the face, one in front of the chest, and one on the back.
constexpr Item Accessories[] = {
    {1,  "Cigarette01", Faces::Cigarette},
    {2,  "Keffiyeh01",  Gear::Keffiyeh,    {},       Bone::Chest},
    {3,  "Radio01",     Gear::Radio,       0xb49a66, Bone::Chest},
    {4,  "Accessory4",  Gear::ScoutPack,   0x8a6a44, Bone::Chest},
    {5,  "Accessory5",  Gear::Knife,       {},       Bone::Chest},
    {6,  "Accessory6",  Gear::Blades,      {},       Bone::Chest},
    {7,  "Accessory7",  Faces::NightMask},
    {8,  "Accessory8",  Gear::DesertCloak, {},       Bone::Chest},
    {9,  "Accessory9",  Gear::Rucksack,    0x66753f, Bone::Chest},
    {10, "Accessory10", Gear::Epaulettes,  {},       Bone::Chest},
};
// clang-format on

constexpr struct {
    Kind id;
    const char* family;
    std::span<const Item> items;
} Kinds[] = {{Kind::Helmet, "helmet", Helmets},
             {Kind::Glasses, "glasses", Glasses},
             {Kind::Accessory, "accessory", Accessories}};

const auto& RowOf(Kind kind) { return NeedRow(Kinds, kind, "worn things of kind"); }

// The id is searched for and isn't used as an index, so rows may be reordered. No row has id 0, so
// 0 throws like an unknown id.
const Item& ItemOf(Kind kind, int id) {
    const auto& row = RowOf(kind);
    const auto item = std::ranges::find(row.items, id, &Item::id);
    if (item == row.items.end()) ThrowUnknown(row.family, id);
    return *item;
}

// The mesh is shared by all wearers, so it gets a fixed build instead of that of one figure. The
// item's cloth stands in for the shirt, trousers and vest.
WornModel Complete(Kind kind, const Item& item) {
    const Look look{.build = 1.08f, .uniform = {item.cloth, item.cloth, item.cloth, Palette::Leather}};
    const auto build = [&](Piece piece) {
        Model model(Model::ForAnyDistance);
        AddPiece(model, item.bone, piece, look);
        return model.Build();
    };
    // The lenses need a mesh of their own because Make shows them with another finish. Without
    // lenses the reference stays empty, and Make adds no child.
    return {kind, item.name, item.bone, build(item.piece), item.lenses ? build(item.lenses) : Ref<Mesh>()};
}

} // namespace

const WornModel& WornModel::Of(Kind kind, int id) {
    static std::map<std::pair<Kind, int>, WornModel> made;
    if (const auto found = made.find({kind, id}); found != made.end()) return found->second;
    // The right side is evaluated first, so an unknown id throws before the map gets an entry for
    // it. References returned earlier stay valid, since a std::map doesn't move its elements.
    return made[{kind, id}] = Complete(kind, ItemOf(kind, id));
}

std::string WornModel::NameOf(Kind kind, int id) { return ItemOf(kind, id).name; }

Bone WornModel::BoneOf(Kind kind, int id) { return ItemOf(kind, id).bone; }

std::vector<int> WornModel::Ids(Kind kind) {
    std::vector<int> ids;
    for (const Item& item : RowOf(kind).items) ids.push_back(item.id);
    return ids;
}

void WornModel::Make(Object& object) const {
    Show(object, mesh, Finish::Solid, Renderer::Shadow::Moving);
    if (lenses) Show(object.MakeChild("Lenses"), lenses, Finish::Veil);
    object.Add<SideColor>();
}

Object& WornModel::PutOn(const Skeleton& skeleton) const {
    Object* hair = skeleton[Bone::Head].Child("Hair");
    // Glasses and accessories leave the hair visible. It is only switched off, not removed, and a
    // figure without a "Hair" child is fine, too.
    if (hair && kind == Kind::Helmet) hair->setActive(false);
    Object& worn = skeleton[bone].MakeChild(name);
    Make(worn);
    return worn;
}

} // namespace Olvex::Content
