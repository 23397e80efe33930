#include "standin/BillingStandIn.h"

#include <algorithm>

#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "standin/SystemSheet.h"

namespace {

std::filesystem::path file() { return Files::storage / "purchases.json"; }

Value::List owned() {
    try {
        return Json::read(Files::read(file()).value_or("[]")).list();
    } catch (const Json::ReadError&) {
        Files::setAside(file());
        return {};
    }
}

void answer(const OnServiceAnswer& then, ServiceAnswer answer) {
    Steps::answer([=] { then(answer); });
}

// The store and the phone agree: what could not be written down was not bought, or not used.
void save(const Value::List& purchases, const OnServiceAnswer& then, const Value& data) {
    if (Files::write(file(), Json::write(purchases))) return answer(then, {ServiceAnswer::done, data});
    answer(then, {ServiceAnswer::failed, {}, "no room on this device"});
}

auto find(Value::List& purchases, const std::string& product) {
    return std::find_if(purchases.begin(), purchases.end(), [&](auto& purchase) { return purchase["itemId"] == Value(product); });
}

}

void BillingStandIn::start(const std::string& publicKey, const OnServiceAnswer& then) {
    running = !publicKey.empty();
    answer(then, running ? ServiceAnswer() : ServiceAnswer{ServiceAnswer::failed, {}, "no public key"});
}

void BillingStandIn::loadInventory(const OnServiceAnswer& then) { answer(then, {ServiceAnswer::done, owned()}); }

void BillingStandIn::purchase(const std::string& product, const OnServiceAnswer& then) {
    const auto onClosed = [=, this](bool isAgreed) { isAgreed ? pay(product, then) : then({ServiceAnswer::cancelled}); };
    SystemSheet::open("pay", product, {this, onClosed});
}

void BillingStandIn::pay(const std::string& product, const OnServiceAnswer& then) {
    auto purchases = owned();
    if (find(purchases, product) != purchases.end()) return answer(then, {ServiceAnswer::failed, {}, "already owned"});
    const auto order = Text::join(product, "-", int64_t(Steps::date().milliseconds));
    purchases.push_back(Value::Object{{"itemId", product},
                                      {"purchaseToken", order},
                                      {"jsonData", Json::write(Value::Object{{"orderId", order}, {"productId", product}})},
                                      {"signature", "stand-in"}});
    save(purchases, then, purchases.back());
}

void BillingStandIn::consume(const std::string& product, const OnServiceAnswer& then) {
    auto purchases = owned();
    const auto found = find(purchases, product);
    if (found == purchases.end()) return answer(then, {ServiceAnswer::failed, {}, "not owned"});
    purchases.erase(found);
    save(purchases, then, product);
}
