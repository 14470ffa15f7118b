// Digests and random bytes of the kind that nobody can guess. Bytes are held in std::string.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

enum class DigestKind { Md5, Sha1, Sha256 };

// A digest of what arrives piece by piece.
class Digest {
public:
    explicit Digest(DigestKind kind);
    ~Digest();
    void Add(std::string_view bytes);
    // The digest's bytes. Nothing can be added afterwards.
    std::string Finish();

    static std::string Of(DigestKind kind, std::string_view bytes);

private:
    struct Context;
    std::unique_ptr<Context> _context;
};

// Signs JSON Web Tokens with RS256.
class JwtEncoder {
public:
    // With the private key of a PKCS#12 store. A store that can't be read, or one without an RSA key, is an ArgumentError.
    JwtEncoder(std::string_view store, const std::string& password);
    // The token that says the payload, which is a JSON object.
    std::string Encode(std::string_view payload) const;

private:
    struct Key;
    std::shared_ptr<const Key> _key;
};

// Encrypts for whoever has the private key.
class RsaPublicKey {
public:
    // The first PEM object of the text; none when it has no such object. One that is no public RSA key is a FormatError.
    static std::optional<RsaPublicKey> FromPem(std::string_view text);
    // One block with PKCS#1 v1.5 padding, which is random. A text that doesn't fit is an ArgumentError.
    std::string Encrypt(std::string_view text) const;

private:
    std::shared_ptr<void> _key;
};

// AES-256 in the mode GCM: a key of 32 bytes encrypts and seals.
std::string Encrypt(std::string_view key, std::string_view text);
// None for what this key has not sealed.
std::optional<std::string> Decrypt(std::string_view key, std::string_view sealed);

std::string RandomBytes(std::size_t count);

}  // namespace platform
