#pragma once
#include "runtime/value/Value.h"

// What went wrong with a basic request; `content` is the reply as it came.
struct RequestErrorData {
    std::string message, url, content;
};

// Hears of basic requests: of replies, and of those that the server marks as errors.
class IRequestDataReceiver : public Owner {
public:
    // Either a reply or an error.
    virtual void receiveReturn(const std::string& service, const Value& reply, const RequestErrorData* error) = 0;
    virtual void receivePondwickEngineError(const std::string& service, const Value& reply, const RequestErrorData* error) = 0;
};
