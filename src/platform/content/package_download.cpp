#include "platform/content/package_download.hpp"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "platform/device/files.hpp"
#include "platform/device/mapped_file.hpp"
#include "platform/network/http.hpp"

namespace platform {

namespace {

constexpr double longestStall = 30;

std::string PartPath(const std::string& folder, const ManifestBundle& bundle) {
    return JoinPath(folder, HexText(bundle.Digest)) + ".part";
}

// A device that has no room for all files isn't filled with some of them.
void RequireSpace(const std::string& folder, const std::vector<ManifestBundle>& files) {
    std::uintmax_t needed = 0;
    for (const ManifestBundle& file : files) {
        std::error_code isNew;
        const std::uintmax_t arrived = std::filesystem::file_size(PartPath(folder, file), isNew);
        const auto size = static_cast<std::uintmax_t>(file.Size);
        needed += isNew || arrived > size ? size : size - arrived;
    }
    const std::uintmax_t available = std::filesystem::space(folder).available;
    if (needed > available)
        throw FileError("The new content needs " + std::to_string(needed) + " bytes, and " + std::to_string(available) +
                        " are free.");
}

// What has arrived of a bundle so far. It stays when a download breaks off, and the next attempt goes on behind it.
class PartFile {
public:
    PartFile(const ManifestBundle& bundle, const std::string& folder, std::shared_ptr<std::atomic<std::int64_t>> arrived)
        : _bundle(bundle),
          _folder(folder),
          _part(PartPath(folder, bundle)),
          _arrived(std::move(arrived)),
          _descriptor(open(_part.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644)) {
        if (_descriptor < 0) Fail();
        struct stat about;
        // Two writers would spoil it for each other.
        if (flock(_descriptor, LOCK_EX | LOCK_NB) != 0 || fstat(_descriptor, &about) != 0) {
            const int error = errno;
            close(_descriptor);
            errno = error;
            Fail();
        }
        *_arrived += _size = about.st_size;
        if (_size > _bundle.Size) Clear();
    }
    ~PartFile() {
        if (!_kept) *_arrived -= _size;
        close(_descriptor);
    }
    PartFile(const PartFile&) = delete;

    std::int64_t Size() const { return _size; }

    void Receive(const HttpResponse& head, std::string_view piece) {
        if (piece.empty()) {
            if (!ContinuesAt(head, _size)) Clear();
            return;
        }
        if (static_cast<std::int64_t>(piece.size()) > _bundle.Size - _size)
            throw HttpError(_bundle.Name + " is longer than it should be");
        while (!piece.empty()) {
            const ssize_t written = pwrite(_descriptor, piece.data(), piece.size(), _size);
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) Fail();
            _size += written;
            *_arrived += written;
            piece.remove_prefix(static_cast<std::size_t>(written));
        }
    }

    void Clear() {
        if (ftruncate(_descriptor, 0) != 0) Fail();
        *_arrived -= std::exchange(_size, 0);
    }

    // Checks what arrived and gives it its place. Whatever is wrong starts anew next time.
    void Finish() {
        if (_size < _bundle.Size) throw HttpError(_bundle.Name + " arrived in part only");
        if (Sha256(MappedFile(_part).Bytes()) != _bundle.Digest) {
            Clear();
            throw HttpError(_bundle.Name + " arrived damaged");
        }
        // The content is on the disk before it gets its place.
        const std::string place = JoinPath(_folder, HexText(_bundle.Digest));
        if (fsync(_descriptor) != 0 || std::rename(_part.c_str(), place.c_str()) != 0) Fail();
        _kept = true;
    }

private:
    // A server that doesn't know ranges answers with the whole file.
    static bool ContinuesAt(const HttpResponse& head, std::int64_t size) {
        if (head.Status != 206) return size == 0;
        const std::string expected = "bytes " + std::to_string(size) + "-";
        const std::string* range = head.Header("Content-Range");
        if (!range || !range->starts_with(expected)) throw HttpError("The server sent another part than it was asked for");
        return true;
    }
    [[noreturn]] void Fail() const { throw FileError("Could not write " + _part + ": " + std::strerror(errno)); }

    const ManifestBundle _bundle;
    const std::string _folder;
    const std::string _part;
    std::shared_ptr<std::atomic<std::int64_t>> _arrived;
    int _descriptor;
    std::int64_t _size = 0;
    bool _kept = false;
};

class PackageDownloader final : public Downloader {
public:
    explicit PackageDownloader(DownloadPlan plan) : _plan(std::move(plan)) {
        FileCount = static_cast<std::int32_t>(_plan.Files.size());
        for (const ManifestBundle& file : _plan.Files) TotalBytes += file.Size;
    }

    ~PackageDownloader() override { _stop.request_stop(); }

    Task<Outcome> Download() override {
        const auto self = std::static_pointer_cast<PackageDownloader>(shared_from_this());
        try {
            co_await OnPool([self] { RequireSpace(self->_plan.Folder, self->_plan.Files); });
        } catch (const std::exception& error) { co_return Outcome{false, error.what()}; }

        std::vector<Task<>> workers;
        for (int i = 0; i < std::min(_plan.ParallelFiles, FileCount); ++i) workers.push_back(Work(self));
        const Task<> all = WhenAll(std::move(workers));
        for (std::int64_t shown = 0;;) {
            const bool isLast = all.IsDone();
            if (const std::int64_t arrived = *_arrived; arrived != shown && Progress) Progress(shown = arrived, TotalBytes);
            if (isLast) break;
            co_await WaitUntil([] { return true; });
        }
        all.Get();
        co_return Outcome{_error.empty(), _error};
    }

private:
    static Task<> Work(std::shared_ptr<PackageDownloader> self) {
        while (self->_error.empty() && self->_next < self->_plan.Files.size()) {
            const ManifestBundle& file = self->_plan.Files[self->_next++];
            const std::string error = co_await self->Fetch(file);
            if (error.empty() || !self->_error.empty()) continue;
            self->_error = error;
            self->_stop.request_stop();  // the others go on from where they are next time
            if (self->Error) self->Error(file.Name, error);
        }
    }

    // The last attempt's error, or nothing.
    Task<std::string> Fetch(const ManifestBundle& file) {
        std::string error;
        for (int attempt = 0; attempt < _plan.AttemptsPerFile && !_stop.stop_requested(); ++attempt) {
            try {
                co_await Attempt(file, attempt);
                _plan.Arrived(file);
                co_return "";
            } catch (const std::exception& failure) { error = failure.what(); }
        }
        co_return error;
    }

    Task<> Attempt(const ManifestBundle& file, int attempt) {
        const auto part = std::make_shared<PartFile>(file, _plan.Folder, _arrived);
        // It lets go of the file before it tells that it is done: the next attempt wants the file alone.
        if (part->Size() == file.Size)
            co_return co_await OnPool([held = part]() mutable { std::exchange(held, nullptr)->Finish(); });
        HttpRequest request{
            .Url = attempt % 2 ? _plan.Addresses->GetRemoteFallbackURL(file.Name) : _plan.Addresses->GetRemoteMainURL(file.Name),
            .StallTimeout = longestStall};
        if (part->Size() > 0) request.Headers.emplace_back("Range", "bytes=" + std::to_string(part->Size()) + "-");
        request.Receive = [part](const HttpResponse& head, std::string_view piece) { part->Receive(head, piece); };
        request.Finish = [part] { part->Finish(); };
        if (attempt == 0) request.Connections = _connections;  // a used one may be what was wrong
        try {
            co_await SendHttp(std::move(request), _stop.get_token());
        } catch (const HttpError& error) {
            if (error.Status() == 416) part->Clear();  // what is there is no beginning of the server's file
            throw;
        }
    }

    DownloadPlan _plan;
    std::size_t _next = 0;
    std::stop_source _stop;
    std::string _error;
    std::shared_ptr<HttpConnections> _connections = KeepHttpConnections();
    std::shared_ptr<std::atomic<std::int64_t>> _arrived = std::make_shared<std::atomic<std::int64_t>>();
};

}  // namespace

std::shared_ptr<Downloader> MakeDownloader(DownloadPlan plan) { return std::make_shared<PackageDownloader>(std::move(plan)); }

}  // namespace platform
