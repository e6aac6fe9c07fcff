// A sound as a row of layers.
#pragma once

#include <string>
#include <vector>

#include "content/sounds/mixing/Layer.h"

namespace Olvex::Content::Mixing {

// Layers, and groups of them that several sounds share, in one list.
struct Layers {
    std::vector<Layer> all;

    Layers() = default;
    Layers(const Layer& layer) : all{layer} {}
    Layers(std::initializer_list<Layers> parts);

    void Add(const Layers& more);
    Layers At(float time) const;     // all that much later
    Layers Gain(float factor) const; // all that much louder
    Layers Shaped(float swell, float hold, float decay) const;

    Wave Play(const Playing& playing) const; // together; it fills the room
};

// What is done to the sum of the layers.
struct Treatment {
    float peak = -3; // decibels
    float drive = 0;
    Room room;
    int takes = 1; // of what is heard again and again: each has its own noise and a slightly different pitch
    bool loop = false;
    float top = 0; // what the drive adds above this pitch is taken off again
};

struct Recipe {
    std::string name;
    float seconds = 0;
    Treatment treatment;
    Layers layers;

    Engine::Samples Mix(int take, float pitch) const; // the same to the bit, whenever it is mixed
};

} // namespace Olvex::Content::Mixing
