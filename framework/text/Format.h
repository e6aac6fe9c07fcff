// Formats numbers, times, prices and coloured texts in the selected language. Persian has its own digits and words. All
// other languages share one format, with the units of time from the game's texts.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {
struct Color;
class TimeSpan;
} // namespace Engine

namespace Olvex::Framework::Format {

std::string Convert(int32_t value);
std::string Convert(uint32_t value);
std::string Convert(int64_t value);
std::string Convert(float value, std::string_view format = {}); // for `format` see NumberText
std::string Convert(std::string_view text);                     // prepares a text for display, such as Persian letters
// Breaks the lines of a sentence in a language that is read from right to left. In others the label does.
std::string WordWrap(std::string_view text, int maxCharPerLine);

// With a sign: "+5", "-5", "0".
std::string ConvertSigned(int32_t value);
std::string ConvertSigned(float value, std::string_view format = {});

// From a number of seconds. Units above the largest shown one are dropped.
std::string TimeUnderHour(double duration); // 02:05
std::string Time(double duration);          // 01:02:05
std::string TimeFull(float duration);       // 01:02:05:500, with milliseconds
// The largest unit and, if it isn't 0, the next one: "1d, 4h".
std::string TimeShort(Engine::TimeSpan span);
// In a single unit: "20s", "5m", "2h".
std::string TimeSeconds(int32_t seconds);
std::string TimeMinutes(int32_t minutes);
std::string TimeHours(int32_t hours);

std::string ConvertPrice(int64_t value); // 25,000; the same in all languages
std::string ConvertMoney(int32_t value); // 25,000 Toman
std::string GetExtra(int32_t extra);     // +5
std::string GetOff(int32_t off);         // 20% off

// Adds the colour tags that labels understand. The colour is like "FF8000" or "#FF8000".
std::string FormatColored(std::string_view text, std::string_view colorHex);
std::string FormatColored(std::string_view text, const Engine::Color& color);

} // namespace Olvex::Framework::Format
