/*
 * Shows a drone swaying in front of a patterned wall while its cloak goes on and off. BuildCloak
 * hangs a CloakRenderer on the object of each mesh renderer of the drone, and Cloaking finds them
 * again below its own object at every switch. The wall's bricks and stripes give the cloaked drone
 * a background with detail.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Glows.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Supplies.h"
#include "content/showroom/stands/effects/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "game/presentation/materials/MaterialSwaps.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Moves the drone about, and switches its cloak on and off.
class Cloaking : public Component {
public:
    // The drone is placed before this component is added, so this reads the middle of the sway.
    void Created() override { middle_ = place().position(); }

    void FrameStep() override {
        const float time = Time::now();
        // The place is worked out from the fixed middle and not from the last frame, so errors
        // don't add up. It stays within 0.9 sideways and 0.12 up or down.
        place().setPosition(middle_ + Vector3(std::sin(time * 0.7f) * 0.9f, std::sin(time * 1.7f) * 0.12f, 0));
        if (!Input::WentDown(KeyCode::Space) && time < next_) return;
        // The space bar restarts the wait too, so a switch by hand is followed by three full
        // seconds.
        next_ = time + 3;
        cloaked_ = !cloaked_;
        for (Game::CloakRenderer* each : object().FindAllBelow<Game::CloakRenderer>()) each->Clock(cloaked_);
    }

private:
    Vector3 middle_;
    float next_ = Time::now() + 3;
    bool cloaked_ = false;
};

void AddWall(Model& m) {
    AddBrickwork(m, {11, 4.2f, 0.7f}, 0xb4643c, 0xd8c4a4);
    AddStripes(m, {0, 1.9f}, {7.4f, 0.8f}, 0.4f, Palette::Hazard, Palette::Gunmetal);
}

} // namespace

void BuildCloak() {
    MakeStage({0, 2.3f, -4.2f}, {0, 2.2f, 0}, 42);
    Object& wall = Object::Make("Wall");
    wall.place().Set({0, 0, 2.6f}, Quaternion::Euler(0, 180, 0));
    Show(wall, Model::Shared("Showroom/Wall", AddWall), Finish::Solid, Renderer::Shadow::Still);

    Object& drone = Object::Make("Drone");
    drone.place().Set({0, 2, 0}, Quaternion::Euler(0, 215, 0));
    for (MeshRenderer* each : Machines::Add(drone, Game::UnitNames::DefenderDrone).FindAllBelow<MeshRenderer>()) {
        each->object().Add<Game::CloakRenderer>().cloakMaterial = CloakMaterial();
    }
    drone.Add<Cloaking>();
    MakeCaption("Cloak", "The drone hides by itself; the space bar hides or shows it at once.");
}

} // namespace Olvex::Content
