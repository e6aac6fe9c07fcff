// The store's game services.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Plugins {

// The game doesn't sign in to them: whoever wants to report there asks first.
class GooglePlayServiceInterface : public Engine::Component {
public:
    static GooglePlayServiceInterface* instance();

    bool isAuthenticated() const { return false; }

    void Created() override;
};

} // namespace Olvex::Plugins
