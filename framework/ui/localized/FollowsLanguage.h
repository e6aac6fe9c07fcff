// The base of widgets that word or arrange something by the language.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class FollowsLanguage : public Engine::Component {
public:
    void Enabled() override;
    void Disabled() override;

private:
    virtual void Follow() = 0; // when it is switched on, and when the language changes while it is
};

} // namespace Olvex::Framework
