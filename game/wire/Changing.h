// A field that is sent only if it was set.
#pragma once

namespace ServerEncoding {

template <class T>
class Changing {
public:
    bool isChanged = false; // true after each assignment, even of the same value

    const T& value() const { return value_; }
    operator const T&() const { return value_; }
    Changing& operator=(const T& value) {
        value_ = value;
        isChanged = true;
        return *this;
    }

private:
    T value_{};
};

} // namespace ServerEncoding
