/*
 * Turns plain scene names into records with equal shares of the progress, gives the names back,
 * and ties each field to the key under which it is saved. Each table is built on the first call of
 * its function and shared by later calls.
 */
#include "framework/core/scenes/LoadSceneData.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

LoadSceneData::LoadSceneData(const std::vector<std::string>& names) {
    std::vector<SceneData> all(names.size());
    for (size_t i = 0; i < all.size(); ++i) {
        all[i].name = names[i];
        // Four names give 0.25 each; without names the loop doesn't run, so nothing is divided by
        // zero.
        all[i].percent = 1 / static_cast<float>(all.size());
        all[i].setAsActive = i == 0;
    }
    scenes = std::move(all);
}

std::vector<std::string> LoadSceneData::names() const {
    std::vector<std::string> names;
    for (const SceneData& scene : scenes()) names.push_back(scene.name());
    return names;
}

const IO::RecordTable& LoadSceneData::SceneData::recordTable() {
    static const IO::RecordTableOf<SceneData> table({
        {"Name", &SceneData::name},
        {"Percent", &SceneData::percent},
        {"SetAsActive", &SceneData::setAsActive},
    });
    return table;
}

const IO::RecordTable& LoadSceneData::recordTable() {
    static const IO::RecordTableOf<LoadSceneData> table({
        {"Scenes", &LoadSceneData::scenes},
    });
    return table;
}

} // namespace Olvex::Framework
