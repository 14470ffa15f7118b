/*
 * Maps a whole file read-only in the constructor and unmaps it in the destructor; the descriptor
 * is needed only in between.
 */
#include "platform/device/mapped_file.hpp"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "platform/basics/errors.hpp"

namespace platform {

MappedFile::MappedFile(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat about {};
    bool isRead = file >= 0 && fstat(file, &about) == 0;
    // mmap refuses a length of zero, so an empty file stays unmapped with _size 0, and the
    // destructor checks for that.
    if (isRead && about.st_size > 0) {
        _size = static_cast<std::size_t>(about.st_size);
        _begin = mmap(nullptr, _size, PROT_READ, MAP_PRIVATE, file, 0);
        isRead = _begin != MAP_FAILED;
    }
    // Taken before close, which may overwrite errno.
    const int error = errno;
    if (file >= 0) close(file);
    if (!isRead) throw FileError("Could not read " + path + ": " + std::strerror(error));
}

MappedFile::~MappedFile() {
    if (_size) munmap(_begin, _size);
}

}  // namespace platform
