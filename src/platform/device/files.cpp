/*
 * Reads, appends to and replaces whole files through a descriptor that closes itself, turning
 * system errors into FileError. Replacement writes a neighbour ending in ".new" and renames it
 * over the target. The variants ending in Alone first take a lock on the file itself and hold it
 * until their work is done.
 */
#include "platform/device/files.hpp"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "platform/basics/errors.hpp"

namespace platform {

namespace {

// Reads errno, so it must follow the failed call before anything else can change it.
[[noreturn]] void Fail(const std::string& what, const std::string& path) {
    throw FileError("Could not " + what + " " + path + ": " + std::strerror(errno));
}

// The system would take what stands before a zero byte for the whole path.
bool IsPath(const std::string& path) { return path.find('\0') == path.npos; }

// An open file that closes itself.
class File {
public:
    File(const std::string& path, int flags, const char* purpose, mode_t mode = 0644)
        : _path(path), _descriptor(Open(path, flags, mode)) {
        // A constructor that throws gets no destructor call, so close never sees the failed
        // descriptor.
        if (_descriptor < 0) Fail(purpose, path);
    }
    ~File() { close(_descriptor); }
    File(const File&) = delete;

    void Write(std::string_view content) {
        // One write may take only part of the content; the loop goes on with the rest, and repeats
        // a call that a signal interrupted.
        while (!content.empty()) {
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
    void KeepOthersOut() {
        // Fails at once instead of waiting. The lock goes when the descriptor is closed.
        if (flock(_descriptor, LOCK_EX | LOCK_NB) != 0) Fail("have alone", _path);
        // Since it was opened, someone may have put another file in its place.
        struct stat held {
        }, named{};
        // The lock belongs to the opened file, not to its name. If a rename came between open and
        // flock, this one would guard a file that the path no longer reaches, so differing inode
        // numbers count as busy.
        if (fstat(_descriptor, &held) == 0 && stat(_path.c_str(), &named) == 0 && held.st_ino == named.st_ino) return;
        errno = EBUSY;
        Fail("have alone", _path);
    }

private:
    static int Open(const std::string& path, int flags, mode_t mode) {
        if (IsPath(path)) return open(path.c_str(), flags | O_CLOEXEC, mode);
        // No system call has failed here, so errno is set by hand for Fail to report.
        errno = EINVAL;
        return -1;
    }

    std::string _path;
    int _descriptor;
};

void Replace(const std::string& path, std::string_view content, bool durable, mode_t mode) {
    std::error_code ignored;  // the file says what is wrong
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    const std::string beside = path + ".new";
    // The mode given to open counts only when it creates the file: a leftover with 0644 would keep
    // it even for a private replacement.
    if (IsPath(beside)) std::filesystem::remove(beside, ignored);  // one that a kill has left may have another mode
    {
        File file(beside, O_WRONLY | O_CREAT | O_TRUNC, "write", mode);
        file.Write(content);
        // The content must reach the disk before the rename, or a power cut could leave the new
        // name on incomplete data.
        if (durable) file.Sync();
    }
    if (std::rename(beside.c_str(), path.c_str()) != 0) Fail("replace", path);
    // The rename is a change to the folder, so that is synced too. For a bare "a.txt" the parent
    // is empty and this opens "./".
    if (durable) File(JoinPath(".", std::filesystem::path(path).parent_path().string()), O_RDONLY | O_DIRECTORY, "write").Sync();
}

}  // namespace

bool FileExists(const std::string& path) {
    std::error_code ignored;
    const auto status = std::filesystem::status(path, ignored);
    return IsPath(path) && std::filesystem::exists(status) && !std::filesystem::is_directory(status);
}

std::string ReadFile(const std::string& path) { return File(path, O_RDONLY, "read").ReadAll(); }

void ReplaceFile(const std::string& path, std::string_view content, bool durable) { Replace(path, content, durable, 0644); }

void ReplacePrivateFile(const std::string& path, std::string_view content) { Replace(path, content, true, 0600); }

void AppendToFile(const std::string& path, std::string_view content) {
    File(path, O_WRONLY | O_CREAT | O_APPEND, "write").Write(content);
}

std::string ReadFileAlone(const std::string& path) {
    File file(path, O_RDWR | O_CREAT, "read");
    // Locked before reading, so an append under the same lock can't be seen half done.
    file.KeepOthersOut();
    return file.ReadAll();
}

void ReplaceFileAlone(const std::string& path, std::string_view content) {
    // Opened only to carry the lock, and created if missing so that there is something to lock.
    File file(path, O_RDWR | O_CREAT, "write");
    file.KeepOthersOut();
    ReplaceFile(path, content);
}

void AppendToFileAlone(const std::string& path, std::string_view content) {
    File file(path, O_RDWR | O_CREAT | O_APPEND, "write");
    file.KeepOthersOut();
    file.Write(content);
}

std::string JoinPath(std::string_view folder, std::string_view name) { return (std::filesystem::path(folder) / name).string(); }

}  // namespace platform
