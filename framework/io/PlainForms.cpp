// The forms of numbers, texts and shapes.
#include <optional>

#include "engine/base/Errors.h"
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Plane.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "engine/text/Text.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/XmlLoadStream.h"
#include "framework/io/XmlSaveStream.h"

namespace Olvex::Framework::IO {
namespace {

using namespace Engine;

const std::string* FindValue(const XmlElement& element) {
    const std::string* value = element.GetAttribute(XmlSaveStream::valueName());
    return value ? value : element.GetAttribute("Value");
}

template <class T>
T ReadNumber(const XmlElement& element) {
    const std::string* text = FindValue(element);
    return text ? NumberText::TryParse<T>(*text).value_or(T()) : T();
}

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
        if constexpr (std::same_as<T, bool>) {
            *static_cast<bool*>(value) = stream.ReadNumber<uint8_t>() != 0;
        } else {
            *static_cast<T*>(value) = stream.ReadNumber<T>();
        }
    }
};

// An enumeration over T, saved as a 32-bit number.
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
    static int32_t Get(const void* value) {
        T number;
        std::memcpy(&number, value, sizeof number);
        return static_cast<int32_t>(number);
    }
    static void Set(void* value, int32_t saved) {
        const auto number = static_cast<T>(saved);
        std::memcpy(value, &number, sizeof number);
    }
};

class TextForm final : public ValueForm {
public:
    constexpr explicit TextForm(bool isCData) : isCData_(isCData) {}

    void Save(const void* value, XmlElement& element) const override {
        const auto& text = *static_cast<const std::string*>(value);
        if (isCData_) {
            element.setCDataValue(text);
        } else {
            element.setValue(text);
        }
    }
    void Load(void* value, const XmlElement& element) const override {
        const std::string* attribute = element.value().empty() ? FindValue(element) : nullptr;
        *static_cast<std::string*>(value) = attribute ? *attribute : element.value();
    }

    // Behind a mark that there is a text stands its length, seven bits a byte.
    void Save(const void* value, BinarySaveStream& stream) const override {
        const auto& text = *static_cast<const std::string*>(value);
        stream.WriteNumber<uint8_t>(1);
        size_t length = text.size();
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
            if (shift == 35) throw FormatError("broken text length");
            next = stream.ReadNumber<uint8_t>();
            length |= uint64_t{next & 0x7Fu} << shift;
        }
        if (length > stream.left()) throw EndOfStream("the data ends within a text");
        const std::span<const uint8_t> bytes = stream.ReadBytes(length);
        text = Repair({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }

private:
    bool isCData_;
};

constexpr TextForm Text(false);
constexpr TextForm CData(true);

// XML does not tell a missing text from an empty one.
class OptionalTextForm final : public ValueForm {
public:
    using Value = std::optional<std::string>;

    void Save(const void* value, XmlElement& element) const override {
        if (const auto& text = *static_cast<const Value*>(value)) Text.Save(&*text, element);
    }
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
        const bool isPresent = stream.PeekNumber<uint8_t>() != 0;
        Text.Load(&text.emplace(), stream);
        if (!isPresent) text.reset();
    }
};

// What consists of floats. In XML each stands in a child of its own; those of a vector have one child around them.
using Floats = std::array<float, 16>;

struct Part {
    const char* name;
    size_t count = 1; // 3 for a vector
    float last = 0;   // the last float, while the part is missing
};

template <class T>
class ShapeForm final : public ValueForm {
public:
    ShapeForm(std::vector<Part> parts, Floats (*split)(const T&), T (*join)(const Floats&))
        : parts_(std::move(parts)), split_(split), join_(join) {}

    void Save(const void* value, XmlElement& element) const override {
        const Floats floats = split_(*static_cast<const T*>(value));
        size_t at = 0;
        for (const Part& part : parts_) {
            XmlElement& child = element.AppendChild(part.name);
            if (part.count == 1) {
                SaveFloat(floats[at++], child);
            } else {
                for (const char* axis : {"X", "Y", "Z"}) SaveFloat(floats[at++], child.AppendChild(axis));
            }
        }
    }
    void Load(void* value, const XmlElement& element) const override {
        Floats floats{};
        size_t at = 0;
        for (const Part& part : parts_) {
            floats[at + part.count - 1] = part.last;
            for (const auto& child : element.children()) {
                if (child->name() == part.name) LoadPart(&floats[at], part.count, *child);
            }
            at += part.count;
        }
        *static_cast<T*>(value) = join_(floats);
    }

    void Save(const void* value, BinarySaveStream& stream) const override {
        const Floats floats = split_(*static_cast<const T*>(value));
        for (size_t i = 0; i < count(); ++i) stream.WriteNumber(floats[i]);
    }
    void Load(void* value, BinaryLoadStream& stream) const override {
        Floats floats{};
        for (size_t i = 0; i < count(); ++i) floats[i] = stream.ReadNumber<float>();
        *static_cast<T*>(value) = join_(floats);
    }

private:
    size_t count() const {
        size_t count = 0;
        for (const Part& part : parts_) count += part.count;
        return count;
    }

    static void SaveFloat(float number, XmlElement& element) {
        element.SetAttributeValue(XmlSaveStream::valueName(), number);
    }
    static void LoadPart(float* floats, size_t count, const XmlElement& element) {
        if (count == 1) {
            *floats = ReadNumber<float>(element);
        } else {
            const auto vector = XmlLoadStream::Read<Vector3>(element);
            std::tie(floats[0], floats[1], floats[2]) = std::tie(vector.x, vector.y, vector.z);
        }
    }

    std::vector<Part> parts_;
    Floats (*split_)(const T&);
    T (*join_)(const Floats&);
};

// As a block, unlike other arrays. A count that can't be right gives what is there.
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
        const std::span<const uint8_t> bytes = stream.ReadBytes(static_cast<size_t>(std::max(count, 0)));
        static_cast<std::vector<uint8_t>*>(value)->assign(bytes.begin(), bytes.end());
    }

private:
    ArrayForm entries_{PlainForm<uint8_t>(), ArrayForm::Of<uint8_t>};
};

// The standard's array of truth values has no entries to point at.
class FlagsForm final : public ValueForm {
public:
    void Save(const void* value, XmlElement& element) const override {
        const std::vector<Flag> flags = Get(value);
        entries_.Save(&flags, element);
    }
    void Load(void* value, const XmlElement& element) const override {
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

    ArrayForm entries_{PlainForm<bool>(), ArrayForm::Of<Flag>};
};

} // namespace

template <class T>
const ValueForm& PlainForm() {
    static constexpr NumberForm<T> form;
    return form;
}
template const ValueForm& PlainForm<bool>();
template const ValueForm& PlainForm<int8_t>();
template const ValueForm& PlainForm<uint8_t>();
template const ValueForm& PlainForm<int16_t>();
template const ValueForm& PlainForm<uint16_t>();
template const ValueForm& PlainForm<int32_t>();
template const ValueForm& PlainForm<uint32_t>();
template const ValueForm& PlainForm<int64_t>();
template const ValueForm& PlainForm<uint64_t>();
template const ValueForm& PlainForm<float>();
template const ValueForm& PlainForm<double>();

template <std::integral T>
const ValueForm& EnumerationForm() {
    static constexpr EnumForm<T> form;
    return form;
}
template const ValueForm& EnumerationForm<int8_t>();
template const ValueForm& EnumerationForm<uint8_t>();
template const ValueForm& EnumerationForm<int16_t>();
template const ValueForm& EnumerationForm<uint16_t>();
template const ValueForm& EnumerationForm<int32_t>();
template const ValueForm& EnumerationForm<uint32_t>();

const ValueForm& CDataForm() { return CData; }

template <>
const ValueForm& PlainForm<std::string>() {
    return Text;
}

template <>
const ValueForm& PlainForm<std::optional<std::string>>() {
    static constexpr OptionalTextForm form;
    return form;
}

template <>
const ValueForm& PlainForm<std::vector<uint8_t>>() {
    static const BytesForm form;
    return form;
}

template <>
const ValueForm& PlainForm<std::vector<bool>>() {
    static const FlagsForm form;
    return form;
}

template <>
const ValueForm& PlainForm<Vector2>() {
    static const ShapeForm<Vector2> form(
        {{"X"}, {"Y"}},
        [](const Vector2& v) {
            return Floats{v.x, v.y};
        },
        [](const Floats& f) { return Vector2(f[0], f[1]); });
    return form;
}

template <>
const ValueForm& PlainForm<Vector3>() {
    static const ShapeForm<Vector3> form(
        {{"X"}, {"Y"}, {"Z"}},
        [](const Vector3& v) {
            return Floats{v.x, v.y, v.z};
        },
        [](const Floats& f) { return Vector3(f[0], f[1], f[2]); });
    return form;
}

template <>
const ValueForm& PlainForm<Vector4>() {
    static const ShapeForm<Vector4> form(
        {{"W"}, {"X"}, {"Y"}, {"Z"}},
        [](const Vector4& v) {
            return Floats{v.w, v.x, v.y, v.z};
        },
        [](const Floats& f) { return Vector4(f[1], f[2], f[3], f[0]); });
    return form;
}

template <>
const ValueForm& PlainForm<Quaternion>() {
    static const ShapeForm<Quaternion> form(
        {{"W"}, {"X"}, {"Y"}, {"Z"}},
        [](const Quaternion& q) {
            return Floats{q.w, q.x, q.y, q.z};
        },
        [](const Floats& f) { return Quaternion(f[1], f[2], f[3], f[0]); });
    return form;
}

template <>
const ValueForm& PlainForm<Color>() {
    static const ShapeForm<Color> form(
        {{"A"}, {"B"}, {"G"}, {"R"}},
        [](const Color& c) {
            return Floats{c.a, c.b, c.g, c.r};
        },
        [](const Floats& f) { return Color(f[3], f[2], f[1], f[0]); });
    return form;
}

template <>
const ValueForm& PlainForm<Rect>() {
    static const ShapeForm<Rect> form(
        {{"X"}, {"Y"}, {"Width"}, {"Height"}},
        [](const Rect& r) {
            return Floats{r.x, r.y, r.width, r.height};
        },
        [](const Floats& f) { return Rect(f[0], f[1], f[2], f[3]); });
    return form;
}

namespace {

Floats Pair(const Vector3& a, const Vector3& b) { return {a.x, a.y, a.z, b.x, b.y, b.z}; }
Vector3 First(const Floats& f) { return {f[0], f[1], f[2]}; }
Vector3 Second(const Floats& f) { return {f[3], f[4], f[5]}; }

} // namespace

template <>
const ValueForm& PlainForm<Box>() {
    static const ShapeForm<Box> form(
        {{"Center", 3}, {"Size", 3}}, [](const Box& box) { return Pair(box.center, box.size()); },
        [](const Floats& f) { return Box(First(f), Second(f)); });
    return form;
}

template <>
const ValueForm& PlainForm<Plane>() {
    static const ShapeForm<Plane> form(
        {{"Normal", 3}, {"Distance"}},
        [](const Plane& plane) {
            return Pair(plane.normal, {plane.distance, 0, 0});
        },
        [](const Floats& f) { return Plane(First(f), f[3]); });
    return form;
}

template <>
const ValueForm& PlainForm<Ray>() {
    static const ShapeForm<Ray> form(
        {{"Origin", 3}, {"Direction", 3, 1}}, [](const Ray& ray) { return Pair(ray.origin, ray.direction); },
        [](const Floats& f) { return Ray(First(f), Second(f)); });
    return form;
}

template <>
const ValueForm& PlainForm<Matrix4>() {
    static const ShapeForm<Matrix4> form(
        {{"M00"},
         {"M01"},
         {"M02"},
         {"M03"},
         {"M10"},
         {"M11"},
         {"M12"},
         {"M13"},
         {"M20"},
         {"M21"},
         {"M22"},
         {"M23"},
         {"M30"},
         {"M31"},
         {"M32"},
         {"M33"}},
        [](const Matrix4& matrix) {
            Floats f;
            std::memcpy(f.data(), matrix.cells, sizeof f);
            return f;
        },
        [](const Floats& f) {
            Matrix4 matrix;
            std::memcpy(matrix.cells, f.data(), sizeof f);
            return matrix;
        });
    return form;
}

} // namespace Olvex::Framework::IO
