/*
 * Checks that the JWT encoder refuses to work until both the store file and its password are set,
 * in that order, and then signs with that store.
 */
#include "startup/built_in_cert.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/certificate.hpp"
#include "support/temporary_folder.hpp"

namespace Dorrik {

TEST(BuiltInCert, ReadsTheInstallationsStore) {
    EXPECT_THROW(BuiltInCert::JwtEncoder(), platform::InvalidOperationError);
    const TemporaryFolder folder;
    const std::string store = Certificate::For("test").Store("secret");
    platform::ReplaceFile(folder / "store", store, false);
    BuiltInCert::StoreFile = folder / "store";
    EXPECT_THROW(BuiltInCert::JwtEncoder(), platform::ArgumentError);
    BuiltInCert::StorePassword = "secret";
    // The middle part of a JWT is its payload in base64url, and "{}" becomes e30.
    EXPECT_THAT(BuiltInCert::JwtEncoder().Encode("{}"), testing::HasSubstr(".e30."));
    EXPECT_EQ(BuiltInCert::RawDatas(), store);
}

}  // namespace Dorrik
