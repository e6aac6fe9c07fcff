/*
 * Opens a legal page whose address comes from GlobalSettings. Each button class names only the
 * settings field; LegalButton looks it up on creation, to hide itself, and again at every click.
 */
#include "game/app/LegalButtons.h"

#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "game/app/GlobalSettings.h"

namespace Olvex::Game {

namespace {

// Missing settings give the same empty text as an unset address.
std::string AddressIn(std::string GlobalSettings::* field) {
    const GlobalSettings* settings = GlobalSettings::myInstance();
    return settings ? settings->*field : "";
}

} // namespace

void LegalButton::Click() { Engine::Device::Open(address()); }

void LegalButton::Created() {
    if (address().empty()) object().setActive(false);
}

std::string PrivacyButton::address() const { return AddressIn(&GlobalSettings::privacyUrl); }

std::string TermsButton::address() const { return AddressIn(&GlobalSettings::termsUrl); }

} // namespace Olvex::Game
