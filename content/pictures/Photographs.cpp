/*
 * Makes pictures of figures, machines, weapons, worn items, loot boxes and maps by building a
 * small scene for each one and rendering it. EnterPhotographs only registers functions under
 * names; a scene is built when its picture is first drawn, so these functions hold copies of what
 * they need. For most pictures a sitting puts the model on a stand, turns and poses it, and
 * returns the rectangle to show, to which Photograph then fits an orthographic camera. Maps use a
 * perspective camera instead. Some pictures are faded at their edges afterwards.
 */
#include "content/pictures/Photographs.h"

#include "content/models/Daylight.h"
#include "content/models/SideColor.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/WornModel.h"
#include "content/models/figures/dress/Cast.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/pictures/Album.h"
#include "content/pictures/Icons.h"
#include "engine/math/Round.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/painting/Studio.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/storage/Assets.h"
#include "game/presentation/materials/HairMaterial.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

// The sizes are in units of the canvas. Take multiplies them by Density, so a unit's picture has
// 320 by 224 pixels.
constexpr Vector2 UnitSize{160, 112};
constexpr Vector2 WeaponSize{192, 96};
constexpr Vector2 PortraitSize{112, 112};
constexpr Vector2 MapSize{320, 180};
constexpr Vector2 BoxesSize{340, 320};

// Puts a model on the stand. Returns the part of the picture plane that should be visible, in metres.
using Sitting = std::function<Rect(Object& stand)>;

Bitmap Take(const Vector2& size, const std::function<void(Camera&)>& builder) {
    return Studio::Photograph(Round::HalfAway(size.x * Density), Round::HalfAway(size.y * Density), builder);
}

// The sitting has to run before the camera is set up, because the rectangle it returns decides the
// camera's position and size.
Bitmap Photograph(const Vector2& size, const Sitting& sitting) {
    return Take(size, [&](Camera& camera) {
        MakeDaylight(StudioLight);
        const Rect wanted = sitting(Object::Make("Stand"));
        camera.orthographic = true;
        // The orthographic size is half the visible height. Taking the larger of both demands
        // keeps the whole rectangle in view: with an aspect of 2, a rectangle 3 wide and 1 high
        // needs a height of 1.5, so the size is 0.75.
        camera.orthographicSize = Math::Max(wanted.height, wanted.width / camera.aspect()) / 2;
        camera.far = 100;
        camera.place().setPosition(Vector3(wanted.center(), -50));
    });
}

// Turns the stand. With a heading of 180 the model faces the camera, with 90 it faces right. `tilt` shows it from
// above.
void Turn(Object& stand, float heading, float tilt) {
    // The heading is applied first and the tilt after it, about the camera's horizontal axis. In
    // the opposite order the model would lean sideways at most headings.
    stand.place().setRotation(Quaternion::Euler(-tilt, 0, 0) * Quaternion::Euler(0, heading, 0));
}

// The rectangle that contains the whole model as seen by the camera, with a margin given as a share of its size.
Rect Around(const Object& model, float margin) {
    // Takes x and y of the vertices in the world, which is what an orthographic camera looking
    // along z sees. The model must therefore be turned and posed before, and must have at least
    // one vertex.
    Vector2 min(Math::Infinity, Math::Infinity);
    Vector2 max = -min;
    Mesh posed;
    for (const MeshRenderer* part : model.FindAllBelow<MeshRenderer>()) {
        const auto* skinned = dynamic_cast<const SkinnedRenderer*>(part);
        // The mesh of a skinned part doesn't follow the bones by itself, so its current pose is
        // baked first.
        if (skinned) skinned->Bake(posed);
        for (const Vector3& vertex : (skinned ? posed : *part->mesh()).vertices()) {
            const Vector2 seen = part->place().PointToWorld(vertex).xy();
            min = Vector2::Min(min, seen);
            max = Vector2::Max(max, seen);
        }
    }
    const Vector2 spare = (max - min) * margin;
    return Rect::FromCorners(min - spare, max + spare);
}

// The upper part of a figure, down to `height` metres below the top of his head or hat. A tall aerial may be cut off.
Rect FromTheTop(const Object& figure, float height) {
    // For a figure 1.8 high and a height of 0.8, the top is at 1.84 and the lower edge at 1.04.
    // The width of 0 leaves the scale to the height alone and centres the picture at x = 0.
    const float top = Math::Min(Around(figure, 0).yMax(), 2.02f) + 0.04f;
    return {0, top - height, 0, height};
}

// ---- The arrangements for each kind of model ----

// Figures that only occur as enemies wear the enemy's colour.
void TakeSide(Object& figure, bool isInvader) {
    if (isInvader) figure.setTag("Opponent");
    figure.Need<SideColor>().Refresh();
}

// The heading is 20 degrees short of facing the camera. The pose is frozen before measuring,
// because it decides where the top is.
Rect SitArmed(Object& stand, const FigureModel& model, float height) {
    Turn(stand, 160, 4);
    Puppet::Make(stand, model).Freeze(Motion::BigIcon);
    return FromTheTop(stand, height);
}

// Invaders take the enemy's colour in either case, so their two pictures look the same.
Rect SitUnit(Object& stand, Game::UnitNames id, bool isEnemy) {
    const Rect seen = SitArmed(stand, FigureModel::Of(id), 0.8f);
    TakeSide(stand, isEnemy || IsInvader(id));
    return seen;
}

Rect SitSoldier(Object& stand, Game::SoldierNames id) {
    Turn(stand, 160, 4);
    TakePose(FigureModel::Of(id).Make(stand), Motion::Icon, Stance::Rifle);
    TakeSide(stand, IsInvader(id));
    return FromTheTop(stand, IsInvader(id) ? 0.8f : 0.64f); // an invader's picture has no frame that cuts his shoulders
}

// The hair can only be dyed once SitSoldier has made the figure, which must have a part named
// "Hair". The colour doesn't change the outline, so the rectangle stays valid.
Rect SitDyed(Object& stand, Game::SoldierNames id, int hairColor) {
    const Rect seen = SitSoldier(stand, id);
    stand.FindNamed("Hair")->Add<Game::HairMaterial>().Refresh(hairColor);
    return seen;
}

Rect SitMachine(Object& stand, Game::UnitNames id, bool isEnemy) {
    Turn(stand, 128, 16);
    Object& machine = Machines::Add(stand, id);
    TakeSide(machine, isEnemy);
    return Around(machine, 0.04f);
}

// The barrel points to the right and 20 degrees towards the camera. Pistols get a wider margin, so
// that they fill about 81% of the rectangle instead of 93% and look smaller than long guns.
Rect SitWeapon(Object& stand, Game::WeaponNames id) {
    const WeaponModel& weapon = WeaponModel::Of(id);
    Turn(stand, 110, 8);
    auto& fill = Object::Make("Fill light").Add<Light>(); // since most of a gun is nearly black
    fill.kind = Light::Kind::Sun;
    fill.intensity = 0.22f;
    return Around(weapon.Make(stand), weapon.hold == WeaponModel::Hold::Pistol ? 0.12f : 0.04f);
}

// A row of boxes next to each other, for a pile. The highest box of the pile is open. `back` is the distance to the
// front row.
struct RowOfBoxes {
    // Height and distance are counted in boxes, not metres. A half puts a box between two rows.
    int count;
    float height;
    float back;
};
// The lid of the box added last is opened, so the highest row must come last, and there must be at
// least one box.
Rect SitLootBoxes(Object& stand, std::span<const RowOfBoxes> rows) {
    constexpr float Width = 1.3f, Height = 0.92f, Depth = 1; // metres, including the gaps
    Turn(stand, 150, 14);
    Object* lid = nullptr;
    int number = 0;
    for (const auto& [count, height, back] : rows) {
        for (int i = 0; i < count; ++i) {
            Object& place = stand.MakeChild("Place");
            const float across = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
            place.place().setLocalPosition({across * Width, height * Height, -back * Depth});
            // Turns the boxes by -8, -4, 0 and 4 degrees in turn, so that the pile looks casual
            // but is the same in each picture.
            place.place().setLocalEulerAngles({0, static_cast<float>(number++ * 5 % 4 - 2) * 4, 0});
            lid = BattleProps::Add(place, BattleProp::LootBox).FindNamed("Lid");
        }
    }
    lid->place().setLocalEulerAngles({-72, 0, 0});
    return Around(stand, 0.03f);
}

// A figure in a single dull colour, so that only the worn item stands out.
Rect SitWorn(Object& stand, WornModel::Kind kind, int id) {
    const Skeleton dummy = FigureModel::Of(FigureModel::SoldierIds().front()).Make(stand);
    TakePose(dummy, Motion::BindPose, Stance::Rifle);
    // This has to happen before the item is put on, which thereby keeps its own materials. The
    // number of materials of each part is kept.
    for (MeshRenderer* part : stand.FindAllBelow<MeshRenderer>()) {
        part->setMaterials(std::vector(part->materials().size(), DummyMaterial()));
    }
    const WornModel& model = WornModel::Of(kind, id);
    const Object& item = model.PutOn(dummy);
    // Figures face along z, so an item whose middle is at a negative z is worn on the back, and
    // the figure is turned to show that side.
    const bool isBehind = model.bone != Bone::Head && model.mesh->bounds().center.z < -0.1f;
    Turn(stand, isBehind ? 40 : 150, 8);
    const Rect seen = Around(item, 0.12f);
    // Small items get a minimum size, so that enough of the figure is visible to see where they
    // belong. Glasses 0.15 wide are shown in a square of 0.42.
    const Vector2 size = Vector2::Max(seen.size(), Vector2::One * (kind == WornModel::Kind::Helmet ? 0.54f : 0.42f));
    const Vector2 head = dummy[Bone::HeadPoint].place().position().xy();
    // Moves the view of headwear 40% of the way to the head, so that the picture shows more of the
    // head than the item alone would.
    const Vector2 middle = model.bone == Bone::Head ? Vector2::Lerp(seen.center(), head, 0.4f) : seen.center();
    return {middle - size / 2, size};
}

// Fades the picture at its edges, so that nothing looks cut off on a card without a frame.
Bitmap Faded(Bitmap picture, bool alsoAboveAndBelow) {
    constexpr int width = 16; // pixels
    for (int y = 0; y < picture.height; ++y) {
        // Without fading above and below, this is the full width and so never the smallest of the
        // distances.
        const int upright = alsoAboveAndBelow ? std::min(y, picture.height - 1 - y) : width;
        for (int x = 0; x < picture.width; ++x) {
            uint8_t& alpha = picture.at(x, y).a;
            // The distance to the nearest edge, at most 16 pixels, scales the alpha: 0 at the edge
            // itself, a quarter at 4 pixels, and unchanged from 16 on.
            alpha = static_cast<uint8_t>(alpha * std::min({x, picture.width - 1 - x, upright, width}) / width);
        }
    }
    return picture;
}

Bitmap PhotographMap(Game::BattleScene map) {
    return Take(MapSize, [map](Camera& camera) {
        Object& scenery = Scenery::Build(map);
        for (const PlacedProp& cover : Scenery::CoversForShow()) Scenery::Add(scenery, map, cover);
        camera.clearing = Camera::Clearing::Sky;
        camera.fieldOfView = 38;
        camera.far = 300;
        camera.place().setPosition({-5, 4.2f, -9});
        camera.place().LookAt({5, 3.4f, 24});
    });
}

template <class Id>
std::string NameOf(std::string_view family, Id id) {
    // The number is the value of the id, as in Icons/Weapon/7, so renumbering an enum also renames
    // its pictures.
    return "Icons/" + std::string(family) + "/" + std::to_string(static_cast<int>(id));
}

void EnterSitting(const std::string& name, const Vector2& size, Sitting sitting) {
    Enter(name, size, [size, sitting = std::move(sitting)] { return Photograph(size, sitting); });
}

// The soldiers of players, once in each hair colour. A bust is for a place without a frame.
void RegisterDyed(Game::SoldierNames id) {
    for (int color = 0; color < std::ssize(Game::HairMaterial::colors()); ++color) {
        const auto sitting = [=](Object& stand) { return SitDyed(stand, id, color); };
        AddVersion(NameOf("Soldier", id) + "/" + std::to_string(color), PortraitSize,
                   [=] { return Photograph(PortraitSize, sitting); });
        AddVersion(NameOf("Soldier", id) + "/Bust/" + std::to_string(color), PortraitSize,
                   [=] { return Faded(Photograph(PortraitSize, sitting), true); });
    }
}

// A unit in the player's colour, and in the enemy's.
void EnterUnit(Game::UnitNames id, const std::function<Bitmap(bool isEnemy)>& make) {
    // Both functions hold their own copy of `make`, which is needed because they run long after
    // the caller's object is gone.
    Enter(NameOf("Unit", id), UnitSize, [=] { return make(false); });
    AddVersion(NameOf("Unit", id) + "/Enemy", UnitSize, [=] { return make(true); });
}

void EnterWorn(WornModel::Kind kind, std::string_view family) {
    // The number 0 stands for wearing nothing and shows a sign instead of a photograph.
    EnterPainted(NameOf(family, 0), PortraitSize, [](Painting& painting) {
        const IconRow& nothing = IconRowOf("Sign/Nothing");
        PaintIcon(painting, nothing, painting.area().center(), 60, nothing.color);
    });
    for (const int id : WornModel::Ids(kind)) {
        const auto sitting = [=](Object& stand) { return SitWorn(stand, kind, id); };
        Enter(NameOf(family, id), PortraitSize, [=] { return Faded(Photograph(PortraitSize, sitting), true); });
    }
}

} // namespace

// Made at the first call and then shared. The program returns one constant colour, so neither
// textures nor vertex colours show on the dummy.
Ref<Material> DummyMaterial() {
    static const Ref<Material> material = [] {
        const Ref<Shader> shader = Assets::Create<Shader>();
        shader->program = "vec4 Shade(vec2 uv, vec4 color) { return vec4(0.24, 0.31, 0.45, 1); }";
        return Assets::Create<Material>(shader);
    }();
    return material;
}

// The index counts from 0 in the list of soldiers, and `at` throws if it is outside.
Bitmap PhotographBuddy(int index, const Vector2& size) {
    const Game::SoldierNames id = FigureModel::SoldierIds().at(static_cast<size_t>(index));
    return Photograph(size, [id](Object& stand) { return SitArmed(stand, FigureModel::Of(id), 0.95f); });
}

void EnterPhotographs() {
    // These are static because the registered functions keep only spans of them, which are read
    // after this function has returned. The piles have 1, 5 and 12 boxes.
    static constexpr RowOfBoxes One[] = {{1, 0, 0}}, Few[] = {{2, 0, 1}, {2, 0, 0}, {1, 1, 0.5f}},
                                Many[] = {{3, 0, 1}, {3, 0, 0}, {2, 1, 1}, {2, 1, 0}, {1, 2, 1}, {1, 2, 0}};
    for (int pack = 1;
         const std::span<const RowOfBoxes> rows : std::initializer_list<std::span<const RowOfBoxes>>{One, Few, Many}) {
        EnterSitting("Icons/Pack/LootBoxes" + std::to_string(pack++), BoxesSize,
                     [rows](Object& stand) { return SitLootBoxes(stand, rows); });
    }
    for (const Game::UnitNames id : FigureModel::UnitIds()) {
        EnterUnit(id, [id](bool isEnemy) {
            // A figure is cut off below, where the picture keeps its hard edge, and only the left
            // and right sides fade. Machines are shown whole and don't need this.
            return Faded(Photograph(UnitSize, [=](Object& stand) { return SitUnit(stand, id, isEnemy); }), false);
        });
    }
    for (const Game::UnitNames id : Machines::Ids()) {
        EnterUnit(id, [id](bool isEnemy) {
            return Photograph(UnitSize, [=](Object& stand) { return SitMachine(stand, id, isEnemy); });
        });
    }
    for (const Game::WeaponNames id : WeaponModel::Ids()) {
        EnterSitting(NameOf("Weapon", id), WeaponSize, [id](Object& stand) { return SitWeapon(stand, id); });
    }
    for (const Game::SoldierNames id : FigureModel::SoldierIds()) {
        Enter(NameOf("Soldier", id), PortraitSize, [id] {
            const Bitmap picture = Photograph(PortraitSize, [id](Object& stand) { return SitSoldier(stand, id); });
            return IsInvader(id) ? Faded(picture, true) : picture;
        });
        // Invaders have no versions with other hair colours.
        if (!IsInvader(id)) RegisterDyed(id);
    }
    EnterWorn(WornModel::Kind::Helmet, "Helmet");
    EnterWorn(WornModel::Kind::Glasses, "Glasses");
    EnterWorn(WornModel::Kind::Accessory, "Accessory");
    for (const Game::BattleScene map : Scenery::Maps()) {
        Enter(NameOf("Map", map), MapSize, [map] { return PhotographMap(map); });
    }
}

} // namespace Olvex::Content::Pictures
