// How the cloud and gift services are asked, and how their answers read.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/outside/Http.h"

namespace Olvex::ServerControl {

// Adds the field "hash", which signs that text with the game's salt.
Engine::Http::Request PostSigned(const std::string& address, std::vector<Engine::Http::Form::Field> fields,
                                 const std::string& signedText);

std::optional<std::string> AnswerTo(const Engine::Http::Request& request); // none when it failed; that is logged

inline bool IsSuccess(std::string_view answer) { return answer.starts_with("success"); }
inline bool IsRefusal(std::string_view answer) { return answer.starts_with("failed"); }

} // namespace Olvex::ServerControl
