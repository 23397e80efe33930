/*
 * Encrypts texts with one key and turns them into base64 for saving. seal() and open() both get
 * the key from savedKey(); only seal() makes a new one when there is none. A key that the disk
 * refuses stays in unsavedKey and is used from there until saveKey() succeeds. What was sealed
 * with it can't be opened after a restart unless that has happened.
 */
#include "runtime/storage/Secrets.h"

#include <sodium.h>

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"

namespace {

constexpr size_t HEAD = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
constexpr int BASE64 = sodium_base64_VARIANT_ORIGINAL;

const uint8_t* bytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
uint8_t* bytesOf(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

std::filesystem::path keyFile() { return Files::storage / "secrets.key"; }

std::optional<std::string> unsavedKey;  // that the disk has refused so far

std::optional<std::string> savedKey() {
    if (unsavedKey) return unsavedKey;
    auto key = Files::read(keyFile());
    // A file of another length counts as no key, so the next seal() makes a new one in its place.
    return key && key->size() == crypto_secretbox_KEYBYTES ? key : std::nullopt;
}

std::string newKey() {
    std::string key(crypto_secretbox_KEYBYTES, 0);
    randombytes_buf(key.data(), key.size());
    unsavedKey = key;
    if (!Secrets::saveKey()) trace("[SECRETS] the key could not be saved yet");
    return key;
}

}

bool Secrets::saveKey() {
    if (unsavedKey && Files::write(keyFile(), *unsavedKey)) unsavedKey.reset();
    return !unsavedKey;
}

std::string Secrets::seal(std::string_view secret) {
    if (sodium_init() < 0) throw std::runtime_error("[SECRETS] no source of random numbers");
    const auto saved = savedKey();
    const auto key = saved ? *saved : newKey();
    // The box is 24 bytes of nonce, 16 of authentication tag, then the encrypted secret: 10 bytes
    // make 50, or 68 characters of base64.
    std::string box(HEAD + secret.size(), 0);
    auto* const nonce = bytesOf(box);
    // A nonce must not serve twice under one key, so each call draws its own, and equal secrets
    // give different texts.
    randombytes_buf(nonce, crypto_secretbox_NONCEBYTES);
    crypto_secretbox_easy(nonce + crypto_secretbox_NONCEBYTES, bytesOf(secret), secret.size(), nonce, bytesOf(key));

    std::string text(sodium_base64_ENCODED_LEN(box.size(), BASE64), 0);
    sodium_bin2base64(text.data(), text.size(), bytesOf(box), box.size(), BASE64);
    text.pop_back();  // the zero at its end
    return text;
}

std::string Secrets::makeId() {
    if (sodium_init() < 0) throw std::runtime_error("[SECRETS] no source of random numbers");
    uint8_t bytes[16];
    randombytes_buf(bytes, sizeof bytes);
    char digits[2 * sizeof bytes + 1];
    return sodium_bin2hex(digits, sizeof digits, bytes, sizeof bytes);
}

std::optional<std::string> Secrets::open(std::string_view sealed) {
    const auto key = savedKey();
    std::string box(sealed.size(), 0);
    size_t size = 0;
    if (!key || sodium_base642bin(bytesOf(box), box.size(), sealed.data(), sealed.size(), nullptr, &size, nullptr, BASE64) != 0 ||
        size < HEAD)
        return {};
    const auto* const nonce = bytesOf(box);
    // `size` is unsigned: without the check against HEAD, the difference could wrap to a huge
    // number.
    std::string secret(size - HEAD, 0);
    const bool opened = crypto_secretbox_open_easy(bytesOf(secret), nonce + crypto_secretbox_NONCEBYTES, size - crypto_secretbox_NONCEBYTES,
                                                   nonce, bytesOf(*key)) == 0;
    return opened ? std::optional(secret) : std::nullopt;
}
