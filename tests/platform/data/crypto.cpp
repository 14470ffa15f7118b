#include "platform/data/crypto.hpp"

#include <gmock/gmock.h>
#include <openssl/pem.h>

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

bool IsSigned(std::string_view content, std::string signature, const std::string& publicKey) {
    std::ranges::replace(signature, '-', '+');
    std::ranges::replace(signature, '_', '/');
    signature.append((4 - signature.size() % 4) % 4, '=');
    const std::string bytes = platform::FromBase64(signature).value();
    const std::unique_ptr<BIO, decltype(&BIO_free)> pem(BIO_new_mem_buf(publicKey.data(), -1), BIO_free);
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr),
                                                                  EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get());
    return EVP_DigestVerify(context.get(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
                            reinterpret_cast<const unsigned char*>(content.data()), content.size()) == 1;
}

TEST(JwtEncoder, SignsWithTheKeyOfTheStore) {
    const Certificate certificate = Certificate::For("test");
    const std::string store = certificate.Store("secret");
    const std::string token = platform::JwtEncoder(store, "secret").Encode(R"({"id":"ÿ¿?>"})");
    const std::size_t end = token.rfind('.');
    EXPECT_EQ(token.substr(0, end), "eyJhbGciOiJSUzI1NiIsInR5cCI6IkpXVCJ9.eyJpZCI6IsO_wr8_PiJ9");
    EXPECT_TRUE(IsSigned(token.substr(0, end), token.substr(end + 1), certificate.PublicKey));

    EXPECT_THROW(platform::JwtEncoder(store, "wrong"), platform::ArgumentError);
    EXPECT_THROW(platform::JwtEncoder("no store", ""), platform::ArgumentError);
}

TEST(RandomBytes, Differ) {
    EXPECT_EQ(platform::RandomBytes(16).size(), 16);
    EXPECT_NE(platform::RandomBytes(16), platform::RandomBytes(16));
}
