/*
 * Picks title and price in the player's language, or in English without one, and asks on the sheet
 * for agreement.
 */
#include "standin/Offer.h"

#include "runtime/core/Text.h"

void Offer::askToPay(const Value& product, const CallbackWith<bool>& then) {
    const auto read = [&](const char* field) {
        const auto& texts = product[field];
        return texts.isText() ? texts.toText() : texts[SystemSheet::language()].toText(texts["en"].toText());
    };
    SystemSheet::open("pay", Text::join(read("title"), ", ", read("price")), then);
}
