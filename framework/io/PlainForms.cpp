// How numbers, texts and arrays of simple values are saved.
#include <optional>

#include "engine/base/Errors.h"
#include "engine/text/Text.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/XmlSaveStream.h"

namespace Olvex::Framework::IO {
namespace {

using namespace Engine;

// Looks for the attribute name in current use first and then for "Value", so XML with either name
// can be read. Returns null if the element has neither.
const std::string* FindValue(const XmlElement& element) {
    const std::string* value = element.GetAttribute(XmlSaveStream::valueName());
    return value ? value : element.GetAttribute("Value");
}

// A missing or unreadable number becomes 0, or false for bool, so loading replaces the field's
// earlier value even then.
template <class T>
T ReadNumber(const XmlElement& element) {
    const std::string* text = FindValue(element);
    return text ? NumberText::TryParse<T>(*text).value_or(T()) : T();
}

// Saves a number as an attribute in XML and as a bare number in binary data. The void pointers
// must point to exactly a T, as nothing here can check it.
template <class T>
class NumberForm final : public ValueForm {
public:
    void Save(const void* value, XmlElement& element) const override {
        element.SetAttributeValue(XmlSaveStream::valueName(), *static_cast<const T*>(value));
    }
    void Load(void* value, const XmlElement& element) const override {
        *static_cast<T*>(value) = ReadNumber<T>(element);
    }
    void Save(const void* value, BinarySaveStream& stream) const override {
        stream.WriteNumber(*static_cast<const T*>(value));
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        // Reads a bool as a byte first, so that every value but 0 becomes true; a bool object
        // itself may only hold 0 or 1.
        if constexpr (std::same_as<T, bool>) {
            *static_cast<bool*>(value) = stream.ReadNumber<uint8_t>() != 0;
        } else {
            *static_cast<T*>(value) = stream.ReadNumber<T>();
        }
    }
};

// Enumerations whose underlying type is T. Saved as 32-bit numbers.
template <class T>
class EnumForm final : public ValueForm {
public:
    void Save(const void* value, XmlElement& element) const override {
        element.SetAttributeValue(XmlSaveStream::valueName(), Get(value));
    }
    void Load(void* value, const XmlElement& element) const override { Set(value, ReadNumber<int32_t>(element)); }
    void Save(const void* value, BinarySaveStream& stream) const override { stream.WriteNumber(Get(value)); }
    void Load(void* value, BinaryLoadStream& stream) const override { Set(value, stream.ReadNumber<int32_t>()); }

private:
    // Copies the bytes, since reading an enumeration through a pointer to T would break the
    // aliasing rules of C++. A uint32_t above the int32_t range is saved as a negative number, and
    // Set turns it back: 4294967295 is saved as -1.
    static int32_t Get(const void* value) {
        T number;
        std::memcpy(&number, value, sizeof number);
        return static_cast<int32_t>(number);
    }
    // Keeps just the bits that fit in T, so 300 becomes 44 for uint8_t. Numbers without an
    // enumerator are accepted.
    static void Set(void* value, int32_t saved) {
        const auto number = static_cast<T>(saved);
        std::memcpy(value, &number, sizeof number);
    }
};

// CData changes only how XML is written, and EmptyIsNone only how an empty text is written in
// binary data. Loading is the same for all three.
enum class TextStyle : uint8_t { Plain, CData, EmptyIsNone };

class TextForm final : public ValueForm {
public:
    constexpr explicit TextForm(TextStyle style) : style_(style) {}

    void Save(const void* value, XmlElement& element) const override {
        const auto& text = *static_cast<const std::string*>(value);
        if (style_ == TextStyle::CData) {
            element.setCDataValue(text);
        } else {
            element.setValue(text);
        }
    }
    void Load(void* value, const XmlElement& element) const override {
        // The element's content comes first. Only if it is empty is the text taken from an
        // attribute, which also covers elements that hold their text the way numbers are held.
        const std::string* attribute = element.value().empty() ? FindValue(element) : nullptr;
        *static_cast<std::string*>(value) = attribute ? *attribute : element.value();
    }

    // First a byte that is 1 if there is a text, then the length in groups of seven bits, then the text in UTF-8.
    void Save(const void* value, BinarySaveStream& stream) const override {
        const auto& text = *static_cast<const std::string*>(value);
        if (text.empty() && style_ == TextStyle::EmptyIsNone) return stream.WriteNumber<uint8_t>(0);
        stream.WriteNumber<uint8_t>(1);
        size_t length = text.size();
        // Writes the lowest seven bits first and sets the top bit while more follow. A length of
        // 300 becomes AC 02: 300 & 127 is 2C, with the top bit AC, and 300 >> 7 is 2. The length
        // counts bytes, not characters.
        for (; length >= 0x80; length >>= 7) stream.WriteNumber(static_cast<uint8_t>(length | 0x80));
        stream.WriteNumber(static_cast<uint8_t>(length));
        stream.WriteBytes({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        auto& text = *static_cast<std::string*>(value);
        text.clear();
        if (stream.ReadNumber<uint8_t>() == 0) return;

        uint64_t length = 0;
        uint8_t next = 0x80;
        for (int shift = 0; next & 0x80; shift += 7) {
            // Five bytes carry 35 bits, so a sixth is refused. The 64-bit length holds them
            // without overflow.
            if (shift == 35) throw FormatError("broken text length");
            next = stream.ReadNumber<uint8_t>();
            length |= uint64_t{next & 0x7Fu} << shift;
        }
        // Must come before ReadBytes, which returns fewer bytes if the stream ends early, as
        // BytesForm relies on.
        if (length > stream.left()) throw EndOfStream("the data ends within a text");
        const std::span<const uint8_t> bytes = stream.ReadBytes(length);
        text = Repair({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }

private:
    TextStyle style_;
};

// One shared object per style: the functions at the end return references to these, so they must
// live as long as the program.
constexpr TextForm Text(TextStyle::Plain);
constexpr TextForm CData(TextStyle::CData);
constexpr TextForm EmptyIsNone(TextStyle::EmptyIsNone);

// XML can't distinguish a missing text from an empty one.
class OptionalTextForm final : public ValueForm {
public:
    using Value = std::optional<std::string>;

    void Save(const void* value, XmlElement& element) const override {
        if (const auto& text = *static_cast<const Value*>(value)) Text.Save(&*text, element);
    }
    // emplace makes a text even for an empty element, so after loading from XML the value is
    // always present.
    void Load(void* value, const XmlElement& element) const override {
        Text.Load(&static_cast<Value*>(value)->emplace(), element);
    }
    void Save(const void* value, BinarySaveStream& stream) const override {
        if (const auto& text = *static_cast<const Value*>(value)) {
            Text.Save(&*text, stream);
        } else {
            stream.WriteNumber<uint8_t>(0);
        }
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        auto& text = *static_cast<Value*>(value);
        // Only peeks, because Text.Load reads the same byte itself and returns no sign of whether
        // a text was there. An empty text is saved as 01 00, a missing one as 00.
        const bool isPresent = stream.PeekNumber<uint8_t>() != 0;
        Text.Load(&text.emplace(), stream);
        if (!isPresent) text.reset();
    }
};

// Saved as one block, unlike other arrays. If the saved count is too high, all bytes that exist are read.
class BytesForm final : public ValueForm {
public:
    void Save(const void* value, XmlElement& element) const override { entries_.Save(value, element); }
    void Load(void* value, const XmlElement& element) const override { entries_.Load(value, element); }
    void Save(const void* value, BinarySaveStream& stream) const override {
        const auto& bytes = *static_cast<const std::vector<uint8_t>*>(value);
        stream.WriteNumber(static_cast<int32_t>(bytes.size()));
        stream.WriteBytes(bytes);
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        const auto count = stream.ReadNumber<int32_t>();
        // A negative count would become a huge size_t, so it counts as 0.
        const std::span<const uint8_t> bytes = stream.ReadBytes(static_cast<size_t>(std::max(count, 0)));
        static_cast<std::vector<uint8_t>*>(value)->assign(bytes.begin(), bytes.end());
    }

private:
    ArrayForm entries_{FormOf<uint8_t>(), ArrayForm::Of<uint8_t>};
};

// std::vector<bool> has no elements that a pointer could refer to, so this converts it to and from a vector of Flag.
class FlagsForm final : public ValueForm {
public:
    void Save(const void* value, XmlElement& element) const override {
        const std::vector<Flag> flags = Get(value);
        entries_.Save(&flags, element);
    }
    void Load(void* value, const XmlElement& element) const override {
        // Loads into a fresh vector, so entries_ doesn't see the old flags, and Set then replaces
        // them as a whole.
        std::vector<Flag> flags;
        entries_.Load(&flags, element);
        Set(value, flags);
    }
    void Save(const void* value, BinarySaveStream& stream) const override {
        const std::vector<Flag> flags = Get(value);
        entries_.Save(&flags, stream);
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        std::vector<Flag> flags;
        entries_.Load(&flags, stream);
        Set(value, flags);
    }

private:
    // Its only member is the bool, so a pointer to a Flag can serve as a pointer to the bool that
    // FormOf<bool> handles.
    struct Flag {
        bool isSet = false;
    };

    static std::vector<Flag> Get(const void* value) {
        std::vector<Flag> flags;
        for (const bool isSet : *static_cast<const std::vector<bool>*>(value)) flags.push_back({isSet});
        return flags;
    }
    static void Set(void* value, const std::vector<Flag>& flags) {
        auto& array = *static_cast<std::vector<bool>*>(value);
        array.clear();
        for (const Flag flag : flags) array.push_back(flag.isSet);
    }

    ArrayForm entries_{FormOf<bool>(), ArrayForm::Of<Flag>};
};

} // namespace

template <class T>
    requires std::is_arithmetic_v<T>
const ValueForm& FormFor(Type<T>) {
    static constexpr NumberForm<T> form;
    return form;
}
// The template is defined only in this source file, so other files can link just the types listed
// here. A new number type needs its own line.
template const ValueForm& FormFor(Type<bool>);
template const ValueForm& FormFor(Type<int8_t>);
template const ValueForm& FormFor(Type<uint8_t>);
template const ValueForm& FormFor(Type<int16_t>);
template const ValueForm& FormFor(Type<uint16_t>);
template const ValueForm& FormFor(Type<int32_t>);
template const ValueForm& FormFor(Type<uint32_t>);
template const ValueForm& FormFor(Type<int64_t>);
template const ValueForm& FormFor(Type<uint64_t>);
template const ValueForm& FormFor(Type<float>);
template const ValueForm& FormFor(Type<double>);

template <std::integral T>
const ValueForm& EnumerationForm() {
    static constexpr EnumForm<T> form;
    return form;
}
// 64-bit underlying types aren't listed: EnumForm saves 32 bits, so larger values would be cut.
template const ValueForm& EnumerationForm<int8_t>();
template const ValueForm& EnumerationForm<uint8_t>();
template const ValueForm& EnumerationForm<int16_t>();
template const ValueForm& EnumerationForm<uint16_t>();
template const ValueForm& EnumerationForm<int32_t>();
template const ValueForm& EnumerationForm<uint32_t>();

const ValueForm& CDataForm() { return CData; }
const ValueForm& EmptyIsNoneForm() { return EmptyIsNone; }

const ValueForm& FormFor(Type<std::string>) { return Text; }

const ValueForm& FormFor(Type<std::optional<std::string>>) {
    static constexpr OptionalTextForm form;
    return form;
}

const ValueForm& FormFor(Type<std::vector<uint8_t>>) {
    static const BytesForm form;
    return form;
}

const ValueForm& FormFor(Type<std::vector<bool>>) {
    static const FlagsForm form;
    return form;
}

} // namespace Olvex::Framework::IO
