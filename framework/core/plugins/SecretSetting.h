// A text that the settings hold encrypted.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Olvex::Plugins {

// A field of an entry class. It is read with `md5()` and set, for this run, with `md5 = "..."`. A text that is missing
// or was encrypted with another key reads as empty.
class SecretSetting {
public:
    explicit SecretSetting(std::string_view name) : name_(name) {}

    const std::string& operator()();
    SecretSetting& operator=(std::string_view text);

private:
    std::string_view name_;
    std::optional<std::string> text_; // once it was read
};

} // namespace Olvex::Plugins
