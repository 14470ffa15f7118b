// Compact records against cereal's binary archive over memory, and against the code one would write by hand: member after member is
// copied, without a check. That is no lower limit: where all members have a fixed width, records are read faster. Writing and
// reading apart, each into what it has used before.
#include "platform/data/records.hpp"

#include <benchmark/benchmark.h>

#include <cereal/archives/binary.hpp>
#include <cereal/types/string.hpp>
#include <cstring>
#include <istream>
#include <ostream>

namespace {

// Times the writing and reading of three kinds of records: through Serialize and Deserialize,
// through cereal, and with plain memcpy. The latter two reach the fields through Members of the
// record, whose order thus fixes the order of the bytes for both directions. Memory lets cereal's
// streams work on an array, while CopyOut and CopyIn move a pointer through one. COMPARE registers
// the three ways for one direction and one record.
struct Numbers {
    std::int64_t Id = 7'000'000'001;
    std::int32_t Score = 100, Rank = 3, Level = 40;
    float X = 1.5f, Y = 2.5f;
    std::int64_t Time = 1'735'000'000'000;
    std::uint8_t State = 2;
    bool Online = true;
    double Power = 12345.678;
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("Score", self.Score), v("Rank", self.Rank), v("Level", self.Level), v("X", self.X), v("Y", self.Y);
        v("Time", self.Time), v("State", self.State), v("Online", self.Online), v("Power", self.Power);
    }
};

struct Texts {
    std::int64_t Id = 7'000'000'001;
    std::string Name = "Field marshal of the north", Legion = "第七军团", Motto = "Hold the line until the last light goes out.";
    std::int32_t Level = 40;
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("Name", self.Name), v("Legion", self.Legion), v("Motto", self.Motto), v("Level", self.Level);
    }
};

struct Chinese {
    // About 75 characters of three bytes each, which fits the arrays of 1024 bytes used below.
    std::string Notice =
        "全体将士请注意：第七军团将于今晚八点集结，进攻北方要塞。请各位指挥官提前部署兵力，检查补给线路，"
        "并在战役开始前十分钟上线。胜利属于坚守到最后一刻的人！";
    static void Members(auto& self, auto&& v) { v("Notice", self.Notice); }
};

// Cereal finds this by the namespace of the record. The constraint keeps it away from types that
// aren't described, such as the members' own, and the trailing auto... accepts whatever else
// Members may pass along.
template <class Archive, class T>
    requires platform::Described<T>
void serialize(Archive& archive, T& value) {
    T::Members(value, [&](std::string_view, auto& member, auto...) { archive(member); });
}

// A stream buffer over an array that it doesn't own and that must outlive it. It doesn't override
// overflow, so writing past the end fails instead of growing.
class Memory : public std::streambuf {
public:
    Memory(char* begin, std::size_t size) {
        setp(begin, begin + size);
        setg(begin, begin, begin + size);
    }
    std::size_t Written() const { return static_cast<std::size_t>(pptr() - pbase()); }
};

// Neither checks nor counts anything; a text has its length in front.
void CopyOut(char*& at, const std::string& text) {
    // "第七军团" takes 4 bytes for the length and 12 for the text, 16 in all.
    const auto size = static_cast<std::uint32_t>(text.size());
    std::memcpy(at, &size, sizeof size);
    std::memcpy(at + sizeof size, text.data(), size);
    at += sizeof size + size;
}
// Takes whatever isn't a std::string, for which the overload above wins as the one that is no
// template. The type must be one that may be copied byte by byte.
void CopyOut(char*& at, const auto& number) {
    // A memcpy, as at needn't be aligned: in Numbers, 38 bytes precede Power, which would need a
    // multiple of 8.
    std::memcpy(at, &number, sizeof number);
    at += sizeof number;
}
void CopyIn(const char*& at, std::string& text) {
    std::uint32_t size;
    std::memcpy(&size, at, sizeof size);
    // Reuses the capacity of the text, so reading the same record again needs no new memory.
    text.assign(at + sizeof size, size);
    at += sizeof size + size;
}
void CopyIn(const char*& at, auto& number) {
    std::memcpy(&number, at, sizeof number);
    at += sizeof number;
}

template <class T>
void Write(benchmark::State& state) {
    T value;
    for (auto _ : state) {
        // Makes the compiler assume that the value may have changed, or it could do the work once
        // for all rounds.
        benchmark::DoNotOptimize(value);
        benchmark::DoNotOptimize(platform::Serialize(value));
    }
}

template <class T>
void WriteWithCereal(benchmark::State& state) {
    T value;
    for (auto _ : state) {
        benchmark::DoNotOptimize(value);
        char bytes[1024];
        Memory memory(bytes, sizeof bytes);
        std::ostream stream(&memory);
        cereal::BinaryOutputArchive{stream}(value);
        // The bytes are copied into a string of their own, so that this is paid for here as well
        // as in WriteByHand.
        benchmark::DoNotOptimize(std::string(bytes, memory.Written()));
    }
}

template <class T>
void WriteByHand(benchmark::State& state) {
    T value;
    for (auto _ : state) {
        benchmark::DoNotOptimize(value);
        char bytes[1024];
        char* at = bytes;
        T::Members(value, [&](std::string_view, auto& member) { CopyOut(at, member); });
        // The range from bytes up to at, which is 46 characters for Numbers.
        benchmark::DoNotOptimize(std::string(bytes, at));
    }
}

template <class T>
void Read(benchmark::State& state) {
    T value;
    const std::string written = platform::Serialize(value);
    std::string_view bytes = written;
    for (auto _ : state) {
        benchmark::DoNotOptimize(bytes);
        platform::Deserialize(bytes, value);
        benchmark::DoNotOptimize(value);
    }
}

template <class T>
void ReadWithCereal(benchmark::State& state) {
    T value;
    char bytes[1024];
    Memory written(bytes, sizeof bytes);
    std::ostream out(&written);
    cereal::BinaryOutputArchive{out}(value);
    for (auto _ : state) {
        // Made anew in each round, as reading moves its position. Its size is that of the written
        // bytes, so the stream ends where they do.
        Memory memory(bytes, written.Written());
        std::istream stream(&memory);
        cereal::BinaryInputArchive{stream}(value);
        benchmark::DoNotOptimize(value);
    }
}

template <class T>
void ReadByHand(benchmark::State& state) {
    T value;
    char bytes[1024];
    char* end = bytes;
    T::Members(value, [&](std::string_view, auto& member) { CopyOut(end, member); });
    for (auto _ : state) {
        const char* at = bytes;
        // Hides from the compiler that at points to bytes it has just seen written.
        benchmark::DoNotOptimize(at);
        T::Members(value, [&](std::string_view, auto& member) { CopyIn(at, member); });
        benchmark::DoNotOptimize(value);
    }
}

// Write with Numbers becomes Write<Numbers>, WriteWithCereal<Numbers> and WriteByHand<Numbers>.
// The last line has no semicolon because the use brings it.
#define COMPARE(work, T)            \
    BENCHMARK(work<T>);             \
    BENCHMARK(work##WithCereal<T>); \
    BENCHMARK(work##ByHand<T>)

COMPARE(Write, Numbers);
COMPARE(Read, Numbers);
COMPARE(Write, Texts);
COMPARE(Read, Texts);
COMPARE(Write, Chinese);
COMPARE(Read, Chinese);

}  // namespace
