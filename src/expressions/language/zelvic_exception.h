#pragma once

#include <exception>
#include <stdexcept>
#include <string>

// The one error that leaves an Expression: its message says what went wrong in compiling or evaluating. The
// error behind it is kept; the types below are among them.
class ZelvicException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
    // Wraps the error that is being handled.
    explicit ZelvicException(const std::exception& inner)
        : std::runtime_error(inner.what()), _inner(std::current_exception()) {}

    const std::exception_ptr& inner() const { return _inner; }

private:
    std::exception_ptr _inner;
};

class FunctionNameAlreadyRegisteredException : public std::runtime_error {
public:
    explicit FunctionNameAlreadyRegisteredException(const std::string& name)
        : std::runtime_error("A function has already been registered '" + name + "'"), _name(name) {}

    const std::string& Name() const { return _name; }

private:
    std::string _name;
};

// An operator or a pair of parentheses has nothing to work on.
class MissingParticipantException : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class MissingTokenException : public std::runtime_error {
public:
    MissingTokenException(const std::string& message, char token)
        : std::runtime_error(message), _token(token) {}
    explicit MissingTokenException(char token)
        : MissingTokenException(std::string("Missing closing token '") + token + "'", token) {}

    char MissingToken() const { return _token; }

private:
    char _token;
};

class ParameterCountMismatchException : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class UnrecognisedTokenException : public std::runtime_error {
public:
    explicit UnrecognisedTokenException(const std::string& token)
        : std::runtime_error("Unrecognised token '" + token + "'"), _token(token) {}

    const std::string& Token() const { return _token; }

private:
    std::string _token;
};
