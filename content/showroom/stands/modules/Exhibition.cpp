/*
 * Sets up an outdoor scene with a caption and rows of labelled slabs, and adds a blinking effect
 * and mouse clicks that hit things. The Exhibition constructor makes the stage and the caption;
 * after that, each call of Next fills the next place from left to right, front row first, and
 * returns an empty object for the caller to fill. The number of exhibits is given at the start
 * because it decides how a short last row is centred.
 */
#include "content/showroom/stands/modules/Exhibition.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Effects.h"
#include "content/models/scenery/Horizon.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/sheets/OpenField.h"
#include "engine/input/Input.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Display.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/core/pool/CacheLifeTime.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

constexpr Vector3 Cell{4, 1.4f, 4.6f}; // distances between exhibits; each row stands higher than the one before it

void AddSlab(Model& m) {
    m.Block({0, 0.08f, 0}, {3.4f, 0.16f, 2.6f}, 0xcfc3ae, 0.05f);
    // Reaches one row height down from the slab, so that a slab in the second row, 1.4 m up, still
    // meets the ground.
    m.Block({0, -Cell.y / 2, 0}, {3.2f, Cell.y, 2.4f}, 0xa9a292);
    // Backs the board that Next adds with the same tilt and size. Next puts its text slightly
    // nearer the viewer, so that this panel doesn't cover it.
    m.At({0, 0.3f, -1.72f}, {35, 0, 0}, [&] { m.Block({0, 0, 0.05f}, {3.4f, 0.86f, 0.08f}, Range::Ink(1.5f), 0.02f); });
}

// Adds a line of text that shrinks if it doesn't fit, but never grows beyond this size.
Label& AddLine(Object& board, const std::string& text, int size, const Color& color) {
    Label& label = Range::AddText(board, text, size, color);
    label.setBestFit(true);
    label.setMaxFontSize(size);
    return label;
}

} // namespace

Camera& MakeStage(const Vector3& eye, const Vector3& target, float fieldOfView, float shadows) {
    Display::quality().shadows = Quality::Shadows::All;
    Display::quality().antiAliasing = 4;
    Camera& camera =
        MakeOpenField(eye, target, fieldOfView, Box::FromCorners({-shadows, 0, -shadows}, {shadows, 14, shadows}));
    AddHorizon(Object::Make("Land"),
               {.plain = 0xdcb884, .ridges = {{150, 26, 0xd3a973, 0xb98a62}, {260, 66, 0xa98a80, 0x8386b8}}},
               "Showroom");
    return camera;
}

void MakeCaption(const std::string& title, const std::string& hint, float top) {
    Canvas& canvas = MakeCanvas("Caption");
    Image& panel = Range::AddPanel(canvas.object(), "Panel", Range::Ink.withAlpha(0.82f));
    Label& name = Range::AddText(panel.object(), title, 26, Range::Amber);
    name.rect().Set({0, 0.5f}, {1, 1}, {18, 0}, {-18, 0});
    Label& line = Range::AddText(panel.object(), hint + " Escape leads back.", 17);
    line.rect().Set({0, 0}, {1, 0.5f}, {18, 4}, {-18, 4});
    float width = 0;
    for (Label* each : {&name, &line}) {
        each->setAlignment(Alignment::MiddleLeft);
        width = std::max(width, each->preferredSize().x);
    }
    panel.rect().Set({0, 1}, {0, 1}, {16, -top - 76}, {52 + width, -top});
}

Exhibition::Exhibition(const std::string& title, const std::string& hint, int count, int columns)
    : count_(count), columns_(columns) {
    const float distance = 3.2f * static_cast<float>(columns);
    // The camera backs away as columns are added: four put it 12.8 m back and 5.7 m up.
    const Vector3 eye(0, 0.445f * distance, -distance);
    camera_ = &MakeStage(eye, eye + Quaternion::Euler(9, 0, 0) * Vector3::Forward, 42);
    MakeCaption(title, hint);
}

Object& Exhibition::Next(const std::string& name, const std::string& note) {
    const int row = made_ / columns_;
    const int inRow = std::min(columns_, count_ - row * columns_);
    // Centres each row on x = 0 by its own length. With 8 exhibits in 4 columns, the sixth has
    // made_ = 5, so row 1 and column 1 - 1.5 = -0.5, which Cell turns into x = -2, y = 1.4, z =
    // 4.6.
    const float column = static_cast<float>(made_ % columns_) - static_cast<float>(inRow - 1) / 2;
    ++made_;

    Object& slab = Object::Make(name);
    slab.place().setPosition(Vector3::Scale({column, static_cast<float>(row), static_cast<float>(row)}, Cell));
    Show(slab, Model::Shared("Showroom/Slab", AddSlab), Finish::Solid, Renderer::Shadow::Still);
    Object& board = Range::AddBoard(slab, "Board", {0, 0.32f, -1.75f}, {3.4f, 0.86f});
    board.place().setLocalEulerAngles({35, 0, 0});
    AddLine(board, name, 34, Range::Amber).rect().Set({0.03f, 0.44f}, {0.97f, 0.98f});
    // Replaced by each call, so lastNote() must be read before the next exhibit is made.
    lastNote_ = &AddLine(board, note, 22, Range::Chalk);
    lastNote_->rect().Set({0.03f, 0.06f}, {0.97f, 0.5f});

    Object& exhibit = slab.MakeChild("Exhibit");
    exhibit.place().setLocalPosition({0, 0.16f, 0});
    return exhibit;
}

void Blinking::Started() { Start(Blink()); }

// The target is checked again after each wait, since it may vanish in between. An empty target
// ends the routine for good.
Routine Blinking::Blink() {
    while (target) {
        co_await Seconds(secondsOn);
        if (target) target->setActive(false);
        co_await Seconds(0.7);
        if (target) target->setActive(true);
    }
}

void ClickShots::FrameStep() {
    const Camera* camera = Camera::Main();
    if (!camera || !Input::WentDown(KeyCode::MouseLeft)) return;
    const std::optional<RayHit> struck = Physics::CastRay(camera->ScreenRay(Input::mousePosition()));
    if (!struck) return;
    Object& sparks = Object::Make("Hit");
    sparks.place().Set(struck->point, Quaternion::LookRotation(struck->normal));
    sparks.Add<CacheLifeTime>().lifeTime = Effects::Duration(Effect::HitMetal);
    Effects::Add(sparks, Effect::HitMetal);

    // Sparks fly from whatever is struck, but the hit is raised only where an EventManager is
    // found above the collider.
    auto* events = struck->collider->object().FindAbove<EventManager>();
    if (!events) return;
    HitEventArgs hit(&object(), nullptr, HitType::Bullet, HitSource::Player, struck->collider.get());
    hit.setDamage(50);
    hit.causeParticle = true;
    hit.point = struck->point;
    hit.normal = struck->normal;
    events->RaiseHit(this, hit);
}

} // namespace Olvex::Content
