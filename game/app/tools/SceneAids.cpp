#include "game/app/tools/SceneAids.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/physics/Body.h"
#include "engine/text/NumberText.h"
#include "framework/core/app/Logger.h"
#include "framework/core/markers/GizmosHelper.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Game {

using namespace Engine;
using NumberText::Format;

// ---- AutoName ----

std::string AutoName::GetName(int number) const { return Format("{0}_{1:D3}", nameStart, number); }

bool AutoName::IsValidName(const std::string& name) const {
    return name.size() == nameStart.size() + 4 && name.starts_with(nameStart + "_") &&
           NumberText::TryParse<int>(std::string_view(name).substr(name.size() - 3));
}

void AutoName::AutoNameChilds() {
    int number = 1;
    for (Object* child : object().children()) {
        if (IsValidName(child->name)) continue;
        while (object().Child(GetName(number))) ++number;
        child->name = GetName(number);
    }
}

void AutoName::FullRenameChilds() {
    int number = 0;
    for (Object* child : object().children()) child->name = GetName(++number);
}

void AutoName::ValuesEdited() {
    if (nameStart.empty()) nameStart = object().name;
}

// ---- RigidbodyChecker ----

void RigidbodyChecker::Created() {
    constexpr float Bound = 9999; // metres from the origin, along each axis
    for (Body* body : World::Current().FindAll<Body>()) {
        const Vector3 position = body->place().position();
        if (std::max({std::abs(position.x), std::abs(position.y), std::abs(position.z)}) <= Bound) continue;
        const std::string what = Format("Name: {0}, position: ({1:F1}, {2:F1}, {3:F1})", body->object().name,
                                        position.x, position.y, position.z);
        Log::Warning("object is out of bound " + what, &body->object());
        if (auto* logger = Framework::Logger::instance()) {
            logger->AddPost("object is out of bound", what, LogKind::Error);
        }
        body->object().Destroy();
    }
}

// ---- Others ----

void SceneFadeIn::Started() {
    if (Framework::FadeScreen* fade = Framework::FadeScreen::instance()) fade->FadeIn(false);
}

void GetDirection::Calc() {
    if (from && to) direction = to->place().position() - from->place().position();
}

void DrawPlane::DrawMarkers() {
    using namespace Framework::GizmosHelper;
    Framework::GizmosHelper::DrawPlane(place().position(), place().forward(), distance, Color::White,
                                       DrawColliderMode::SolidAndWire);
}

void ShowScrollPosition::Started() { scrollView_ = object().FindAbove<ScrollView>(); }

void ShowScrollPosition::FrameStep() {
    if (!scrollView_) return;
    positionH = scrollView_->scrollPosition().x;
    positionV = scrollView_->scrollPosition().y;
}

void OffsetView::ValuesEdited() {
    const CanvasRect* rect = CanvasRect::Of(object());
    if (!rect) return;
    offsetMin = rect->offsetMin();
    offsetMax = rect->offsetMax();
}

void DeviceId::ValuesEdited() {
    if (id.empty()) id = Device::id();
}

} // namespace Olvex::Game
