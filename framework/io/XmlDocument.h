// An XML document: a declaration and usually one element. It is written as a single line.
#pragma once

#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {

class XmlDocument : public XmlParent {
public:
    void setDeclaration(std::string declaration) { declaration_ = std::move(declaration); }

    std::string outerXml() const;

    // Reads elements, attributes, texts and the declaration. White space between tags is ignored, except in CDATA.
    // Invalid XML, a document type declaration and exceeding the limits below throw ParseError; elements that were read
    // before remain.
    void LoadXml(std::string_view xml);

    // Far above what is needed: saves and the servers' lists have some ten thousand characters.
    static constexpr size_t MaxDepth = 256;
    static constexpr size_t MaxLength = 4 << 20;  // characters of the document
    static constexpr size_t MaxMemory = 16 << 20; // bytes of elements and attributes; these can far exceed their text

private:
    std::string declaration_ = R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?>)";
};

} // namespace Olvex::Framework::IO
