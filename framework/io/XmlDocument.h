// An XML document: a declaration and, as a rule, one element. Its text stands on one line.
#pragma once

#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {

class XmlDocument : public XmlParent {
public:
    void setDeclaration(std::string declaration) { declaration_ = std::move(declaration); }

    std::string outerXml() const;

    // Keeps elements, attributes, texts and the declaration. A text between two marks that is only white space is
    // dropped, unless it is a CDATA section. Broken markup, a document type declaration and what goes beyond the limits
    // throw ParseError; what was read until then stays.
    void LoadXml(std::string_view xml);

    // Players' saves and the servers' lists have some ten thousand characters.
    static constexpr size_t MaxDepth = 256;
    static constexpr size_t MaxLength = 4 << 20;  // of the text
    static constexpr size_t MaxMemory = 16 << 20; // of elements and attributes, for which a few characters can stand

private:
    std::string declaration_ = R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?>)";
};

} // namespace Olvex::Framework::IO
