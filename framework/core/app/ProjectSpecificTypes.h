// Lists of names that each project defines for its tools.
#pragma once

#include <string>
#include <vector>

#include "engine/storage/Asset.h"

namespace Olvex::Framework {

// The asset "ProjectTypes", for tools; the running game doesn't read it. Without the asset the defaults below hold.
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

    // The names of the flags of HitType and HitSource, in order; the project's extra ones follow them.
    static const MemberTypes& builtInHitTypes();
    static const MemberTypes& builtInHitSources();
    static const std::vector<std::string>& ignoredFiles(); // source files that tools leave alone
};

} // namespace Olvex::Framework
