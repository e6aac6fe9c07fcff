// Small facts that outlive the program: text and whole numbers by key. Main thread only.
#pragma once

#include <string>
#include <string_view>

namespace Engine::Preferences {

// Read when they are first asked for. A damaged file is kept aside, and the entries go on that can still be read; one
// that the device refuses to read or to copy stays as it is, and the call throws InputOutputError.
std::string file();

// Copies the stored file to the first free one of preferences_Damaged1, preferences_Damaged2 and so on, for whoever can
// mend it: an entry turned out to be damaged. The copy's name stands under this key from then on.
void KeepAside();
inline constexpr const char* DamagedFileKey = "DAMAGED";

bool Has(std::string_view key);
// The default stands for an entry that is missing or of the other kind.
std::string GetText(std::string_view key, std::string_view otherwise = "");
int GetInt(std::string_view key, int otherwise = 0);

void SetText(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void Delete(std::string_view key);

// Entries last from here on, all of them or none: they replace the stored ones in one step. When the device refuses
// (a full disk), the log says why, the stored ones stay, and the next call tries again.
bool Flush();
bool changed(); // something waits for a flush
bool refused(); // the device has not stored the last ones
bool CanStore(); // writes them anew to find that out

// Drops what was not flushed and reads the stored entries again, as the next start would.
void Reload();

} // namespace Engine::Preferences
