#pragma once
#include "runtime/value/Value.h"

// The binary form of the game's remoting calls. Both readers stop at 100 levels, and lengths that the bytes can't hold are refused
// before anything is allocated.
namespace Amf {

struct Message {
    std::string target;    // the service, or "/1/onResult" in a reply
    std::string response;  // where the answer goes, "/1"
    Value body;
};

Value::Bytes write(const Value& value);            // one value, version 3
Value read(const Value::Bytes& bytes);             // throws std::runtime_error
Value::Bytes writePacket(const Message& message);  // a whole request: version 3 values in a version 0 envelope
std::vector<Message> readPacket(const Value::Bytes& bytes);

}
