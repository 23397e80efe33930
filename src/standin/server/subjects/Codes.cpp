// Codes that give a prize: once to an account, and once to a device. The game credits the prize itself.
#include "runtime/core/Text.h"
#include "standin/server/Subject.h"

namespace {

// They go out in place of a prize's type, with an amount of 0, so a prize of type 9 or 10 couldn't
// be told from them.
constexpr int EXPIRED = 9, ALREADY_CLAIMED = 10;
constexpr size_t LONGEST_DEVICE_ID = 100;

Value reward(int type, int amount) {
    return Value::Object{{"reward", Value::Object{{"type", std::to_string(type)}, {"amount", std::to_string(amount)}}}};
}

// False when they have had it.
bool claim(ServiceCall& call, const std::string& code, const std::string& claimant) {
    // A row that is already there is ignored and returns nothing, so the test and the claim are
    // one step.
    return !call.server
                .first("INSERT OR IGNORE INTO redeemed VALUES (:code, :claimant) RETURNING code",
                       {{":code", code}, {":claimant", claimant}})
                .isNull();
}

Value redeem(ServiceCall& call) {
    const auto code = call.parameters["code"].toText();
    const auto& prize = call.server.content["codes"][code];
    if (prize.isNull()) throw Refusal("no such code", Refusal::NOT_FOUND);
    // Comes before any claim, so an expired code uses nothing up.
    if (prize["expired"].toBool()) return reward(EXPIRED, 0);

    const auto device = call.parameters["device_id"].toText().substr(0, LONGEST_DEVICE_ID);
    bool isFirst = !call.caller || claim(call, code, call.caller->id());
    // The claim stands left of the && so that it is made even if the account has had the code; the
    // device is then marked too. A guest has only this claim.
    if (!call.caller || !device.empty()) isFirst = claim(call, code, Text::join("device ", device)) && isFirst;
    return isFirst ? reward(prize["type"].toInt(), prize["amount"].toInt()) : reward(ALREADY_CLAIMED, 0);
}

const Subject codes({
    .tables = {"CREATE TABLE IF NOT EXISTS redeemed (code TEXT, claimant TEXT, PRIMARY KEY (code, claimant))"},
    .services = {{"mobile/redeem_code", redeem}},
});

}
