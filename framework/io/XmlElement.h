// An element of an XML document, with a text, attributes and child elements.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/NumberText.h"

namespace Olvex::Framework::IO {

class XmlElement;

// The base class of documents and elements: a list of child elements. Searches return none if nothing is found.
class XmlParent {
public:
    const std::vector<std::unique_ptr<XmlElement>>& children() const { return children_; }
    const XmlElement* firstChild() const { return children_.empty() ? nullptr : children_.front().get(); }
    const XmlElement* GetNextSibling(const XmlElement* child) const;
    const XmlElement* FindChild(std::string_view name) const;

    XmlElement& AppendChild(std::unique_ptr<XmlElement> child);
    XmlElement& AppendChild(std::string name);

protected:
    XmlParent() = default;
    virtual ~XmlParent() = default;
    XmlParent(const XmlParent&) = delete;
    XmlParent& operator=(const XmlParent&) = delete;

    std::vector<std::unique_ptr<XmlElement>> children_;
};

struct XmlAttribute {
    std::string name;
    std::string value;
};

class XmlElement : public XmlParent {
public:
    explicit XmlElement(std::string name); // throws ArgumentError if the name is empty

    const std::string& name() const { return name_; }
    // None for the root element, and for elements that aren't appended yet.
    XmlElement* parent() const { return dynamic_cast<XmlElement*>(holder_); }

    // The text may contain any characters; Write escapes them or uses CDATA.
    const std::string& value() const { return value_; }
    void setValue(std::string text);
    void setCDataValue(std::string text);
    void AppendToValue(std::string_view text) { value_ += text; }

    const std::vector<XmlAttribute>& attributes() const { return attributes_; }
    const std::string* GetAttribute(std::string_view name) const; // none if there is no such attribute
    void SetAttributeValue(std::string_view name, const Engine::NumberText::Value& value);
    void AppendAttribute(std::string name, std::string value) { // the name must not exist yet
        attributes_.push_back({std::move(name), std::move(value)});
    }
    void RemoveAttribute(std::string_view name);
    void RemoveAllAttributes() { attributes_.clear(); }

    // Returns the default if the attribute is missing or isn't a valid value.
    template <class T>
    T GetAttributeValue(std::string_view name, T defaultValue) const {
        const std::string* text = GetAttribute(name);
        return text ? Engine::NumberText::TryParse<T>(*text).value_or(defaultValue) : defaultValue;
    }
    // `members` are the names of the enumeration's values, starting with 0. Upper and lower case don't matter.
    template <class Enum>
    Enum GetAttributeValueAsEnum(std::string_view name, std::span<const std::string_view> members,
                                 Enum defaultValue) const {
        const std::optional<size_t> found = FindMember(name, members);
        return found ? static_cast<Enum>(*found) : defaultValue;
    }

    void RemoveAll(); // removes children and attributes, but keeps the text

    void Write(std::string& xml) const;

private:
    friend class XmlParent;

    std::optional<size_t> FindMember(std::string_view attribute, std::span<const std::string_view> members) const;

    XmlParent* holder_ = nullptr;
    std::string name_;
    std::string value_;
    std::vector<XmlAttribute> attributes_;
    uint32_t index_ = 0; // position among its siblings
    bool isCData_ = false;
};

} // namespace Olvex::Framework::IO
