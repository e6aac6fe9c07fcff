/*
 * Turns XML text into a tree of elements with the Expat parser, and the tree back into text. Expat
 * calls the Loader for each tag, piece of text and comment; the Loader keeps a stack of open
 * elements and adds to the innermost one. Text is collected until the next event that ends it and
 * only then stored. Limits on length, depth and memory, like a document type declaration, stop the
 * parser, and Run reports the reason as a ParseError.
 */
#include "framework/io/XmlDocument.h"

#include <expat.h>

#include "engine/base/Errors.h"

#pragma GCC diagnostic ignored "-Wdeprecated-declarations" // Expat 2.9 has others for some, which older ones lack

namespace Olvex::Framework::IO {
namespace {

// Builds a document from the events of the XML parser.
class Loader {
public:
    Loader(XmlDocument& document, std::string_view xml) : document_(document), xml_(xml) {
        // Expat hands this pointer back to each callback, so the Loader must stay at its address
        // while parsing.
        XML_SetUserData(parser_.get(), this);
        XML_SetElementHandler(
            parser_.get(),
            [](void* self, const char* name, const char** attributes) { Self(self).Open(name, attributes); },
            [](void* self, const char*) { Self(self).Close(); });
        // Expat may deliver one text in several pieces, so they are joined here before anyone
        // checks whether the text is blank.
        XML_SetCharacterDataHandler(parser_.get(), [](void* self, const char* text, int length) {
            Self(self).text_.append(text, static_cast<size_t>(length));
        });
        // Text before a CDATA section is finished separately, so blanks in front of it are dropped
        // while blanks inside it are kept.
        XML_SetCdataSectionHandler(
            parser_.get(), [](void* self) { Self(self).EndText(); }, [](void* self) { Self(self).EndCData(); });
        XML_SetCommentHandler(parser_.get(), [](void* self, const char*) { Self(self).EndText(); });
        XML_SetProcessingInstructionHandler(parser_.get(),
                                            [](void* self, const char*, const char*) { Self(self).EndText(); });
        XML_SetXmlDeclHandler(parser_.get(),
                              [](void* self, const char*, const char*, int) { Self(self).KeepDeclaration(); });
        XML_SetStartDoctypeDeclHandler(parser_.get(), [](void* self, const char*, const char*, const char*, int) {
            Self(self).Refuse("document type declarations are not allowed");
        });
    }

    void Run() {
        if (xml_.size() > XmlDocument::MaxLength) throw Engine::ParseError("text too long", 1, 1);
        if (XML_Parse(parser_.get(), xml_.data(), static_cast<int>(xml_.size()), true) == XML_STATUS_OK) return;
        // After a refusal Expat itself only reports that parsing was aborted, so the stored reason
        // takes precedence. Its columns count from 0, hence the 1 added.
        throw Engine::ParseError(refusal_ ? refusal_ : XML_ErrorString(XML_GetErrorCode(parser_.get())),
                                 static_cast<int>(XML_GetCurrentLineNumber(parser_.get())),
                                 static_cast<int>(XML_GetCurrentColumnNumber(parser_.get())) + 1);
    }

private:
    static Loader& Self(void* self) { return *static_cast<Loader*>(self); }

    void Open(const char* name, const char** attributes) {
        // Must come before the new element is pushed, since the text so far belongs to the parent.
        EndText();
        if (open_.size() == XmlDocument::MaxDepth) return Refuse("too many levels");
        XmlElement& element = open_.empty() ? document_.AppendChild(name) : open_.back()->AppendChild(name);
        open_.push_back(&element);
        // Expat passes names and values in turn, ending with a null pointer.
        for (; *attributes; attributes += 2) element.AppendAttribute(attributes[0], attributes[1]);
        // Counts the fixed sizes of the element and its attributes, not the characters of names
        // and texts.
        Charge(sizeof element + sizeof(void*) + element.attributes().size() * sizeof(XmlAttribute));
    }

    void Charge(size_t size) {
        memory_ += size;
        if (memory_ > XmlDocument::MaxMemory) Refuse("too many elements");
    }

    void Close() {
        EndText();
        open_.pop_back();
    }

    void EndText() {
        // Drops indentation between tags. Text with any other character keeps its surrounding
        // blanks.
        if (text_.find_first_not_of(" \t\r\n") == std::string::npos) text_.clear();
        EndCData();
    }

    void EndCData() {
        // Appends, because an element's text may be interrupted by children or comments. Outside
        // the root element there is nothing to add it to.
        if (!open_.empty()) open_.back()->AppendToValue(text_);
        text_.clear();
    }

    void KeepDeclaration() {
        // Position and length of the current event let the declaration be copied exactly as
        // written.
        const auto start = static_cast<size_t>(XML_GetCurrentByteIndex(parser_.get()));
        document_.setDeclaration(
            std::string(xml_.substr(start, static_cast<size_t>(XML_GetCurrentByteCount(parser_.get())))));
    }

    void Refuse(const char* reason) {
        // Only the pointer is kept, so the reason must outlive parsing, as string literals do.
        refusal_ = reason;
        XML_StopParser(parser_.get(), false);
    }

    XmlDocument& document_;
    std::string_view xml_;
    std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> parser_{XML_ParserCreate("UTF-8"), &XML_ParserFree};
    std::vector<XmlElement*> open_; // the elements that aren't closed yet, innermost last
    std::string text_;              // read since the last tag
    size_t memory_ = 0;             // bytes used by elements and attributes so far
    const char* refusal_ = nullptr;
};

} // namespace

std::string XmlDocument::outerXml() const {
    std::string xml = declaration_;
    for (const auto& child : children()) child->Write(xml);
    return xml;
}

void XmlDocument::LoadXml(std::string_view xml) {
    // The Loader adds straight to this document, so after a ParseError it contains the elements
    // read up to that point.
    children_.clear();
    Loader(*this, xml).Run();
}

} // namespace Olvex::Framework::IO
