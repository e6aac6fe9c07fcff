#include "content/battle/maps/Spawners.h"

#include <ranges>

#include "content/battle/Crates.h"
#include "content/battle/units/UnitRows.h"
#include "engine/objects/Object.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Game;

namespace {

using enum UnitNames;

constexpr UnitNames Vehicles[] = {ShooterPredator, DefenderAutoTirbar, DefenderToyota, ExplosiveKatyusha,
                                  ExplosiveTank,   RusherWheely,       MrBigRocket};
constexpr UnitNames Flyers[] = {ShooterHelicopter, DefenderDrone, DefenderHelicopter, ExplosiveGrenadeLauncher,
                                HeavyDrone};
constexpr UnitNames Snipers[] = {ShooterSniperSoldier, VeteranSniper, ISISShooterSniperSoldier};
constexpr UnitNames Gunners[] = {HelicopterGunner};

// All units except vehicles, flyers and gunners. They include those that drop from the sky anywhere, and the snipers,
// in case their terrace is taken.
std::vector<UnitNames> Walkers() {
    std::vector<UnitNames> walkers;
    for (const UnitNames unit : UnitRows() | std::views::keys) {
        const auto isIn = [unit](const auto& units) { return std::ranges::count(units, unit) > 0; };
        if (!isIn(Vehicles) && !isIn(Flyers) && !isIn(Gunners)) walkers.push_back(unit);
    }
    return walkers;
}

constexpr Vector3 Alleys[] = {{-17, 0, -12}, {17, 0, -12}};
constexpr Vector3 Sky[] = {{-6, 8, -30}, {6, 8, -30}};
constexpr Vector3 LeftWay[] = {{-3.5f, 0, -30}, {-3.5f, 0, -19}};
constexpr Vector3 RightWay[] = {{9, 0, -30}, {9, 0, -19}};
constexpr Vector3 GunnersPost{0, 0, -16}; // he never walks, so he must be in view from the start
constexpr float BehindTerrace = 7.6f;     // metres from the terrace's cover to the ground behind its ramp

// Gives the spawners ids in the order in which they are added. In a battle of two, both devices use these ids.
class SpawnerRow {
public:
    SpawnerRow(Object& root, bool playerSide)
        : root_(root), tag_(playerSide ? PlayerTag : OpponentTag), lastId_(playerSide ? 0 : Layout::MirrorIds) {}

    template <class Kind>
    Kind& Add(const std::string& name, const Vector3& position) {
        Object& object = root_.MakeChild(name);
        object.setTag(tag_);
        object.place().setLocalPosition(position);
        auto& spawner = object.Add<Kind>();
        spawner.spawnerId = ++lastId_;
        spawner.spawnCount = 0;
        spawner.maxAlive = 99;
        spawner.interval = 0.6f;
        return spawner;
    }

    template <class Kind = UnitSpawner>
    Kind& Add(const std::string& name, std::span<const UnitNames> units, std::span<const Vector3> places) {
        Kind& spawner = Add<Kind>(name, places.front());
        auto& feed = spawner.object().template Add<UnitSpawnerFeed>();
        for (const UnitNames unit : units) feed.supportedUnits.push_back(static_cast<uint8_t>(unit));
        feed.locations = Mark(name, places);
        feed.cycleLocations = true;
        spawner.feed = &feed;
        return spawner;
    }

    // Makes objects at these positions that face the enemy.
    std::vector<Ref<Object>> Mark(const std::string& name, std::span<const Vector3> places) {
        std::vector<Ref<Object>> marks;
        for (const Vector3& place : places) {
            marks.push_back(&root_.MakeChild(name + " " + std::to_string(marks.size() + 1)));
            marks.back()->place().setLocalPosition(place);
        }
        return marks;
    }

private:
    Object& root_;
    const char* tag_;
    uint16_t lastId_;
};

} // namespace

Object& AddSpawners(Object& half, const PlayersCovers& covers, bool playerSide) {
    Object& root = half.MakeChild("Spawners");
    SpawnerRow row(root, playerSide);
    row.Add("Foot", Walkers(), Alleys);
    row.Add("Air", Flyers, Sky);
    row.Add("Gunner", Gunners, std::array{GunnersPost});
    Crates::AddFeed(row.Add<ScoreBoxSpawner>("Crates", Sky[0]));

    auto& road = row.Add<VehicleSpawner>("Vehicles", Vehicles, std::array{LeftWay[0]});
    road.path1 = row.Mark("Left way", LeftWay);
    road.path2 = row.Mark("Right way", RightWay);

    for (const Ref<Cover>& cover : covers | std::views::values) {
        if (cover->ai != AIType::Sniper) continue;
        const Vector3 post = cover->place().position();
        row.Add("Terrace", Snipers, std::array{Vector3(post.x, 0, post.z - BehindTerrace)}).covers = {
            playerSide ? cover : cover->mirror};
    }
    return root;
}

} // namespace Olvex::Content
