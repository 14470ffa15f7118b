// Files as the client uses them: whole, and replaced so that a kill at any moment leaves the old or the new content.
// What fails is a FileError that names the file.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// False for a folder.
bool FileExists(const std::string& path);
std::string ReadFile(const std::string& path);
// Written beside the old file, then renamed over it; a missing folder is made. With `durable` this returns when it is on the disk.
void ReplaceFile(const std::string& path, std::string_view content, bool durable = true);
// The same, durable, for a file that nobody but the user may read.
void ReplacePrivateFile(const std::string& path, std::string_view content);
void AppendToFile(const std::string& path, std::string_view content);

// The same three for files that others may be using: while one of these works on a file, another one for it fails. A missing file
// is created, but not its folder.
std::string ReadFileAlone(const std::string& path);
void ReplaceFileAlone(const std::string& path, std::string_view content);
void AppendToFileAlone(const std::string& path, std::string_view content);

// The name inside the folder; an absolute name stands for itself.
std::string JoinPath(std::string_view folder, std::string_view name);

}  // namespace platform
