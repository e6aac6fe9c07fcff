// Runs one of the servers' programs and measures its memory and its log.
#pragma once

#include <sys/types.h>

#include <algorithm>
#include <cstdint>
#include <string>

namespace Olvex::Floods {

class ServerProgram {
public:
    ServerProgram(const std::string& program, const std::string& folder); // `folder`: the server's data
    ~ServerProgram();
    ServerProgram(const ServerProgram&) = delete;
    ServerProgram& operator=(const ServerProgram&) = delete;

    uint16_t port() const { return port_; }
    const std::string& folder() const { return folder_; }
    bool isRunning() const;
    double log() const; // KB written so far

    // ---- Memory, in MB ----

    void Remember() { before_ = most_ = memory(); } // the value with which the growth is compared
    void Watch() { most_ = std::max(most_, memory()); }
    double growth() const { return memory() - before_; }
    double mostGrowth() const { return most_ - before_; }

private:
    double memory() const;
    uint16_t ReadPort() const; // 0 if it isn't known yet

    std::string folder_;
    std::string log_;
    pid_t process_;
    uint16_t port_ = 0;
    double before_ = 0;
    double most_ = 0;
};

} // namespace Olvex::Floods
