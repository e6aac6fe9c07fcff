// An element of an XML document: a name, a text, attributes and children, all in order.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/NumberText.h"

namespace Olvex::Framework::IO {

class XmlElement;

// What elements hang from: the document or another element. Lookups give none when nothing is found.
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
    explicit XmlElement(std::string name); // an empty name throws ArgumentError

    const std::string& name() const { return name_; }
    // None at the top, or before it is appended.
    XmlElement* parent() const { return dynamic_cast<XmlElement*>(holder_); }

    // The text may hold anything: markup in it is escaped, or stands in CDATA sections.
    const std::string& value() const { return value_; }
    void setValue(std::string text);
    void setCDataValue(std::string text);
    void AppendToValue(std::string_view text) { value_ += text; }

    const std::vector<XmlAttribute>& attributes() const { return attributes_; }
    const std::string* GetAttribute(std::string_view name) const; // none when there is no such attribute
    void SetAttributeValue(std::string_view name, const Engine::NumberText::Value& value);
    void AppendAttribute(std::string name, std::string value) { // of a name that is not there yet
        attributes_.push_back({std::move(name), std::move(value)});
    }
    void RemoveAttribute(std::string_view name);
    void RemoveAllAttributes() { attributes_.clear(); }

    // The default stands for an attribute that is missing or does not read as such a value.
    template <class T>
    T GetAttributeValue(std::string_view name, T defaultValue) const {
        const std::string* text = GetAttribute(name);
        return text ? Engine::NumberText::TryParse<T>(*text).value_or(defaultValue) : defaultValue;
    }
    // By the names of the enumeration's members from 0 on, in any letter case.
    template <class Enum>
    Enum GetAttributeValueAsEnum(std::string_view name, std::span<const std::string_view> members,
                                 Enum defaultValue) const {
        const std::optional<size_t> found = FindMember(name, members);
        return found ? static_cast<Enum>(*found) : defaultValue;
    }

    void RemoveAll(); // children and attributes; the text stays

    void Write(std::string& xml) const;

private:
    friend class XmlParent;

    std::optional<size_t> FindMember(std::string_view attribute, std::span<const std::string_view> members) const;

    XmlParent* holder_ = nullptr;
    std::string name_;
    std::string value_;
    std::vector<XmlAttribute> attributes_;
    uint32_t index_ = 0; // among its siblings
    bool isCData_ = false;
};

} // namespace Olvex::Framework::IO
