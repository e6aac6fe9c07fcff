// How vectors, colours and other shapes that consist of floats are saved.
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Plane.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {
namespace {

using namespace Engine;

// Decides how many floats a part covers, one for Number and three for the others, and how they are
// converted when saved and loaded.
enum class PartKind : uint8_t {
    Number,
    Vector,
    Extents, // half the size of a box; saved as the full size
    Normal,  // a direction of length 1
    Heading, // a direction of length 1; if the data lacks it, forward
};

// Describes a piece of a shape by its position, so that one class can handle all shapes. This
// requires that the shape consists of floats without gaps, in the order that the indices below
// assume.
struct Part {
    std::string name;
    size_t at; // index of its first float in the shape
    PartKind kind = PartKind::Number;
};

// In XML each part has a child element. In binary the floats are saved in the same order.
class ShapeForm final : public ValueForm {
public:
    explicit ShapeForm(std::vector<Part> parts) : parts_(std::move(parts)) {}

    void Save(const void* value, XmlElement& element) const override {
        for (const Part& part : parts_) {
            XmlElement& child = element.AppendChild(part.name);
            if (part.kind == PartKind::Number) {
                FormOf<float>().Save(At(value, part), child);
            } else {
                const Vector3 vector = GetVector(value, part);
                // The child gets X, Y and Z children of its own. The nesting ends there, because
                // the form of Vector3 has only Number parts.
                FormOf<Vector3>().Save(&vector, child);
            }
        }
    }

    void Load(void* value, const XmlElement& element) const override {
        for (const Part& part : parts_) {
            const XmlElement* child = nullptr;
            // Children are found by name, so their order doesn't matter and unknown ones are
            // ignored. If a name occurs twice, the last one counts.
            for (const auto& each : element.children()) {
                if (each->name() == part.name) child = each.get();
            }
            if (part.kind == PartKind::Number) {
                *At(value, part) = 0;
                if (child) FormOf<float>().Load(At(value, part), *child);
            } else {
                // These defaults remain if the child is missing, so nothing of the shape's earlier
                // contents survives loading.
                Vector3 vector = part.kind == PartKind::Heading ? Vector3::Forward : Vector3::Zero;
                if (child) FormOf<Vector3>().Load(&vector, *child);
                SetVector(value, part, vector);
            }
        }
    }

    // Writes no names or counts. The list of parts alone determines the layout, so reordering it
    // would make existing binary data load into the wrong floats.
    void Save(const void* value, BinarySaveStream& stream) const override {
        for (const Part& part : parts_) {
            if (part.kind == PartKind::Number) {
                stream.WriteNumber(*At(value, part));
            } else {
                stream.Write(GetVector(value, part));
            }
        }
    }

    // Must read exactly what the binary Save wrote, part by part, as nothing in the data marks
    // where a part begins.
    void Load(void* value, BinaryLoadStream& stream) const override {
        for (const Part& part : parts_) {
            if (part.kind == PartKind::Number) {
                *At(value, part) = stream.ReadNumber<float>();
            } else {
                SetVector(value, part, stream.Read<Vector3>());
            }
        }
    }

private:
    static const float* At(const void* shape, const Part& part) { return static_cast<const float*>(shape) + part.at; }
    static float* At(void* shape, const Part& part) { return static_cast<float*>(shape) + part.at; }

    // Doubles extents for saving: a half size of (1, 2, 3) is saved as (2, 4, 6), which SetVector
    // halves again.
    static Vector3 GetVector(const void* shape, const Part& part) {
        const float* floats = At(shape, part);
        return Vector3(floats[0], floats[1], floats[2]) * (part.kind == PartKind::Extents ? 2.0f : 1.0f);
    }
    static void SetVector(void* shape, const Part& part, Vector3 vector) {
        if (part.kind == PartKind::Extents) vector *= 0.5f;
        // Directions are normalised on loading only, which also removes rounding errors from data
        // in text form. Saving writes them as they are.
        if (part.kind == PartKind::Normal || part.kind == PartKind::Heading) vector.Normalize();
        // Relies on Vector3 being exactly three floats, like the part it fills.
        std::memcpy(At(shape, part), &vector, sizeof vector);
    }

    std::vector<Part> parts_;
};

std::vector<Part> MatrixParts() {
    std::vector<Part> parts;
    // The digits are the quotient and remainder by 4, so float 6 is named M12 and float 15 is M33.
    for (size_t i = 0; i < 16; ++i) parts.push_back({"M" + std::to_string(i / 4) + std::to_string(i % 4), i});
    return parts;
}

} // namespace

const ValueForm& FormFor(Type<Vector2>) {
    static const ShapeForm form({{"X", 0}, {"Y", 1}});
    return form;
}

const ValueForm& FormFor(Type<Vector3>) {
    static const ShapeForm form({{"X", 0}, {"Y", 1}, {"Z", 2}});
    return form;
}

const ValueForm& FormFor(Type<Vector4>) {
    // W comes first in the data although it is the fourth float in memory. The names and indices
    // must be kept together when this is edited.
    static const ShapeForm form({{"W", 3}, {"X", 0}, {"Y", 1}, {"Z", 2}});
    return form;
}

// Shares the form of Vector4, so a quaternion must have its floats in the same order, with W last.
const ValueForm& FormFor(Type<Quaternion>) { return FormOf<Vector4>(); }

const ValueForm& FormFor(Type<Color>) {
    // Saved in the order A, B, G, R, the reverse of the order in memory.
    static const ShapeForm form({{"A", 3}, {"B", 2}, {"G", 1}, {"R", 0}});
    return form;
}

const ValueForm& FormFor(Type<Rect>) {
    static const ShapeForm form({{"X", 0}, {"Y", 1}, {"Width", 2}, {"Height", 3}});
    return form;
}

const ValueForm& FormFor(Type<Box>) {
    // The centre takes floats 0 to 2 and the half size floats 3 to 5. The latter is called Size in
    // XML because the full size is saved.
    static const ShapeForm form({{"Center", 0, PartKind::Vector}, {"Size", 3, PartKind::Extents}});
    return form;
}

const ValueForm& FormFor(Type<Plane>) {
    static const ShapeForm form({{"Normal", 0, PartKind::Normal}, {"Distance", 3}});
    return form;
}

const ValueForm& FormFor(Type<Ray>) {
    // A ray without a saved direction points forward, since a zero vector would give it none.
    static const ShapeForm form({{"Origin", 0, PartKind::Vector}, {"Direction", 3, PartKind::Heading}});
    return form;
}

const ValueForm& FormFor(Type<Matrix4>) {
    // Built once, on the first call, like the other forms here; later calls return the same
    // object.
    static const ShapeForm form(MatrixParts());
    return form;
}

} // namespace Olvex::Framework::IO
