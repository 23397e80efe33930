#pragma once
#include <stdexcept>
#include <string>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// Why a call of the server came to nothing.
class RequestError : public std::exception {
public:
    RequestError(std::string message, std::string url, std::string path, Value parameters);

    std::string message, url;
    std::string path;      // the service
    Value parameters;      // as they were sent
    bool isFault = false;  // the server was there, and failed on this very call

    // All of it in one line, but for tokens.
    const char* what() const noexcept override { return text.c_str(); }

private:
    std::string text;
};

// The server says that it has failed on a call.
struct ServiceFault : std::runtime_error {
    using std::runtime_error::runtime_error;
};

using OnReply = CallbackWith<const Value&>;
using OnError = CallbackWith<const RequestError&>;
