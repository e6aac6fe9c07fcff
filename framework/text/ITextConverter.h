// The interface for converting a text for display.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Framework {

class ITextConverter {
public:
    virtual ~ITextConverter() = default;
    virtual std::string Convert(std::string_view text) = 0;
};

} // namespace Olvex::Framework
