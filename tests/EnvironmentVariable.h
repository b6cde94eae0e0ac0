#pragma once
#include <cstdlib>
#include <optional>
#include <string>

// Has another value for as long as this lives, and then that of the machine again: later tests are still to see it.
class EnvironmentVariable {
public:
    EnvironmentVariable(const char* name, const char* value) : name(name) {
        if (const char* const usual = std::getenv(name)) before = usual;
        setenv(name, value, 1);
    }
    EnvironmentVariable(const EnvironmentVariable&) = delete;
    ~EnvironmentVariable() { before ? setenv(name, before->c_str(), 1) : unsetenv(name); }

private:
    const char* const name;
    std::optional<std::string> before;
};
