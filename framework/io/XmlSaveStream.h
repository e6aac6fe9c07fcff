// Turns values into XML elements: a number stands in an attribute, a text in the element, what has parts in children.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/io/ValueForm.h"
#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {

class XmlSaveStream {
public:
    static inline bool useBigValueName = false;
    static const char* valueName() { return useBigValueName ? "Value" : "V"; } // of a number's attribute

    // An element for any value that a saved record can hold, the record itself included.
    template <class T>
    static std::unique_ptr<XmlElement> Create(std::string name, const T& value) {
        return Create(std::move(name), &value, FormOf<T>());
    }
    // Texts that are XML themselves, or typed by players, as CDATA sections.
    static std::unique_ptr<XmlElement> CreateXml(std::string name, const std::string& text);
    static std::unique_ptr<XmlElement> CreateXml(std::string name, const std::vector<std::string>& texts);

private:
    static std::unique_ptr<XmlElement> Create(std::string name, const void* value, const ValueForm& form);
};

} // namespace Olvex::Framework::IO
