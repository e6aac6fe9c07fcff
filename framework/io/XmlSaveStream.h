// Converts values to XML elements: numbers to an attribute, texts to the element's text, parts of a value to children.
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
    static const char* valueName() { return useBigValueName ? "Value" : "V"; } // the name of the attribute for numbers

    // Creates an element for a record, or any value that a record can contain.
    template <class T>
    static std::unique_ptr<XmlElement> Create(std::string name, const T& value) {
        return Create(std::move(name), &value, FormOf<T>());
    }
    // For texts that contain XML or that players type: written as CDATA.
    static std::unique_ptr<XmlElement> CreateXml(std::string name, const std::string& text);
    static std::unique_ptr<XmlElement> CreateXml(std::string name, const std::vector<std::string>& texts);

private:
    static std::unique_ptr<XmlElement> Create(std::string name, const void* value, const ValueForm& form);
};

} // namespace Olvex::Framework::IO
