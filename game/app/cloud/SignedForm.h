// The form in which the cloud and gift services are called, and the parsing of their answers.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/outside/Http.h"

namespace Olvex::ServerControl {

// Adds the field "hash": the hash of `signedText` and the game's salt.
Engine::Http::Request PostSigned(const std::string& address, std::vector<Engine::Http::Form::Field> fields,
                                 const std::string& signedText);

std::optional<std::string> AnswerTo(const Engine::Http::Request& request); // none after a failure, which is logged

inline bool IsSuccess(std::string_view answer) { return answer.starts_with("success"); }
inline bool IsRefusal(std::string_view answer) { return answer.starts_with("failed"); }

} // namespace Olvex::ServerControl
