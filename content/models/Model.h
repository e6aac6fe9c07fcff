// Flat-shaded shapes with their colours on the vertices, gathered into one mesh. A shape is one line:
//
//     model.Block({0, 0.4f, 0}, {1.6f, 0.5f, 3}, Olive, 0.05f);
//     model.Mirror([&] { model.Rod({0.8f, 0.3f, 1}, {1, 0.3f, 1}, 0.3f, 0.3f, Rubber, 10); });
//
// What moves in a battle is modelled `ForAnyDistance`: from the same lines its mesh gets lighter forms, without all
// that is too small to be seen where they are shown.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "content/models/Interior.h"
#include "content/models/Paint.h"
#include "engine/base/Ref.h"
#include "engine/picture/Mesh.h"

namespace Olvex::Content {

using Engine::Color;
using Engine::Vector2;
using Engine::Vector3;

float Noise(int seed); // -1..1, the same for the same seed; it leaves the game's chance alone

class Model {
public:
    using Parts = std::function<void()>;
    using Ring = std::vector<Vector3>; // corners, one after the other

    enum Use : uint8_t { FromNear, ForAnyDistance };
    explicit Model(Use use = FromNear);

    // A cross-section.
    struct Cut {
        float at; // along the shape
        float width;
        float depth;
        float shift = 0; // forward in a stack, up in a hull
    };

    float grain = 0.02f; // how much faces differ in brightness
    float shade = 0.14f; // how much darker each shape is at its foot
    float soil = 0;      // how much darker all is where it meets the ground

    // Solid shapes. A `corner` is the share of a cross-section's shorter side that is cut off.
    void Block(const Vector3& center, const Vector3& size, Paint paint, float bevel = 0);
    void Stack(const std::vector<Cut>& cuts, Paint paint, float corner = 0.28f); // upwards
    void Hull(const std::vector<Cut>& cuts, Paint paint, float corner = 0.28f);  // forwards
    void Rod(const Vector3& from, const Vector3& to, float radius, float endRadius, Paint paint, int sides = 6);
    void Lathe(const std::vector<Vector2>& profile, Paint paint, int sides = 8); // radius and height
    // An outline seen from the side, as forward and up.
    void Slab(const std::vector<Vector2>& outline, float width, Paint paint, float bevel = 0, float x = 0);
    void Lump(const Vector3& center, const Vector3& size, Paint paint, int seed, bool fine = false); // 20 or 80 faces

    // Flat ones.
    void Sheet(const Ring& corners, Paint paint); // seen from both sides
    void Face(const Ring& corners, Paint paint);  // seen where it runs clockwise
    void Face(const Ring& corners, const std::vector<Color>& colors);
    void Decal(const std::vector<Vector2>& outline, float z, Paint paint); // seen from the front, also in a mirror

    // Where the shapes of `parts` go.
    void At(const Vector3& position, const Vector3& angles, const Parts& parts, const Vector3& scale = Vector3::One);
    void Mirror(const Parts& parts); // on the right and on the left
    void On(int bone, const Parts& parts);
    void Open(const Parts& parts); // without their two ends, which something else hides

    Vector3 ToMesh(const Vector3& point) const { return frame_.TransformPoint(point); }
    size_t triangleCount() const;

    // A new mesh, which lives until it is unloaded, without the faces that lie within others. With bones, each shape is
    // modelled about its own.
    Engine::Ref<Engine::Mesh> Build(size_t boneCount = 0) const;
    // The mesh of this name: modelled when it is first asked for, and shared from then on.
    static Engine::Ref<Engine::Mesh> Shared(const std::string& name, const std::function<void(Model&)>& shapes,
                                            size_t boneCount = 0);

private:
    struct Form {
        float error = 0; // metres by which it may differ from the finest one
        bool isOutline = false; // for shadows: what lies within other shapes is left out, whatever its colour
        std::vector<Vector3> vertices = {};
        std::vector<Vector3> normals = {};
        std::vector<Engine::ByteColor> colors = {};
        std::vector<Vector2> swatches = {};
        std::vector<Engine::Mesh::Carriers> carriers = {};
        std::array<std::vector<uint32_t>, 3> triangles = {}; // of each coat
        Interior interior = {};

        // What was painted where, to tell whether anybody would miss a thing.
        struct Patch {
            int bone;
            Engine::Box bounds;
            Paint paint;
        };
        std::vector<Patch> patches = {};

        bool IsMissed(const Patch& patch) const;
        std::vector<uint32_t> SeenOf(size_t coat) const;
        void BuildInto(Engine::Mesh& mesh, size_t boneCount) const;
    };

    // Each shape is made once for each form, which is then `form_`. The error is in the units of the shape.
    void ForEachForm(const std::function<void(float error)>& add);
    void Join(const std::vector<Ring>& rings, Paint paint); // and closes both ends, unless they meet
    // All run the same way round, whichever. The first ones may be left out.
    void Solid(std::vector<Ring> faces, Paint paint, size_t leftOut = 0);
    Ring ToMesh(Ring corners) const;
    bool Add(const Ring& corners, Paint paint); // all but the colours; false: it has no area

    Engine::Matrix4 frame_ = Engine::Matrix4::Identity;
    int bone_ = 0;
    bool open_ = false;
    bool flat_ = false; // painted on a surface, so it has no outline
    std::vector<Form> forms_; // the finest first
    size_t form_ = 0;
};

} // namespace Olvex::Content
