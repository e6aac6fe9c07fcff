/*
 * Lists the fields of the public record under their stored numbers and keeps the record usable:
 * Validate, which the table receives too, fills gaps such as a missing deck or name. Default names
 * are stored as a number and a shaped Persian word; ShownName recognises that ending and
 * translates it, and StoredPart goes the opposite way for searches. The portraits lie in one block
 * that several records can share, so a change through one record shows in the others.
 */
#include "game/state/player/UserData.h"

#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/Random.h"
#include "framework/io/ISaveData.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveGame.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PlainLetters.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"

namespace Olvex::Game {

using namespace Framework::IO;
using Framework::Localization;

namespace {

// The texture is reached through the sprite, so it has to go first. An empty place is skipped,
// which lets callers pass any slot.
void Unload(const Engine::Ref<Engine::Sprite>& portrait) {
    if (!portrait) return;
    Engine::Assets::Unload(portrait->texture);
    Engine::Assets::Unload(portrait);
}

} // namespace

const RecordTable& UserData::recordTable() {
    static const RecordTableOf<UserData, Framing::Exchanged, &UserData::Validate> table({
        {1, "Version", &UserData::version},
        {2, "ServerVersion", &UserData::serverVersion},
        {3, "UserId", &UserData::userId, EmptyIsNone},
        {4, "SquadId", &UserData::squadId, EmptyIsNone},
        {5, "PlayerName", &UserData::playerName, CData},
        {6, "SquadName", &UserData::squadName, CData},
        {7, "XP", &UserData::xp},
        {8, "Medals", &UserData::medals},
        {9, "SquadPoints", &UserData::squadPoints},
        {10, "Region", &UserData::region},
        {11, "Rank", &UserData::rank},
        {12, "SelectedCharacter", &UserData::selectedCharacter},
        {13, "SelectedHelmet", &UserData::selectedHelmet},
        {14, "SelectedGlasses", &UserData::selectedGlasses},
        {15, "SelectedAccessory2", &UserData::selectedAccessory2},
        {16, "SelectedAccessory", &UserData::selectedAccessory},
        {17, "PrimaryWeapon", &UserData::primaryWeapon},
        {18, "SpecialWeapon", &UserData::specialWeapon},
        {19, "ExplosiveWeapon", &UserData::explosiveWeapon},
        {20, "HandGunWeapon", &UserData::handGunWeapon},
        {21, "SelectedUnits", &UserData::selectedUnits},
        // The number 22 must stay free: stored records may have another value under it.
        {23, "AllTimeMedals", &UserData::allTimeMedals},
        {24, "AllPower", &UserData::allPower},
        {25, "WarcardDeck", &UserData::warcardDeck},
        {26, "GameStartDate", &UserData::gameStartDate},
        {27, "HairColor", &UserData::hairColor},
        {28, "CurrentLeague", &UserData::currentLeague},
        {29, "LastRankReward", &UserData::lastRankReward},
        {30, "SelectedAccessory3", &UserData::selectedAccessory3},
        {31, "Winstreak", &UserData::winstreak},
        {32, "CovertSlot", &UserData::covertSlot},
        {33, "AbsWinstreak", &UserData::absWinstreak},
    });
    return table;
}

std::shared_ptr<UserData> UserData::CreateUserData() {
    auto data = std::make_shared<UserData>();
    data->Validate();
    return data;
}

// Without a running game or an active profile there is nobody to compare with, and the answer is
// false.
bool UserData::isPlayer() const {
    const auto* game = Framework::IO::SaveGame::instance();
    const IProfile* profile = game ? game->activeProfile() : nullptr;
    return profile && profile->userId() == userId();
}

void UserData::TakeOffAll() {
    for (Saved<uint8_t>* worn :
         {&selectedHelmet, &selectedGlasses, &selectedAccessory, &selectedAccessory2, &selectedAccessory3}) {
        *worn = 0;
    }
}

void UserData::Validate() {
    version = 1;
    // Only lengthens the list: five stored units become eight slots, the last three 0. A longer
    // list stays as it is.
    if (selectedUnits().size() < UnitSlots) {
        std::vector<uint8_t> units = selectedUnits();
        units.resize(UnitSlots);
        selectedUnits = units;
    }
    if (selectedCharacter() == 0) selectedCharacter = 1;
    if (!warcardDeck()) warcardDeck = std::make_shared<WarcardDeckData>();
    if (playerName().empty()) playerName = GetRandomName();
}

// What belongs to this device rather than to the record starts afresh. The copy needs its own
// block of portraits, since with a shared one SetIcon on the copy would unload those of the
// original.
UserData UserData::CloneCopy() const {
    UserData copy = SavedRecord::CloneCopy();
    copy.info = nullptr;
    copy.playerLeagueOrder = 0;
    copy.allTimeOrder = 0;
    copy.isOnline_ = false;
    copy.icons_ = std::make_shared<Icons>();
    return copy;
}

// The number comes first and one space precedes the word. ShownName and StoredPart rely on exactly
// this form.
std::string UserData::GetRandomName() { return std::to_string(Engine::Random::Range(3450, 847'645)) + " " + Fighter(); }

// The word is shaped only once, because every shown name is compared with it.
std::string UserData::Fighter() {
    static const std::string word = Framework::Persian::Convert("مبارز");
    return word;
}

std::string UserData::SparringPartner() {
    static const std::string name = Framework::Persian::Convert("حریف آزمایشی");
    return name;
}

// Cuts the space and the word off the end and puts the remainder into the language's own pattern:
// "5120" plus the word becomes, for instance, "Fighter 5120". The word alone, without a space
// before it, doesn't count as a default name and comes back unchanged.
std::string UserData::ShownName(const std::string& name) {
    if (Localization::selectedLanguage() == Framework::Language::Persian) return name;
    if (name == SparringPartner()) return Localization::GetText("SparringPartner");
    const std::string end = " " + Fighter();
    if (!name.ends_with(end)) return name;
    return Engine::NumberText::Format(Localization::GetText("FighterFormat"), name.substr(0, name.size() - end.size()));
}

// Digits are collected wherever they stand, and the remaining letters must occur somewhere in the
// translated word. "Fighter 12" gives "12" and "Fighter", thus "12", a space and the Persian word.
// "12" alone leaves no letters and gives "". Letters without digits give the space and the word,
// the ending that default names have in common.
std::string UserData::StoredPart(std::string_view typed) {
    if (Localization::selectedLanguage() == Framework::Language::Persian) return "";
    std::string number, rest;
    for (const char each : Framework::PlainLetters(typed)) (each >= '0' && each <= '9' ? number : rest) += each;
    // The pattern is filled with an empty number, so that only its word remains, and goes through
    // PlainLetters like the typed text, so that both are compared in the same form.
    const std::string word =
        Framework::PlainLetters(Engine::NumberText::Format(Localization::GetText("FighterFormat"), ""));
    const std::string_view part = Engine::Trim(rest);
    return part.empty() || word.find(part) == word.npos ? "" : number + " " + Fighter();
}

// Runs when the last record that shares the block lets go of it.
UserData::Icons::~Icons() {
    for (const Engine::Ref<Engine::Sprite>& icon : *this) Unload(icon);
}

// A pose of 2 * Poses or more makes at() throw. The place is emptied before the new picture is
// looked at, so an empty picture simply removes the portrait, which is how DestroyIcon works.
void UserData::SetIcon(size_t pose, const Engine::Ref<Engine::Texture>& picture) {
    Engine::Ref<Engine::Sprite>& icon = icons_->at(pose);
    Unload(icon);
    icon = {};
    if (picture) icon = Engine::Assets::Create<Engine::Sprite>(picture);
}

void UserData::DestroyIcons() {
    for (size_t pose = 0; pose < icons_->size(); ++pose) DestroyIcon(pose);
}

} // namespace Olvex::Game
