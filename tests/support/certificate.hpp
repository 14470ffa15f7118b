// A key pair with a certificate for it, made anew for a test.
#pragma once

#include <string>

struct Certificate {
    std::string Pem;
    std::string PublicKey;  // PEM, as the next
    std::string PrivateKey;

    // Signed by itself, or by another one.
    static Certificate For(const std::string& host, const Certificate* issuer = nullptr);
    // Both as a PKCS#12 store.
    std::string Store(const std::string& password) const;
};
