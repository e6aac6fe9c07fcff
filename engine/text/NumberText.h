// Converts numbers to text and back, in the same form for every locale.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace Engine::NumberText {

// A value to be inserted into a text: a number, a boolean, or another text (which isn't copied).
class Value {
public:
    template <std::integral T>
        requires(!std::same_as<T, char>)
    Value(T number) {
        if constexpr (std::same_as<T, bool>) {
            *this = Value(number ? "True" : "False");
        } else {
            kind_ = Kind::Integer;
            negative_ = number < 0;
            bits_ = static_cast<uint64_t>(number);
            bytes_ = sizeof(T);
        }
    }
    Value(float number) : kind_(Kind::Float), real_(number) {}
    Value(double number) : kind_(Kind::Double), real_(number) {}
    Value(std::string_view text) : text_(text) {}
    Value(const std::string& text) : text_(text) {}
    Value(const char* text) : text_(text) {}

private:
    friend std::string ToText(const Value& value, std::string_view format);

    enum class Kind : uint8_t { Text, Integer, Float, Double };
    Kind kind_ = Kind::Text;
    bool negative_ = false;
    uint8_t bytes_ = 0;
    uint64_t bits_ = 0;
    double real_ = 0;
    std::string_view text_;
};

// Without a format: whole numbers in full, a float with up to 7 significant digits, a double with up to 15 (`0.0001`,
// `1E-05`, `1.677722E+07`). Formats: "D3" at least so many digits, "F2" exactly so many decimals, "X2" or "x2"
// hexadecimal, or a pattern such as "##,##", "000000" or "0.##". Halves are rounded away from zero. Throws FormatError
// if the format doesn't suit the number.
std::string ToText(const Value& value, std::string_view format = {});

// Replaces "{0}", "{1:F2}" and so on by the values; "{{" and "}}" give braces. A placeholder that can't be filled is
// logged and stays in the text, since such texts come from translators and designers.
std::string FormatValues(std::string_view format, std::initializer_list<Value> values);
template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
    return FormatValues(format, {Value(args)...});
}

// Works for whole numbers of every size, float, double and bool. Spaces around the number and a sign are allowed. A
// float or double may also have an exponent and "," between its digits, a bool any letter case.
template <class T>
std::optional<T> TryParse(std::string_view text);
// Throws FormatError, or OverflowError if the number is too large for the type.
template <class T>
T Parse(std::string_view text);

} // namespace Engine::NumberText
