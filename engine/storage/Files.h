// File operations. On failure they throw InputOutputError with the reason, or FileNotFound. Safe on any thread.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine::Files {

// The folder for the program's own files: the one set at the start, else the environment variable GAME_DATA, else a
// folder with the program's name in the user's data folder. It is created if it is missing.
std::string persistentFolder();
void setPersistentFolder(const std::string& folder);
// From now on `find` says where the folder is, for example because it was moved. It is never created again: if `find`
// answers with an empty text, no file in it can be read or written.
void FollowPersistentFolder(std::function<std::string()> find);
std::string usualFolder(); // the folder for a program that sets none
// The user's folder for documents.
std::string documentsFolder();
void setDocumentsFolder(const std::string& folder);

bool Exists(const std::string& file);      // throws if the device can't tell, as the file may be there
bool IsAvailable(const std::string& file); // false if the device can't tell; for files that the program can do without
bool FolderExists(const std::string& folder);
bool IsHidden(const std::string& path);

std::vector<uint8_t> ReadBytes(const std::string& file);
std::vector<uint8_t> ReadEnd(const std::string& file, size_t count); // the last bytes; all of a shorter file
std::string ReadText(const std::string& file);                       // without a leading byte-order mark

void Write(const std::string& file, std::string_view text);
void Write(const std::string& file, std::span<const uint8_t> bytes);
void Append(const std::string& file, std::string_view text);

// Writes a new file beside the old one (its name with "_Tmp" and the first free number) and renames it once it is
// safely stored. So there is always either the old file or the complete new one. Only the owner may read it.
void Replace(const std::string& file, std::string_view text);
void Replace(const std::string& file, std::span<const uint8_t> bytes);
// Deletes the "_Tmp" files that programs left behind when they were killed during Replace. No other program may be
// replacing the file meanwhile.
void DeleteLeftovers(const std::string& file);

void Move(const std::string& from, const std::string& to); // replaces a file of that name
void Delete(const std::string& file);                      // no error if there is none
void CreateFolder(const std::string& folder);              // together with its parent folders

// Return the full paths of the entries of a folder, sorted by name. In a pattern, * stands for any characters and ? for
// one; *.* means all files.
std::vector<std::string> List(const std::string& folder, std::string_view pattern = "*");
std::vector<std::string> ListFolders(const std::string& folder);
// Whether a folder is a link to one that contains it: following it would never end.
bool LeadsBack(const std::string& folder);

} // namespace Engine::Files
