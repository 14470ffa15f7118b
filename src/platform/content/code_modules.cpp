#include "platform/content/code_modules.hpp"

#include <dlfcn.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "platform/content/signature.hpp"
#include "platform/device/mapped_file.hpp"

namespace platform {

namespace {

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

    // By the process's number, so that a debugger or a symboliser finds the same file.
    std::string Path() const { return "/proc/" + std::to_string(getpid()) + "/fd/" + std::to_string(_file); }
    // The file stays open: the loader tells modules apart by its number.
    void Keep() { _kept = true; }

private:
    int _file;
    bool _kept = false;
};

}  // namespace

void CodeModules::Load(const std::string& name, std::string_view signedBytes) {
    // The bytes may lie in a file that others can change. So they are copied to where nobody can, and checked there.
    SealedCopy copy(name, signedBytes);
    if (!VerifiedContent(MappedFile(copy.Path()).Bytes())) Refuse(name, "its signature is wrong.");
    if (!dlopen(copy.Path().c_str(), RTLD_NOW | RTLD_GLOBAL)) Refuse(name, dlerror());
    copy.Keep();
}

int CodeModules::RegisterMetadata(const std::string& name, std::string_view signedBytes) {
    const auto content = VerifiedContent(signedBytes);
    if (!content) return 1;
    if (content->empty()) return 2;
    auto& names = RegisteredMetadata();
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
    return 0;
}

const std::vector<std::string>& CodeModules::Metadata() { return RegisteredMetadata(); }

}  // namespace platform
