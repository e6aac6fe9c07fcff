// The buttons that open the game's legal pages.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Game {

// Hides its object while GlobalSettings has no address for the page.
class LegalButton : public Engine::Component {
public:
    void Click();

    void Created() override;

private:
    virtual std::string address() const = 0;
};

class PrivacyButton : public LegalButton {
    std::string address() const override;
};

class TermsButton : public LegalButton {
    std::string address() const override;
};

} // namespace Olvex::Game
