#include "platform/data/crypto.hpp"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pkcs12.h>
#include <openssl/rand.h>

#include "platform/basics/errors.hpp"
#include "platform/data/base64_url.hpp"
#include "platform/data/openssl.hpp"

namespace platform {

namespace {

void Check(int result) {
    if (result == 1) return;
    char reason[256];
    ERR_error_string_n(ERR_get_error(), reason, sizeof reason);
    throw InvalidOperationError(reason);
}

unsigned char* Bytes(std::string& target) { return reinterpret_cast<unsigned char*>(target.data()); }

}  // namespace

struct Digest::Context {
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> Handle{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

Digest::Digest(DigestKind kind) : _context(std::make_unique<Context>()) {
    const EVP_MD* const algorithms[] = {EVP_md5(), EVP_sha1(), EVP_sha256()};
    Check(EVP_DigestInit_ex(_context->Handle.get(), algorithms[static_cast<std::size_t>(kind)], nullptr));
}

Digest::~Digest() = default;

void Digest::Add(std::string_view bytes) { Check(EVP_DigestUpdate(_context->Handle.get(), bytes.data(), bytes.size())); }

std::string Digest::Finish() {
    std::string digest(static_cast<std::size_t>(EVP_MD_CTX_get_size(_context->Handle.get())), '\0');
    Check(EVP_DigestFinal_ex(_context->Handle.get(), Bytes(digest), nullptr));
    return digest;
}

std::string Digest::Of(DigestKind kind, std::string_view bytes) {
    Digest digest(kind);
    digest.Add(bytes);
    return digest.Finish();
}

struct JwtEncoder::Key {
    std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>> Private;
};

JwtEncoder::JwtEncoder(std::string_view store, const std::string& password) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(store.data());
    const std::unique_ptr<PKCS12, Freed<PKCS12_free>> parsed(d2i_PKCS12(nullptr, &bytes, static_cast<long>(store.size())));
    EVP_PKEY* key = nullptr;
    X509* certificate = nullptr;
    const bool opened = parsed && PKCS12_parse(parsed.get(), password.c_str(), &key, &certificate, nullptr) == 1;
    X509_free(certificate);
    _key = std::make_shared<Key>(decltype(Key::Private)(key));
    ERR_clear_error();
    if (!opened) throw ArgumentError("The certificate store can't be read.", "store");
    if (!key || !EVP_PKEY_is_a(key, "RSA")) throw ArgumentError("The certificate store has no RSA key.", "store");
}

std::string JwtEncoder::Encode(std::string_view payload) const {
    const std::string content = ToBase64Url(R"({"alg":"RS256","typ":"JWT"})") + "." + ToBase64Url(payload);
    const std::unique_ptr<EVP_MD_CTX, Freed<EVP_MD_CTX_free>> context(EVP_MD_CTX_new());
    Check(EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, _key->Private.get()));
    const auto* bytes = reinterpret_cast<const unsigned char*>(content.data());
    std::size_t length = 0;
    Check(EVP_DigestSign(context.get(), nullptr, &length, bytes, content.size()));
    std::string signature(length, '\0');
    Check(EVP_DigestSign(context.get(), Bytes(signature), &length, bytes, content.size()));
    signature.resize(length);
    return content + "." + ToBase64Url(signature);
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Bytes(bytes), static_cast<int>(count)));
    return bytes;
}

}  // namespace platform
