/*
 * Holds what the program knows about its device in one State, created at its first use, and hands
 * requests to the Attendant, if one is set. Requests are recorded in that State first, so
 * requests() shows them even without an attendant; an address that Open refuses isn't recorded.
 * Sharing and vibrating are recorded but never reach the attendant.
 */
#include "engine/outside/Device.h"

#include <fstream>
#include <random>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"

namespace Engine::Device {

namespace {

struct State {
    std::string id;
    Location location;
    App app;
    Attendant* attendant = nullptr;
    Requests requests;
};

State& state() {
    static State state;
    return state;
}

// Doesn't use the game's Random, which may have the same seed on two devices.
std::string NewId() {
    std::random_device source;
    std::string id;
    for (int digit = 0; digit < 32; ++digit) id += "0123456789abcdef"[source() % 16];
    return id;
}

// The kinds of addresses that may be opened: web, mail and stores. Addresses can come from outside, and could make
// other apps do anything.
constexpr std::string_view OpenableKinds[] = {"http",  "https",    "mailto", "market", "amzn",
                                              "myket", "iranapps", "bazaar", "cando",  "parshub"};

bool IsOpenable(std::string_view address) {
    const size_t kind = address.find(':');
    // In "Market:" the colon is at 6, and the six characters before it match "market" in any
    // letter case. A text without a colon is refused.
    return kind != address.npos && std::ranges::any_of(OpenableKinds, [&](std::string_view openable) {
               return EqualIgnoringCase(address.substr(0, kind), openable);
           });
}

} // namespace

const std::string& id() {
    constexpr std::string_view key = "DEVICEID";
    std::string& id = state().id;
    // The preferences are read only while the id in memory is empty, and a new id is made only if
    // they hold none.
    if (id.empty()) id = Preferences::GetText(key);
    if (id.empty()) {
        id = NewId();
        Preferences::SetText(key, id);
        // Flushed at once, since a lost id would be replaced by a different one at the next start.
        Preferences::Flush();
    }
    return id;
}

std::string model() {
    for (const char* file : {"/sys/class/dmi/id/product_name", "/proc/device-tree/model"}) {
        std::string model;
        // A file that is missing or empty leads on to the next one, and at last to "PC".
        if (std::getline(std::ifstream(file), model, '\0') && !model.empty()) return model;
    }
    return "PC";
}

Platform platform() {
#ifdef __ANDROID__
    return Platform::Android;
#else
    return Platform::Linux;
#endif
}

Location location() { return state().location; }
void setLocation(const Location& location) { state().location = location; }
const App& app() { return state().app; }
void setApp(const App& app) { state().app = app; }

void Open(const std::string& address) {
    if (!IsOpenable(address)) {
        Log::Warning("Not an address to open: " + address);
        return;
    }
    state().requests.opened.push_back(address);
    if (state().attendant && !state().attendant->Open(address)) Log::Warning("Nothing here opens " + address);
}

void Share(const std::string& text) {
    state().requests.shared.push_back(text);
    Log::Plain("Shared: " + text);
}

void Vibrate() { ++state().requests.vibrations; }

void KeepAwake(bool on) {
    state().requests.awake = on;
    if (state().attendant) state().attendant->KeepAwake(on);
}

void Use(Attendant* attendant) {
    state().attendant = attendant;
    // KeepAwake may have been called before there was an attendant, so a new one is told the
    // current wish.
    if (attendant) attendant->KeepAwake(state().requests.awake);
}

const Requests& requests() { return state().requests; }

} // namespace Engine::Device
