#include "content/Templates.h"

#include "engine/objects/Scene.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

auto& builders() {
    static std::map<std::string, std::function<void(Object&)>> byName;
    return byName;
}

// Each template is built in a scene of its own, which has the template's name.
void BuildByName() {
    Object& root = Object::Make();
    const std::string& name = root.scene().name();
    root.name = name.substr(name.rfind('/') + 1);
    builders().at(name)(root);
}

} // namespace

void RegisterTemplate(const std::string& name, std::function<void(Object&)> build) {
    builders()[name] = std::move(build);
    Templates::Register(name, &BuildByName);
}

Object& ChildAt(Object& parent, const char* name, const Vector3& position, const Vector3& angles) {
    Object& child = parent.MakeChild(name);
    child.place().setLocalPosition(position);
    child.place().setLocalEulerAngles(angles);
    return child;
}

} // namespace Olvex::Content
