// Plays an animation whose frames are arranged in a grid within one texture.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Modules {

// Frame 0 is at the top left. The animation restarts whenever it is enabled.
class TextureSheetAnimation : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<Engine::Renderer>> renderers;
    int rows = 4;
    int columns = 4;
    float duration = 1; // seconds for all frames
    bool loop = false;
    bool duplicateMaterials = true; // give each renderer its own material; false: also changes other users of it
    bool inverse = false;           // count the rows from the bottom

    int frameIndex() const { return index_; }
    void setFrameIndex(int index); // limited to existing frames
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
    float timer_ = 0; // time since the frame began
    Engine::Transient<std::vector<Engine::Ref<Engine::Material>>> materials_;
};

} // namespace Olvex::Framework::Modules
