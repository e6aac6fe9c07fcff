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

// In the browser, the mail program or a store's app ("market:"). All other kinds of address are refused with a warning.
void Open(const std::string& address);
void Share(const std::string& text); // lets the player choose with whom
void Vibrate();                      // once, shortly
void KeepAwake(bool on);             // the screen stays lit without touches

// Carries requests out for a player who is there to see it: the program's window. Without it, and with all that this
// device can't do, requests are only noted.
class Attendant {
public:
    virtual bool Open(const std::string& address) = 0; // false when nothing here opens it
    virtual void KeepAwake(bool on) = 0;

protected:
    ~Attendant() = default;
};
void Use(Attendant* attendant); // none: it has to be taken back before it ends

struct Requests {
    std::vector<std::string> opened;
    std::vector<std::string> shared;
    int vibrations = 0;
    bool awake = false;
};
const Requests& requests();

} // namespace Engine::Device
