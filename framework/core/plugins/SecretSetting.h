// A text that the settings hold encrypted.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Olvex::Plugins {

// A field of an entry class. It is read with `md5()` and set with `md5 = "..."`, for this run, or `md5.Keep("...")`,
// for all later ones too. A text that is missing or was encrypted with another key reads as empty.
class SecretSetting {
public:
    explicit SecretSetting(std::string_view name) : name_(name) {}

    const std::string& operator()();
    SecretSetting& operator=(std::string_view text);
    void Keep(std::string_view text);

private:
    std::string_view name_;
    std::optional<std::string> text_; // once it was read
};

} // namespace Olvex::Plugins
