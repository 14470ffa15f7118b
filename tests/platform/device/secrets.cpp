/*
 * Checks that secrets are kept encrypted in one file with the key in another, both open to their
 * user alone. A secret that can't be read counts as absent, and failures are logged instead of
 * thrown.
 */
#include "platform/device/secrets.hpp"

#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class SecretsTest : public GameTest {
protected:
    TemporaryFolder Folder;
    // Folder has to be declared first, since both paths are made from it.
    const std::string File = Folder / "data/secrets", Key = Folder / "keys/key";
};

TEST_F(SecretsTest, LastAndCantBeReadWithoutTheKey) {
    // Each line uses a new object, so values have to pass through the files and not through
    // memory.
    Secrets(File, Key).Set("session", "a token");
    Secrets(File, Key).Set("other", "");
    EXPECT_EQ(Secrets(File, Key).Get("session"), "a token");
    EXPECT_EQ(Secrets(File, Key).Get("other"), "");
    EXPECT_EQ(Secrets(File, Key).Get("none"), std::nullopt);
    EXPECT_THAT(ReadFile(File), Not(HasSubstr("token")));
    for (const std::string& path : {File, Key})
        EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));

    Secrets(File, Key).Delete("session");
    EXPECT_EQ(Secrets(File, Key).Get("session"), std::nullopt);
}

TEST_F(SecretsTest, GoWithTheirFile) {
    Secrets secrets(File, Key);
    secrets.Set("session", "a token");
    std::filesystem::remove(File);
    EXPECT_EQ(secrets.Get("session"), std::nullopt);
}

TEST_F(SecretsTest, WhatCantBeReadIsNotThere) {
    Secrets secrets(File, Key);
    secrets.Set("session", "a token");
    // Another key of 32 characters: the stored secret can no longer be decrypted.
    ReplaceFile(Key, std::string(32, 'x'));
    EXPECT_EQ(secrets.Get("session"), std::nullopt);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("can't be read")));
    // A damaged key must not block storing for good; the next Set has to work again.
    ReplaceFile(Key, "damaged");
    secrets.Set("session", "a new one");
    EXPECT_EQ(secrets.Get("session"), "a new one");
    TakeLines();
}

TEST_F(SecretsTest, AFailureToWriteIsLogged) {
    // A plain file stands where the folder for the secrets is needed, so it can't be created.
    ReplaceFile(Folder / "data", "no folder");
    Secrets secrets(File, Key);
    secrets.Set("session", "a token");
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("could not be stored")));
}

TEST_F(SecretsTest, CanBeInMemory) {
    Secrets secrets;
    secrets.Set("a", "b");
    EXPECT_EQ(secrets.Get("a"), "b");
}
