// Components whose properties the tracks of the showroom's sequence change by name.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"

namespace Olvex::Content::Delivery {

// Lets tracks move its object, with the properties "Position" and "Rotation".
class Flyer : public Engine::Component {
public:
    Engine::Vector3 position() const;
    void setPosition(const Engine::Vector3& position);
    Engine::Quaternion rotation() const;
    void setRotation(const Engine::Quaternion& rotation);

    const Engine::NameTable* names() const override;
};

// Lights around the landing pad. "Lit" is the number of those that are on, "Color" is the colour of all.
class Lamps : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> bulbs;

    int lit() const { return lit_; }
    void setLit(int count);
    const Engine::Color& color() const { return color_; }
    void setColor(const Engine::Color& color);

    const Engine::NameTable* names() const override;

private:
    int lit_ = 0;
    Engine::Color color_ = Engine::Color::White;
};

// Shows what the camera on the same object sees, as a small picture within the main one. "Area" is the picture's
// position and size, in shares of the screen.
class Inset : public Engine::Component {
public:
    Engine::Vector4 area() const { return area_; }
    void setArea(const Engine::Vector4& area);

    void DeveloperStep() override; // draws the frame around the picture
    const Engine::NameTable* names() const override;

private:
    Engine::Vector4 area_;
};

// The sequence's title. "Place" is its upper left corner, in shares of the screen from the upper left.
class TitleCard : public Engine::Component {
public:
    Engine::Vector2 at{-1, 0};

    void DeveloperStep() override;
    const Engine::NameTable* names() const override;
};

} // namespace Olvex::Content::Delivery
