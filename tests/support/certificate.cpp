/*
 * Makes RSA keys and X.509 certificates with OpenSSL and hands them out as PEM text or as a
 * PKCS#12 store. PEM is also the form in which they are kept between calls, so an issuer's
 * certificate and key are parsed again whenever it signs. The helpers wrap OpenSSL's memory BIOs,
 * so that the rest can work with strings.
 */
#include "support/certificate.hpp"

#include <openssl/pem.h>
#include <openssl/pkcs12.h>
#include <openssl/x509v3.h>

#include <functional>
#include <memory>

namespace {

// A std::function as the deleter lets one alias take OpenSSL's various free functions, also
// BIO_free, which returns an int.
template <class T>
using Owned = std::unique_ptr<T, std::function<void(T*)>>;

// The bytes belong to the BIO, so they are copied into the result before the BIO is freed.
std::string Written(const std::function<void(BIO*)>& write) {
    const Owned<BIO> target(BIO_new(BIO_s_mem()), BIO_free);
    write(target.get());
    char* text = nullptr;
    const long length = BIO_get_mem_data(target.get(), &text);
    return {text, static_cast<std::size_t>(length)};
}
// The BIO reads the string's own memory without a copy, so the string must outlive it.
Owned<BIO> Source(const std::string& pem) { return {BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())), BIO_free}; }
Owned<X509> ReadCertificate(const std::string& pem) {
    return {PEM_read_bio_X509(Source(pem).get(), nullptr, nullptr, nullptr), X509_free};
}
Owned<EVP_PKEY> ReadKey(const std::string& pem) {
    return {PEM_read_bio_PrivateKey(Source(pem).get(), nullptr, nullptr, nullptr), EVP_PKEY_free};
}

}  // namespace

Certificate Certificate::For(const std::string& host, const Certificate* issuer) {
    const Owned<EVP_PKEY> key(EVP_RSA_gen(2048), EVP_PKEY_free);
    const Owned<X509> made(X509_new(), X509_free);
    X509_set_version(made.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(made.get()), issuer ? 2 : 1);
    // Valid from a minute ago, so that slightly different clocks do no harm, until an hour from
    // now.
    X509_gmtime_adj(X509_getm_notBefore(made.get()), -60);
    X509_gmtime_adj(X509_getm_notAfter(made.get()), 3600);
    X509_set_pubkey(made.get(), key.get());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(made.get()), "CN", MBSTRING_UTF8,
                               reinterpret_cast<const unsigned char*>(host.c_str()), -1, -1, 0);
    const auto signer = issuer ? ReadCertificate(issuer->Pem) : nullptr;
    // Needs the subject set above, since a certificate without an issuer names itself here.
    X509_set_issuer_name(made.get(), X509_get_subject_name(signer ? signer.get() : made.get()));
    const bool isNumber = host.find_first_not_of("0123456789.") == host.npos;
    const auto extend = [&](int kind, const std::string& value) {
        const Owned<X509_EXTENSION> extension(X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str()), X509_EXTENSION_free);
        // OpenSSL adds a copy, so the extension is still freed here.
        X509_add_ext(made.get(), extension.get(), -1);
    };
    extend(NID_subject_alt_name, (isNumber ? "IP:" : "DNS:") + host);
    extend(NID_basic_constraints, issuer ? "CA:FALSE" : "CA:TRUE");
    const auto signingKey = issuer ? ReadKey(issuer->PrivateKey) : nullptr;
    // Has to come last, as the signature covers all the fields set before.
    X509_sign(made.get(), signingKey ? signingKey.get() : key.get(), EVP_sha256());
    return {Written([&](BIO* target) { PEM_write_bio_X509(target, made.get()); }),
            Written([&](BIO* target) { PEM_write_bio_PUBKEY(target, key.get()); }),
            Written([&](BIO* target) { PEM_write_bio_PrivateKey(target, key.get(), nullptr, nullptr, 0, nullptr, nullptr); })};
}

std::string Certificate::Store(const std::string& password) const {
    const auto key = ReadKey(PrivateKey);
    const auto certificate = ReadCertificate(Pem);
    // The zeros leave the algorithms and iteration counts to OpenSSL's defaults; the null means
    // that no further certificates, such as the issuer's, go in.
    const Owned<PKCS12> store(PKCS12_create(password.c_str(), "test", key.get(), certificate.get(), nullptr, 0, 0, 0, 0, 0),
                              PKCS12_free);
    return Written([&](BIO* target) { i2d_PKCS12_bio(target, store.get()); });
}
