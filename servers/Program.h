// What the servers share that are programs of their own: NAME [PORT] [--everywhere]
#pragma once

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

    // Returns the program's exit status. The server goes on until the program is told to stop.
    static int Run(const std::string& name, std::span<char*> arguments, uint16_t usualPort,
                   const std::function<void(const Options&)>& serve);
    static bool isStopped();
};

} // namespace Olvex::Servers
