/*
 * Reads, replaces and appends to whole files with POSIX calls. Each function opens a File for just
 * as long as it needs one, and a failing call ends in Fail, which throws a FileError with the
 * system's reason.
 */
#include "platform/files.hpp"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "platform/errors.hpp"

namespace platform {

namespace {

// Reads errno, so nothing that may change it can come between the failing call and this one.
[[noreturn]] void Fail(const std::string& what, const std::string& path) {
    throw FileError("Could not " + what + " " + path + ": " + std::strerror(errno));
}

// An open file that closes itself.
class File {
public:
    File(const std::string& path, int flags, const char* purpose) : _path(path), _descriptor(open(path.c_str(), flags | O_CLOEXEC, 0644)) {
        // A constructor that throws runs no destructor, so close never gets this negative
        // descriptor.
        if (_descriptor < 0) Fail(purpose, path);
    }
    ~File() { close(_descriptor); }
    File(const File&) = delete;

    void Write(std::string_view content) {
        while (!content.empty()) {
            // write may take less than it was given: of 10 bytes it may write 4, and the loop goes
            // on with the other 6. An interrupting signal is no failure.
            const ssize_t written = write(_descriptor, content.data(), content.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) Fail("write", _path);
            content.remove_prefix(static_cast<std::size_t>(written));
        }
    }
    std::string ReadAll() {
        std::string content;
        char buffer[65536];
        for (;;) {
            const ssize_t count = read(_descriptor, buffer, sizeof buffer);
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) Fail("read", _path);
            if (count == 0) return content;
            content.append(buffer, static_cast<std::size_t>(count));
        }
    }
    void Sync() {
        if (fsync(_descriptor) != 0) Fail("write", _path);
    }

private:
    std::string _path;
    int _descriptor;
};

}  // namespace

bool FileExists(const std::string& path) {
    // With an error_code exists doesn't throw; a path that can't be examined counts as not there.
    std::error_code ignored;
    return std::filesystem::exists(path, ignored);
}

std::string ReadFile(const std::string& path) { return File(path, O_RDONLY, "read").ReadAll(); }

void ReplaceFile(const std::string& path, std::string_view content, bool durable) {
    const std::string beside = path + ".new";
    {
        File file(beside, O_WRONLY | O_CREAT | O_TRUNC, "write");
        file.Write(content);
        // Must come before the rename, or after a power cut the new name could stand for content
        // that never reached the disk.
        if (durable) file.Sync();
    }
    // A rename within one folder swaps the file in one step, so readers find the old content or
    // the new, never a part.
    if (std::rename(beside.c_str(), path.c_str()) != 0) Fail("replace", path);
    // The new name is an entry of the folder, which needs a sync of its own. For a bare file name
    // the parent is empty and "./" is opened; an absolute parent replaces the ".".
    if (durable) File(JoinPath(".", std::filesystem::path(path).parent_path().string()), O_RDONLY | O_DIRECTORY, "write").Sync();
}

void AppendToFile(const std::string& path, std::string_view content) {
    File(path, O_WRONLY | O_CREAT | O_APPEND, "write").Write(content);
}

std::string JoinPath(std::string_view folder, std::string_view name) {
    return (std::filesystem::path(folder) / name).string();
}

}  // namespace platform
