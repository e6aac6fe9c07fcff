// The Painter that draws with OpenGL ES 3, into a window or without one.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <vector>

#include "engine/drawing/CanvasReader.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/GlMeshes.h"
#include "engine/drawing/GlProgram.h"
#include "engine/drawing/GlShadows.h"
#include "engine/drawing/GlSurface.h"
#include "engine/drawing/GlTextures.h"
#include "engine/drawing/SceneReader.h"
#include "engine/picture/Painter.h"
#include "engine/picture/materials/RenderTarget.h"

namespace Engine {

class Light;

// Needs a current OpenGL context. Registers itself as the current Painter until it is destroyed.
class GlPainter : public Painter {
public:
    GlPainter();
    ~GlPainter() override;

    // false: only render targets are drawn, for frames that nobody looks at.
    bool drawsScreen = true;
    bool smoothsScreen = true; // anti-aliasing, with the number of samples that the quality asks for

    // The window's size in pixels, if there is one. A software renderer draws a screen of this size right into it.
    int windowWidth = 0;
    int windowHeight = 0;
    std::function<void()> beforeDrawing = [] {}; // called before each camera draws, and at least once a frame

    bool inSoftware() const { return inSoftware_; } // the processor draws, not a graphics card

    // The cost of the last frame.
    struct Effort {
        size_t drawCalls = 0;
        size_t triangles = 0; // without those of shadows
        size_t shadowTriangles = 0;
    };
    const Effort& effort() const { return lastEffort_; }

    bool AwaitPixels(double seconds) const; // waits for the last frame's pixels; false if they take longer

    // The screen after the last frame: as pixels, in rows from the bottom, or stretched over the window. Once a window
    // has shown it, it can't be read any more.
    void ReadScreen(std::span<ByteColor> pixels) const { screen().Read(pixels); }
    void ShowScreen() const { screen().Show(windowWidth, windowHeight); }

    void Draw(const Camera& camera, std::span<const Renderer* const> seen,
              std::span<const Material* const> effects) override;
    void DrawApart(const Camera& camera, std::span<const Renderer* const> things, std::span<const Light* const> lights,
                   const Environment* environment) override;
    void Finish() override;
    void DrawAlone(const Texture& picture) override;
    void Read(const RenderTarget& target, std::span<ByteColor> pixels) const override;
    bool Supports(const Shader& shader) const override;
    bool Supports(PixelFormat format) const override;
    int largestSize() const override;

private:
    using View = GlProgram::View;

    const GlSurface& screen() const { return finished_ ? *finished_ : *screen_; }
    const GlSurface& BeginScreen();
    void EndScreen();
    static void Clear(const Camera& camera);
    View ViewOf(const Camera& camera, std::span<const Light* const> lights, const Environment* environment);
    std::optional<Matrix4> ShadowViewOf(const Environment* environment) const;  // none: the sun casts no shadows
    bool DrawShadows(const Camera& camera, const Matrix4& sunView, View& view); // false if there are no casters
    void DrawFor(const Camera& camera, const View& view, std::span<const Material* const> effects); // draws list_
    void DrawThrough(const Material& effect, const GlSurface& surface, const Rect& area);
    void DrawBackdrop(const Texture& picture, const Rect& area, const GlSurface& surface);
    void DrawFlat(const Texture& picture, const Rect& area, const GlSurface& surface);

    void DrawAll(const View& view); // draws list_
    void DrawUnseen(const DrawList::Run& run, GlProgram& program);
    static void Mix(const DrawList::Run& run, bool adds);
    void Draw(const DrawList::Run& run, bool twoSided);
    void BeginPixels();
    void GivePlaces();
    void GiveQuads();
    // Without a shader, that of the common surface.
    GlProgram& ProgramFor(DrawList::Kind kind, const Shader* shader, bool plain = false, bool single = false) const;

    mutable GlTextures textures_;
    GlMeshes meshes_;
    mutable std::deque<GlProgram> programs_;
    SceneReader scene_;
    CanvasReader canvases_;
    Shader plainShader_;
    Material plain_{&plainShader_}; // shows a picture without light and fog
    DrawList list_;
    std::vector<const Light*> lights_;

    std::optional<GlShadows> shadows_;
    std::vector<const Renderer*> stillCasters_;
    std::vector<const Renderer*> movingCasters_;
    std::vector<Box> casterBounds_; // of what moves, in the sun's clip space
    size_t stillMark_ = 0;          // MarkOf the casters in the still shadow map
    bool shadowed_ = false;

    std::optional<GlSurface> screen_;
    std::optional<GlSurface> finished_; // an anti-aliased screen, reduced to one sample a pixel
    bool screenBegun_ = false;
    std::optional<RenderTarget> original_; // a copy of the picture that an effect changes

    const bool inSoftware_;
    size_t waitingTriangles_ = 0; // since the last glFlush

    Effort effort_; // of the present frame, so far
    Effort lastEffort_;

    // Names of OpenGL objects.
    uint32_t places_ = 0;
    uint32_t view_ = 0;
    uint32_t quadShape_ = 0;
    uint32_t quadVertices_ = 0;
    uint32_t quadIndices_ = 0;

    size_t indexedQuads_ = 0; // the quads that `quadIndices_` has room for
    uint32_t lastError_ = 0;  // the last one that was logged, so that it isn't logged in every frame
};

} // namespace Engine
