#include "platform/content/code_modules.hpp"

#include <dlfcn.h>
#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <memory>

#include "module_key.hpp"
#include "platform/data/openssl.hpp"
#include "platform/device/mapped_file.hpp"

namespace platform {

namespace {

constexpr std::size_t signatureSize = 64;

EVP_PKEY* VerificationKey() {
    static const std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY_free>> key = [] {
        const std::unique_ptr<BIO, Freed<BIO_free>> text(BIO_new_mem_buf(moduleKey.data(), static_cast<int>(moduleKey.size())));
        return decltype(key)(PEM_read_bio_PUBKEY(text.get(), nullptr, nullptr, nullptr));
    }();
    return key.get();
}

std::string_view Content(std::string_view signedBytes) { return signedBytes.substr(0, signedBytes.size() - signatureSize); }

std::vector<std::string>& RegisteredMetadata() {
    static std::vector<std::string> names;
    return names;
}

[[noreturn]] void Refuse(const std::string& name, const std::string& why) {
    throw ModuleError("The code module " + name + " can't be loaded: " + why);
}

// A file in memory that can't be changed any more.
class SealedCopy {
public:
    SealedCopy(const std::string& name, std::string_view bytes)
        : _file(memfd_create(name.c_str(), MFD_CLOEXEC | MFD_ALLOW_SEALING)) {
        while (_file >= 0 && !bytes.empty()) {
            const ssize_t written = write(_file, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) break;
            bytes.remove_prefix(static_cast<std::size_t>(written));
        }
        if (_file >= 0 && bytes.empty() && fcntl(_file, F_ADD_SEALS, F_SEAL_WRITE | F_SEAL_SHRINK | F_SEAL_GROW) == 0) return;
        const std::string why = std::strerror(errno);
        if (_file >= 0) close(_file);
        Refuse(name, why);
    }
    ~SealedCopy() {
        if (!_kept) close(_file);
    }
    SealedCopy(const SealedCopy&) = delete;

    std::string Path() const { return "/proc/self/fd/" + std::to_string(_file); }
    // The file stays open: the loader tells modules apart by its number.
    void Keep() { _kept = true; }

private:
    int _file;
    bool _kept = false;
};

}  // namespace

bool CodeModules::IsSigned(std::string_view signedBytes) {
    if (signedBytes.size() < signatureSize) return false;
    const auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    const std::string_view content = Content(signedBytes);
    const std::unique_ptr<EVP_MD_CTX, Freed<EVP_MD_CTX_free>> context(EVP_MD_CTX_new());
    return EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, VerificationKey()) == 1 &&
           EVP_DigestVerify(context.get(), bytes(signedBytes.substr(content.size())), signatureSize, bytes(content),
                            content.size()) == 1;
}

void CodeModules::Load(const std::string& name, std::string_view signedBytes) {
    // The bytes may lie in a file that others can change. So they are copied to where nobody can, and checked there.
    SealedCopy copy(name, signedBytes);
    if (!IsSigned(MappedFile(copy.Path()).Bytes())) Refuse(name, "its signature is wrong.");
    if (!dlopen(copy.Path().c_str(), RTLD_NOW | RTLD_GLOBAL)) Refuse(name, dlerror());
    copy.Keep();
}

int CodeModules::RegisterMetadata(const std::string& name, std::string_view signedBytes) {
    if (!IsSigned(signedBytes)) return 1;
    if (Content(signedBytes).empty()) return 2;
    auto& names = RegisteredMetadata();
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
    return 0;
}

const std::vector<std::string>& CodeModules::Metadata() { return RegisteredMetadata(); }

}  // namespace platform
