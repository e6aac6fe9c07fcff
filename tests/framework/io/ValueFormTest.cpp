// Tests how single values are written as XML and in binary form.
#include "framework/io/ValueForm.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Plane.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/XmlDocument.h"
#include "framework/io/XmlLoadStream.h"
#include "framework/io/XmlSaveStream.h"

using namespace Engine;
using namespace Olvex::Framework::IO;
using Bytes = std::vector<uint8_t>;

namespace {

template <class T>
std::string ToXml(const T& value) {
    std::string xml;
    XmlSaveStream::Create("N", value)->Write(xml);
    return xml;
}

// The XML needs a root element, because the first child is dereferenced unchecked. The value is
// returned by value, as the document ends with the call.
template <class T>
T FromXml(std::string_view xml) {
    XmlDocument document;
    document.LoadXml(xml);
    return XmlLoadStream::Read<T>(*document.firstChild());
}

template <class T>
Bytes ToBytes(const T& value) {
    BinarySaveStream stream;
    stream.Write(value);
    return stream.bytes();
}

template <class T>
T FromBytes(const Bytes& bytes) {
    return BinaryLoadStream(bytes).Read<T>();
}

// The size must be a multiple of 4, as the division rounds down while memcpy copies every byte.
// The streams write the low byte first, so this also relies on a little-endian machine.
std::vector<float> ToFloats(const Bytes& bytes) {
    std::vector<float> floats(bytes.size() / sizeof(float));
    std::memcpy(floats.data(), bytes.data(), bytes.size());
    return floats;
}

} // namespace

TEST(ValueForm, WritesValuesAsXml) {
    EXPECT_EQ(ToXml(-5), R"(<N V="-5" />)");
    // A float is written with 7 digits and a double with 15.
    EXPECT_EQ(ToXml(1 / 3.0f), R"(<N V="0.3333333" />)");
    EXPECT_EQ(ToXml(1 / 3.0), R"(<N V="0.333333333333333" />)");
    EXPECT_EQ(ToXml(true), R"(<N V="True" />)");
    EXPECT_EQ(ToXml(std::string()), "<N />");
    // The spelling "Lenght" is part of the format, and the reader looks for the same name.
    EXPECT_EQ(ToXml(std::vector<int>()), R"(<N Lenght="0" />)");
    EXPECT_EQ(ToXml(std::vector<bool>{true, false}), R"(<N Lenght="2" ><E0 V="True" /><E1 V="False" /></N >)");
    // Members are written in the alphabetical order of their names, not in that of the
    // constructor: W comes before X, and A before R.
    EXPECT_EQ(ToXml(Vector4(1, 2, 3, 4)), R"(<N ><W V="4" /><X V="1" /><Y V="2" /><Z V="3" /></N >)");
    EXPECT_EQ(ToXml(Color(1, 0.5f, 0, 1)), R"(<N ><A V="1" /><B V="0" /><G V="0.5" /><R V="1" /></N >)");

    XmlSaveStream::useBigValueName = true;
    EXPECT_EQ(ToXml(7), R"(<N Value="7" />)");
}

TEST(ValueForm, ReadsXmlLeniently) {
    EXPECT_EQ(FromXml<int>("<N V='42'/>"), 42);
    EXPECT_EQ(FromXml<int>("<N Value='42'/>"), 42);
    // V goes before Value even if it can't be parsed: "4x" gives 0, neither 4 nor 42.
    EXPECT_EQ(FromXml<int>("<N V='4x' Value='42'/>"), 0);
    EXPECT_EQ(FromXml<int>("<N V='1.5'/>"), 0);
    // A number outside the range of the type gives 0; it isn't wrapped to 44 or limited to 255.
    EXPECT_EQ(FromXml<uint8_t>("<N V='300'/>"), 0);
    EXPECT_EQ(FromXml<bool>("<N V='1'/>"), false);
    EXPECT_EQ(FromXml<std::string>("<N V='xyz'>abc</N>"), "abc");
    EXPECT_EQ(FromXml<std::string>("<N V='xyz'/>"), "xyz");
    // Elements are taken by position, whatever their names are. The length decides the size, so
    // the third element, which has no child, stays 0.
    EXPECT_EQ(FromXml<std::vector<int>>("<N Lenght='3'><Any V='1'/><E V='2'/></N>"), (std::vector{1, 2, 0}));
    // Of two children with the same name the last one counts, and unknown names are skipped.
    EXPECT_EQ(FromXml<Vector3>("<N><Y V='1'/><Y V='2'/><Q V='3'/></N>"), Vector3(0, 2, 0));
    // Missing members are zero, so an empty element doesn't give the identity rotation, whose w is
    // 1.
    EXPECT_EQ(FromXml<Quaternion>("<N/>").w, 0);

    const auto ray = FromXml<Ray>("<N><Origin><X V='1'/></Origin></N>");
    EXPECT_EQ(ray.origin, Vector3(1, 0, 0));
    // A ray without a direction points forward, and a given direction is brought to length 1: (5,
    // 0, 0) becomes (1, 0, 0).
    EXPECT_EQ(ray.direction, Vector3::Forward);
    EXPECT_EQ(FromXml<Ray>("<N><Direction><X V='5'/></Direction></N>").direction, Vector3::Right);
    const auto plane = FromXml<Plane>("<N><Normal><Y V='3'/></Normal><Distance V='2'/></N>");
    EXPECT_EQ(plane.normal, Vector3::Up);
    // Only the normal is brought to length 1. The distance isn't divided by the old length of 3.
    EXPECT_EQ(plane.distance, 2);
}

TEST(ValueForm, BringsShapesBackFromBothForms) {
    // The comparison works because numbers like 0.5 survive the 7 digits of the XML form; 1/3
    // would come back as a slightly different float.
    const auto comesBack = [](const auto& shape) {
        using Shape = std::decay_t<decltype(shape)>;
        return FromXml<Shape>(ToXml(shape)) == shape && FromBytes<Shape>(ToBytes(shape)) == shape;
    };
    EXPECT_TRUE(comesBack(Vector2(1, 2)));
    EXPECT_TRUE(comesBack(Vector4(1, 2, 3, 4)));
    EXPECT_TRUE(comesBack(Quaternion(0.5f, -0.5f, 0.5f, 0.5f)));
    EXPECT_TRUE(comesBack(Rect(1, 2, 3, 4)));
    EXPECT_TRUE(comesBack(Box({1, 2, 3}, {4, 5, 6})));
    EXPECT_TRUE(comesBack(std::vector{Vector3::Up, Vector3(1, 2, 3)}));

    Matrix4 matrix;
    matrix(1, 2) = 7;
    EXPECT_NE(ToXml(matrix).find(R"(<M12 V="7" />)"), std::string::npos);
    // The second index runs fastest: (1, 2) is float 1 * 4 + 2 = 6.
    EXPECT_EQ(ToFloats(ToBytes(matrix))[6], 7);
    EXPECT_EQ(FromXml<Matrix4>(ToXml(matrix))(1, 2), 7);
}

TEST(ValueForm, WritesValuesInBinary) {
    EXPECT_EQ(ToBytes(1), (Bytes{1, 0, 0, 0}));
    EXPECT_EQ(ToBytes(1.0f), (Bytes{0, 0, 0x80, 0x3F}));
    EXPECT_EQ(ToBytes(int64_t{-2}), (Bytes{0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF}));
    // A text starts with a byte that tells whether there is one, then come its length and its
    // bytes. An absent text is the single byte 0.
    EXPECT_EQ(ToBytes(std::string("abc")), (Bytes{1, 3, 'a', 'b', 'c'}));
    EXPECT_EQ(ToBytes(std::string()), (Bytes{1, 0}));
    EXPECT_EQ(ToBytes(std::optional<std::string>()), (Bytes{0}));
    // The length is stored in groups of 7 bits, lowest first, and the high bit announces another
    // group: 200 = 72 + 1 * 128 gives 0x48 | 0x80 = 0xC8, then 0x01.
    EXPECT_EQ(ToBytes(std::string(200, 'x'))[1], 0xC8);
    EXPECT_EQ(ToBytes(std::string(200, 'x'))[2], 0x01);
    EXPECT_EQ(ToBytes(std::vector<uint8_t>{7, 8}), (Bytes{2, 0, 0, 0, 7, 8}));
    EXPECT_EQ(ToBytes(std::vector<bool>{true, false}), (Bytes{2, 0, 0, 0, 1, 0}));
    EXPECT_EQ(ToFloats(ToBytes(Color(1, 0.5f, 0.25f, 0))), (std::vector{0.0f, 0.25f, 0.5f, 1.0f}));
    EXPECT_EQ(ToFloats(ToBytes(Quaternion(1, 2, 3, 4))), (std::vector{4.0f, 1.0f, 2.0f, 3.0f}));
    EXPECT_EQ(ToFloats(ToBytes(Box({1, 2, 3}, {4, 5, 6}))), (std::vector{1.0f, 2.0f, 3.0f, 4.0f, 5.0f, 6.0f}));
}

TEST(ValueForm, ReadsBinaryTexts) {
    // The 70,000 characters need a length of three bytes, and the absent text must stay distinct
    // from the empty one.
    std::vector<std::optional<std::string>> texts = {"", std::nullopt, std::string(70'000, 'x'), "é"};
    EXPECT_EQ(FromBytes<decltype(texts)>(ToBytes(texts)), texts);
    // A plain std::string can't be absent, so it becomes empty. In the next line the invalid byte
    // is replaced by U+FFFD.
    EXPECT_EQ(FromBytes<std::string>({0}), "");
    EXPECT_EQ(FromBytes<std::string>({1, 2, 'a', 0xFF}), "a\xEF\xBF\xBD");
}

// Lengths and counts in the data are checked against the remaining bytes before memory is allocated.
TEST(ValueForm, DistrustsBinaryLengths) {
    // The count is 0x7FFFFFFF, the largest positive 32-bit integer, but only two bytes follow it.
    const Bytes huge = {0xFF, 0xFF, 0xFF, 0x7F, 1, 2};
    EXPECT_THROW(FromBytes<std::vector<int>>(huge), EndOfStream);
    EXPECT_THROW(FromBytes<std::vector<std::string>>(huge), EndOfStream);
    // Counts are signed, so these four bytes mean -1.
    EXPECT_THROW(FromBytes<std::vector<int>>({0xFF, 0xFF, 0xFF, 0xFF}), OverflowError);
    // Five groups are the most a length may have. These give 2^31 - 1 and fail for lack of data,
    // while the sixth group in the next case is already an error of form.
    EXPECT_THROW(FromBytes<std::string>({1, 0xFF, 0xFF, 0xFF, 0xFF, 0x07}), EndOfStream);
    EXPECT_THROW(FromBytes<std::string>({1, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x01}), FormatError);
    EXPECT_THROW(FromBytes<std::string>({1, 5, 'a'}), EndOfStream);
    EXPECT_THROW(FromBytes<double>({1, 2, 3}), EndOfStream);
    // Byte arrays are read more leniently than other vectors: a count that is too large gives the
    // bytes that are left, and a negative one gives none.
    EXPECT_EQ(FromBytes<Bytes>(huge), (Bytes{1, 2}));
    EXPECT_EQ(FromBytes<Bytes>({0xFF, 0xFF, 0xFF, 0xFF}), Bytes());
}
