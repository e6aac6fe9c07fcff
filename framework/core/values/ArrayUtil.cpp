#include "framework/core/values/ArrayUtil.h"

#include "engine/text/Text.h"

namespace Olvex::Framework::ArrayUtil {

std::string Serialize(const std::vector<std::string>& texts) { return Engine::Join(texts, "|"); }

std::vector<std::string> Deserialize(std::string_view text) {
    if (text.empty()) return {};
    return Engine::Split(text, "|");
}

} // namespace Olvex::Framework::ArrayUtil
