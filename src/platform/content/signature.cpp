/*
 * Splits signed bytes into the content and the 64-byte Ed25519 signature at their end, and hands
 * the content out once OpenSSL has confirmed the signature with the key built into the client.
 */
#include "platform/content/signature.hpp"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <memory>

#include "module_key.hpp"
#include "platform/data/openssl.hpp"

namespace platform {

namespace {

EVP_PKEY* VerificationKey() {
    // Parsed from PEM on the first call and kept for the life of the program; callers borrow the
    // pointer and must not free it.
    static const std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>> key = [] {
        const std::unique_ptr<BIO, Freed<BIO_free>> text(BIO_new_mem_buf(moduleKey.data(), static_cast<int>(moduleKey.size())));
        return decltype(key)(PEM_read_bio_PUBKEY(text.get(), nullptr, nullptr, nullptr));
    }();
    return key.get();
}

}  // namespace

std::optional<std::string_view> VerifiedContent(std::string_view signedBytes) {
    constexpr std::size_t signatureSize = 64;
    if (signedBytes.size() < signatureSize) return std::nullopt;
    // With 69 bytes the content is the first 5. The view points into signedBytes, so it lives only
    // as long as they do.
    const std::string_view content = signedBytes.substr(0, signedBytes.size() - signatureSize);
    const auto* const bytes = reinterpret_cast<const unsigned char*>(signedBytes.data());
    const std::unique_ptr<EVP_MD_CTX, Freed<EVP_MD_CTX_free>> context(EVP_MD_CTX_new());
    // Ed25519 does its own hashing, so no digest is named, and it takes the whole content in one
    // call instead of in pieces.
    const bool isRight = EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, VerificationKey()) == 1 &&
                         EVP_DigestVerify(context.get(), bytes + content.size(), signatureSize, bytes, content.size()) == 1;
    return isRight ? std::optional(content) : std::nullopt;
}

}  // namespace platform
