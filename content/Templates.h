// Templates that come in families, whose builders differ only by a row.
#pragma once

#include <functional>
#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content {

// When the template is first asked for, the builder gets its root, which is named as what follows the last slash.
void RegisterTemplate(const std::string& name, std::function<void(Engine::Object&)> build);

} // namespace Olvex::Content
