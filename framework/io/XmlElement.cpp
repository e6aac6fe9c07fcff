/*
 * Builds, searches and writes trees of XML elements. A parent owns its children, and appending
 * notes in each child who holds it and at which index, so the next sibling is found without a
 * search. Write walks the tree recursively and appends everything to one string. Names go out as
 * they are, while texts and attribute values pass through WriteText, which escapes them according
 * to the place they stand in.
 */
#include "framework/io/XmlElement.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace Olvex::Framework::IO {
namespace {

enum class Place { Text, Attribute, CData };

// Whether a character can be written; others are left out. XML doesn't allow control characters, even escaped, and
// U+FFFD stands for invalid UTF-8.
bool CanStand(char32_t character) {
    if (character < 0x20) return character == '\t' || character == '\n' || character == '\r';
    // Besides U+FFFD this refuses U+FFFE and U+FFFF, which XML doesn't allow either. Characters
    // above them, such as emoji, pass.
    return character < 0xFFFD || character > 0xFFFF;
}

// Returns the escaped form of a character, or "" if it needs none. Carriage returns are escaped because XML readers
// turn them into line feeds. Line feeds and tabs in attributes are escaped because readers turn those into spaces.
std::string_view ReplacementFor(char32_t character, Place place) {
    // Readers don't resolve escapes inside CDATA, so an escaped character would come back as the
    // letters of its escape.
    if (place == Place::CData) return "";
    switch (character) {
        case '&':
            return "&amp;";
        case '<':
            return "&lt;";
        case '>':
            // XML forbids the sequence "]]>" in a text, so the bracket is escaped there. In an
            // attribute it may stand as it is.
            return place == Place::Text ? "&gt;" : "";
        case '"':
            return place == Place::Attribute ? "&quot;" : "";
        case '\r':
            return "&#13;";
        case '\n':
            return place == Place::Attribute ? "&#10;" : "";
        case '\t':
            return place == Place::Attribute ? "&#9;" : "";
        default:
            return "";
    }
}

// Lets WriteText copy runs of ordinary ASCII at once. It must refuse whatever ReplacementFor or
// CanStand treats specially; refusing more than needed, such as a quote in a text, only costs
// time.
bool IsPlain(char character) {
    const auto byte = static_cast<uint8_t>(character);
    return byte >= 0x20 && byte < 0x80 && byte != '&' && byte != '<' && byte != '>' && byte != '"';
}

// Alternates between copying a plain run and deciding about the one character after it. For "a&b",
// "a" is copied, the ampersand is replaced, and the next round copies "b".
void WriteText(std::string& xml, std::string_view text, Place place) {
    while (!text.empty()) {
        const auto plainEnd = std::ranges::find_if_not(text, IsPlain);
        xml.append(text.begin(), plainEnd);
        text.remove_prefix(static_cast<size_t>(plainEnd - text.begin()));
        if (text.empty()) return;

        const std::string_view from = text;
        const char32_t character = Engine::TakeCharacter(text);
        if (const std::string_view replacement = ReplacementFor(character, place); !replacement.empty()) {
            xml += replacement;
        } else if (place == Place::CData && character == '>' && xml.ends_with("]]")) {
            // The test looks at the output, where the two brackets already stand, because they
            // were copied as part of a plain run.
            xml += "]]><![CDATA[>"; // splits "]]>", which would end the section, into two sections
        } else if (CanStand(character)) {
            // Copies the bytes that TakeCharacter consumed, for example 2 for "é", instead of
            // encoding the character again.
            xml += from.substr(0, from.size() - text.size());
        }
    }
}

} // namespace

// Returns none for null, for the last child and for an element of another parent. The stored index
// only counts if the child at that place is this very element: for index 1, children_[1] is
// compared before children_[2] is returned.
const XmlElement* XmlParent::GetNextSibling(const XmlElement* child) const {
    const size_t next = child ? child->index_ + size_t{1} : 0;
    return next > 0 && next < children_.size() && children_[next - 1].get() == child ? children_[next].get() : nullptr;
}

const XmlElement* XmlParent::FindChild(std::string_view name) const {
    const auto found = std::ranges::find(children_, name, [](const auto& child) { return child->name(); });
    return found == children_.end() ? nullptr : found->get();
}

// The child must not be null. Its index is the size before it is added, so the first child gets 0.
// The returned reference stays valid when more children follow, since the vector moves pointers
// and not elements.
XmlElement& XmlParent::AppendChild(std::unique_ptr<XmlElement> child) {
    child->holder_ = this;
    child->index_ = static_cast<uint32_t>(children_.size());
    return *children_.emplace_back(std::move(child));
}

XmlElement& XmlParent::AppendChild(std::string name) {
    return AppendChild(std::make_unique<XmlElement>(std::move(name)));
}

XmlElement::XmlElement(std::string name) : name_(std::move(name)) {
    if (name_.empty()) throw Engine::ArgumentError("Invalid name for XmlElement");
}

void XmlElement::setValue(std::string text) {
    value_ = std::move(text);
    isCData_ = false;
}

// The text is kept unescaped in both forms. The flag only tells Write which form to use.
void XmlElement::setCDataValue(std::string text) {
    value_ = std::move(text);
    isCData_ = true;
}

// The pointer leads into the attribute list, so adding or removing attributes can make it invalid.
const std::string* XmlElement::GetAttribute(std::string_view name) const {
    const auto found = std::ranges::find(attributes_, name, &XmlAttribute::name);
    return found == attributes_.end() ? nullptr : &found->value;
}

// Returns the position of the first matching name: with the members "None" and "Gold", the
// attribute " gold " gives 1. A missing attribute and an unknown name both give none, which lets
// GetAttributeValueAsEnum fall back to its default.
std::optional<size_t> XmlElement::FindMember(std::string_view attribute,
                                             std::span<const std::string_view> members) const {
    const std::string* text = GetAttribute(attribute);
    for (size_t i = 0; text && i < members.size(); ++i) {
        if (Engine::EqualIgnoringCase(Engine::Trim(*text), members[i])) return i;
    }
    return std::nullopt;
}

void XmlElement::SetAttributeValue(std::string_view name, const Engine::NumberText::Value& value) {
    std::string text = Engine::NumberText::ToText(value);
    // An existing attribute keeps its place in the order; a new one goes to the end.
    const auto found = std::ranges::find(attributes_, name, &XmlAttribute::name);
    if (found == attributes_.end()) {
        attributes_.push_back({std::string(name), std::move(text)});
    } else {
        found->value = std::move(text);
    }
}

void XmlElement::RemoveAttribute(std::string_view name) {
    const auto found = std::ranges::find(attributes_, name, &XmlAttribute::name);
    if (found != attributes_.end()) attributes_.erase(found);
}

void XmlElement::RemoveAll() {
    children_.clear();
    attributes_.clear();
}

// The space before each closing bracket means nothing. It is there because stored files have always had it.
void XmlElement::Write(std::string& xml) const {
    xml += '<';
    xml += name_;
    for (const XmlAttribute& attribute : attributes_) {
        xml += ' ';
        xml += attribute.name;
        xml += "=\"";
        WriteText(xml, attribute.value, Place::Attribute);
        xml += '"';
    }
    if (children_.empty() && value_.empty()) {
        xml += " />";
        return;
    }
    xml += " >";
    if (isCData_ && !value_.empty()) {
        xml += "<![CDATA[";
        WriteText(xml, value_, Place::CData);
        xml += "]]>";
    } else {
        WriteText(xml, value_, Place::Text);
    }
    // An element has a single text, which is written before its children, so a text that stood
    // between two children moves to the front.
    for (const auto& child : children_) child->Write(xml);
    xml += "</";
    xml += name_;
    xml += " >";
}

} // namespace Olvex::Framework::IO
