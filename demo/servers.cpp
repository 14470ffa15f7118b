/*
 * Sets up the game and SDK servers on one HTTP server and writes the settings that lead a client
 * there. The state answer is composed in the constructor's body because it needs the HTTP server's
 * address. WriteSettings makes a new public key each time and stores it before the settings file
 * that names it.
 */
#include "demo/servers.hpp"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <memory>

#include "app/settings.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"

namespace demo {

namespace {

// The client wants a key to encrypt passwords with. Guests have none, so nobody needs the other half.
std::string NewPublicKey() {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new(BIO_s_mem()), BIO_free);
    PEM_write_bio_PUBKEY(text.get(), key.get());
    char* start;
    // The start points into the BIO's own memory, which has no null at the end, so the text is
    // copied by its size before the BIO is freed.
    const long size = BIO_get_mem_data(text.get(), &start);
    return std::string(start, static_cast<std::size_t>(size));
}

}  // namespace

Servers::Servers(std::string contentFolder) : Http(std::move(contentFolder)) {
    State = R"({"url": {"ServerList": [{"id": "demo", "url": ")" + Http.Address() + R"(game", "timeZone": "UTC"}]}})";
    // State is read at each request, so a later change shows in the next answer.
    Http.Answer("/state", [this](std::string_view) { return State; });
    Game.AnswerOn(Http);
    Sdk.AnswerOn(Http);
}

std::string Servers::WriteSettings(const std::string& folder) const {
    Dorrik::Settings settings;
    settings.StateServer = Http.Address() + "state";
    settings.ContentServer = Http.Address();
    settings.SdkServer = "127.0.0.1:" + std::to_string(Http.Port());
    settings.SdkAppId = Sdk.AppId;
    settings.SdkAppKey = Sdk.AppKey;
    settings.SdkPublicKeyFile = platform::JoinPath(folder, "sdk.pem");
    settings.SecretsKeyFile = platform::JoinPath(folder, "secrets.key");
    platform::ReplaceFile(settings.SdkPublicKeyFile, NewPublicKey());
    std::string file = platform::JoinPath(folder, "settings.json");
    platform::ReplacePrivateFile(file, platform::ToJson(settings));
    return file;
}

}  // namespace demo
