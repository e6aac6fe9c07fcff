// What each project defines for itself beside what the framework brings.
#pragma once

#include <string>
#include <vector>

#include "engine/storage/Asset.h"

namespace Olvex::Framework {

// The asset "ProjectTypes", for tools; the running game doesn't read it. Without that asset the defaults hold.
class ProjectSpecificTypes : public Engine::Asset {
public:
    struct MemberType {
        std::string name;
        std::string comment;
    };
    using MemberTypes = std::vector<MemberType>;

    static ProjectSpecificTypes& instance();

    MemberTypes qualityLevels = {{"VeryLow", "Fastest"}, {"Low", "Fast"},           {"Medium", "Simple"},
                                 {"High", "Good"},       {"VeryHigh", "Beautiful"}, {"Fantastic", "Fantastic"}};
    MemberTypes extraHitTypes = {{"Hit1", "user define hit 1"}};
    MemberTypes extraHitSources = {{"Custom1", "user define hit source"}};
    MemberTypes roadGroups = {{"Start", ""},      {"Stright", ""}, {"Turn", ""},       {"Slope", ""}, {"Obstacle", ""},
                              {"Transition", ""}, {"Turbo", ""},   {"CheckPoint", ""}, {"Finish", ""}};

    // The flags of HitType and HitSource, in their order; the extra ones follow them.
    static const MemberTypes& builtInHitTypes();
    static const MemberTypes& builtInHitSources();
    static const std::vector<std::string>& ignoredFiles(); // source files that tools leave alone
};

} // namespace Olvex::Framework
