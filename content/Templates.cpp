#include "content/Templates.h"

#include "engine/objects/Scene.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

auto& builders() {
    static std::map<std::string, std::function<void(Object&)>> byName;
    return byName;
}

// The scene in which a template is built bears its name.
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

Engine::Object& ChildAt(Engine::Object& parent, const char* name, const Engine::Vector3& position) {
    Engine::Object& child = parent.MakeChild(name);
    child.place().setLocalPosition(position);
    return child;
}

} // namespace Olvex::Content
