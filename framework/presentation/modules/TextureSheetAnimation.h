// Plays the pictures that lie side by side in one texture.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Modules {

// Frame 0 lies at the top left. It begins anew whenever it is switched on.
class TextureSheetAnimation : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<Engine::Renderer>> renderers;
    int rows = 4;
    int columns = 4;
    float duration = 1; // seconds, of all frames together
    bool loop = false;
    bool duplicateMaterials = true; // each renderer gets its own; else all that show the materials change too
    bool inverse = false;           // rows count from the bottom

    int frameIndex() const { return index_; }
    void setFrameIndex(int index); // held to the frames that there are
    void ResetSimulation();
    void Simulate(float seconds);
    void SetOffset();

    void Enabled() override;
    void FrameStep() override;
    void ValuesEdited() override;

protected:
    virtual void SetTextureScale(Engine::Material& material, const Engine::Vector2& scale);
    virtual void SetTextureOffset(Engine::Material& material, const Engine::Vector2& offset);

private:
    int count() const { return rows * columns; }
    void FindMaterials();

    int index_ = -1;
    float timer_ = 0; // into the frame
    Engine::Transient<std::vector<Engine::Ref<Engine::Material>>> materials_;
};

} // namespace Olvex::Framework::Modules
