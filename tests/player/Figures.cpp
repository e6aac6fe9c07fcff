/*
 * Turns the models in the current world into outlines in screen pixels. PresentedFigures gathers
 * the topmost figures below the roots with Collect, then has Measure take the surface of each in
 * world space and Project map it through the main camera. Nothing is kept between calls, but a
 * Figure holds a bare pointer to its object, so use the result before the scene changes.
 */
#include "tests/player/Figures.h"

#include "content/models/figures/Puppet.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "game/battle/flow/BattleManager.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;

namespace Olvex::Testing {

namespace {

// Models for the menus have PreviewParams, and all other figures a Puppet. Machines without the first are scenery.
bool IsFigure(const Object& object) { return object.Find<Game::PreviewParams>() || object.Find<Content::Puppet>(); }

// For a gesture he may reach farther out for a moment.
bool Gestures(const Object& object) {
    const auto* idle = object.Find<Game::MenuIdleAnimatorManager>();
    // Only a value from 0 upwards counts as a gesture; a figure without the animator or without
    // doSomething stands still.
    return idle && idle->doSomething && idle->doSomething->value() >= 0;
}

void Collect(const Object& object, std::vector<const Object*>& figures) {
    if (!object.active()) return;
    // Must come before the next test: a gesturing figure is left out together with everything
    // below it.
    if (IsFigure(object) && Gestures(object)) return;
    // The search ends at the topmost figure, so that a part which also passes IsFigure isn't
    // reported a second time.
    if (IsFigure(object)) return figures.push_back(&object);
    for (const Object* child : object.children()) Collect(*child, figures);
}

std::vector<Vector3> SurfaceOf(const Object& object, LayerMask layers) {
    std::vector<Vector3> points;
    for (const MeshRenderer* renderer : object.FindAllBelow<MeshRenderer>()) {
        if (!renderer->running() || !renderer->mesh() || !layers.Has(renderer->object().layer())) continue;
        const Place& place = renderer->place();
        if (const auto* skinned = dynamic_cast<const SkinnedRenderer*>(renderer)) {
            // The vertices of the mesh itself don't follow the bones, so the present pose is baked
            // into a temporary mesh first.
            Mesh posed;
            skinned->Bake(posed);
            for (const Vector3& point : posed.vertices())
                points.push_back(place.position() + place.DirectionToWorld(point));
        } else {
            for (const Vector3& point : renderer->mesh()->vertices()) points.push_back(place.PointToWorld(point));
        }
    }
    return points;
}

Figure Project(const Object& object, const Camera& camera, const std::vector<Vector3>& surface) {
    Figure figure{&object, {}, {}};
    // Starting from reversed infinities, the first visible point sets both corners.
    Vector2 min(Math::Infinity, Math::Infinity), max = -min;
    for (const Vector3& point : surface) {
        const Vector3 seen = camera.ToScreen(point);
        // Points behind the camera would land at meaningless places on the screen and stretch the
        // area. If no point is left, the area keeps its default.
        if (seen.z < camera.near) continue;
        figure.points.push_back(seen.xy());
        min = Vector2::Min(min, seen.xy());
        max = Vector2::Max(max, seen.xy());
    }
    if (!figure.points.empty()) figure.area = Rect::FromCorners(min, max);
    // Screen heights count from the bottom, so a lower edge at -40 means that the model continues
    // below the screen.
    figure.isCloseUp = figure.area.y < 0;
    return figure;
}

// The player can turn the preview's model, so it needs room for the whole turn. Of a close-up only what he sees at once
// has to fit.
Figure Measure(const Object& object, const Camera& camera) {
    std::vector<Vector3> surface = SurfaceOf(object, camera.layers);
    const auto* preview = object.FindAbove<Game::MenuObjectPreview>();
    if (!preview || preview->headEnabled()) {
        Figure figure = Project(object, camera, surface);
        figure.isCloseUp = figure.isCloseUp || preview;
        return figure;
    }

    constexpr int Steps = 24;
    const Vector3 axis = preview->cameraTarget->place().position();
    // Fixed before the loop, because surface grows in it; only the original points may be turned.
    const size_t count = surface.size();
    // Step 0 is the surface as it stands, so 23 copies are added, 15 degrees apart: step 6 is
    // turned by 90 degrees.
    for (int step = 1; step < Steps; ++step) {
        const Quaternion turn = Quaternion::Euler(0, 360.0f * static_cast<float>(step) / Steps, 0);
        for (size_t i = 0; i < count; ++i) surface.push_back(axis + turn * (surface[i] - axis));
    }
    return Project(object, camera, surface);
}

} // namespace

std::vector<Figure> PresentedFigures() {
    const Camera* camera = Camera::Main();
    if (!camera || Game::BattleManager::instance()) return {};
    std::vector<const Object*> objects;
    World::Current().ForEachRoot([&](const Object& root) { Collect(root, objects); });
    std::vector<Figure> figures;
    for (const Object* object : objects) figures.push_back(Measure(*object, *camera));
    std::erase_if(figures, [](const Figure& figure) { return !figure.area.Overlaps(Display::area()); });
    return figures;
}

} // namespace Olvex::Testing
