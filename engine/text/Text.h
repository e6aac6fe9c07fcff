// What is done with texts everywhere. All texts are UTF-8.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

bool HasLetterOrDigit(std::string_view text); // of any script
std::string_view Trim(std::string_view text); // white space of every script, at both ends
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::vector<std::string> SplitNonEmpty(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view with);

// Digits of every script as 0 to 9: who types a number uses those on his keyboard.
char32_t WithLatinDigits(char32_t character);
std::string WithLatinDigits(std::string_view text);

std::string ToLower(std::string_view text);                     // in every script, by no country's own rules
bool EqualIgnoringCase(std::string_view a, std::string_view b); // for names in code: only A to Z count as letters
// Below, above or 0: the order in which readers of a language ("fa") expect names.
int CompareForReaders(std::string_view a, std::string_view b, const std::string& language = {});

// What is broken in a text from outside reads as U+FFFD, here and below.
bool IsValidUtf8(std::string_view text);
std::string Repair(std::string_view text);

// The first character, which is taken off the text. The text must not be empty.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
size_t CountCharacters(std::string_view text);
// From one place between characters to the next, in bytes; they stop at the ends.
size_t CharacterBefore(std::string_view text, size_t place);
size_t CharacterAfter(std::string_view text, size_t place);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

} // namespace Engine
