// One change of a number that eight bindings show, beside eight plain calls.
#include <benchmark/benchmark.h>

#include <functional>

#include "platform/scene/world.hpp"
#include "ui/bindings.hpp"

namespace {

using namespace Dorrik::UIBinding;

// Compares a property that passes its value to bound gauges with a loop over as many std::function
// objects. ChangeBoundValue binds all gauges to one shared property and then sets it;
// CallPlainFunctions stores the number in an array, one slot for each function.
constexpr int subscribers = 8;

class Gauge : public GenericBinding<double> {
public:
    double GetValue() override { return _shown; }

protected:
    void ApplyNewValue(double value) override { _shown = value; }

private:
    double _shown = 0;
};

template <class P, class T>
void ChangeBoundValue(benchmark::State& state) {
    platform::World world;
    const auto property = std::make_shared<P>();
    for (int i = 0; i < subscribers; ++i) {
        auto& gauge = world.Create("Gauge").Add<Gauge>();
        // The property is set before OnBinding, so that it is there to bind to.
        gauge.Property = property;
        gauge.OnBinding();
    }
    T number = 0;
    // Alternates between 1 and 0, so each call brings a value that differs from the last.
    for (auto _ : state) property->SetValue(number = 1 - number);
}

void CallPlainFunctions(benchmark::State& state) {
    double shown[subscribers]{};
    std::vector<std::function<void(double)>> functions;
    for (double& each : shown) functions.emplace_back([&each](double value) { each = value; });
    double number = 0;
    for (auto _ : state) {
        ++number;
        for (const auto& function : functions) function(number);
        benchmark::DoNotOptimize(shown);
    }
}

BENCHMARK(ChangeBoundValue<IntProperty, std::int32_t>);
BENCHMARK(ChangeBoundValue<DoubleProperty, double>);
BENCHMARK(CallPlainFunctions);

}  // namespace
