// A panel that arranges its children in rows and columns. Sizes are fixed, fit the content or share the remaining
// space.
#pragma once

#include "framework/ui/gui/panels/Panel.h"

namespace Olvex::Framework::GUI {

class DefinitionCollection;

enum class GridUnitType : int32_t { Auto, Pixel, Star };

class GridLength {
public:
    static const GridLength Auto;

    GridLength() = default; // Auto
    GridLength(float pixels) : GridLength(pixels, GridUnitType::Pixel) {}
    GridLength(float value, GridUnitType type); // throws for infinity and NaN

    float value() const { return isAuto() ? 1 : value_; }
    GridUnitType gridUnitType() const { return type_; }
    bool isAbsolute() const { return type_ == GridUnitType::Pixel; }
    bool isAuto() const { return type_ == GridUnitType::Auto; }
    bool isStar() const { return type_ == GridUnitType::Star; }
    std::string ToString() const;

    bool operator==(const GridLength&) const = default;

private:
    float value_ = 0;
    GridUnitType type_ = GridUnitType::Auto;
};

// The height of a row or the width of a column. Belongs to a DefinitionCollection.
class GridDefinition {
public:
    Engine::Event<> change;
    float renderLength = 0; // the length in the last layout

    GridDefinition(DefinitionCollection& owner, const GridLength& length) : owner_(owner), length_(length) {}

    const GridLength& length() const { return length_; }
    void setLength(const GridLength& length);
    float minLength() const { return minLength_; } // minLength and maxLength don't apply to lengths in pixels
    void setMinLength(float length);
    float maxLength() const { return maxLength_; }
    void setMaxLength(float length);
    float Bound(float length) const;

private:
    template <class T>
    void Change(T& value, const T& newValue);

    DefinitionCollection& owner_;
    GridLength length_;
    float minLength_ = 0;
    float maxLength_ = std::numeric_limits<float>::max();
};
using RowDefinition = GridDefinition;
using ColumnDefinition = GridDefinition;

class DefinitionCollection {
public:
    Engine::Event<> change; // raised when a definition is added, removed or changed

    GridDefinition& Add(float value, GridUnitType type) { return Add({value, type}); }
    GridDefinition& Add(const GridLength& length);
    bool Remove(const GridDefinition& definition); // whether it was there
    void Clear();

    size_t count() const { return definitions_.size(); }
    GridDefinition& operator[](size_t index) const { return *definitions_[index]; }

private:
    std::vector<std::unique_ptr<GridDefinition>> definitions_;
};
using RowDefinitionCollection = DefinitionCollection;
using ColumnDefinitionCollection = DefinitionCollection;

// Children define which cells they cover. Without any definitions there is one cell.
class GridPanel : public Panel {
public:
    GridPanel();

    RowDefinitionCollection& rowDefinitions() { return definitions_[1]; }
    ColumnDefinitionCollection& columnDefinitions() { return definitions_[0]; }
    DefinitionCollection& definitions(Orientation axis) { return definitions_[static_cast<size_t>(axis)]; }

protected:
    void UpdateLayout() override;

private:
    void Measure(Orientation orientation, const Engine::Rect& area);
    float LengthOfContent(int axis, int index) const;

    DefinitionCollection definitions_[2]; // columns, rows
    Tracks tracks_[2];                    // results of the last layout
};

} // namespace Olvex::Framework::GUI
