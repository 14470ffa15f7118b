// A file's content in place: only what is looked at is read. For large files that nobody changes any more.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace platform {

class MappedFile {
public:
    // A file that can't be read is a FileError.
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;
    std::string_view Bytes() const { return {static_cast<const char*>(_begin), _size}; }

private:
    void* _begin = nullptr;
    std::size_t _size = 0;
};

}  // namespace platform
