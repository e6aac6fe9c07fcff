/*
 * Turns renderers, by their type, into DrawList entries: meshes with matrices, or quads already in
 * world space. Read and ReadShadows first store the camera and the list in fields, on which the
 * private methods rely. Meshes go straight into the list, while sprites, lines, trails and flat
 * particles collect corners in quads_, which FinishQuads adds as one entry and empties. In the
 * scene, the level of detail follows from the error that could be seen at a mesh's distance.
 * Prepare has to run before Read, which skips unpainted sprites.
 */
#include "engine/drawing/SceneReader.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/DetailedMesh.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/SpriteRenderer.h"
#include "engine/picture/renderers/TrailRenderer.h"

namespace Engine {

namespace {

constexpr float UnseenPixels = 2; // nobody notices a smaller error

// Chooses the level of detail: the simplest form of the mesh that differs from the full one by less than `error`, in
// metres. Forms up to `last`, the one in the frame before, may differ a little more, so that the mesh doesn't flicker
// between two forms.
size_t LightestForm(const DetailedMesh& mesh, float error, size_t last = 0) {
    // With an error of 0.1 and forms that differ by 0.05, 0.11 and 0.2, a mesh that had two
    // lighter forms accepted before keeps the second, as 0.11 is below 0.115. Starting from 0, it
    // gets only the first.
    constexpr float Slack = 1.15f;
    // Counts the forms that pass, so 0 means that no lighter form will do. The loop ends at the
    // first form that fails, which needs lighterForms to be ordered by growing error.
    size_t form = 0;
    while (form < mesh.lighterForms.size() && mesh.lighterForms[form].error < error * (form < last ? Slack : 1)) ++form;
    return form;
}

bool IsPaintedSolid(const Material& material) {
    const Shader* shader = material.shader.get();
    return shader && shader->painted && !shader->twoSided && shader->blend == Shader::Blend::Opaque;
}

} // namespace

SceneReader::SceneReader() {
    plainShader_.blend = Shader::Blend::Transparent;
    plainShader_.lit = false;
    casterShader_.painted = true;
}

void SceneReader::Prepare(std::span<const Renderer* const> seen) {
    for (const Renderer* renderer : seen) {
        if (const auto* flat = dynamic_cast<const SpriteRenderer*>(renderer)) flat->sprite()->Paint();
    }
}

void SceneReader::Read(const Camera& camera, std::span<const Renderer* const> seen,
                       std::span<const Light* const> lights, const Environment* environment, DrawList& into) {
    camera_ = &camera;
    lights_ = lights;
    // The projection's entry (1, 1) is 1 divided by half the view's height at a distance of 1 m.
    // With a vertical angle of 90 degrees it is 1, and 1000 pixels of height then make 0.002 m per
    // pixel.
    const float metresPerPixel = 2 / (camera.pixels().height * camera.projection()(1, 1));
    // Scenes of menus have no shadow area. Objects there are looked at closely, so they keep every detail.
    const bool isField = environment && environment->shadowArea.size() != Vector3::Zero;
    unseenError_ = isField && ShowsScene(camera) ? metresPerPixel * UnseenPixels : 0;
    into_ = &into;
    if (camera.clearing == Camera::Clearing::Sky && environment && environment->sky) ReadSky(camera, *environment->sky);
    for (const Renderer* renderer : seen) Read(*renderer);
}

void SceneReader::ReadShadows(const Camera& camera, std::span<const Renderer* const> casters, float error,
                              DrawList& into) {
    // lights_ keeps its old value, which must not be used here: entries of the kind Shadow never
    // ask HasNearLights.
    camera_ = &camera;
    into_ = &into;
    for (const Renderer* renderer : casters) {
        const auto* shape = dynamic_cast<const MeshRenderer*>(renderer);
        if (!shape) continue;
        const auto* detailed = dynamic_cast<const DetailedMesh*>(shape->mesh().get());
        // The outline is preferred if it is exact enough. Otherwise the lightest form is chosen
        // without a previous one, so without slack.
        const bool outlined = detailed && detailed->outline && detailed->outline->error < error;
        const Mesh& form = outlined   ? *detailed->outline->mesh
                           : detailed ? detailed->form(LightestForm(*detailed, error))
                                      : *shape->mesh();
        Read(*shape, form, DrawList::Kind::Shadow);
    }
}

bool SceneReader::ShowsScene(const Camera& camera) {
    return !camera.target || camera.object().tag() == Camera::MainTag;
}

// The depth along the view direction, not the straight distance: a point 4 m ahead and 3 m to the
// side gives 4, not 5. Behind the camera it is negative.
float SceneReader::DistanceOf(const Vector3& point) const {
    return Vector3::Dot(point - camera_->place().position(), camera_->place().forward());
}

bool SceneReader::HasNearLights(const Renderer& renderer) const {
    if (lights_.size() < 2) return false;
    const std::optional<Box> bounds = renderer.bounds();
    // The first light is left out. A sun reaches everything; other lights are compared by squares,
    // which saves a root: a range of 10 m reaches bounds whose squared distance is below 100.
    return std::ranges::any_of(lights_.subspan(1), [&](const Light* light) {
        return light->kind == Light::Kind::Sun ||
               bounds->SquaredDistance(light->place().position()) < light->range * light->range;
    });
}

// Adds a quad that fills the view. The shader derives the sky's direction from each pixel's position.
void SceneReader::ReadSky(const Camera& camera, const Material& sky) {
    const Rect pixels = camera.pixels();
    const float distance = (camera.near + camera.far) * 0.5f;
    quads_.clear();
    for (const Vector2& corner : {pixels.min(), {pixels.x, pixels.yMax()}, pixels.max(), {pixels.xMax(), pixels.y}}) {
        quads_.push_back({camera.FromScreen(Vector3(corner, distance)), Vector2::Zero, ByteColor(Color::White)});
    }
    into_->Add({.kind = DrawList::Kind::Sky, .material = &sky}, quads_, Matrix4::Identity);
    quads_.clear();
}

// Overloads are chosen at compile time, so the casts find the one that fits. Skinned renderers
// count as meshes here and are told apart later; a type without a cast adds nothing.
void SceneReader::Read(const Renderer& renderer) {
    if (const auto* mesh = dynamic_cast<const MeshRenderer*>(&renderer)) return Read(*mesh);
    if (const auto* particles = dynamic_cast<const ParticleSystem*>(&renderer)) return Read(*particles);
    if (const auto* trail = dynamic_cast<const TrailRenderer*>(&renderer)) return Read(*trail);
    if (const auto* line = dynamic_cast<const LineRenderer*>(&renderer)) return Read(*line);
    if (const auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer)) return Read(*sprite);
}

void SceneReader::Read(const MeshRenderer& renderer) {
    const auto* detailed = dynamic_cast<const DetailedMesh*>(renderer.mesh().get());
    if (!detailed || unseenError_ <= 0) return Read(renderer, *renderer.mesh(), DrawList::Kind::Surface);
    // Must come before the reference into the map is taken. Clearing costs the meshes only their
    // slack for once, as their last form then counts as 0.
    if (lastForms_.size() > 1000) lastForms_.clear(); // most entries belong to renderers that are gone
    size_t& form = lastForms_[renderer.id()];
    // In an orthographic view the size on the screen doesn't depend on distance. Behind a
    // perspective camera the distance is negative, no lighter form passes, and the mesh keeps its
    // detail.
    const float distance = camera_->orthographic ? 1 : DistanceOf(renderer.place().position());
    form = LightestForm(*detailed, distance * unseenError_, form);
    Read(renderer, detailed->form(form), DrawList::Kind::Surface);
}

void SceneReader::Read(const MeshRenderer& renderer, const Mesh& mesh, DrawList::Kind kind) {
    const Matrix4& toWorld = renderer.place().toWorld();
    const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer);
    if (skinned && !mesh.carriers().empty()) {
        skinned->MeasureBones(bones_);
    } else {
        bones_.assign(1, toWorld);
    }
    // The centre comes from the renderer's own mesh, not from the chosen form, so a change of
    // detail doesn't move it.
    DrawList::Item item{.kind = kind,
                        .distance = DistanceOf(bones_.front().TransformPoint(renderer.mesh()->bounds().center))};
    item.nearLights = kind == DrawList::Kind::Surface && HasNearLights(renderer);
    for (size_t part = 0; part < mesh.partCount(); ++part) {
        if (mesh.triangles(part).empty()) continue;
        const bool hasMaterial = part < renderer.materials().size() && renderer.materials()[part];
        item.material = hasMaterial ? renderer.materials()[part].get() : &solid_;
        if (kind == DrawList::Kind::Shadow && IsPaintedSolid(*item.material)) item.material = &caster_;
        // Read after the swap above, so that parts which share caster_ also share its order.
        item.order = item.material->order;
        into_->Add(item, mesh, part, bones_);
    }
}

// The vectors right and up reach from the middle to the edges, so they are half the quad's sides.
// Each quad is four corners in a row: lower left, upper left, upper right, lower right.
void SceneReader::AddQuad(const Vector3& middle, const Vector3& right, const Vector3& up, const Color& color,
                          const Rect& uv) {
    const ByteColor byteColor(color);
    quads_.push_back({middle - right - up, uv.min(), byteColor});
    quads_.push_back({middle - right + up, {uv.x, uv.yMax()}, byteColor});
    quads_.push_back({middle + right + up, uv.max(), byteColor});
    quads_.push_back({middle + right - up, {uv.xMax(), uv.y}, byteColor});
}

void SceneReader::FinishQuads(const Renderer& renderer, const Texture* texture) {
    if (quads_.empty()) return;
    const bool hasMaterial = !renderer.materials().empty() && renderer.materials().front();
    const Material& material = hasMaterial ? *renderer.materials().front() : plain_;
    // One corner stands for all the quads: with one quad it is the third corner, with five, which
    // have 20 corners, the third corner of the third quad.
    const float distance = DistanceOf(quads_[quads_.size() / 2].position);
    into_->Add({.material = &material,
                .texture = texture,
                .nearLights = HasNearLights(renderer),
                .order = material.order,
                .distance = distance},
               quads_, Matrix4::Identity);
    quads_.clear();
}

void SceneReader::Read(const SpriteRenderer& renderer) {
    const Sprite& sprite = *renderer.sprite();
    if (sprite.unpainted()) return;
    const Texture& texture = *sprite.texture;
    if (texture.width() < 1 || texture.height() < 1) return;
    const Vector2 half = sprite.size() * 0.5f;
    // The pivot is a fraction of the size and lies on the object's place. For a size of 2 by 4 and
    // a pivot of (0.5, 0), the middle is at (0, 2), so the sprite stands on its place.
    const Vector2 middle = Vector2::Scale(Vector2(0.5f, 0.5f) - sprite.pivot, sprite.size());
    const Matrix4& toWorld = renderer.place().toWorld();
    const Vector2 pixel(1 / static_cast<float>(texture.width()), 1 / static_cast<float>(texture.height()));
    AddQuad(toWorld.TransformPoint(Vector3(middle)), toWorld.TransformDirection({half.x, 0, 0}),
            toWorld.TransformDirection({0, half.y, 0}), renderer.color,
            {Vector2::Scale(sprite.area.min(), pixel), Vector2::Scale(sprite.area.size(), pixel)});
    FinishQuads(renderer, &texture);
}

Quaternion SceneReader::TurnOf(const Particle& particle, const ParticleSystem& renderer) const {
    const Quaternion roll = Quaternion::Euler(0, 0, particle.rotation);
    switch (renderer.facing) {
        case ParticleSystem::Facing::Camera:
            return camera_->place().rotation() * roll;
        case ParticleSystem::Facing::Object:
            return renderer.place().rotation() * roll;
        case ParticleSystem::Facing::Tumbling:
            return Quaternion::Euler(Vector3(1, 0.6f, 0.35f) * particle.rotation);
        case ParticleSystem::Facing::Flight:
            break;
    }
    // Particles that fly with their object store the velocity in its space, so it is turned into
    // the world's before it becomes the forward direction.
    const Vector3 way = renderer.inWorld ? particle.velocity : renderer.place().DirectionToWorld(particle.velocity);
    return Quaternion::LookRotation(way) * roll;
}

void SceneReader::ReadShapes(const ParticleSystem& renderer) {
    const Material* material = renderer.material() ? renderer.material().get() : &solid_;
    DrawList::Item item{.material = material, .nearLights = HasNearLights(renderer), .order = material->order};
    // All particles get the same distance and are added shape by shape, so that even transparent ones share draw calls.
    item.distance = DistanceOf(renderer.place().position());
    // The limit grows with distance, so that a particle's share of the view stays bounded. A share
    // of 0.5 with a projection entry of 1 allows a size of 2 at 4 m. Behind a perspective camera
    // the limit is negative, and the particle is dropped.
    const float largest = renderer.largestShare / camera_->projection()(1, 1); // at a distance of 1
    for (const Ref<Mesh>& shape : renderer.shapes) {
        if (!shape || shape->partCount() == 0) continue;
        for (const Particle& particle : renderer.particles()) {
            // Compares addresses, not meshes, so a mesh that is listed twice isn't drawn twice for
            // one particle.
            if (&renderer.shapeOf(particle) != &shape) continue;
            const Vector3 at = renderer.inWorld ? particle.position : renderer.place().PointToWorld(particle.position);
            float size = renderer.sizeOf(particle);
            if (largest > 0) size = std::min(size, largest * (camera_->orthographic ? 1 : DistanceOf(at)));
            const Matrix4 toWorld = Matrix4::Placement(at, TurnOf(particle, renderer), Vector3::One * size);
            if (size > 0) into_->Add(item, *shape, 0, {&toWorld, 1});
        }
    }
}

void SceneReader::Read(const ParticleSystem& renderer) {
    if (!renderer.shapes.empty()) return ReadShapes(renderer);
    const Matrix4& toWorld = renderer.place().toWorld();
    const Vector3 right = camera_->place().right() * 0.5f;
    const Vector3 up = camera_->place().up() * 0.5f;
    for (const Particle& particle : renderer.particles()) {
        const float size = renderer.sizeOf(particle);
        const float cosine = std::cos(particle.rotation * Math::RadiansPerDegree) * size;
        const float sine = std::sin(particle.rotation * Math::RadiansPerDegree) * size;
        AddQuad(renderer.inWorld ? particle.position : toWorld.TransformPoint(particle.position),
                right * cosine + up * sine, up * cosine - right * sine, renderer.colorOf(particle));
    }
    FinishQuads(renderer);
}

void SceneReader::Read(const LineRenderer& renderer) {
    const std::vector<Vector3>& points = renderer.points();
    const Matrix4& toWorld = renderer.place().toWorld();
    knots_.clear();
    for (size_t i = 0; i < points.size(); ++i) {
        const float along = static_cast<float>(i) / static_cast<float>(points.size() - 1);
        knots_.push_back({renderer.inWorld ? points[i] : toWorld.TransformPoint(points[i]),
                          Math::Lerp(renderer.startWidth, renderer.endWidth, along),
                          Color::Lerp(renderer.startColor, renderer.endColor, along), along});
    }
    AddBand();
    FinishQuads(renderer);
}

void SceneReader::Read(const TrailRenderer& renderer) {
    knots_.clear();
    for (const TrailRenderer::Point& point : renderer.points()) {
        // A point that begins a new stretch ends the band before it, so no quad spans the gap.
        // While knots_ is still empty, AddBand adds nothing.
        if (point.begins) {
            AddBand();
            knots_.clear();
        }
        const float along = point.age / renderer.lifeTime;
        knots_.push_back({point.position, Math::Lerp(renderer.startWidth, renderer.endWidth, along),
                          Color::Lerp(renderer.startColor, renderer.endColor, along), along});
    }
    AddBand();
    FinishQuads(renderer);
}

void SceneReader::AddBand() {
    const Place& eye = camera_->place();
    const auto side = [&](size_t at) {
        // Takes the direction from the previous to the next knot, so the two quads that meet at a
        // knot share its corners and leave no gap. The first and last knot use their only
        // neighbour.
        const Vector3 along = knots_[std::min(at + 1, knots_.size() - 1)].position - knots_[at ? at - 1 : 0].position;
        const Vector3 sight = camera_->orthographic ? eye.forward() : knots_[at].position - eye.position();
        return Vector3::Cross(sight, along).normalized() * (knots_[at].width * 0.5f);
    };
    for (size_t i = 1; i < knots_.size(); ++i) {
        const auto add = [&](size_t at, float v) {
            const Knot& knot = knots_[at];
            quads_.push_back({knot.position + side(at) * (v * 2 - 1), {knot.along, v}, ByteColor(knot.color)});
        };
        add(i - 1, 0);
        add(i - 1, 1);
        add(i, 1);
        add(i, 0);
    }
}

} // namespace Engine
