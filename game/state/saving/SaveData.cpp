/*
 * Describes the fields of the save's root record and edits its list of profiles. Profiles arrive
 * as IProfile and are cast; null or another type is silently ignored.
 */
#include "game/state/saving/SaveData.h"

#include "framework/io/RecordTable.h"
#include "game/state/player/Profile.h"

namespace Olvex::Game {

using namespace Framework::IO;

const RecordTable& SaveData::recordTable() {
    static const RecordTableOf<SaveData, Framing::Tagged> table({
        {1, "API", "ActiveProfileIndex", &SaveData::activeProfileIndex},
        {2, "PS", "Profiles", &SaveData::profiles},
    });
    return table;
}

// Throws std::out_of_range if there is no such profile.
std::shared_ptr<IProfile> SaveData::profile(size_t index) const { return profiles().at(index); }

void SaveData::AddProfile(const std::shared_ptr<IProfile>& profile) {
    if (auto own = std::dynamic_pointer_cast<Profile>(profile)) profiles.Edit().push_back(std::move(own));
}

void SaveData::ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile) {
    // The index is checked only once the cast has succeeded.
    if (auto own = std::dynamic_pointer_cast<Profile>(newProfile)) profiles.Edit().at(index) = std::move(own);
}

void SaveData::RemoveAllProfiles() { profiles = {}; }

} // namespace Olvex::Game
