#include "engine/drawing/GlPainter.h"

#include <GLES3/gl3.h>

#include <GLES2/gl2ext.h> // needs gl3.h before it

#include <bit>

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/DrawingStage.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace Engine {

namespace {

using Vertex = DrawList::Vertex;

constexpr float FurthestOverlay = 10'000; // how far an overlay's parts may lie before or behind the screen, in pixels

GLint Limit(GLenum what) {
    GLint limit = 0;
    glGetIntegerv(what, &limit);
    return limit;
}

bool IsSoftware() {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const auto isNamed = [&](std::string_view word) { return name.find(word) != std::string_view::npos; };
    return isNamed("llvmpipe") || isNamed("softpipe") || isNamed("SwiftShader");
}

// In some windows a driver would take our colours for linear ones, and brighten them all.
void KeepColors() {
    const std::string_view extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    if (extensions.find("GL_EXT_sRGB_write_control") != extensions.npos) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
}

// A view with one unit to a pixel, for flat pictures.
GlProgram::View FlatView(int width, int height) {
    GlProgram::View view;
    view.toScreen = Matrix4::Orthographic(0, static_cast<float>(width), 0, static_cast<float>(height), -FurthestOverlay,
                                          FurthestOverlay);
    return view;
}

Vector4 Bright(const Color& color, float intensity) {
    return {color.r * intensity, color.g * intensity, color.b * intensity, color.a};
}

// The narrowest projection along the sun's rays that holds the area. It doesn't depend on the camera: otherwise the
// edges of shadows would flicker as the camera moves.
Matrix4 SunView(const Light& sun, const Box& area) {
    constexpr float towardsSun = 30; // casters may stand this far outside the area, in metres
    const Matrix4 toSun = Matrix4::Placement(Vector3::Zero, sun.place().rotation().Inverse(), Vector3::One);
    const Box seen = area.Transformed(toSun);
    const Vector3 low = seen.min();
    const Vector3 high = seen.max();
    return Matrix4::Orthographic(low.x, high.x, low.y, high.y, low.z - towardsSun, high.z) * toSun;
}

// A hash of everything that these shadows depend on: if it is the same, they needn't be drawn again.
size_t MarkOf(const Matrix4& view, std::span<const Renderer* const> casters) {
    size_t mark = std::hash<std::string_view>()({reinterpret_cast<const char*>(&view), sizeof(view)});
    for (const Renderer* each : casters) {
        mark = (mark * 31 + static_cast<size_t>(each->object().id())) * 31 + each->place().version();
        if (const auto* shape = dynamic_cast<const MeshRenderer*>(each)) {
            mark = (mark * 31 + static_cast<size_t>(shape->mesh()->id())) * 31 + shape->mesh()->version();
        }
    }
    return mark;
}

bool Shines(const Material& material) {
    static const MaterialProperty shine = "_SpecColor";
    const Vector4 color = material.vector(shine);
    return color.x + color.y + color.z > 0;
}

bool Adds(const Material& material) { return material.shader && material.shader->blend == Shader::Blend::Additive; }

} // namespace

GlPainter::GlPainter() : inSoftware_(IsSoftware()) {
    KeepColors();
    textures_.mixesOnCanvas = !inSoftware_;
    glGenTextures(1, &places_);
    glBindTexture(GL_TEXTURE_2D, places_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    glGenBuffers(1, &view_);
    glBindBufferBase(GL_UNIFORM_BUFFER, GlProgram::ViewBlock, view_);

    glGenVertexArrays(1, &quadShape_);
    glGenBuffers(1, &quadVertices_);
    glGenBuffers(1, &quadIndices_);
    glBindVertexArray(quadShape_);
    glBindBuffer(GL_ARRAY_BUFFER, quadVertices_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, quadIndices_);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(2, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    for (const GLuint input : {0u, 2u, 3u}) glEnableVertexAttribArray(input);

    // Constant values for vertices of meshes that have no texture coordinates, colours or bones.
    glVertexAttrib2f(2, 0, 0);
    glVertexAttrib4f(3, 1, 1, 1, 1);
    glVertexAttribI4ui(4, 0, 0, 0, 0);
    glVertexAttrib4f(5, 1, 0, 0, 0);

    glDepthFunc(GL_LEQUAL);
    BeginScreen();
    screenBegun_ = false;
    Painter::Use(this);
}

GlPainter::~GlPainter() { Painter::Use(nullptr); }

// ---- Cameras ----

void GlPainter::Draw(const Camera& camera, std::span<const Renderer* const> seen,
                     std::span<const Material* const> effects) {
    if (!camera.target && !drawsScreen) return;
    beforeDrawing();
    // Painting sprites may take a photograph with this same painter, so it comes before anything is set up.
    SceneReader::Prepare(seen);
    CanvasReader::PrepareThrough(camera);

    const Environment* environment = Environment::Current();
    View view = ViewOf(camera, Light::all(), environment);
    const Quality::Shadows wanted = Display::quality().shadows;
    const auto sun =
        wanted != Quality::Shadows::None && SceneReader::ShowsScene(camera) ? ShadowViewOf(environment) : std::nullopt;
    if (sun) DrawingStage::Current().FindShadowCasters(Frustum(*sun), camera.layers, stillCasters_, movingCasters_);
    if (wanted != Quality::Shadows::All) movingCasters_.clear();
    shadowed_ = sun && DrawShadows(camera, *sun, view);
    if (shadowed_) BeginPixels(); // the shadows are drawn while this thread reads the scene

    list_.Clear();
    scene_.Read(camera, seen, lights_, environment, list_);
    canvases_.ReadThrough(camera, list_);
    DrawFor(camera, view, effects);
}

// For photographs the player's quality settings don't count. Afterwards the scene's still shadows are drawn again,
// since stillMark_ differs.
void GlPainter::DrawApart(const Camera& camera, std::span<const Renderer* const> things,
                          std::span<const Light* const> lights, const Environment* environment) {
    textures_.ForgetUnloaded(); // a menu takes dozens of photographs in one frame, each with megabytes of its own
    SceneReader::Prepare(things);
    View view = ViewOf(camera, lights, environment);
    view.pixelLightCount = view.lightCount;
    stillCasters_.assign(things.begin(), things.end());
    std::erase_if(stillCasters_, [](const Renderer* each) { return each->shadow == Renderer::Shadow::None; });
    movingCasters_.clear();
    const std::optional<Matrix4> sun = ShadowViewOf(environment);
    shadowed_ = sun && DrawShadows(camera, *sun, view);

    list_.Clear();
    scene_.Read(camera, things, lights_, environment, list_);
    DrawFor(camera, view, {});
}

void GlPainter::DrawFor(const Camera& camera, const View& view, std::span<const Material* const> effects) {
    const GlSurface& surface = camera.target ? textures_.DrawnSurfaceOf(*camera.target) : BeginScreen();
    const Rect area = camera.pixels();
    surface.Begin();
    glViewport(Round::HalfAway(area.x), Round::HalfAway(area.y), Round::HalfAway(area.width),
               Round::HalfAway(area.height));
    glEnable(GL_DEPTH_TEST);
    Clear(camera);
    if (camera.backdrop && camera.backdrop->width() > 0) DrawBackdrop(*camera.backdrop, area, surface);
    const Vector3 towards = -camera.place().forward();
    glVertexAttrib3f(1, towards.x, towards.y, towards.z); // the normal of quads
    DrawAll(view);
    for (const Material* effect : effects) DrawThrough(*effect, surface, area);
    if (camera.target && surface.samples() > 1) surface.CopyTo(textures_.SurfaceOf(*camera.target));
}

const GlSurface& GlPainter::BeginScreen() {
    if (screenBegun_) return *screen_;
    screenBegun_ = true;
    const int width = Display::width();
    const int height = Display::height();
    const int samples = smoothsScreen ? std::min(Display::quality().antiAliasing, GlSurface::mostSamples()) : 0;
    const bool intoWindow = inSoftware_ && samples == 0 && width == windowWidth && height == windowHeight;
    if (!screen_ || screen_->width() != width || screen_->height() != height || screen_->samples() != samples ||
        screen_->isWindow() != intoWindow) {
        finished_.reset();
        if (intoWindow) {
            screen_.emplace(GlSurface::OfWindow(), width, height);
        } else {
            screen_.emplace(width, height, PixelFormat::Rgba8888, samples);
        }
        if (samples > 1) finished_.emplace(width, height, PixelFormat::Rgba8888);
    }
    screen_->Begin();
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    return *screen_;
}

void GlPainter::EndScreen() {
    if (finished_) screen_->CopyTo(*finished_);
    screenBegun_ = false;
    BeginPixels(); // the next frame's steps may run meanwhile
}

bool GlPainter::AwaitPixels(double seconds) const {
    if (seconds == Math::Infinity) return true; // to show the picture is to wait for them
    const GLsync end = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    const GLenum result = glClientWaitSync(end, GL_SYNC_FLUSH_COMMANDS_BIT, static_cast<GLuint64>(seconds * 1e9));
    glDeleteSync(end);
    return result != GL_TIMEOUT_EXPIRED;
}

void GlPainter::Clear(const Camera& camera) {
    if (camera.clearing == Camera::Clearing::Nothing) return;
    GLint area[4];
    glGetIntegerv(GL_VIEWPORT, area);
    glEnable(GL_SCISSOR_TEST);
    glScissor(area[0], area[1], area[2], area[3]);
    glDepthMask(true);
    const Color& color = camera.background;
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clearing == Camera::Clearing::Depth ? 0u : GL_COLOR_BUFFER_BIT));
    glDisable(GL_SCISSOR_TEST);
}

// Suns come first, then the lights nearest to the camera.
GlPainter::View GlPainter::ViewOf(const Camera& camera, std::span<const Light* const> lights,
                                  const Environment* environment) {
    View view;
    view.toScreen = camera.projection() * camera.view();
    const Vector3 eye = camera.place().position();
    view.eye = Vector4(eye);
    if (environment) {
        view.ambient = Bright(environment->ambient, 1);
        view.groundLight = Bright(environment->groundLight.value_or(environment->ambient), 1);
        view.fogColor = Bright(environment->fogColor, 1);
        const float depth = environment->fogEnd - environment->fogStart;
        if (depth > 0) view.fog = {environment->fogStart, 1 / depth, 0, 0};
    }

    lights_.assign(lights.begin(), lights.end());
    const auto distance = [&](const Light* light) {
        if (light->kind == Light::Kind::Sun) return -1.0f;
        const float distance = Vector3::Distance(light->place().position(), eye);
        return distance >= 0 ? distance : Math::Infinity; // a light with a broken transform must not upset the sorting
    };
    std::sort(lights_.begin(), lights_.end(),
              [&](const Light* a, const Light* b) { return distance(a) < distance(b); });
    const size_t count = std::min(lights_.size(), GlProgram::LightLimit);
    view.lightCount = static_cast<int32_t>(count);
    view.pixelLightCount = std::clamp(Display::quality().pixelLights, 0, view.lightCount);
    for (size_t i = 0; i < count; ++i) {
        const Light& light = *lights_[i];
        const float range = light.kind == Light::Kind::Sun ? 0 : std::max(light.range, Math::ShortestLength);
        const bool isSpot = light.kind == Light::Kind::Spot;
        const float edge = isSpot ? std::cos(light.spotAngle * 0.5f * Math::RadiansPerDegree) : -2;
        view.lights[i] = {Vector4(light.place().position(), range), Vector4(light.place().forward(), edge),
                          Bright(light.color, light.intensity)};
    }
    return view;
}

std::optional<Matrix4> GlPainter::ShadowViewOf(const Environment* environment) const {
    if (!environment || environment->shadowArea.size() == Vector3::Zero) return {};
    if (lights_.empty() || lights_.front()->kind != Light::Kind::Sun) return {};
    return SunView(*lights_.front(), environment->shadowArea);
}

bool GlPainter::DrawShadows(const Camera& camera, const Matrix4& sunView, View& view) {
    View sun;
    sun.toScreen = sunView;
    // In the scene, casters may be simplified by 1.75 texels, since shadows' edges are blurred more than that.
    // Photographs show every detail.
    constexpr float UnseenTexels = 1.75f;
    const Vector3 across(sunView(0, 0), sunView(0, 1), sunView(0, 2));
    const float texel = 2 / across.length() / GlShadows::Size; // metres
    const float error = SceneReader::ShowsScene(camera) ? texel * UnseenTexels : 0;
    glEnable(GL_DEPTH_TEST);
    const auto draw = [&](std::span<const Renderer* const> casters) {
        list_.Clear();
        scene_.ReadShadows(camera, casters, error, list_);
        glEnable(GL_POLYGON_OFFSET_FILL);
        glPolygonOffset(1.5f, 2);
        DrawAll(sun);
        glDisable(GL_POLYGON_OFFSET_FILL);
    };
    if (stillCasters_.empty() && movingCasters_.empty()) return false;
    if (!shadows_) shadows_.emplace();
    if (const size_t mark = MarkOf(sun.toScreen, stillCasters_); mark != stillMark_) {
        stillMark_ = mark;
        shadows_->BeginStill();
        draw(stillCasters_);
    }
    const bool withMoving = !movingCasters_.empty();
    if (withMoving) {
        casterBounds_.clear();
        for (const Renderer* each : movingCasters_) casterBounds_.push_back(each->bounds()->Transformed(sun.toScreen));
        shadows_->BeginMoving(casterBounds_);
        draw(movingCasters_);
    }
    shadows_->Bind(GlProgram::ShadowUnit, withMoving);
    view.toShadow = Matrix4::Placement(Vector3::One * 0.5f, Quaternion::Identity, Vector3::One * 0.5f) * sun.toScreen;
    return true;
}

void GlPainter::DrawThrough(const Material& effect, const GlSurface& surface, const Rect& area) {
    if (!original_ || original_->width() != surface.width() || original_->height() != surface.height()) {
        original_.emplace(surface.width(), surface.height());
    }
    surface.CopyTo(textures_.SurfaceOf(*original_));
    surface.Begin();
    const Vector2 whole(static_cast<float>(surface.width()), static_cast<float>(surface.height()));
    Vertex corners[4];
    const Vector2 places[] = {area.min(), {area.x, area.yMax()}, area.max(), {area.xMax(), area.y}};
    for (size_t i = 0; i < 4; ++i) {
        corners[i] = {Vector3(places[i]), {places[i].x / whole.x, places[i].y / whole.y}, ByteColor(Color::White)};
    }
    list_.Clear();
    list_.Add({.kind = DrawList::Kind::Image, .material = &effect, .texture = &*original_}, corners, Matrix4::Identity);
    glViewport(0, 0, surface.width(), surface.height());
    glDisable(GL_DEPTH_TEST);
    DrawAll(FlatView(surface.width(), surface.height()));
}

// Draws the picture as large as it fits into the area.
void GlPainter::DrawFlat(const Texture& picture, const Rect& area, const GlSurface& surface) {
    const Vector2 size(static_cast<float>(picture.width()), static_cast<float>(picture.height()));
    const Vector2 half = size * (std::min(area.width / size.x, area.height / size.y) / 2);
    const Vector2 middle = area.center();
    const Vertex corners[] = {{Vector3(middle - half), {0, 0}, ByteColor(Color::White)},
                              {Vector3(middle.x - half.x, middle.y + half.y, 0), {0, 1}, ByteColor(Color::White)},
                              {Vector3(middle + half), {1, 1}, ByteColor(Color::White)},
                              {Vector3(middle.x + half.x, middle.y - half.y, 0), {1, 0}, ByteColor(Color::White)}};
    list_.Clear();
    list_.Add({.kind = DrawList::Kind::Image, .material = &plain_, .texture = &picture}, corners, Matrix4::Identity);
    glViewport(0, 0, surface.width(), surface.height());
    glDisable(GL_DEPTH_TEST);
    DrawAll(FlatView(surface.width(), surface.height()));
}

void GlPainter::DrawBackdrop(const Texture& picture, const Rect& area, const GlSurface& surface) {
    DrawList seen = std::exchange(list_, {});
    GLint viewport[4];
    glGetIntegerv(GL_VIEWPORT, viewport);
    DrawFlat(picture, area, surface);
    glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
    glEnable(GL_DEPTH_TEST);
    list_ = std::move(seen);
}

void GlPainter::DrawAlone(const Texture& picture) {
    if (!drawsScreen || picture.width() == 0) return;
    beforeDrawing();
    const GlSurface& surface = BeginScreen();
    surface.Begin();
    DrawFlat(picture, Display::area(), surface);
    EndScreen();
}

void GlPainter::Finish() {
    beforeDrawing(); // there may be no camera that has done it
    if (drawsScreen) {
        BeginPixels(); // the scene is drawn while this thread prepares the canvases
        CanvasReader::PrepareOverlays();
        const GlSurface& surface = BeginScreen();
        surface.Begin();
        glViewport(0, 0, surface.width(), surface.height());
        glDisable(GL_DEPTH_TEST);
        list_.Clear();
        canvases_.ReadOverlays(list_);
        DrawAll(FlatView(surface.width(), surface.height()));
        EndScreen();
    }
    lastEffort_ = std::exchange(effort_, {});
    textures_.ForgetUnloaded();
    meshes_.ForgetUnloaded();

    const GLenum error = glGetError();
    if (error != GL_NO_ERROR && error != lastError_) Log::Error("error while drawing: " + std::to_string(error));
    if (error != GL_NO_ERROR) lastError_ = error;
}

// ---- The list ----

void GlPainter::DrawAll(const View& view) {
    list_.Arrange();
    if (list_.runs().empty()) return;
    glBindBuffer(GL_UNIFORM_BUFFER, view_);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(View), &view, GL_STREAM_DRAW);
    GivePlaces();
    GiveQuads();
    const GlProgram* program = nullptr;
    const DrawList::Run* last = nullptr;
    for (const DrawList::Run& run : list_.runs()) {
        if (run.item.kind == DrawList::Kind::Shadow && run.seeThrough) continue; // it would leave no depth
        const Shader* shader = run.item.material->shader.get();
        const bool painted = run.item.kind == DrawList::Kind::Surface && shader && shader->painted && shader->lit;
        const bool onCanvas = run.item.kind == DrawList::Kind::Canvas;
        const bool plain = onCanvas ? !run.item.clip : painted && !run.item.nearLights && !Shines(*run.item.material);
        const bool single =
            inSoftware_ && painted && run.boneCount == 1 && !run.item.texture && !run.item.material->texture();
        GlProgram& next = ProgramFor(run.item.kind, shader, plain, single);
        if ((painted || onCanvas) && next.TakeFirstUse(run.boneCount > 1)) {
            DrawUnseen(run, ProgramFor(run.item.kind, shader, !plain, single));
            program = nullptr;
        }
        if (program != &next) next.Begin();
        if (program != &next || run.item.material != last->item.material || run.item.texture != last->item.texture) {
            next.SetMaterial(*run.item.material, run.item.texture, textures_);
        }
        program = &next;
        last = &run;
        program->SetClip(run.item.clip);
        Mix(run, Adds(*run.item.material));
        const bool twoSided = shader && shader->twoSided;
        if (!single) {
            program->SetPlaces(run.firstPlace, run.boneCount);
            Draw(run, twoSided);
            continue;
        }
        // For the processor, a call for each copy is less work than to look up the matrix for each vertex.
        DrawList::Run copy = run;
        copy.copies = 1;
        for (size_t i = 0; i < run.copies; ++i) {
            program->SetOnlyPlace(list_.places()[run.firstPlace + i]);
            Draw(copy, twoSided);
        }
    }
}

// Draws something with this program, but clipped to nothing. A driver completes a program only when it first draws with
// it. Rain, muzzle flashes and lists that are cut off switch programs in the middle of a fight or on a page, so that
// delay is taken early, behind the loading screen.
void GlPainter::DrawUnseen(const DrawList::Run& run, GlProgram& program) {
    if (!program.TakeFirstUse(run.boneCount > 1)) return;
    const Effort before = effort_;
    program.Begin();
    program.SetMaterial(*run.item.material, run.item.texture, textures_);
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, 0, 0, 0);
    Mix(run, Adds(*run.item.material));
    Draw(run, false);
    glDisable(GL_SCISSOR_TEST);
    effort_ = before;
}

// Sets how the colours are blended with those that are there already.
void GlPainter::Mix(const DrawList::Run& run, bool adds) {
    const bool hasDepth = run.item.kind == DrawList::Kind::Surface || run.item.kind == DrawList::Kind::Shadow;
    glDepthMask(hasDepth && !run.seeThrough);
    if (run.seeThrough) {
        glEnable(GL_BLEND);
        glBlendFuncSeparate(GL_SRC_ALPHA, adds ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    } else {
        glDisable(GL_BLEND);
    }
}

void GlPainter::Draw(const DrawList::Run& run, bool twoSided) {
    GlMeshes::Part part{run.firstVertex / 4 * 6, run.vertexCount / 4 * 6};
    if (run.mesh) {
        part = meshes_.Begin(*run.mesh, run.part);
    } else {
        glBindVertexArray(quadShape_);
    }
    if (run.mesh && !twoSided) {
        glEnable(GL_CULL_FACE);
        glFrontFace(run.mirrored ? GL_CCW : GL_CW);
    } else {
        glDisable(GL_CULL_FACE);
    }
    ++effort_.drawCalls;
    const size_t triangles = part.indexCount / 3 * run.copies;
    (run.item.kind == DrawList::Kind::Shadow ? effort_.shadowTriangles : effort_.triangles) += triangles;
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(part.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(part.firstIndex * sizeof(uint32_t)),
                            static_cast<GLsizei>(run.copies));
    constexpr size_t Enough = 20'000; // triangles; each flush has a cost too
    waitingTriangles_ += triangles;
    if (waitingTriangles_ >= Enough) BeginPixels();
}

// A software renderer processes vertices in this thread and pixels in others, but starts on the pixels only at a flush
// or at the end of the picture. Flushing in between lets both work at the same time.
void GlPainter::BeginPixels() {
    waitingTriangles_ = 0;
    if (inSoftware_) glFlush();
}

// Uploads all matrices as a texture of floats. Each matrix takes four texels, one for each row. The texture's height is
// always a power of two: for any other a software renderer compiles all programs once more, which takes half a second
// in the middle of a fight.
void GlPainter::GivePlaces() {
    constexpr size_t across = GlProgram::PlacesAcross;
    const std::vector<Matrix4>& places = list_.places();
    const size_t rows = places.size() / across;
    const size_t rest = places.size() % across;
    glActiveTexture(GL_TEXTURE0 + GlProgram::PlacesUnit);
    glBindTexture(GL_TEXTURE_2D, places_);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, across * 4, static_cast<GLsizei>(std::bit_ceil(rows + 1)), 0, GL_RGBA,
                 GL_FLOAT, nullptr);
    const auto give = [&](size_t row, size_t count, size_t height) {
        if (count * height == 0) return;
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, static_cast<GLint>(row), static_cast<GLsizei>(count * 4),
                        static_cast<GLsizei>(height), GL_RGBA, GL_FLOAT, &places[row * across]);
    };
    give(0, across, rows);
    give(rows, rest, 1);
}

void GlPainter::GiveQuads() {
    const std::vector<Vertex>& vertices = list_.vertices();
    glBindVertexArray(quadShape_);
    glBindBuffer(GL_ARRAY_BUFFER, quadVertices_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_STREAM_DRAW);
    if (vertices.size() / 4 <= indexedQuads_) return;
    indexedQuads_ = vertices.size() / 2; // room for twice as many as are needed at present
    std::vector<uint32_t> indices;
    indices.reserve(indexedQuads_ * 6);
    for (uint32_t first = 0; first < indexedQuads_ * 4; first += 4) {
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

// ---- What the device can do ----

GlProgram& GlPainter::ProgramFor(DrawList::Kind kind, const Shader* shader, bool plain, bool single) const {
    static const Shader common;
    const Shader& wanted = shader ? *shader : common;
    const bool shadowed = shadowed_ && kind == DrawList::Kind::Surface && wanted.lit;
    for (GlProgram& each : programs_) {
        if (each.IsFor(kind, wanted, shadowed, plain, single)) return each;
    }
    return programs_.emplace_back(kind, wanted, shadowed, plain, single);
}

// Image effects ask for this before they are used, so it also compiles their program in time.
bool GlPainter::Supports(const Shader& shader) const { return ProgramFor(DrawList::Kind::Image, &shader).compiled(); }

bool GlPainter::Supports(PixelFormat format) const { return GlSurface(4, 4, format).complete(); }

int GlPainter::largestSize() const { return std::min(Limit(GL_MAX_TEXTURE_SIZE), Texture::LargestSize); }

void GlPainter::Read(const RenderTarget& target, std::span<ByteColor> pixels) const {
    textures_.SurfaceOf(target).Read(pixels);
}

} // namespace Engine
