#pragma once
#include <exception>
#include <string>

#include "runtime/core/Owner.h"

// Tells the makers of errors that nobody caught: a line in the log, and a report to Rollbar when the settings have its token.
class ErrorController : public Owner {
public:
    static ErrorController& getInstance();

    // In "development" nothing is reported, and errors end the game.
    void init(const std::string& environment);

    [[noreturn]] void forceError();  // to see whether reports arrive
    void report(const std::exception& error);

private:
    std::string environment;
    int reports = 0;
};
