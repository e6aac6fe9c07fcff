// The list of scenes that the loading screen has to load.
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
        IO::Saved<float> percent;    // its share of the progress bar, relative to the sum of all shares
        IO::Saved<bool> setAsActive; // the first scene with this mark becomes the active one

        static const IO::RecordTable& recordTable();
    };

    LoadSceneData() = default;
    explicit LoadSceneData(const std::vector<std::string>& names); // equal shares; the first becomes the active scene

    IO::Saved<std::vector<SceneData>> scenes;

    std::vector<std::string> names() const;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
