// Small values that are kept between runs: texts and whole numbers by key. Only for the main thread.
#pragma once

#include <string>
#include <string_view>

namespace Engine::Preferences {

// The file with all entries. It is read by the first function that needs an entry. If it is damaged, it is copied, and
// all entries that can still be read are used. If the device can't read or copy it, it stays as it is and that function
// throws InputOutputError.
std::string file();

// Call this if an entry turns out to be damaged. It copies the stored file to the first free name of
// preferences_Damaged1, preferences_Damaged2 and so on, so that somebody may repair it. The copy's path is stored under
// DamagedFileKey.
void KeepAside();
inline constexpr const char* DamagedFileKey = "DAMAGED";

bool Has(std::string_view key);
// The default is returned if the entry is missing or has the other type.
std::string GetText(std::string_view key, std::string_view otherwise = "");
int GetInt(std::string_view key, int otherwise = 0);

void SetText(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void Delete(std::string_view key);

// Stores all changes at once, or none of them. If the device refuses (a full disk), the reason is logged, the stored
// file stays as it was, and the next call tries again.
bool Flush();
bool changed();  // whether there are changes to be flushed
bool refused();  // whether the last Flush failed
bool CanStore(); // writes the file again to find out

// Drops changes that weren't flushed and reads the stored file again, as at the next start.
void Reload();

} // namespace Engine::Preferences
