// Templates that come in families, whose builders differ only by a row.
#pragma once

#include <functional>
#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content {

// When the template is first asked for, the builder gets its root, which is named as what follows the last slash.
void RegisterTemplate(const std::string& name, std::function<void(Engine::Object&)> build);

// For builders: a new child at a place of its parent.
Engine::Object& ChildAt(Engine::Object& parent, const char* name, const Engine::Vector3& position,
                        const Engine::Vector3& angles = {});

} // namespace Olvex::Content
