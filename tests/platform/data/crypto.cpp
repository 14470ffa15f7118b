/*
 * Checks digests, signed tokens, RSA encryption, sealing with a shared key and random bytes. The
 * helpers IsSigned and Decrypted do the opposite step directly with OpenSSL, so that the
 * platform's signing and encrypting are not merely compared with themselves. Keys and stores come
 * from a test Certificate.
 */
#include "platform/data/crypto.hpp"

#include <gmock/gmock.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

#include <algorithm>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "support/bytes.hpp"
#include "support/certificate.hpp"

using platform::Digest;
using platform::DigestKind;

TEST(Digest, TakesItsInputInPieces) {
    Digest digest(DigestKind::Sha1);
    digest.Add("a");
    digest.Add("");
    digest.Add("bc");
    EXPECT_EQ(digest.Finish(), Bytes("A9993E36 4706816A BA3E2571 7850C26C 9CD0D89D"));
    EXPECT_EQ(Digest::Of(DigestKind::Md5, ""), Bytes("D41D8CD9 8F00B204 E9800998 ECF8427E"));
}

// The signature arrives in the URL form of Base64, so its two special characters are mapped back
// and the padding restored before decoding.
bool IsSigned(std::string_view content, std::string signature, const std::string& publicKey) {
    std::ranges::replace(signature, '-', '+');
    std::ranges::replace(signature, '_', '/');
    // A length of 342 leaves 2 over and gets two signs. The outer remainder keeps a length that is
    // already a multiple of four from getting four.
    signature.append((4 - signature.size() % 4) % 4, '=');
    const std::string bytes = platform::FromBase64(signature).value();
    // With -1 OpenSSL reads up to the terminating zero. It does not copy the text, which must
    // outlive the BIO.
    const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(publicKey.data(), -1), BIO_free);
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr),
                                                                  EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get());
    // Only 1 means a match. Zero and negative results are failures, so the result cannot serve as
    // a truth value.
    return EVP_DigestVerify(context.get(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
                            reinterpret_cast<const unsigned char*>(content.data()), content.size()) == 1;
}

TEST(JwtEncoder, SignsWithTheKeyOfTheStore) {
    const Certificate certificate = Certificate::For("test");
    const std::string store = certificate.Store("secret");
    const std::string token = platform::JwtEncoder(store, "secret").Encode(R"({"id":"ÿ¿?>"})");
    // The signature covers header and payload with the dot between them, so the token is split at
    // its last dot.
    const std::size_t end = token.rfind('.');
    // The odd characters in the payload yield slashes in plain Base64, which show here as
    // underscores.
    EXPECT_EQ(token.substr(0, end), "eyJhbGciOiJSUzI1NiIsInR5cCI6IkpXVCJ9.eyJpZCI6IsO_wr8_PiJ9");
    EXPECT_TRUE(IsSigned(token.substr(0, end), token.substr(end + 1), certificate.PublicKey));

    EXPECT_THROW(platform::JwtEncoder(store, "wrong"), platform::ArgumentError);
    EXPECT_THROW(platform::JwtEncoder("no store", ""), platform::ArgumentError);
}

std::string Decrypted(const std::string& bytes, const std::string& privateKey) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(privateKey.data(), -1), BIO_free);
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PrivateKey(pem.get(), nullptr, nullptr, nullptr),
                                                                  EVP_PKEY_free);
    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(EVP_PKEY_CTX_new(key.get(), nullptr),
                                                                              EVP_PKEY_CTX_free);
    EVP_PKEY_decrypt_init(context.get());
    // The padding has to be the one used for encrypting.
    EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING);
    std::string text(bytes.size(), '\0');
    // The size goes in as the room available and comes out as the length of the text, which is
    // shorter than the encrypted bytes.
    std::size_t size = text.size();
    EVP_PKEY_decrypt(context.get(), reinterpret_cast<unsigned char*>(text.data()), &size,
                     reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    return text.substr(0, size);
}

TEST(RsaPublicKey, EncryptsForThePrivateKey) {
    const Certificate certificate = Certificate::For("test");
    // Text before the PEM block is skipped.
    const auto key = platform::RsaPublicKey::FromPem("The server's key:\n" + certificate.PublicKey).value();
    const std::string encrypted = key.Encrypt("pässword");
    EXPECT_EQ(Decrypted(encrypted, certificate.PrivateKey), "pässword");
    // The padding contains random bytes, so the same text encrypts differently each time.
    EXPECT_NE(key.Encrypt("pässword"), encrypted);
    // The output is as long as the key, and this padding takes at least 11 bytes: a 2048-bit key
    // leaves 256 - 11 = 245 for the text.
    const std::size_t longest = encrypted.size() - 11;
    EXPECT_EQ(Decrypted(key.Encrypt(std::string(longest, 'x')), certificate.PrivateKey), std::string(longest, 'x'));
    EXPECT_THROW(key.Encrypt(std::string(longest + 1, 'x')), platform::ArgumentError);

    // Text without a PEM block gives no key, while a block of another kind or one cut short
    // throws.
    EXPECT_FALSE(platform::RsaPublicKey::FromPem("no key"));
    for (const std::string& other : {certificate.PrivateKey, certificate.Pem, certificate.PublicKey.substr(0, 100)})
        EXPECT_THROW(platform::RsaPublicKey::FromPem(other), platform::FormatError) << other;
}

TEST(Encryption, ShowsWhatWasChanged) {
    const std::string key(32, 'k');
    std::string sealed = platform::Encrypt(key, "secret");
    EXPECT_EQ(platform::Decrypt(key, sealed), "secret");
    // An empty text comes back as an empty string, distinct from the nullopt of a failure.
    EXPECT_EQ(platform::Decrypt(key, platform::Encrypt(key, "")), "");
    EXPECT_EQ(platform::Decrypt(std::string(32, 'l'), sealed), std::nullopt);
    EXPECT_EQ(platform::Decrypt(key, "short"), std::nullopt);
    // One flipped bit must make the whole text unreadable, not just alter a character.
    sealed[14] ^= 1;
    EXPECT_EQ(platform::Decrypt(key, sealed), std::nullopt);
}

TEST(RandomBytes, Differ) {
    EXPECT_EQ(platform::RandomBytes(16).size(), 16);
    EXPECT_NE(platform::RandomBytes(16), platform::RandomBytes(16));
}
