// Reads values back from XML elements. It is lenient: what is missing or does not read gives zero, false or an empty
// text, and missing parts stay zero. Only an array whose entries don't fit its count throws.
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
