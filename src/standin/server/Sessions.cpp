/*
 * Ties calls to accounts by a random cookie. open() makes the cookie, stores its digest with the
 * account and returns the cookie itself; caller() takes the digest of what a request brings, looks
 * it up, and then compares the owner with the access token if there is one.
 */
#include "standin/server/Sessions.h"

#include <sodium.h>

#include <array>

#include "runtime/core/Text.h"
#include "standin/server/ServiceCall.h"

namespace {

// The digest is taken over this name too, so another name would make every stored session unknown.
constexpr std::string_view COOKIE = "session=";
constexpr int MOST_SESSIONS = 20;  // of one account: each start of the game opens one

using Secret = std::array<unsigned char, 16>;

std::string hexOf(const Secret& secret) {
    // Two digits for each of the 16 bytes, and the closing zero: 33.
    char text[2 * sizeof secret + 1];
    return sodium_bin2hex(text, sizeof text, secret.data(), secret.size());
}

std::string digestOf(std::string_view cookie) {
    Secret digest;
    crypto_generichash(digest.data(), digest.size(), reinterpret_cast<const unsigned char*>(cookie.data()), cookie.size(), nullptr, 0);
    return hexOf(digest);
}

std::optional<Account> ownerOf(ServerState& server, std::string_view cookies) {
    for (const auto& cookie : Text::split(cookies, "; ")) {
        // Other cookies may stand in the same header, and a session that isn't known doesn't end
        // the search.
        if (!cookie.starts_with(COOKIE)) continue;
        const auto session = server.first("SELECT account FROM sessions WHERE digest = :digest", {{":digest", digestOf(cookie)}});
        if (!session.isNull()) return Account(server, session["account"].toText());
    }
    return {};
}

}

std::string Sessions::open(ServerState& server, const Account& account) {
    // Has to come before the random bytes. It gives 1 when it has been done already, so only a
    // negative result is a failure.
    if (sodium_init() < 0) throw std::runtime_error("no random numbers");
    Secret secret;
    randombytes_buf(secret.data(), secret.size());
    const auto cookie = Text::join(COOKIE, hexOf(secret));
    server.run("INSERT INTO sessions VALUES (:digest, :account)", {{":digest", digestOf(cookie)}, {":account", account.socialId}});
    // Skips the account's 20 newest rows and deletes the rest; in SQLite a LIMIT of -1 is none.
    // The 21st session thus ends the first.
    server.run(
        "DELETE FROM sessions WHERE rowid IN (SELECT rowid FROM sessions WHERE account = :account ORDER BY rowid DESC LIMIT -1 OFFSET "
        ":most)",
        {{":account", account.socialId}, {":most", MOST_SESSIONS}});
    return cookie;
}

std::optional<Account> Sessions::caller(ServerState& server, std::string_view cookies, const Value& parameters) {
    const auto owner = ownerOf(server, cookies);
    const auto token = parameters["access_token"].toText(parameters["data"]["access_token"].toText("null"));
    if (token == "null") return owner;  // so a missing token reads in an address

    const auto person = Person::ofToken(token);
    // A token opens no account: its person must have one already.
    const auto account = person ? server.findAccount(person->id()) : std::nullopt;
    if (!account) throw Refusal("unknown token", Refusal::NOT_SIGNED_IN);
    if (owner && owner->socialId != account->socialId) throw Refusal("another player is signed in", Refusal::NOT_SIGNED_IN);
    return account;
}
