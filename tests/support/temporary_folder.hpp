// An empty folder for one test, gone with it.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>
#include <string_view>

// Creates a folder with a unique name under the system's temporary directory and removes it with
// all its content on destruction.
class TemporaryFolder {
public:
    TemporaryFolder() {
        // mkdtemp writes the unique ending over the X's in this very string.
        std::string path = (std::filesystem::temp_directory_path() / "dorrik-test-XXXXXX").string();
        if (!mkdtemp(path.data()))
            throw std::filesystem::filesystem_error("mkdtemp", path, std::error_code(errno, std::generic_category()));
        _path = path;
    }
    ~TemporaryFolder() {
        // With an error code, remove_all keeps file errors from being thrown out of the
        // destructor.
        std::error_code ignored;
        std::filesystem::remove_all(_path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    const std::string& Path() const { return _path; }
    std::string operator/(std::string_view name) const { return (std::filesystem::path(_path) / name).string(); }

private:
    std::string _path;
};
