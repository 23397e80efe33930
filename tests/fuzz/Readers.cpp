#include <cstdlib>

#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"

// Whatever bytes come from outside, the readers refuse them with an error or give a value that can be written and read again.
// `tests/fuzz/run` looks for bytes that break this.

namespace {

void demand(bool holds) {
    if (!holds) std::abort();
}

template <class Work>
bool isAccepted(const Work& work) {
    try {
        work();
        return true;
    } catch (const std::runtime_error&) {
        return false;
    }
}

void readJson(std::string_view text) {
    Value strict, lenient;
    const bool isStrict = isAccepted([&] { strict = Json::read(text); });
    if (!isAccepted([&] { lenient = Json::read(text, Json::Strictness::lenient); })) return demand(!isStrict);
    demand(!isStrict || strict == lenient);
    demand(Json::read(Json::write(lenient)) == lenient);
}

void readAmf(const Value& value) {
    Value::Bytes written;
    if (!isAccepted([&] { written = Amf::write(value); })) return;  // what is too repetitive in its shortest form
    demand(Amf::write(Amf::read(written)) == written);
}

}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const Value::Bytes bytes(data, data + size);
    readJson({reinterpret_cast<const char*>(data), size});
    isAccepted([&] { readAmf(Amf::read(bytes)); });
    isAccepted([&] {
        for (const auto& message : Amf::readPacket(bytes)) readAmf(message.body);
    });
    return 0;
}
