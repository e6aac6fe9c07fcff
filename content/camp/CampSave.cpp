/*
 * Lists the stored fields of the camp's records and carries the economy text between the running
 * game and the profile. After loading, LoadProfileData copies it out of the profile; for saving,
 * CommiteChanges copies it back in.
 */
#include "content/camp/CampSave.h"

#include "framework/core/plugins/GameSecrets.h"

namespace Olvex::Content {

using namespace Framework::IO;

// The table is built once, at the first call. A new saved field needs a row here with a number of
// its own.
const RecordTable& CampProfile::recordTable() {
    static const RecordTableOf<CampProfile, Framing::Tagged> table({
        {1, "LsDt", "LastSaveDateTime", &CampProfile::lastSaveDateTime},
        {2, "TP", "TimePlayed", &CampProfile::timePlayed},
        {3, "EC", "Economy", &CampProfile::economy, CData},
    });
    return table;
}

const RecordTable& CampSaveData::recordTable() {
    static const RecordTableOf<CampSaveData, Framing::Tagged> table({
        {1, "API", "ActiveProfileIndex", &CampSaveData::activeProfileIndex},
        {2, "PS", "Profiles", &CampSaveData::profiles},
    });
    return table;
}

void CampSaveData::AddProfile(const std::shared_ptr<IProfile>& profile) {
    // The profile must be a CampProfile, as CreateProfile makes it; for another type the cast
    // yields null.
    profiles.Edit().push_back(std::dynamic_pointer_cast<CampProfile>(profile));
}

void CampSaveData::ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& newProfile) {
    profiles.Edit()[index] = std::dynamic_pointer_cast<CampProfile>(newProfile);
}

std::shared_ptr<IProfile> CampSave::CreateProfile() const { return std::make_shared<CampProfile>(); }
std::shared_ptr<ISaveData> CampSave::CreateSaveData() const { return std::make_shared<CampSaveData>(); }
std::string CampSave::saveSecretKey() const { return Plugins::GameSecrets::instance().saveSecretKey(); }

// The cast is to a reference, so a profile of another type throws std::bad_cast.
void CampSave::LoadProfileData(IProfile& profile) { economy = dynamic_cast<CampProfile&>(profile).economy(); }

void CampSave::CommiteChanges(IProfile& profile, bool) { dynamic_cast<CampProfile&>(profile).economy = economy; }

} // namespace Olvex::Content
