// Functions for texts. All texts are UTF-8.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

bool HasLetterOrDigit(std::string_view text); // of any script
std::string_view Trim(std::string_view text); // removes white space of every script at both ends
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::vector<std::string> SplitNonEmpty(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view with);

// Replaces the digits of every script by 0 to 9: players type numbers with the digits of their own keyboards.
char32_t WithLatinDigits(char32_t character);
std::string WithLatinDigits(std::string_view text);

std::string ToLower(std::string_view text);                     // for every script, without rules of single languages
bool EqualIgnoringCase(std::string_view a, std::string_view b); // for names in code: only A to Z count as letters
// What readers would call the same becomes the same: letters of either case, wide, joined or with separate marks.
// Leaves out what nobody sees, except spaces.
std::string ForComparison(std::string_view text);
// Negative, positive or 0: the order in which speakers of a language ("fa") expect names.
int CompareForReaders(std::string_view a, std::string_view b, const std::string& language = {});

// Repair replaces invalid bytes by U+FFFD; the functions below read them as that character.
bool IsValidUtf8(std::string_view text);
std::string Repair(std::string_view text);

// Removes the first character from the text and returns it. The text must not be empty.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
size_t CountCharacters(std::string_view text);
// The positions, in bytes, of the neighbouring characters; they stop at the ends of the text.
size_t CharacterBefore(std::string_view text, size_t place);
size_t CharacterAfter(std::string_view text, size_t place);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

} // namespace Engine
