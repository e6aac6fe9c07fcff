// The device that the program runs on: what is known of it, and what it is asked to do for the player.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine::Device {

enum class Platform : uint8_t { Linux, Android };

const std::string& id(); // of this installation: 32 hexadecimal digits, kept with the preferences
std::string model();
Platform platform();
inline bool inEditor() { return false; } // there is none: the program is always the game itself

// Where the device was last seen, in degrees; 0 and 0 while that is not known.
struct Location {
    double longitude = 0;
    double latitude = 0;
};
Location location();
void setLocation(const Location& location);

// What the build says of itself.
struct App {
    std::string name;
    std::string version;
    std::string identifier; // "com.example.game"
};
const App& app();
void setApp(const App& app);

// ---- Requests ----

// In the browser, or the app that handles such addresses. What names no kind of address ("https:", "market:") or a
// file of the device is refused with a warning.
void Open(const std::string& address);
void Share(const std::string& text); // lets the player choose with whom
void Vibrate();                      // once, shortly
void KeepAwake(bool on);             // the screen stays lit without touches

// Addresses are really opened only for a player at the screen. Otherwise, and with all that this device can't do,
// requests are only noted.
void setAttended(bool on);

struct Requests {
    std::vector<std::string> opened;
    std::vector<std::string> shared;
    int vibrations = 0;
    bool awake = false;
};
const Requests& requests();

} // namespace Engine::Device
