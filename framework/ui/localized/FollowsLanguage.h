// The base class of components that show something depending on the language.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class FollowsLanguage : public Engine::Component {
public:
    void Enabled() override;
    void Disabled() override;

private:
    virtual void Follow() = 0; // called when it is enabled and when the language changes
};

} // namespace Olvex::Framework
