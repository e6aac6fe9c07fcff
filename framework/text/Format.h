// Numbers, times, prices and coloured texts as screens show them, in the selected language: Persian has its own digits
// and words, all others share one plain form, with the units of time as the game's texts have them.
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
std::string Convert(float value, std::string_view format = {}); // formats as NumberText knows them
std::string Convert(std::string_view text);                     // a text in reading order, made ready for display

// "+5", "-5", "0".
std::string ConvertSigned(int32_t value);
std::string ConvertSigned(float value, std::string_view format = {});

// Of a number of seconds; larger units than those named are left out.
std::string TimeUnderHour(double duration); // 02:05
std::string Time(double duration);          // 01:02:05
std::string TimeFull(float duration);       // 01:02:05:500, with milliseconds
// The largest unit, and at most one below it: "1d, 4h".
std::string TimeShort(Engine::TimeSpan span);
// In one unit: "20s", "5m", "2h".
std::string TimeSeconds(int32_t seconds);
std::string TimeMinutes(int32_t minutes);
std::string TimeHours(int32_t hours);

std::string ConvertPrice(int64_t value); // 25,000, in every language
std::string ConvertMoney(int32_t value); // 25,000 Toman
std::string GetExtra(int32_t extra);     // +5
std::string GetOff(int32_t off);         // 20% off

// With the tags that labels understand; the colour as "FF8000", with or without "#".
std::string FormatColored(std::string_view text, std::string_view colorHex);
std::string FormatColored(std::string_view text, const Engine::Color& color);

} // namespace Olvex::Framework::Format
