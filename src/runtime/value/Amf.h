#pragma once
#include "runtime/value/Value.h"

// The binary form of the game's remoting calls and of the player's store. Reader and writer stop at 120 levels, refuse what contains
// itself, and never take more memory than the number of bytes justifies. Whatever is written can be read.
namespace Amf {

struct Message {
    std::string target;    // the service, or "/1/onResult" in a reply
    std::string response;  // where the answer goes, "/1"
    Value body;            // a request has the list of its arguments, a reply its result
};

// One value, version 3. Lists and objects that are shared stay shared. Whole numbers of more than 53 bits become texts, so that no id
// changes; members without a name are left out.
Value::Bytes write(const Value& value);
Value read(const Value::Bytes& bytes);  // throws std::runtime_error

// Version 3 values in a version 0 envelope; replies may also hold version 0 values.
Value::Bytes writePacket(const Message& message);
std::vector<Message> readPacket(const Value::Bytes& bytes);  // throws std::runtime_error

}
