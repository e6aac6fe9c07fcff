// Which scenes a loading screen has to load.
#pragma once

#include <string>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Framework {

class LoadSceneData : public IO::SavedRecord<LoadSceneData> {
public:
    class SceneData : public IO::SavedRecord<SceneData> {
    public:
        IO::Saved<std::string> name;
        IO::Saved<float> percent;    // how much of the progress bar it takes, measured by those of all
        IO::Saved<bool> setAsActive; // of those so marked, the first

        static const IO::RecordTable& recordTable();
    };

    LoadSceneData() = default;
    explicit LoadSceneData(const std::vector<std::string>& names); // alike; the first will be the active one

    IO::Saved<std::vector<SceneData>> scenes;

    std::vector<std::string> names() const;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
