// Information about the device that the program runs on, and requests to it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine::Device {

enum class Platform : uint8_t { Linux, Android };

const std::string& id(); // for this installation: 32 hexadecimal digits, stored in the preferences
std::string model();
Platform platform();

// The device's last known position, in degrees; 0 and 0 if it isn't known.
struct Location {
    double longitude = 0;
    double latitude = 0;
};
Location location();
void setLocation(const Location& location);

// The app's own description, set by the program.
struct App {
    std::string name;
    std::string version;
    std::string identifier; // "com.example.game"
};
const App& app();
void setApp(const App& app);

// ---- Requests ----

// Opens web pages, mail and stores' apps ("market:"). All other kinds of addresses are refused with a warning.
void Open(const std::string& address);
void Share(const std::string& text); // the player chooses the recipient
void Vibrate();                      // once, briefly
void KeepAwake(bool on);             // keeps the screen on without touches

// Carries out requests; implemented by the program's window. Without a window, and for what this device can't do,
// requests are only recorded in requests().
class Attendant {
public:
    virtual bool Open(const std::string& address) = 0; // false if there is no program for it
    virtual void KeepAwake(bool on) = 0;

protected:
    ~Attendant() = default;
};
void Use(Attendant* attendant); // call with null before the attendant is destroyed

struct Requests {
    std::vector<std::string> opened;
    std::vector<std::string> shared;
    int vibrations = 0;
    bool awake = false;
};
const Requests& requests();

} // namespace Engine::Device
