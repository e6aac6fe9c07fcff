// Stores several named layouts for a canvas element.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

class MultiTransform : public Engine::Component {
public:
    struct TransformData {
        std::string name;
        RectTransformData data;
    };
    std::vector<TransformData> transforms;

    TransformData* Find(std::string_view slotName); // the first with that name, or none

    // These log a warning and change nothing if there is no slot with that name.
    void SaveTo(std::string_view slotName);
    void Restore(std::string_view slotName);

private:
    TransformData* FindOrWarn(std::string_view slotName, const char* purpose);
};

} // namespace Olvex::Framework
