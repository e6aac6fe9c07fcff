// What the game says of itself to the services around it.
#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Stands in the first scene and stays.
class AppInfo : public Engine::Component {
public:
    std::string applicationIdentifier;    // "com.example.game"
    std::string bundleVersion;            // for people: "1.2.3"
    int32_t androidBundleVersionCode = 0; // for programs: grows with each release

    static AppInfo* instance();

    void Created() override;
};

} // namespace Olvex::Framework
