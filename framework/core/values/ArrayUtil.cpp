#include "framework/core/values/ArrayUtil.h"

#include "engine/text/Text.h"

namespace Olvex::Framework::ArrayUtil {

std::string Reverse(std::string_view text) {
    std::string reversed;
    for (size_t end = text.size(), begin; end > 0; end = begin) {
        begin = Engine::CharacterBefore(text, end);
        reversed += text.substr(begin, end - begin);
    }
    return reversed;
}

std::string Serialize(const std::vector<std::string>& texts) { return Engine::Join(texts, "|"); }

std::vector<std::string> Deserialize(std::string_view text) {
    if (text.empty()) return {};
    return Engine::Split(text, "|");
}

} // namespace Olvex::Framework::ArrayUtil
