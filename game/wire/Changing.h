// A field that travels only when it was set.
#pragma once

namespace ServerEncoding {

template <class T>
class Changing {
public:
    bool isChanged = false; // raised by each setting, also to the same value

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
