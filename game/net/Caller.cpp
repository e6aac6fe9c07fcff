/*
 * Keeps a plain pointer to the object that the calls ask for the player's data. It isn't owned
 * here, and nothing is copied from it.
 */
#include "game/net/Caller.h"

#include "engine/base/Errors.h"

namespace ZubClient {

namespace {

Caller* used = nullptr;

} // namespace

Caller& Caller::current() {
    if (!used) throw Engine::InvalidOperation("nobody has said yet for whom the web service is called");
    return *used;
}

void Caller::Use(Caller* caller) { used = caller; }

void Caller::Withdraw(const Caller& caller) {
    if (used == &caller) used = nullptr;
}

std::string OwnId() { return Caller::current().userId(); }

} // namespace ZubClient
