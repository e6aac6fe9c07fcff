// The device's files. What fails throws InputOutputError with the reason, or FileNotFound. Safe on any thread.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine::Files {

// Where the program keeps its own files: the folder set at start, else the environment's GAME_DATA, else the
// user's data folder with the program's name. Made when missing.
std::string persistentFolder();
void setPersistentFolder(const std::string& folder);
std::string usualFolder(); // the same for a program that sets none
// Where the user keeps documents.
std::string documentsFolder();
void setDocumentsFolder(const std::string& folder);

bool Exists(const std::string& file);      // throws when the device can't tell: that is no missing file
bool IsAvailable(const std::string& file); // false then, for what the program can do without
bool FolderExists(const std::string& folder);
bool IsHidden(const std::string& path);

std::vector<uint8_t> ReadBytes(const std::string& file);
std::vector<uint8_t> ReadEnd(const std::string& file, size_t count); // the last bytes; all of a shorter file
std::string ReadText(const std::string& file);                       // without a leading byte-order mark

void Write(const std::string& file, std::string_view text);
void Write(const std::string& file, std::span<const uint8_t> bytes);
void Append(const std::string& file, std::string_view text);

// Writes a new file beside the old one ("_Tmp" and the first free number behind its name) and moves it into place
// once the device holds it: whatever happens, either the old file or the whole new one is there. Only the owner may
// read it.
void Replace(const std::string& file, std::string_view text);
void Replace(const std::string& file, std::span<const uint8_t> bytes);
// Those new files, of programs that were killed meanwhile. Nobody else may be replacing the file.
void DeleteLeftovers(const std::string& file);

void Move(const std::string& from, const std::string& to); // replaces a file of that name
void Delete(const std::string& file);                      // no error when there is none
void CreateFolder(const std::string& folder);              // with those above it

// Full paths of what lies directly in a folder, by name. In a pattern, * stands for any characters and ? for one;
// *.* is every file.
std::vector<std::string> List(const std::string& folder, std::string_view pattern = "*");
std::vector<std::string> ListFolders(const std::string& folder);
// Whether it is a link to a folder that it lies in: to go on through it would never end.
bool LeadsBack(const std::string& folder);

} // namespace Engine::Files
