/*
 * Creates a named element and lets a ValueForm fill it; the CreateXml variants choose forms for
 * CDATA.
 */
#include "framework/io/XmlSaveStream.h"

namespace Olvex::Framework::IO {

// The form must fit the type behind `value`, since the pointer carries no type to check.
std::unique_ptr<XmlElement> XmlSaveStream::Create(std::string name, const void* value, const ValueForm& form) {
    auto element = std::make_unique<XmlElement>(std::move(name));
    form.Save(value, *element);
    return element;
}

std::unique_ptr<XmlElement> XmlSaveStream::CreateXml(std::string name, const std::string& text) {
    return Create(std::move(name), &text, CDataForm());
}

std::unique_ptr<XmlElement> XmlSaveStream::CreateXml(std::string name, const std::vector<std::string>& texts) {
    return Create(std::move(name), &texts, ArrayForm(CDataForm(), ArrayForm::Of<std::string>));
}

} // namespace Olvex::Framework::IO
