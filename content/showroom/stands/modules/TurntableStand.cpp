/*
 * Shows one machine at a time on a table that a MenuCamera looks at. Leafing sits on the table,
 * swaps the machine when the left or right key goes down, and lifts the table to suit its height.
 * The camera's target is the table itself, which outlives each swap.
 */
#include "content/models/machines/Machines.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "framework/core/Utility.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/battle/actors/cameras/MenuCamera.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The left and right keys go through all machines.
class Leafing : public Component {
public:
    void Started() override { Show(); }
    void FrameStep() override {
        const bool back = Input::WentDown(KeyCode::Left);
        if (!back && !Input::WentDown(KeyCode::Right)) return;
        const size_t count = Machines::Ids().size();
        // The index is unsigned, so a step back adds count - 1: with 5 machines, 0 becomes (0 + 4)
        // % 5 = 4.
        shown_ = (shown_ + (back ? count - 1 : 1)) % count;
        Show();
    }

private:
    void Show() {
        const Game::UnitNames id = Machines::Ids()[shown_];
        const Box bounds = Machines::BoundsOf(id);
        Framework::Utility::DestroyChildren(object());
        // Brings the middle of the machine to the table's origin, so it's centred for the camera.
        // The table then rises by half the height, which sets the machine on the ground, or by 1
        // for lower ones, which float a little.
        Machines::Add(object(), id).place().setLocalPosition(-bounds.center);
        place().setPosition(Vector3::Up * std::max(bounds.extents.y, 1.0f));
    }

    size_t shown_ = 0;
};

} // namespace

void BuildTurntable() {
    Object& eye = MakeStage({4, 4, -6}, {}, 46).object();
    Object::Make("Input").Add<Framework::IO::InputManager>();
    Object& table = Object::Make("Turntable");
    table.place().setEulerAngles({0, 200, 0});
    table.Add<Leafing>();
    auto& view = eye.Add<Game::MenuCamera>();
    view.target = &table;
    view.radiusLimit.max = 12;
    view.setRadius(10.5f);
    view.pitchLimit = {8, 70};
    view.rect = {0, 0, 1, 1};
    view.autoSpeed = 12;
    MakeCaption("MenuCamera", "Drag to turn it; left alone it circles. The left and right keys show other machines.");
}

} // namespace Olvex::Content
