// Components that change alignment, sprite or layout in certain languages. They affect components on the same object,
// when they are enabled and when the language changes. In other languages they restore the original.
#pragma once

#include <optional>
#include <vector>

#include "engine/canvas/layout/Layout.h"
#include "engine/objects/Component.h"
#include "framework/text/Language.h"
#include "framework/ui/RectTransformData.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

class LocalizedTextAlignment : public Engine::Component {
public:
    struct TextAlignmentData {
        Language language{};
        Engine::Alignment anchor{};
    };
    std::vector<TextAlignmentData> alignments;

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply();

    std::optional<Engine::Alignment> default_;
};

class LocalizedChildAlignmentLayoutGroup : public Engine::Component {
public:
    struct AlignmentData {
        Language language{};
        Engine::Alignment childAlignment{};
    };
    std::vector<AlignmentData> alignments;

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply();

    std::optional<Engine::Alignment> default_;
};

class LocalizedImage : public Engine::Component {
public:
    struct ImageData {
        Language language{};
        Engine::Ref<Engine::Sprite> image;
    };
    std::vector<ImageData> images;
    Engine::Ref<Engine::Sprite> defaultImage; // for languages that aren't listed

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply();
};

class LocalizedTransform : public Engine::Component {
public:
    struct LocalizedTransformData {
        Language language{};
        RectTransformData transform;
    };
    std::vector<LocalizedTransformData> positions;
    std::vector<float> aspectRatios{1.77f, 1.6f}; // has no effect on screens with other aspect ratios

    bool isCompatible() const;

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply();

    std::optional<RectTransformData> default_;
};

} // namespace Olvex::Framework
