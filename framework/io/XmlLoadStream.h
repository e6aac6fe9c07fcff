// Reads values from XML elements. Missing or invalid values are read as 0, false or an empty text. Only arrays throw:
// if they have more entries than their count says, or over 16 fewer.
#pragma once

#include "framework/io/ValueForm.h"
#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {

class XmlLoadStream {
public:
    template <class T>
    static T Read(const XmlElement& element) {
        T value{};
        FormOf<T>().Load(&value, element);
        return value;
    }
};

} // namespace Olvex::Framework::IO
