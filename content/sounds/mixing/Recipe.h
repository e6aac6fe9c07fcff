// The description of a sound: its layers, and the treatment of their sum.
#pragma once

#include <string>
#include <vector>

#include "content/sounds/mixing/Layer.h"

namespace Olvex::Content::Mixing {

// A list of layers. It can be built from single layers and from groups that several sounds share.
struct Layers {
    std::vector<Layer> all;

    Layers() = default;
    Layers(const Layer& layer) : all{layer} {}
    Layers(std::initializer_list<Layers> parts);

    void Add(const Layers& more);
    Layers At(float time) const;     // delays all layers
    Layers Gain(float factor) const; // changes the volume of all layers
    Layers Shaped(float swell, float hold, float decay) const;

    Wave Play(const Playing& playing) const; // mixes all layers; fills the given length
};

// What is done to the sum of all layers.
struct Treatment {
    float peak = -3; // decibels
    float drive = 0;
    Room room;
    int takes = 1; // variants, for sounds that are often heard: each has its own noise and a slightly different pitch
    bool loop = false;
    float top = 0; // cuts off frequencies above this one, which the distortion adds
};

struct Recipe {
    std::string name;
    float seconds = 0;
    Treatment treatment;
    Layers layers;

    Engine::Samples Mix(int take, float pitch) const; // the result is always the same, bit by bit
};

} // namespace Olvex::Content::Mixing
