// The main function of programs that try out the game.
#pragma once

#include <exception>
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

namespace Olvex::Testing {

// Runs the program with the options that `parse` makes of the command line. `run` returns whether all went well.
template <class Options, class Run>
int RunProgram(int count, char** arguments, const char* help, Options (*parse)(const std::vector<std::string>&),
               Run run) {
    Options options;
    try {
        options = parse({arguments + 1, arguments + count});
    } catch (const std::exception&) {
        std::cerr << help;
        return 2;
    }
    try {
        return run(options) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << std::filesystem::path(arguments[0]).filename().string() << ": " << error.what() << std::endl;
        return 1;
    }
}

} // namespace Olvex::Testing
