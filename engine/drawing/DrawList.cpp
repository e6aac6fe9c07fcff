/*
 * Records items as runs of their own, then sorts and joins them into the arrays that are drawn
 * from. The Add operations append to the added arrays, and Arrange sorts indices into these and
 * copies the data in that order, extending the last run where Joins permits. For a new picture,
 * call Clear, then Add for each item, then Arrange; until then runs, places and vertices still
 * show the previous result.
 */
#include "engine/drawing/DrawList.h"

#include "engine/picture/Mesh.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

namespace {

// The sign of the determinant tells. Scaling by (-1, 1, 1) gives -1, so it is mirrored; mirroring
// along two axes cancels out.
bool IsMirrored(const Matrix4& matrix) {
    const Vector3 across = Vector3::Cross(matrix.column(0).xyz(), matrix.column(1).xyz());
    return Vector3::Dot(across, matrix.column(2).xyz()) < 0;
}

// The material must not be null, but it may lack a shader; then only the kind decides.
bool IsSeeThrough(const DrawList::Item& item) {
    const Ref<Shader>& shader = item.material->shader;
    return item.kind == DrawList::Kind::Canvas || (shader && shader->blend >= Shader::Blend::Transparent);
}

int IdOf(const Asset* asset) { return asset ? asset->id() : 0; }

template <class Value>
void Append(std::vector<Value>& to, const std::vector<Value>& from, size_t first, size_t count) {
    const auto begin = from.begin() + static_cast<std::ptrdiff_t>(first);
    to.insert(to.end(), begin, begin + static_cast<std::ptrdiff_t>(count));
}

} // namespace

void DrawList::Clear() {
    added_.clear();
    addedPlaces_.clear();
    addedVertices_.clear();
}

DrawList::Run& DrawList::Add(const Item& item, std::span<const Matrix4> places) {
    Run& run = added_.emplace_back();
    run.item = item;
    if (std::isnan(item.distance)) run.item.distance = 0; // a broken transform must not upset the sorting
    run.seeThrough = IsSeeThrough(item);
    run.firstPlace = addedPlaces_.size();
    addedPlaces_.insert(addedPlaces_.end(), places.begin(), places.end());
    return run;
}

void DrawList::Add(const Item& item, const Mesh& mesh, size_t part, std::span<const Matrix4> bones) {
    // The reference holds only until the next Add, which may move the runs.
    Run& run = Add(item, bones);
    run.mesh = &mesh;
    run.part = part;
    run.boneCount = bones.size();
    // Needs at least one matrix, and judges the whole mesh by the first.
    run.mirrored = IsMirrored(bones.front());
}

void DrawList::Add(const Item& item, std::span<const Vertex> quads, const Matrix4& toWorld) {
    Run& run = Add(item, {&toWorld, 1});
    run.firstVertex = addedVertices_.size();
    run.vertexCount = quads.size();
    addedVertices_.insert(addedVertices_.end(), quads.begin(), quads.end());
}

bool DrawList::ComesBefore(size_t a, size_t b) const {
    const Run& first = added_[a];
    const Run& second = added_[b];
    // The sky is drawn after all solid things, so that only its visible pixels are computed.
    const auto phase = [](const Run& run) { return run.item.kind == Kind::Sky ? 1 : run.seeThrough ? 2 : 0; };
    if (phase(first) != phase(second)) return phase(first) < phase(second);
    if (first.seeThrough) {
        // The distances are swapped so that the farther item comes first: at equal order, 9 goes
        // before 5. The index settles ties, as std::sort doesn't keep the order of equals.
        return std::tuple(first.item.order, second.item.distance, a) <
               std::tuple(second.item.order, first.item.distance, b);
    }
    // Brings solid items with the same look next to each other, because Arrange joins only
    // neighbours.
    const auto look = [](const Run& run, size_t place) {
        const Material& material = *run.item.material;
        return std::tuple(run.item.order, IdOf(material.shader.get()), material.id(), IdOf(run.item.texture),
                          IdOf(run.mesh), run.part, run.mirrored, run.item.nearLights, place);
    };
    return look(first, a) < look(second, b);
}

bool DrawList::Joins(const Run& added, const Run& last) const {
    if (added.item.kind != last.item.kind || added.item.material != last.item.material ||
        added.item.texture != last.item.texture || added.item.clip != last.item.clip || added.mesh != last.mesh) {
        return false;
    }
    if (added.mesh) {
        return added.part == last.part && added.boneCount == last.boneCount && added.mirrored == last.mirrored &&
               added.item.nearLights == last.item.nearLights;
    }
    // Quads in one run share one matrix. The last run's index already points into places_, the
    // added one's still into addedPlaces_.
    return std::memcmp(&addedPlaces_[added.firstPlace], &places_[last.firstPlace], sizeof(Matrix4)) == 0;
}

void DrawList::Arrange() {
    order_.resize(added_.size());
    for (size_t i = 0; i < order_.size(); ++i) order_[i] = i;
    std::sort(order_.begin(), order_.end(), [this](size_t a, size_t b) { return ComesBefore(a, b); });

    runs_.clear();
    places_.clear();
    vertices_.clear();
    for (const size_t at : order_) {
        const Run& added = added_[at];
        const bool joins = !runs_.empty() && Joins(added, runs_.back());
        if (!joins) {
            // The run is copied with its indices into the added arrays, so both must be changed to
            // the arranged ones.
            runs_.push_back(added);
            runs_.back().firstPlace = places_.size();
            runs_.back().firstVertex = vertices_.size();
        } else if (added.mesh) {
            ++runs_.back().copies;
        } else {
            runs_.back().vertexCount += added.vertexCount;
        }
        // A further copy of a mesh brings its own matrices, directly behind the others: with 2
        // bones, the third copy begins 4 after firstPlace. Joined quads add none.
        if (!joins || added.mesh) Append(places_, addedPlaces_, added.firstPlace, added.boneCount);
        // The last run's vertices end the array, so joined quads extend it without a gap. A mesh
        // adds nothing here, as its vertexCount is 0.
        Append(vertices_, addedVertices_, added.firstVertex, added.vertexCount);
    }
}

} // namespace Engine
