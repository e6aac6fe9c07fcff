/*
 * Supplies the name lists for the project's tools: the editable ones from the ProjectTypes asset
 * and the fixed ones from static tables. instance() loads or creates the asset on first use, and
 * each table is built on its first call and shared afterwards.
 */
#include "framework/core/app/ProjectSpecificTypes.h"

#include "engine/storage/Assets.h"

namespace Olvex::Framework {

ProjectSpecificTypes& ProjectSpecificTypes::instance() {
    static Engine::Ref<ProjectSpecificTypes> instance;
    if (!instance) instance = Engine::Assets::LoadOrCreate<ProjectSpecificTypes>("ProjectTypes");
    return *instance;
}

// The order matters because the project's extra names follow: with the default extras, Hit1 comes
// sixth, and a name added here would shift it.
const ProjectSpecificTypes::MemberTypes& ProjectSpecificTypes::builtInHitTypes() {
    static const MemberTypes types = {
        {"Bullet", "hit caused by a bullet"},
        {"Raycast", "hit caused by a raycast"},
        {"Collision", "hit caused by colliding another object"},
        {"Explosion", "hit caused by an explosion"},
        {"Flame", "hit caused by a flame weapon"},
    };
    return types;
}

const ProjectSpecificTypes::MemberTypes& ProjectSpecificTypes::builtInHitSources() {
    static const MemberTypes sources = {
        {"Player", "hit caused by a player"},
        {"Enemy", "hit caused by a enemy"},
        {"PlayerFriend", "hit caused by unit in player side"},
        {"EnemyFriend", "hit caused by unit in enemy side"},
        {"Environment", "hit caused by environment(explosive barrel, falling wall, ...)"},
    };
    return sources;
}

const std::vector<std::string>& ProjectSpecificTypes::ignoredFiles() {
    static const std::vector<std::string> files = {"CurrencyType", "HitType", "QualityLevel"};
    return files;
}

} // namespace Olvex::Framework
