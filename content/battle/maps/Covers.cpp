/*
 * Turns each spot of a layout into two covers, one under each half of the field, and works out
 * which neighbours a figure can go to next. AddCover places the object, its wall and its vaulting
 * links in local coordinates, so the far half's own turn puts the twin where it belongs.
 * Neighbours are searched only for the player's covers, once all of them stand, and the twins then
 * take over the result. Within its half a cover object is turned round, so its wall lies on its
 * negative z side.
 */
#include "content/battle/maps/Covers.h"

#include <ranges>

#include "content/battle/maps/Terrain.h"
#include "engine/navigation/NavigationLink.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverLink.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Game;

namespace {

// Distances in metres.
constexpr float WallGap = 0.6f;    // between a cover and its wall
constexpr float LeanEdge = 0.6f;   // from a high cover to the end of its wall, round which its occupant leans
constexpr float VaultAside = 1.4f; // from the middle of a long wall to where it can be vaulted
constexpr float VaultBehind = 0.1f;
constexpr float VaultAhead = 1.9f;

// High covers lean towards the middle: in the village, cover 1 at x = -9.5 gives Right and cover 5
// at x = 10.5 gives Left.
CoverDirection LeanOf(const CoverSpot& spot) {
    if (spot.kind == CoverKind::Open) return CoverDirection::Center;
    return spot.kind == CoverKind::High && spot.point.x > 0 ? CoverDirection::Left : CoverDirection::Right;
}

std::string_view WallOf(const CoverSpot& spot) {
    if (spot.kind == CoverKind::Long) return Props::LongCover;
    if (spot.kind == CoverKind::High) return Props::HighCover;
    // A terrace ends up here too and gets a low wall. Both twins pass the same spot, so their
    // walls look alike.
    return spot.id % 2 == 0 ? Props::LowCover : Props::OtherLowCover;
}

Vector3 PlaceOf(const CoverSpot& spot, BattleScene map) {
    return spot.point.At(spot.kind == CoverKind::Terrace ? Scenery::BoxOf(map, Props::Terrace).size().y : 0);
}

// ---- Walls ----

void AddTerrace(Object& half, BattleScene map, const FieldPoint& frontEdge) {
    const float depth = Scenery::BoxOf(map, Props::Terrace).size().z;
    const float rampLength = Scenery::BoxOf(map, Props::Ramp).size().z;
    AddSolid(half, map, {Props::Terrace, frontEdge.At() + Vector3::Back * (depth / 2)});
    AddSolid(half, map, {Props::Ramp, frontEdge.At() + Vector3::Back * (depth + rampLength / 2)});
}

void AddWall(Object& half, BattleScene map, const CoverSpot& spot) {
    const Vector3 size = Scenery::BoxOf(map, WallOf(spot)).size();
    Vector3 foot = PlaceOf(spot, map) + Vector3::Forward * (WallGap + size.z / 2);
    // The shift leaves the end of the wall 0.6 m to the leaning side of the occupant. For a wall 2
    // m wide and a factor of 1, the middle moves by 0.6 - 1 = -0.4 m, which puts that end at 0.6
    // m.
    if (spot.kind == CoverKind::High) foot.x += static_cast<float>(LeanOf(spot)) * (LeanEdge - size.x / 2);
    AddSolid(half, map, {WallOf(spot), foot});
    if (spot.kind == CoverKind::Terrace) AddTerrace(half, map, {foot.x, foot.z + size.z / 2});
}

// Adds the places for vaulting. The links are manual, since only then does the walker himself cross them; at any other
// kind he would wait for ever.
void AddVaults(Object& cover) {
    for (const float aside : {-VaultAside, VaultAside}) {
        auto& link = cover.MakeChild("Vault").Add<NavigationLink>();
        link.kind = LinkKind::Manual;
        // Negative z leads over the wall. For a near cover at z = -11 the link runs from -11.1 to
        // -9.1.
        link.start = {aside, 0, VaultBehind};
        link.end = {aside, 0, -VaultAhead};
    }
}

// ---- Covers ----

Cover& AddCover(Object& half, BattleScene map, const CoverSpot& spot, bool playerSide) {
    const auto id = static_cast<uint16_t>(playerSide ? spot.id : spot.id + Layout::MirrorIds);
    Object& object = half.MakeChild("Cover " + std::to_string(id));
    object.place().setLocalPosition(PlaceOf(spot, map));
    object.place().setLocalRotation(Quaternion::Euler(0, 180, 0));

    auto& cover = object.Add<Cover>();
    cover.coverId = id;
    cover.playerSide = playerSide;
    cover.position = spot.position;
    cover.direction = LeanOf(spot);
    cover.posture =
        spot.kind == CoverKind::Open || spot.kind == CoverKind::High ? Posture::Standing : Posture::Crouched;
    cover.playerCover = spot.user == CoverUser::Commander;
    cover.registrable = spot.user != CoverUser::Invader;
    if (spot.user == CoverUser::Sniper) cover.ai = AIType::Sniper;
    if (spot.user == CoverUser::Helicopter) cover.ai = AIType::Helicopter;
    object.MakeChild("Target").place().setPosition(cover.center());
    object.Add<CoverLink>();

    if (spot.kind != CoverKind::Open) AddWall(half, map, spot);
    if (spot.kind == CoverKind::Long) AddVaults(object);
    return cover;
}

// ---- Links ----

// Links the cover to the nearest others in each sector: one with a wall, and one without.
void Link(const Cover& cover, const PlayersCovers& all) {
    CoverLink& link = *cover.link();
    const auto wayTo = [&](const Cover& other) { return other.place().position() - cover.place().position(); };
    for (const Ref<Cover>& other : all | std::views::values) {
        if (other == &cover || other->isHelicopter() || !other->registrable) continue;
        const Vector3 way = wayTo(*other);
        if (way.length() > CoverLink::Radius || std::abs(way.y) > link.maxDeltaY) continue;

        const int index = CoverLink::GetIndex(Framework::MathHelper::HorizontalAngle(way));
        CoverLink::LinkAngle& sector = link.links.at(static_cast<size_t>(index));
        // A reference into the sector, so the assignment below changes the link itself. At equal
        // distances the cover with the lower id stays, because the map runs in order of ids and
        // the comparison is strict.
        Ref<Cover>& nearest = other->isVisible() ? sector.visible : sector.covered;
        if (!nearest || way.length() < wayTo(*nearest).length()) nearest = other;
    }
}

} // namespace

PlayersCovers BuildCovers(const Layout& layout, Object& playersHalf, Object& opponentsHalf) {
    PlayersCovers covers;
    for (const CoverSpot& spot : layout.covers) {
        Cover& cover = AddCover(playersHalf, layout.id, spot, true);
        cover.mirror = &AddCover(opponentsHalf, layout.id, spot, false);
        cover.mirror->mirror = &cover;
        covers[spot.id] = &cover;
    }
    // A second pass, since Link needs all the player's covers in place. The copied links still
    // name the player's covers, so SwitchSide has to come after the copy.
    for (const Ref<Cover>& cover : covers | std::views::values) {
        Link(*cover, covers);
        CoverLink& mirrored = *cover->mirror->link();
        mirrored.links = cover->link()->links;
        mirrored.SwitchSide();
    }
    return covers;
}

} // namespace Olvex::Content
