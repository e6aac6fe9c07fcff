// The system's exceptions. A failure that is expected is returned as a result, not thrown.
#pragma once

#include <stdexcept>
#include <string>

namespace Engine {

class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class ArgumentError : public Error {
public:
    using Error::Error;
};

class MissingArgument : public ArgumentError {
public:
    using ArgumentError::ArgumentError;
};

class OutOfRange : public ArgumentError {
public:
    using ArgumentError::ArgumentError;
};

class InvalidOperation : public Error {
public:
    using Error::Error;
};

class InvalidCast : public Error {
public:
    using Error::Error;
};

class FormatError : public Error {
public:
    using Error::Error;
};

class OverflowError : public Error {
public:
    using Error::Error;
};

class IndexError : public Error {
public:
    using Error::Error;
};

class MissingComponent : public Error {
public:
    using Error::Error;
};

class NotImplemented : public Error {
public:
    using Error::Error;
};

class InputOutputError : public Error {
public:
    using Error::Error;
};

class FileNotFound : public InputOutputError {
public:
    using InputOutputError::InputOutputError;
};

class EndOfStream : public InputOutputError {
public:
    using InputOutputError::InputOutputError;
};

// Thrown when a Ref is used that holds nothing, or whose target is gone.
class NullReference : public Error {
public:
    NullReference() : Error("null reference") {}
    using Error::Error;
};

// A text that can't be read, with the position where reading stopped (line and column from 1).
class ParseError : public Error {
public:
    ParseError(const std::string& message, int line, int column)
        : Error(message + " (line " + std::to_string(line) + ", column " + std::to_string(column) + ")"),
          line(line),
          column(column) {}

    int line;
    int column;
};

} // namespace Engine
