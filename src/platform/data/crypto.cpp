/*
 * Wraps OpenSSL for digests, signed tokens, RSA encryption, sealed texts and random bytes.
 * Failures that a caller can cause through its input become an empty result, an ArgumentError or a
 * FormatError, while Check turns OpenSSL's other refusals into an InvalidOperationError. Check
 * reads the thread's error queue, so code that handles a failure by itself clears that queue
 * afterwards. Encrypt and Decrypt share one layout: nonce, encrypted text, tag.
 */
#include "platform/data/crypto.hpp"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/pkcs12.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>

#include "platform/basics/errors.hpp"
#include "platform/data/base64_url.hpp"
#include "platform/data/openssl.hpp"

namespace platform {

namespace {

// Takes the oldest error of the queue, so an entry left behind by an earlier call would be
// reported as the reason for this one.
void Check(int result) {
    if (result == 1) return;
    char reason[256];
    ERR_error_string_n(ERR_get_error(), reason, sizeof reason);
    throw InvalidOperationError(reason);
}

unsigned char* Bytes(std::string& target) { return reinterpret_cast<unsigned char*>(target.data()); }
const unsigned char* Bytes(std::string_view source) { return reinterpret_cast<const unsigned char*>(source.data()); }

// In bytes. The nonce's size is GCM's default in OpenSSL, which is why StartCipher never sets it.
constexpr std::size_t keySize = 32, nonceSize = 12, tagSize = 16;

using CipherContext = std::unique_ptr<EVP_CIPHER_CTX, Freed<EVP_CIPHER_CTX_free>>;
CipherContext StartCipher(std::string_view key, std::string_view nonce, bool encrypts) {
    // OpenSSL gets only a pointer and would read 32 bytes from it, whatever the text's real
    // length.
    if (key.size() != keySize) throw ArgumentError("The key must have 32 bytes.", "key");
    CipherContext context(EVP_CIPHER_CTX_new());
    Check(EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce), encrypts));
    return context;
}

}  // namespace

struct Digest::Context {
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> Handle{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

Digest::Digest(DigestKind kind) : _context(std::make_unique<Context>()) {
    // Indexed by the kind's number, so the order must be that of DigestKind.
    const EVP_MD* const algorithms[] = {EVP_md5(), EVP_sha1(), EVP_sha256()};
    Check(EVP_DigestInit_ex(_context->Handle.get(), algorithms[static_cast<std::size_t>(kind)], nullptr));
}

Digest::~Digest() = default;

void Digest::Add(std::string_view bytes) { Check(EVP_DigestUpdate(_context->Handle.get(), bytes.data(), bytes.size())); }

std::string Digest::Finish() {
    // Sized by the algorithm before OpenSSL writes into it: 16 bytes for MD5, 20 for SHA-1, 32 for
    // SHA-256.
    std::string digest(static_cast<std::size_t>(EVP_MD_CTX_get_size(_context->Handle.get())), '\0');
    Check(EVP_DigestFinal_ex(_context->Handle.get(), Bytes(digest), nullptr));
    return digest;
}

std::string Digest::Of(DigestKind kind, std::string_view bytes) {
    Digest digest(kind);
    digest.Add(bytes);
    return digest.Finish();
}

// Keeps OpenSSL's types out of the header. Copies of an encoder share one key, which is freed with
// the last of them.
struct JwtEncoder::Key {
    std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>> Private;
};

JwtEncoder::JwtEncoder(std::string_view store, const std::string& password) {
    // A pointer of its own, because d2i_PKCS12 moves it past what it has read.
    const auto* bytes = reinterpret_cast<const unsigned char*>(store.data());
    const std::unique_ptr<PKCS12, Freed<PKCS12_free>> parsed(d2i_PKCS12(nullptr, &bytes, static_cast<long>(store.size())));
    EVP_PKEY* key = nullptr;
    X509* certificate = nullptr;
    const bool opened = parsed && PKCS12_parse(parsed.get(), password.c_str(), &key, &certificate, nullptr) == 1;
    // The certificate isn't needed, but PKCS12_parse hands over its ownership. Freeing null is
    // allowed.
    X509_free(certificate);
    // The key gets its owner before the checks below, so that it is freed when they throw.
    _key = std::make_shared<Key>(decltype(Key::Private)(key));
    ERR_clear_error();
    if (!opened) throw ArgumentError("The certificate store can't be read.", "store");
    if (!key || !EVP_PKEY_is_a(key, "RSA")) throw ArgumentError("The certificate store has no RSA key.", "store");
}

std::string JwtEncoder::Encode(std::string_view payload) const {
    // The signature covers this exact text, both encoded parts and the dot between them, so it
    // must go into the token unchanged.
    const std::string content = ToBase64Url(R"({"alg":"RS256","typ":"JWT"})") + "." + ToBase64Url(payload);
    const std::unique_ptr<EVP_MD_CTX, Freed<EVP_MD_CTX_free>> context(EVP_MD_CTX_new());
    Check(EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, _key->Private.get()));
    const auto* bytes = reinterpret_cast<const unsigned char*>(content.data());
    std::size_t length = 0;
    // Without a target this call only tells the largest length a signature can have; the second
    // one signs and sets the real length.
    Check(EVP_DigestSign(context.get(), nullptr, &length, bytes, content.size()));
    std::string signature(length, '\0');
    Check(EVP_DigestSign(context.get(), Bytes(signature), &length, bytes, content.size()));
    signature.resize(length);
    return content + "." + ToBase64Url(signature);
}

std::optional<RsaPublicKey> RsaPublicKey::FromPem(std::string_view text) {
    // The BIO reads from the text without copying it, so the text must outlive it.
    const std::unique_ptr<BIO, Freed<BIO_free>> source(BIO_new_mem_buf(text.data(), static_cast<int>(text.size())));
    char* label = nullptr;
    char* header = nullptr;
    unsigned char* content = nullptr;
    long size = 0;
    const bool found = PEM_read_bio(source.get(), &label, &header, &content, &size) == 1;
    // Must be asked before the queue is cleared. It tells a text without any PEM object, which
    // gives none, from a damaged object, which ends in the FormatError below.
    const bool isMissing = !found && ERR_GET_REASON(ERR_peek_last_error()) == PEM_R_NO_START_LINE;
    const std::string_view kind = found ? label : "";
    const unsigned char* bytes = content;
    EVP_PKEY* key = nullptr;
    // The label decides the encoding: "PUBLIC KEY" names its algorithm inside, "RSA PUBLIC KEY"
    // holds the bare RSA numbers. With any other label the key stays null.
    if (kind == PEM_STRING_PUBLIC) key = d2i_PUBKEY(nullptr, &bytes, size);
    else if (kind == PEM_STRING_RSA_PUBLIC) key = d2i_PublicKey(EVP_PKEY_RSA, nullptr, &bytes, size);
    // The kind is a view of this label and must not be used from here on.
    OPENSSL_free(label);
    OPENSSL_free(header);
    OPENSSL_free(content);
    ERR_clear_error();
    if (isMissing) return std::nullopt;
    RsaPublicKey made;
    // Owned before the check, so a key of another algorithm is freed when that throws. The deleter
    // is given because a pointer to void can't know how to free it.
    made._key = {key, [](EVP_PKEY* old) { EVP_PKEY_free(old); }};
    if (!key || !EVP_PKEY_is_a(key, "RSA")) throw FormatError("The PEM object is no public RSA key.");
    return made;
}

std::string RsaPublicKey::Encrypt(std::string_view text) const {
    auto* const key = static_cast<EVP_PKEY*>(_key.get());
    std::string encrypted(static_cast<std::size_t>(EVP_PKEY_get_size(key)), '\0');
    // The padding takes at least 11 bytes of the block: a key of 2048 bits has blocks of 256 bytes
    // and takes up to 245 bytes of text.
    if (text.size() + RSA_PKCS1_PADDING_SIZE > encrypted.size()) throw ArgumentError("The text is too long for the key.", "text");
    const std::unique_ptr<EVP_PKEY_CTX, Freed<EVP_PKEY_CTX_free>> context(EVP_PKEY_CTX_new(key, nullptr));
    Check(EVP_PKEY_encrypt_init(context.get()));
    // The padding can be set only after the context has been initialised for encryption.
    Check(EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING));
    std::size_t size = encrypted.size();
    Check(EVP_PKEY_encrypt(context.get(), Bytes(encrypted), &size, Bytes(text), text.size()));
    encrypted.resize(size);
    return encrypted;
}

// The nonce, the encrypted text and the tag that seals both.
std::string Encrypt(std::string_view key, std::string_view text) {
    // A fresh nonce for each text: using one twice with the same key would break GCM's secrecy and
    // its seal.
    std::string sealed = RandomBytes(nonceSize);
    const CipherContext context = StartCipher(key, sealed, true);
    // Grows only after StartCipher has handed the nonce to OpenSSL, as growing may move the bytes.
    // A text of 5 bytes gives 33: nonce at 0, text at 12, tag at 17.
    sealed.resize(nonceSize + text.size() + tagSize);
    int size = 0;
    Check(EVP_EncryptUpdate(context.get(), Bytes(sealed) + nonceSize, &size, Bytes(text), static_cast<int>(text.size())));
    unsigned char* const tag = Bytes(sealed) + nonceSize + text.size();
    // GCM has no bytes left to write here, but the tag exists only after this call.
    Check(EVP_EncryptFinal_ex(context.get(), tag, &size));
    Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_GET_TAG, tagSize, tag));
    return sealed;
}

std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed) {
    // An empty text seals to exactly these 28 bytes. Anything shorter gives none before the key's
    // length is looked at.
    if (sealed.size() < nonceSize + tagSize) return std::nullopt;
    const CipherContext context = StartCipher(key, sealed.substr(0, nonceSize), false);
    // A copy, because the call that sets the tag wants a pointer it could write to.
    std::string tag(sealed.substr(sealed.size() - tagSize));
    sealed = sealed.substr(nonceSize, sealed.size() - nonceSize - tagSize);
    std::string text(sealed.size(), '\0');
    int size = 0;
    Check(EVP_DecryptUpdate(context.get(), Bytes(text), &size, Bytes(sealed), static_cast<int>(sealed.size())));
    Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_SET_TAG, tagSize, tag.data()));
    // The comparison of the tags happens here, so the text decrypted above must not leave the
    // function unless this succeeds.
    const bool isGenuine = EVP_DecryptFinal_ex(context.get(), Bytes(text) + text.size(), &size) == 1;
    // A wrong tag is an ordinary answer and must not show up as the reason for a later failure.
    ERR_clear_error();
    return isGenuine ? std::optional(std::move(text)) : std::nullopt;
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Bytes(bytes), static_cast<int>(count)));
    return bytes;
}

}  // namespace platform
