/*
 * Makes the sinks that write events as lines to the console or to daily files. ConsoleLog picks
 * the console's method by level. FileLog wraps a DailyFile, whose Write formats the line, changes
 * files when the event's day differs from the open one, and appends while there is room. The open
 * file, its size and the failure flag are shared by the writing threads under a mutex; a failure
 * is carried out of the lock as text and reported afterwards.
 */
#include "platform/log/log_sinks.hpp"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>
#include <mutex>
#include <system_error>

#include "platform/basics/console.hpp"
#include "platform/log/local_time.hpp"

namespace platform {

namespace fs = std::filesystem;

LogSink ConsoleLog(std::string lineTemplate) {
    return [lineTemplate = std::move(lineTemplate)](const LogEvent& event) {
        std::string line = event.ToLine(lineTemplate);
        if (line.ends_with('\n')) line.pop_back();  // the console ends its lines itself
        if (event.Level >= LogLevel::Error) Console::Error(line);
        else if (event.Level == LogLevel::Warning) Console::Warning(line);
        else Console::Info(line);
    };
}

namespace {

class DailyFile {
public:
    // Made absolute once, so a later change of the working directory doesn't move the log.
    explicit DailyFile(FileLogSettings settings) : _settings(std::move(settings)), _path(fs::absolute(_settings.Path)) {}

    void Write(const LogEvent& event) {
        // The text is made before the lock is taken, so threads wait for each other only while the
        // file is in use.
        const std::string line = event.ToLine(_settings.LineTemplate);
        const std::string day = LocalTime(event.Timestamp).ToString("yyyyMMdd");
        std::string failure;
        {
            const std::lock_guard lock(_mutex);
            // `_day` starts empty, so the first event opens a file as well.
            if (day != _day) Begin(day, failure);
            // The size is checked before the write, so the line that crosses the limit is still
            // written whole. Without a file, events are dropped until another day begins.
            if (_file && _size < _settings.MostBytes) Append(line, failure);
        }
        // Outside the lock: who listens to the console may log, too.
        if (!failure.empty()) Console::Error("The log file " + _settings.Path + " can't be written: " + failure);
    }

private:
    void Begin(const std::string& day, std::string& failure) {
        // Set before the file is opened, so a failed attempt isn't repeated for each event of that
        // day.
        _day = day;
        _failed = false;
        const fs::path path = _path.parent_path() / (_path.stem().string() + day + _path.extension().string());
        std::error_code error;
        fs::create_directories(_path.parent_path(), error);
        // Appends to what an earlier run left; the "e" keeps the descriptor from programs that
        // this process starts. If the directory couldn't be made, this fails too, and its error is
        // the one reported.
        _file.reset(std::fopen(path.c_str(), "abe"));
        if (!_file) return Fail(failure);
        // Must come before other operations on the stream. Without a buffer, a written line is
        // with the system even if the process crashes next.
        std::setvbuf(_file.get(), nullptr, _IONBF, 0);
        // Where a file opened for appending starts is not fixed, so ftell needs this to count what
        // is already there.
        std::fseek(_file.get(), 0, SEEK_END);
        _size = std::ftell(_file.get());
        DeleteOldest(path.filename().string());
    }

    void Append(const std::string& line, std::string& failure) {
        const std::size_t written = std::fwrite(line.data(), 1, line.size(), _file.get());
        _size += static_cast<std::int64_t>(written);
        if (written < line.size()) Fail(failure);
    }

    // Reads errno, so it has to follow the failed call directly. Later failures of the day leave
    // `failure` empty, which Write takes as nothing to report.
    void Fail(std::string& failure) {
        if (!std::exchange(_failed, true)) failure = std::strerror(errno);
    }

    // The names sort by date. The file in use stays even when the device's clock was set far back.
    void DeleteOldest(const std::string& current) const {
        const std::string stem = _path.stem().string(), extension = _path.extension().string();
        std::vector<fs::path> others;
        std::error_code error;
        for (fs::directory_iterator file(_path.parent_path(), error), end; !error && file != end; file.increment(error)) {
            const std::string name = file->path().filename().string();
            // Equal length, stem and extension leave exactly the eight characters of the date
            // between them: "game_20250131.log" has 5 + 8 + 4.
            if (name == current || name.size() != current.size()) continue;
            if (!name.starts_with(stem) || !name.ends_with(extension)) continue;
            const std::string_view date = std::string_view(name).substr(stem.size(), _day.size());
            if (date.find_first_not_of("0123456789") == date.npos) others.push_back(file->path());
        }
        std::ranges::sort(others, std::ranges::greater());
        // Newest first, and the current file isn't in the list, hence the one less: with 31,
        // entries 0 to 29 stay and removal starts at 30.
        for (std::size_t i = _settings.MostFiles - 1; i < others.size(); ++i) fs::remove(others[i], error);
    }

    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    const FileLogSettings _settings;
    const fs::path _path;
    std::mutex _mutex;
    std::string _day;
    std::unique_ptr<std::FILE, Close> _file;
    std::int64_t _size = 0;
    bool _failed = false;  // on this day, and the console knows
};

}  // namespace

LogSink FileLog(FileLogSettings settings) {
    // A std::function must be copyable and a DailyFile with its mutex isn't; copies of the sink
    // share one file and one lock.
    return [file = std::make_shared<DailyFile>(std::move(settings))](const LogEvent& event) { file->Write(event); };
}

}  // namespace platform
