// The main function of programs that try out the game.
#pragma once

#include <exception>
#include <filesystem>
#include <iostream>
#include <optional>
#include <string>
#include <vector>

namespace Olvex::Testing {

// The words of a command line, to be taken one after the other.
class Words {
public:
    Words(int count, char** arguments) : words_(arguments + 1, arguments + count) {}

    // The next option or name; false if there is none.
    bool Take(std::string& word) {
        taken_.clear();
        if (next_ == words_.size()) return false;
        word = taken_ = words_[next_++];
        return true;
    }
    // The word behind that option. Throws if there is none.
    std::string TakeValue() {
        const std::string& value = words_.at(next_++);
        taken_ += " " + value;
        return value;
    }
    const std::string& taken() const { return taken_; } // the last option or name, with its value; empty after all

private:
    std::vector<std::string> words_;
    size_t next_ = 0;
    std::string taken_;
};

// What `parse` makes of the command line. If it throws, prints the help and what is wrong, and returns none.
template <class Options>
std::optional<Options> ReadOptions(int count, char** arguments, const std::string& help, Options (*parse)(Words&)) {
    Words words(count, arguments);
    try {
        return parse(words);
    } catch (const std::exception&) {
        std::cerr << help;
        const std::string& wrong = words.taken();
        if (!wrong.empty() && wrong != "--help" && wrong != "-h") std::cerr << "Wrong: " << wrong << std::endl;
        return {};
    }
}

// Runs the program with these options. `run` returns whether all went well.
template <class Options, class Run>
int RunProgram(int count, char** arguments, const std::string& help, Options (*parse)(Words&), Run run) {
    const std::optional<Options> options = ReadOptions(count, arguments, help, parse);
    if (!options) return 2;
    try {
        return run(*options) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << std::filesystem::path(arguments[0]).filename().string() << ": " << error.what() << std::endl;
        return 1;
    }
}

} // namespace Olvex::Testing
