#include "tests/floods/ServerProgram.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/storage/Files.h"

namespace Olvex::Floods {

ServerProgram::ServerProgram(const std::string& program, const std::string& folder)
    : folder_(folder), log_(folder + "/log") {
    Engine::Files::CreateFolder(folder);
    process_ = fork();
    if (process_ == 0) {
        const int log = open(log_.c_str(), O_CREAT | O_WRONLY | O_APPEND, 0600);
        dup2(log, STDOUT_FILENO);
        dup2(log, STDERR_FILENO);
        setenv("GAME_DATA", folder.c_str(), 1);
        execl(program.c_str(), program.c_str(), "0", nullptr);
        _exit(1);
    }
    while (port_ == 0 && isRunning()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        port_ = ReadPort();
    }
    if (port_ == 0) throw std::runtime_error(program + " doesn't start");
}

ServerProgram::~ServerProgram() {
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
}

uint16_t ServerProgram::ReadPort() const {
    const std::string text = Engine::Files::Exists(log_) ? Engine::Files::ReadText(log_) : "";
    const size_t port = text.find("port ");
    return port == text.npos ? 0 : static_cast<uint16_t>(std::atoi(text.c_str() + port + 5));
}

bool ServerProgram::isRunning() const {
    siginfo_t end{};
    return waitid(P_PID, static_cast<id_t>(process_), &end, WEXITED | WNOHANG | WNOWAIT) == 0 && end.si_pid == 0;
}

double ServerProgram::memory() const {
    std::ifstream pages("/proc/" + std::to_string(process_) + "/statm");
    long all = 0, inUse = 0;
    pages >> all >> inUse;
    return static_cast<double>(inUse * sysconf(_SC_PAGESIZE)) / 1e6;
}

double ServerProgram::log() const { return static_cast<double>(std::filesystem::file_size(log_)) / 1e3; }

} // namespace Olvex::Floods
