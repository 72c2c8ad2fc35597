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
        : std::runtime_error(inner.what()), inner_(std::current_exception()) {}

    const std::exception_ptr& inner() const { return inner_; }

private:
    std::exception_ptr inner_;
};

class FunctionNameAlreadyRegisteredException : public std::runtime_error {
public:
    explicit FunctionNameAlreadyRegisteredException(const std::string& name)
        : std::runtime_error("A function has already been registered '" + name + "'"), name_(name) {}

    const std::string& Name() const { return name_; }

private:
    std::string name_;
};

// An operator or a pair of parentheses has nothing to work on.
class MissingParticipantException : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class MissingTokenException : public std::runtime_error {
public:
    MissingTokenException(const std::string& message, char token)
        : std::runtime_error(message), token_(token) {}
    explicit MissingTokenException(char token)
        : MissingTokenException(std::string("Missing closing token '") + token + "'", token) {}

    char MissingToken() const { return token_; }

private:
    char token_;
};

class ParameterCountMismatchException : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class UnrecognisedTokenException : public std::runtime_error {
public:
    explicit UnrecognisedTokenException(const std::string& token)
        : std::runtime_error("Unrecognised token '" + token + "'"), token_(token) {}

    const std::string& Token() const { return token_; }

private:
    std::string token_;
};
