// The app store's game services, such as leaderboards.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Plugins {

// The game never signs in. Callers check `isAuthenticated` before they report anything.
class GooglePlayServiceInterface : public Engine::Component {
public:
    static GooglePlayServiceInterface* instance();

    bool isAuthenticated() const { return false; }

    void Created() override;
};

} // namespace Olvex::Plugins
