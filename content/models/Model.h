// Builds a mesh from simple shapes with flat faces, whose colours are stored in the vertices. Each shape is one line:
//
//     model.Block({0, 0.4f, 0}, {1.6f, 0.5f, 3}, Olive, 0.05f);
//     model.Mirror([&] { model.Rod({0.8f, 0.3f, 1}, {1, 0.3f, 1}, 0.3f, 0.3f, Rubber, 10); });
//
// For whatever moves in battles use `ForAnyDistance`. The mesh then also gets simplified versions to be drawn from
// further away, without the details that are too small to see from there.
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

float Noise(int seed); // a random number from -1 to 1 that only depends on the seed

class Model {
public:
    using Parts = std::function<void()>;
    using Ring = std::vector<Vector3>; // the corners of a polygon in order

    enum Use : uint8_t { FromNear, ForAnyDistance };
    explicit Model(Use use = FromNear);

    // A cross-section of a shape.
    struct Cut {
        float at; // its position along the shape
        float width;
        float depth;
        float shift = 0; // moves it sideways: along z in a Stack, upwards in a Hull
    };

    float grain = 0.02f; // random differences in brightness between faces
    float shade = 0.14f; // how much darker the lower end of each shape is
    float soil = 0;      // how much darker everything is near the ground

    // Solid shapes. `corner` tells how much of a cross-section's corners is cut off, as a share of its shorter side.
    void Block(const Vector3& center, const Vector3& size, Paint paint, float bevel = 0);
    void Stack(const std::vector<Cut>& cuts, Paint paint, float corner = 0.28f); // along y
    void Hull(const std::vector<Cut>& cuts, Paint paint, float corner = 0.28f);  // along z
    void Rod(const Vector3& from, const Vector3& to, float radius, float endRadius, Paint paint, int sides = 6);
    void Lathe(const std::vector<Vector2>& profile, Paint paint, int sides = 8); // points: radius and height
    // `outline` is seen from the side: each point is a z and a y.
    void Slab(const std::vector<Vector2>& outline, float width, Paint paint, float bevel = 0, float x = 0);
    void Lump(const Vector3& center, const Vector3& size, Paint paint, int seed, bool fine = false); // 20 faces, or 80

    // Flat shapes.
    void Sheet(const Ring& corners, Paint paint); // visible from both sides
    void Face(const Ring& corners, Paint paint);  // visible from where its corners run clockwise
    void Face(const Ring& corners, const std::vector<Color>& colors);
    void Decal(const std::vector<Vector2>& outline, float z, Paint paint); // faces along z, even if mirrored

    // These apply to all shapes that `parts` adds.
    void At(const Vector3& position, const Vector3& angles, const Parts& parts, const Vector3& scale = Vector3::One);
    void Mirror(const Parts& parts);       // adds them twice: as they are, and mirrored at x = 0
    void On(int bone, const Parts& parts); // the shapes follow this bone
    void Open(const Parts& parts);         // leaves out both end faces of each shape: for ends that other shapes cover

    Vector3 ToMesh(const Vector3& point) const { return frame_.TransformPoint(point); }
    size_t triangleCount() const;

    // Makes a new mesh, without the faces that are inside other shapes. It exists until it is unloaded. If there are
    // bones, each shape's coordinates are relative to its bone.
    Engine::Ref<Engine::Mesh> Build(size_t boneCount = 0) const;
    // Returns the mesh of this name. Its shapes are only added at the first call.
    static Engine::Ref<Engine::Mesh> Shared(const std::string& name, const std::function<void(Model&)>& shapes,
                                            size_t boneCount = 0);

private:
    // The mesh in one level of detail.
    struct Form {
        float error = 0;        // how far it may differ from the finest version, in metres
        bool isOutline = false; // for shadows: its colours don't matter
        std::vector<Vector3> vertices = {};
        std::vector<Vector3> normals = {};
        std::vector<Engine::ByteColor> colors = {};
        std::vector<Vector2> swatches = {};
        std::vector<Engine::Mesh::Carriers> carriers = {};
        std::array<std::vector<uint32_t>, 3> triangles = {}; // for each Paint::Coat
        Interior interior = {};

        // The place and colour of a shape that was added. Used to decide whether a further one would be visible on it.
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

    // Calls `add` for each level of detail, which is then `form_`. The error is converted to the units of the current
    // transform.
    void ForEachForm(const std::function<void(float error)>& add);
    void Join(const std::vector<Ring>& rings, Paint paint); // adds end faces unless first and last ring are equal
    // Adds a closed shape. All its faces must be oriented alike; if they face inwards they are reversed. The first
    // `leftOut` faces aren't added.
    void Solid(std::vector<Ring> faces, Paint paint, size_t leftOut = 0);
    Ring ToMesh(Ring corners) const;
    bool Add(const Ring& corners, Paint paint); // without colours; false if it has no area

    Engine::Matrix4 frame_ = Engine::Matrix4::Identity;
    int bone_ = 0;
    bool open_ = false;
    bool flat_ = false;       // painted on a surface, so it casts no shadow
    std::vector<Form> forms_; // the finest first
    size_t form_ = 0;
};

} // namespace Olvex::Content
