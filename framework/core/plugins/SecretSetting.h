// A text that is stored encrypted in the settings.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Olvex::Plugins {

// A field of a settings class, for example GameSecrets::md5. `md5()` reads it, `md5 = "..."` sets it for this run, and
// `md5.Keep("...")` also stores it. A text that is missing or was encrypted with another key reads as empty.
class SecretSetting {
public:
    explicit SecretSetting(std::string_view name) : name_(name) {}

    const std::string& operator()();
    SecretSetting& operator=(std::string_view text);
    void Keep(std::string_view text);

private:
    std::string_view name_;
    std::optional<std::string> text_; // the decrypted text, once it has been read
};

} // namespace Olvex::Plugins
