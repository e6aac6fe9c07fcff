// The game's identifier and version.
#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Belongs in the first scene and survives scene changes.
class AppInfo : public Engine::Component {
public:
    std::string applicationIdentifier;    // "com.example.game"
    std::string bundleVersion;            // shown to people: "1.2.3"
    int32_t androidBundleVersionCode = 0; // compared by programs; grows with each release

    static AppInfo* instance();

    void Created() override;
};

} // namespace Olvex::Framework
