// What the servers share that are programs of their own: NAME [PORT] [--everywhere]
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <span>
#include <string>

namespace Olvex::Servers {

class Program {
public:
    struct Options {
        uint16_t port = 0;       // 0: any that is free
        bool everywhere = false; // other machines can reach it, too
    };

    std::string name;
    std::string purpose; // for --help
    uint16_t usualPort = 0;

    // Returns the program's exit status. The server goes on until the program is told to stop.
    int Run(std::span<char*> arguments, const std::function<void(const Options&)>& serve) const;
    static bool isStopped();
    static void Rest(std::chrono::milliseconds time); // for the server's main loop

private:
    void PrintHelp() const;
};

} // namespace Olvex::Servers
