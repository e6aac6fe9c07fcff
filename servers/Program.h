// The command line and main loop of the servers that are programs of their own: NAME [PORT] [--everywhere]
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
        uint16_t port = 0;       // 0: any free port
        bool everywhere = false; // whether other machines can connect, too
    };

    std::string name;
    std::string purpose; // for --help
    uint16_t usualPort = 0;

    // Calls `serve`, which must return once isStopped() is true. Returns the program's exit status.
    int Run(std::span<char*> arguments, const std::function<void(const Options&)>& serve) const;
    static bool isStopped();
    static void Rest(std::chrono::milliseconds time); // a pause in the server's main loop

private:
    void PrintHelp() const;
};

} // namespace Olvex::Servers
