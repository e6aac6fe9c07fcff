// Registers templates whose builder needs data, such as the row of a table that makes one unit differ from another.
#pragma once

#include <functional>
#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content {

// The builder is called when the template is first used. It gets the root, named after what follows the last slash.
void RegisterTemplate(const std::string& name, std::function<void(Engine::Object&)> build);

// Adds a child with this local position and rotation.
Engine::Object& ChildAt(Engine::Object& parent, const char* name, const Engine::Vector3& position,
                        const Engine::Vector3& angles = {});

} // namespace Olvex::Content
