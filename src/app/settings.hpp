// What differs between installations of the client: whom it talks to, and what it must share with them. All of it may be left out.
#pragma once

#include <string>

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

    static void Members(auto& self, auto&& v) {
        v("StateServer", self.StateServer), v("ContentServer", self.ContentServer);
        v("DebugServer", self.DebugServer), v("DebugTrustAnchorFile", self.DebugTrustAnchorFile);
        v("CertificateFile", self.CertificateFile), v("CertificatePassword", self.CertificatePassword);
        v("PlayerTagSalt", self.PlayerTagSalt);
    }

    // From a JSON file, to everyone whom it concerns.
    static void Apply(const std::string& file);
};

}  // namespace Dorrik
