// Calculates the surface of water that is seen from the side.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Effects {

// Combines a wave that moves along the world's x axis with splashes, which spread and fade.
class Water2D : public DynamicBehaviour {
public:
    // A row of points that move up and down like springs and affect their neighbours.
    class Splash {
    public:
        struct Vertex {
            float height = 0;
            float speed = 0;
            float rightDelta = 0; // height that moves from here to the right neighbour

            void Update(float dampening, float tension);
        };

        Splash(int vertexCount, float seconds); // at least three vertices; starts at rest
        float duration;                         // seconds until it stops after the last impulse

        float leftX() const { return leftX_; }
        float rightX() const { return rightX_; }
        float length() const { return rightX_ - leftX_; }
        const std::vector<Vertex>& vertices() const { return vertices_; }
        bool isEnable() const { return watch_.isEnabled(); }
        bool Contains(float x) const { return leftX_ < x && x < rightX_; }
        float GetHeight(float x) const;

        // Hits the water at x. An inactive splash is first moved there. An active one is widened until it contains x.
        void Apply(float x, float length, float speed);
        void Update(float dampening, float tension, float spread, int passes);

    private:
        struct Index { // the two vertices around a position
            size_t left = 0;
            size_t right = 0;
            float fraction = 0;
        };
        Index GetIndex(float x) const;
        size_t VertexAt(float x) const;
        void Widen(float left, float right);
        void MeasureStep() { stepX_ = length() / static_cast<float>(vertices_.size() - 1); }

        std::vector<Vertex> vertices_;
        size_t baseVertexCount_;
        float leftX_ = -1;
        float rightX_ = 1;
        float stepX_ = 0; // distance between two vertices
        TimeWatch watch_;
    };

    // Settings of the splashes.
    float tension = 0.025f;
    float dampening = 0.025f;
    float spread = 0.3f;
    float splashLenght = 10;  // width of the water that one impulse moves
    float splashDuration = 5; // seconds
    int splashVertexCount = 200;
    int splashBuffer = 3; // inactive splashes beyond this number are removed
    int splashPass = 8;

    // Settings of the wave.
    int waveVertexCount = 60;
    float amplitude = 0.05f;
    float waveLength = 2.5f;
    float speed = 0.6f; // metres a second, towards -x

    void MakeSplash(float x, float speed); // a negative speed pushes the water down
    // The wave counts half where there is no splash, so that the height doesn't jump when a splash ends.
    float GetHeight(float x) const;
    float GetWaveHeight(float x) const;
    const std::vector<Splash>& splashes() const { return splashes_; }

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual std::vector<float> CalculateWaveFactors(int count) const; // one period of a sine, with at least 10 samples

private:
    void MatchWave();
    Splash& GetFreeSplash();
    Splash CreateSplash() const { return {splashVertexCount, splashDuration}; }

    std::vector<float> waveFactors_;
    std::vector<Splash> splashes_;
    TimeWatch frameRateWatch_;
};

} // namespace Olvex::Framework::Effects
