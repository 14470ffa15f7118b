// Compact records against cereal's binary archive over the same types.
#include "platform/data/records.hpp"

#include <benchmark/benchmark.h>

#include <cereal/archives/binary.hpp>
#include <cereal/types/string.hpp>
#include <sstream>

namespace {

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

template <class Archive, class T>
    requires platform::Described<T>
void serialize(Archive& archive, T& value) {
    T::Members(value, [&](std::string_view, auto& member, auto...) { archive(member); });
}

template <class T>
void WriteAndRead(benchmark::State& state) {
    T value;
    for (auto _ : state) {
        const std::string bytes = platform::Serialize(value);
        platform::Deserialize(bytes, value);
        benchmark::DoNotOptimize(value);
    }
}

template <class T>
void WriteAndReadWithCereal(benchmark::State& state) {
    T value;
    for (auto _ : state) {
        std::stringstream stream;
        cereal::BinaryOutputArchive{stream}(value);
        cereal::BinaryInputArchive{stream}(value);
        benchmark::DoNotOptimize(value);
    }
}

BENCHMARK(WriteAndRead<Numbers>);
BENCHMARK(WriteAndReadWithCereal<Numbers>);
BENCHMARK(WriteAndRead<Texts>);
BENCHMARK(WriteAndReadWithCereal<Texts>);

}  // namespace
