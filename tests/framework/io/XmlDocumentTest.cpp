// Tests the reading and writing of XML, also of broken and hostile text.
#include "framework/io/XmlDocument.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"

using namespace Olvex::Framework::IO;

namespace {

const std::string Declaration = R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?>)";

// Returns the given document so that calls can be chained. The caller keeps the document, since
// the elements reached through it are used by pointer and reference.
XmlDocument& Load(XmlDocument& document, std::string_view xml) {
    document.LoadXml(xml);
    return document;
}

} // namespace

TEST(XmlDocument, WritesOneLineWithTextBeforeChildren) {
    XmlDocument document;
    EXPECT_EQ(document.outerXml(), Declaration);

    XmlElement& root = document.AppendChild("Root");
    EXPECT_EQ(document.outerXml(), Declaration + "<Root />");

    root.AppendChild("Count").SetAttributeValue("V", 4);
    root.AppendChild("Title").setValue("abc");
    root.AppendChild("Plain").setCDataValue("<b>&");
    // The text is set after the children were added and is still written before them. Elements
    // with content have a space before the closing bracket of both tags, which the expected text
    // must repeat.
    root.setValue("x");
    EXPECT_EQ(document.outerXml(), Declaration +
                                       "<Root >x<Count V=\"4\" /><Title >abc</Title >"
                                       "<Plain ><![CDATA[<b>&]]></Plain ></Root >");
}

// Any text that a player types must be read back unchanged.
TEST(XmlDocument, KeepsOddTexts) {
    // The texts aim at the marks of XML itself. "]]>" would end a CDATA section too early if it
    // were written as it is, and "&lt;&#65;" would come back as "<A" if its ampersands weren't
    // escaped.
    const std::string texts[] = {
        "a <b> & \"c\" 'd' > e",
        "]]>",
        "x]]]]>>]]>",
        "<![CDATA[not markup]]>",
        "<![CDATA[ & never closed",
        " \t two\nlines ",
        "سلام \xF0\x9F\x98\x80 é",
        "&lt;&#65;",
    };
    for (const std::string& text : texts) {
        XmlDocument document;
        XmlElement& root = document.AppendChild("Root");
        // Each text takes three ways, since attributes, plain text and CDATA sections need
        // different escaping.
        root.SetAttributeValue("V", text);
        root.AppendChild("Plain").setValue(text);
        root.AppendChild("CData").setCDataValue(text);

        XmlDocument loaded;
        loaded.LoadXml(document.outerXml());
        EXPECT_EQ(*loaded.firstChild()->GetAttribute("V"), text);
        EXPECT_EQ(loaded.firstChild()->FindChild("Plain")->value(), text);
        EXPECT_EQ(loaded.firstChild()->FindChild("CData")->value(), text);
    }
}

TEST(XmlDocument, KeepsCarriageReturnsOutsideCData) {
    XmlDocument document;
    // XML readers turn a raw CR LF into LF, so the carriage return has to be written as a
    // character reference. CDATA sections can't hold references, hence only plain text is tested.
    document.AppendChild("Root").setValue("a\r\nb");
    XmlDocument loaded;
    EXPECT_EQ(Load(loaded, document.outerXml()).firstChild()->value(), "a\r\nb");
}

TEST(XmlDocument, DropsWhatXmlCannotHold) {
    using namespace std::string_literals;
    // The s suffix keeps the zero byte inside the text, and the literal is split so that letters
    // like "d" and "e" aren't read as further hex digits. Dropped are control characters, stray
    // and cut off UTF-8 bytes, a surrogate, U+FFFE and an overlong slash.
    const std::string text =
        "a\0b\1c\xFF"
        "d\xC3"
        "e\xED\xA0\x80"
        "f\xEF\xBF\xBE"
        "g\xC0\xAF"
        "h\xF0\x9F\x98"s;
    XmlDocument document;
    document.AppendChild("Root").setValue(text);
    document.AppendChild("Root").setCDataValue(text);
    EXPECT_EQ(document.outerXml(), Declaration + "<Root >abcdefgh</Root ><Root ><![CDATA[abcdefgh]]></Root >");
}

TEST(XmlDocument, ReadsTextAsItStandsBetweenMarks) {
    // Text between two marks is dropped if it is all white space, and otherwise kept with its
    // spaces: " x " and " y " join to " x  y ". Comments and processing instructions count as
    // marks, too. White space in a CDATA section is kept.
    const std::pair<std::string, std::string> cases[] = {
        {"<A> <B/>\r\n</A>", ""},
        {"<A> x <B/> y </A>", " x  y "},
        {"<A>&lt;&#65;&#x42;&amp;&quot;&apos;</A>", "<AB&\"'"},
        {"<A> <!-- c -->x<?p i?> </A>", "x"},
        {"<A> <![CDATA[ ]]> <![CDATA[<x>]]></A>", " <x>"},
    };
    for (const auto& [xml, value] : cases) {
        XmlDocument document;
        EXPECT_EQ(Load(document, xml).firstChild()->value(), value) << xml;
    }
}

TEST(XmlDocument, TakesOverTheDeclarationOfTheText) {
    XmlDocument document;
    EXPECT_EQ(Load(document, "<?xml version='1.0'?><A/>").outerXml(), "<?xml version='1.0'?><A />");
    // The second text has no declaration, so the document keeps the one from the first, while the
    // old root is replaced.
    EXPECT_EQ(Load(document, "<B/>").outerXml(), "<?xml version='1.0'?><B />");
}

TEST(XmlDocument, RefusesBrokenAndHostileText) {
    std::string deep;
    for (int i = 0; i < 300; ++i) deep += "<A>";
    // Any DOCTYPE is refused, even one without entities, and so are entities that XML doesn't
    // define itself. Invalid UTF-8 is an error here, though it is silently dropped on writing.
    const std::string cases[] = {
        "",
        "<A>",
        "<A></B>",
        "<A V=\"1\" V=\"2\"/>",
        "<A>&other;</A>",
        "<!DOCTYPE A><A/>",
        "<!DOCTYPE A [<!ENTITY e SYSTEM \"file:///etc/passwd\">]><A>&e;</A>",
        "<A>\xFF</A>",
        deep,
    };
    for (const std::string& xml : cases) {
        XmlDocument document;
        EXPECT_THROW(document.LoadXml(xml), Engine::ParseError) << xml;
    }

    XmlDocument document;
    try {
        document.LoadXml("<A>\n <B></C></A>");
        FAIL();
    } catch (const Engine::ParseError& error) {
        EXPECT_EQ(error.line, 2);
        // Lines and columns count from 1. The second line starts with a space, so column 7 is the
        // C of the wrong end tag.
        EXPECT_EQ(error.column, 7);
    }
}

// A few kilobytes of compressed data can contain millions of elements.
TEST(XmlDocument, RefusesToFillTheMemory) {
    std::string elements, attributes;
    for (int i = 0; i < 300'000; ++i) {
        elements += "<B/>";
        // The attributes are numbered because equal names would be refused as duplicates, which
        // says nothing about a limit on their count.
        attributes += " a" + std::to_string(i) + "=''";
    }
    // All three texts are well-formed, so only limits on elements, attributes and text length
    // (here 5 MiB) can refuse them.
    for (const std::string& xml :
         {"<A>" + elements + "</A>", "<A" + attributes + "/>", "<A>" + std::string(5 << 20, 'x') + "</A>"}) {
        XmlDocument document;
        EXPECT_THROW(document.LoadXml(xml), Engine::ParseError);
    }
}

TEST(XmlElement, WalksAndFindsItsChildren) {
    XmlDocument document;
    const XmlElement& root = *Load(document, "<Root><A/><B V='1'/><A V=' TRUE '/></Root>").firstChild();

    const XmlElement* first = root.firstChild();
    const XmlElement* second = root.GetNextSibling(first);
    const XmlElement* third = root.GetNextSibling(second);
    EXPECT_EQ(second->name(), "B");
    // Truth values are read without regard to letter case and surrounding spaces. The default is
    // false, so true can only come from the attribute.
    EXPECT_TRUE(third->GetAttributeValue("V", false));
    EXPECT_EQ(root.GetNextSibling(third), nullptr);
    // The sibling is looked up among the children of the element that is asked, and the document's
    // only child is the root.
    EXPECT_EQ(document.GetNextSibling(first), nullptr);
    // Of two children with the same name the first is found, and the letter case of names matters.
    EXPECT_EQ(root.FindChild("A"), first);
    EXPECT_EQ(root.FindChild("a"), nullptr);
    EXPECT_EQ(first->firstChild(), nullptr);
}

TEST(XmlElement, KnowsItsParentAndReadsEnumerationsInAnyLetterCase) {
    enum class Tier { Bronze, Silver, Gold };
    // The names must stand in the order of the enumerators, because the position of the match
    // becomes the value: "gOLD" matches entry 2, Tier::Gold.
    constexpr std::string_view tiers[] = {"Bronze", "Silver", "Gold"};
    XmlDocument document;
    XmlElement& deck = document.AppendChild("Deck");
    XmlElement& card = deck.AppendChild("Card");
    // The root element has no parent element; the document isn't reported as one.
    EXPECT_EQ(deck.parent(), nullptr);
    EXPECT_EQ(card.parent(), &deck);

    card.SetAttributeValue("Tier", "gOLD");
    card.SetAttributeValue("Next", "Platinum");
    EXPECT_EQ(card.GetAttributeValueAsEnum("Tier", tiers, Tier::Silver), Tier::Gold);
    EXPECT_EQ(card.GetAttributeValueAsEnum("Next", tiers, Tier::Silver), Tier::Silver);
    card.RemoveAllAttributes();
    EXPECT_EQ(card.GetAttributeValueAsEnum("Tier", tiers, Tier::Silver), Tier::Silver);
}

TEST(XmlElement, ReadsAttributesOrTheirDefaults) {
    XmlElement element("A");
    element.SetAttributeValue("V", "4x");
    // A number must fill the whole attribute, so "4x" gives the default and not 4.
    EXPECT_EQ(element.GetAttributeValue("V", 7), 7);
    element.SetAttributeValue("W", 1.5f);
    element.SetAttributeValue("V", 5);
    // Setting an existing attribute replaces its value in place, so V stays in front of W.
    EXPECT_EQ(element.attributes().front().name, "V");
    EXPECT_EQ(element.GetAttributeValue("V", 7), 5);
    EXPECT_EQ(element.GetAttributeValue("W", 0.0), 1.5);
    EXPECT_EQ(element.GetAttributeValue("X", 7), 7);
    element.RemoveAttribute("V");
    EXPECT_EQ(element.GetAttribute("V"), nullptr);
    EXPECT_EQ(element.attributes().size(), 1u);
    EXPECT_THROW(XmlElement(""), Engine::ArgumentError);
}
