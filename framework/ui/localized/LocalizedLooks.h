// Components that change alignment, sprite or layout in certain languages. They affect components on the same object,
// when they are enabled and when the language changes. In other languages they restore the original.
#pragma once

#include <optional>
#include <vector>

#include "engine/canvas/layout/Layout.h"
#include "framework/ui/RectTransformData.h"
#include "framework/ui/localized/Following.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

class LocalizedTextAlignment
    : public Following<LocalizedTextAlignment, Localization::Follower::LocalizedTextAlignment> {
public:
    struct TextAlignmentData {
        Language language{};
        Engine::Alignment anchor{};
    };
    std::vector<TextAlignmentData> alignments;

    void Follow();

private:
    std::optional<Engine::Alignment> default_;
};

class LocalizedChildAlignmentLayoutGroup
    : public Following<LocalizedChildAlignmentLayoutGroup, Localization::Follower::LocalizedChildAlignmentLayoutGroup> {
public:
    struct AlignmentData {
        Language language{};
        Engine::Alignment childAlignment{};
    };
    std::vector<AlignmentData> alignments;

    void Follow();

private:
    std::optional<Engine::Alignment> default_;
};

class LocalizedImage : public Following<LocalizedImage, Localization::Follower::LocalizedImage> {
public:
    struct ImageData {
        Language language{};
        Engine::Ref<Engine::Sprite> image;
    };
    std::vector<ImageData> images;
    Engine::Ref<Engine::Sprite> defaultImage; // for languages that aren't listed

    void Follow();
};

class LocalizedTransform : public Following<LocalizedTransform, Localization::Follower::LocalizedTransform> {
public:
    struct LocalizedTransformData {
        Language language{};
        RectTransformData transform;
    };
    std::vector<LocalizedTransformData> positions;
    std::vector<float> aspectRatios{1.77f, 1.6f}; // has no effect on screens with other aspect ratios

    bool isCompatible() const;

    void Follow();

private:
    std::optional<RectTransformData> default_;
};

} // namespace Olvex::Framework
