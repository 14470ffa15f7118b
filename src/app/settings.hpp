// What differs between installations of the client: whom it talks to, and what it must share with them. All of it may be left out.
#pragma once

#include <string>
#include <vector>

#include "platform/basics/members.hpp"

namespace Dorrik {

struct Settings {
    std::string StateServer;    // "http://state.example:8588"
    std::string ContentServer;  // "http://content.example/files/", where the state server names no other

    // The remote console for developers. Without an anchor, a PEM file, it trusts no server.
    std::string DebugServer;
    std::string DebugTrustAnchorFile;

    // The installation's own certificate as a PKCS#12 file.
    std::string CertificateFile;
    std::string CertificatePassword;

    // The same four letters as at the game servers, which make the players' tags too.
    std::string PlayerTagSalt;

    // The account and payment servers: one, "sdk.example:8090", or several of which the fastest is taken. They know the
    // installation by its id and key, and passwords travel encrypted for the public key in a PEM file.
    std::string SdkServer;
    std::vector<std::string> SdkServers;
    std::string SdkAppId, SdkAppKey;
    std::string SdkPublicKeyFile;

    // With the key to the player's secrets, which lie in the data folder; without it the key is in the user's own ~/.config.
    std::string SecretsKeyFile;

    static void Members(auto& self, auto&& v) {
        v("StateServer", self.StateServer), v("ContentServer", self.ContentServer);
        v("DebugServer", self.DebugServer), v("DebugTrustAnchorFile", self.DebugTrustAnchorFile);
        v("CertificateFile", self.CertificateFile), v("CertificatePassword", self.CertificatePassword, platform::NotLogged{});
        v("PlayerTagSalt", self.PlayerTagSalt);
        v("SdkServer", self.SdkServer), v("SdkServers", self.SdkServers), v("SdkAppId", self.SdkAppId);
        v("SdkAppKey", self.SdkAppKey, platform::NotLogged{}), v("SdkPublicKeyFile", self.SdkPublicKeyFile);
        v("SecretsKeyFile", self.SecretsKeyFile);
    }

    // From a JSON file, to everyone whom it concerns. Without a name everything is left out.
    static void Apply(const std::string& file);
};

}  // namespace Dorrik
