// The sounds of each machine.
#include "content/models/Rows.h"
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

namespace {

using enum Game::UnitNames;

constexpr bool Drives = false, Flies = true;

// clang-format off
constexpr struct {
    Game::UnitNames id;
    std::string_view engine;
    bool flies;
    // `semitones` is built into the clips, so units can share a sound: HeavyDrone has the engine
    // of DefenderDrone five semitones lower. `movingPitch` is handed on as it stands and changes
    // no clip.
    float semitones, movingPitch;
} Vehicles[] = {
    {DefenderToyota,     "Engine/Car",        Drives,  0, 2},
    {DefenderAutoTirbar, "Engine/Car",        Drives,  3, 2.2f},
    {ShooterPredator,    "Engine/Truck",      Drives,  3, 1.9f},
    {ExplosiveKatyusha,  "Engine/Truck",      Drives,  0, 1.8f},
    {MrBigRocket,        "Engine/Truck",      Drives, -3, 1.7f},
    {ExplosiveTank,      "Engine/Tank",       Drives,  0, 1.5f},
    {RusherWheely,       "Engine/Wheely",     Drives,  0, 1.8f},
    {ShooterHelicopter,  "Engine/Rotor",      Flies,   0, 1.12f},
    {DefenderHelicopter, "Engine/HeavyRotor", Flies,   0, 1.12f},
    {DefenderDrone,      "Engine/Drone",      Flies,   0, 1.25f},
    {HeavyDrone,         "Engine/Drone",      Flies,  -5, 1.2f},
};
// clang-format on

} // namespace

OfVehicle OfEngine(Game::UnitNames id) {
    const auto& row = NeedRow(Vehicles, id, "engine for the unit");
    const auto own = [&](std::string_view name) { return Transposed(name, row.semitones).front(); };
    // Flying units get an empty start clip without a lookup, because the kit has no start sound
    // for them and an unknown name throws.
    return {.start = row.flies ? Clip() : own(std::string(row.engine) + "Start"),
            .loop = own(row.engine),
            .death = own("Engine/Death"),
            .deathLoop = Of(row.flies ? "Engine/Failing" : "Fire/Burning"),
            .movingPitch = row.movingPitch};
}

Clips OfDroppedMachine() {
    Clips clips;
    // The order sets the index by which callers pick a sound. All variants are appended, so their
    // number matters too: Stamp has to supply four to fill 5 to 8 and leave Hatch at 9.
    for (const std::string name : {"Descent", "Landing", "Waking", "Collapse", "Servo", "Stamp", "Hatch"}) {
        std::ranges::copy(TakesOf("Machine/" + name), std::back_inserter(clips));
    }
    return clips;
}

} // namespace Olvex::Content::Sounds
