// The health bar that floats above a unit.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content::Huds {

// Adds the bar to a template that has a Health. It floats `height` metres above `head`.
void AddFloatingBar(Engine::Object& root, Engine::Object& head, float height = 0.4f);

} // namespace Olvex::Content::Huds
