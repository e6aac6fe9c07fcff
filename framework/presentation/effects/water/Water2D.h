// The height of water that is seen from its side.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Effects {

// A wave travels along x in the world, and splashes spread and calm down where something falls in.
class Water2D : public DynamicBehaviour {
public:
    // A row of springs, each of which pulls its neighbours along.
    class Splash {
    public:
        struct Vertex {
            float height = 0;
            float speed = 0;
            float rightDelta = 0; // that the right neighbour gets, and this one loses

            void Update(float dampening, float tension);
        };

        Splash(int vertexCount, float seconds); // at least three, at rest
        float duration;                         // seconds for which it moves after its last impulse

        float leftX() const { return leftX_; }
        float rightX() const { return rightX_; }
        float length() const { return rightX_ - leftX_; }
        const std::vector<Vertex>& vertices() const { return vertices_; }
        bool isEnable() const { return watch_.isEnabled(); }
        bool Contains(float x) const { return leftX_ < x && x < rightX_; }
        float GetHeight(float x) const;

        // An idle splash moves to the stretch about x; an active one widens to hold it too.
        void Apply(float x, float length, float speed);
        void Update(float dampening, float tension, float spread, int passes);

    private:
        struct Index { // between which springs a point lies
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
        float stepX_ = 0; // between two springs
        TimeWatch watch_;
    };

    // The springs of a splash.
    float tension = 0.025f;
    float dampening = 0.025f;
    float spread = 0.3f;
    float splashLenght = 10;  // that one impulse stirs
    float splashDuration = 5; // seconds
    int splashVertexCount = 200;
    int splashBuffer = 3; // idle splashes beyond this number are dropped
    int splashPass = 8;

    // The wave.
    int waveVertexCount = 60;
    float amplitude = 0.05f;
    float waveLength = 2.5f;
    float speed = 0.6f; // metres a second, towards -x

    void MakeSplash(float x, float speed); // below 0: the water is pressed down
    // Half the wave where no splash moves, so that it doesn't jump when one comes to rest.
    float GetHeight(float x) const;
    float GetWaveHeight(float x) const;
    const std::vector<Splash>& splashes() const { return splashes_; }

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual std::vector<float> CalculateWaveFactors(int count) const; // a sine, sampled at least ten times

private:
    void MatchWave();
    Splash& GetFreeSplash();
    Splash CreateSplash() const { return {splashVertexCount, splashDuration}; }

    std::vector<float> waveFactors_;
    std::vector<Splash> splashes_;
    TimeWatch frameRateWatch_;
};

} // namespace Olvex::Framework::Effects
