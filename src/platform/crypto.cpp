/*
 * Computes digests and draws random bytes with OpenSSL, turning failed calls into an
 * InvalidOperationError. A Digest is set up by its constructor, fed through Add and ended by
 * Finish; Of does all three for bytes already at hand. RandomBytes keeps no state of its own.
 */
#include "platform/crypto.hpp"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "platform/errors.hpp"

namespace platform {

namespace {

// The reason comes from the oldest entry of the thread's OpenSSL error queue, which this also
// removes.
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
    // The kind's number is the index, so this list must stay in the order of the enumerators.
    const EVP_MD* const algorithms[] = {EVP_md5(), EVP_sha1(), EVP_sha256()};
    Check(EVP_DigestInit_ex(_context->Handle.get(), algorithms[static_cast<std::size_t>(kind)], nullptr));
}

Digest::~Digest() = default;

void Digest::Add(std::string_view bytes) { Check(EVP_DigestUpdate(_context->Handle.get(), bytes.data(), bytes.size())); }

std::string Digest::Finish() {
    // The text gets its full size first, because OpenSSL writes straight into it: 32 bytes for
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

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Bytes(bytes), static_cast<int>(count)));
    return bytes;
}

}  // namespace platform
