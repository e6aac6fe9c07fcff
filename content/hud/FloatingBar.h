// The health bar over a unit.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content::Huds {

// For the builder of a template that has a Health: the bar floats so many metres above one of its parts.
void AddFloatingBar(Engine::Object& root, Engine::Object& head, float height = 0.4f);

} // namespace Olvex::Content::Huds
