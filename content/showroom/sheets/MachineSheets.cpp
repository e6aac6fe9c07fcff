/*
 * Shows machines and battle props on contact sheets, their clips as rows of still poses, and the
 * machines together at true size. On the sheets made with MakeYard, Fit scales every model to its
 * cell, so sizes can't be compared there; BuildClips and BuildParade leave the scale alone. Tags
 * are set on the parent before a model is added to it, so that the side is known while the model
 * is being made.
 */
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/MachineClips.h"
#include "content/models/machines/Machines.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "content/showroom/sheets/OpenField.h"

using namespace Engine;

namespace Olvex::Content {

using Game::UnitNames;

namespace {

ContactSheet MakeYard(int columns, int rows, float heading) {
    ContactSheet sheet(columns, rows, 1);
    sheet.heading = heading;
    sheet.tilt = 16;
    // Fit centres a model on the origin of its stand, so that origin lies near the middle of the
    // cell instead of at its lower edge.
    sheet.foot = 0.52f;
    return sheet;
}

// Puts the model into the middle of its cell, as large as fits.
void Fit(Object& model, const Box& bounds, float room) {
    // Measures by the diagonal, which no side of the box exceeds at any heading or tilt. A box of
    // 3 by 4 by 12 metres has a diagonal of 13, so a room of 1.1 gives a scale of about 0.085.
    const float scale = room / bounds.size().length();
    model.place().setLocalScale(Vector3::One * scale);
    // The model's scale doesn't apply to its own position, so the centre is scaled here: a centre
    // 2 metres up at scale 0.25 moves the model down by 0.5.
    model.place().setLocalPosition(bounds.center * -scale);
}

// `add` decides whether whole machines or wrecks are shown. The machines are listed when the sheet
// is built, not when it is named, and the number of each serves as its caption.
Sheet Yard(const char* name, const char* tag, float heading, Object& (*add)(Object&, UnitNames)) {
    return {name, [=] {
                constexpr int Columns = 5;
                const std::vector<UnitNames> machines = Machines::Ids();
                ContactSheet sheet = MakeYard(Columns, ContactSheet::RowsFor(machines.size(), Columns), heading);
                for (const UnitNames id : machines) {
                    Object& stand = sheet.Next(std::to_string(static_cast<int>(id)));
                    stand.setTag(tag);
                    Fit(add(stand, id), Machines::BoundsOf(id), 1.1f);
                }
            }};
}

void BuildProps() {
    // The 15 cells have to hold all props, the open box and the two loads.
    ContactSheet sheet = MakeYard(5, 3, 150);
    for (const BattleProp id : BattleProps::Ids()) {
        Object& stand = sheet.Next(std::string(BattleProps::NameOf(id)));
        if (id == BattleProp::FoeCrateDrone) stand.setTag("Opponent");
        Object& model = BattleProps::Add(stand, id);
        Box bounds = BattleProps::BoundsOf(id);
        // A prop with a slot is shown with a crate in it. The bounds grow only to the slot's
        // position, not around the whole crate.
        if (Object* slot = model.FindNamed("Slot")) {
            BattleProps::Add(*slot, BattleProp::Crate);
            bounds.Encapsulate(slot->place().localPosition());
        }
        Fit(model, bounds, 1);
    }
    Object& opened = BattleProps::Add(sheet.Next("LootBox, open"), BattleProp::LootBox);
    // The lid is turned by hand, since this pose belongs to no prop in the list. The bounds for
    // Fit are given by hand as well.
    opened.FindNamed("Lid")->place().setLocalEulerAngles({-70, 0, 0});
    Fit(opened, {{0, 0.7f, 0}, Vector3::One}, 0.9f);
    for (const char* name : {"Load2", "Load3"}) {
        Object& wheely = Machines::Add(sheet.Next(name), UnitNames::RusherWheely);
        // Leaves active only the load whose name is the caption, so each of the two cells shows a
        // different one.
        for (Object* load : Machines::PartsOf(wheely, "Load")) load->setActive(load->name == name);
        Fit(wheely, Machines::BoundsOf(UnitNames::RusherWheely), 1.1f);
    }
}

void AddStrip(ContactSheet& sheet, const char* name, UnitNames id, const Clip& clip, int moments) {
    for (int i = 0; i < moments; ++i) {
        Object& model = Machines::Add(sheet.Next(i == 0 ? name : ""), id);
        // A clip that doesn't loop is divided by one less, so that its last pose is the very end;
        // it needs at least two moments. In a loop the end equals the beginning and is left out.
        // For 8 moments of 2.8 seconds the steps are 0.4 seconds without a loop and 0.35 with one.
        const float time = clip.length() * static_cast<float>(i) / static_cast<float>(moments - !clip.loops);
        // Poses the parts directly from the tracks instead of playing the clip, so the model
        // stands still. Every path in a clip must exist in the model it is shown on.
        for (const Clip::Track& track : clip.tracks()) {
            Place& place = model.FindPath(track.path)->place();
            if (track.kind == Clip::Track::Position) place.setLocalPosition(track.at(time, clip.loops));
            if (track.kind == Clip::Track::Rotation) place.setLocalEulerAngles(track.at(time, clip.loops));
        }
    }
}

void BuildClips() {
    constexpr int Moments = 8;
    constexpr std::pair<const char*, RobotClip> Clips[] = {
        {"Land", RobotClip::Land},           {"Unfold", RobotClip::Unfold},
        {"Idle", RobotClip::Idle},           {"Walk", RobotClip::Walk},
        {"WalkRight", RobotClip::WalkRight}, {"WalkBack", RobotClip::WalkBack},
        {"Rocket", RobotClip::Rocket},       {"Die", RobotClip::Die}};
    // Two strips fit side by side, so the ten strips fill five rows. This works out only while
    // each strip has exactly `Moments` cells.
    ContactSheet sheet(2 * Moments, 5, 5.6f);
    sheet.heading = 125;
    for (const auto& [name, id] : Clips) AddStrip(sheet, name, UnitNames::ShooterRobot, *MakeClip(id), Moments);
    for (const UnitNames id : {UnitNames::Turret, UnitNames::RocketTurret}) {
        AddStrip(sheet, "Open", id, *MakeClip(TurretClip::Open), Moments);
    }
}

// All machines at their true sizes in the sun.
void BuildParade() {
    using enum UnitNames;
    constexpr struct {
        UnitNames id;
        Vector3 position;
        float heading;
    } Places[] = {
        {DefenderAutoTirbar, {-4.2f, 0, 0}, 140},
        {RusherWheely, {-2, 0, -1}, 140},
        {Turret, {0.2f, 0, -0.5f}, 215},
        {HeavyTurret, {2.7f, 0, 0}, 205},
        {RocketTurret, {5.4f, 0, 0.5f}, 210},
        {ExplosiveTank, {-7, 0, 7.5f}, 140},
        {ShooterRobot, {-1, 0, 6}, 165},
        {DefenderToyota, {3.2f, 0, 8}, 215},
        {ShooterPredator, {8.2f, 0, 7}, 220},
        {ExplosiveKatyusha, {-8, 0, 19}, 130},
        {MrBigRocket, {8, 0, 20}, 235},
        {DefenderDrone, {-5, 4.2f, 0}, 150},
        {HeavyDrone, {1, 5.6f, 4}, 205},
        {ShooterHelicopter, {9, 7.4f, 15}, 232},
        {DefenderHelicopter, {-7, 7.6f, 19}, 140},
    };
    MakeOpenField({0.4f, 4.6f, -13.5f}, {0.4f, 3.1f, 2}, 34);
    for (const auto& [id, position, heading] : Places) {
        Object& machine = Object::Make();
        // The side follows from the place: machines to the right of the middle belong to the
        // opponent. Moving one across x 0 changes its tag.
        machine.setTag(position.x > 0 ? "Opponent" : "Player");
        // Machines above the ground are taken to be flying, and lean forward by 10 degrees.
        machine.place().Set(position, Quaternion::Euler(position.y > 0 ? 10 : 0, heading, 0));
        Machines::Add(machine, id);
    }
}

} // namespace

// The sheets from MakeYard differ in tag, heading and the function that adds the model.
Sheets MachineSheets() {
    return {Yard("Machines", "Player", 138, Machines::Add),
            Yard("FoeMachines", "Opponent", 215, Machines::Add),
            Yard("MachinesFromBehind", "Player", 35, Machines::Add),
            Yard("Wrecks", "Player", 138, Machines::AddWreck),
            {"MachineClips", &BuildClips},
            {"Parade", &BuildParade},
            {"BattleProps", &BuildProps}};
}

} // namespace Olvex::Content
