// Draws by chance from the game's one source of random numbers.
#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/basics/random.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

class RandomUtils {
public:
    // True with this probability.
    static bool Choose(float prob);
    // An index drawn by weight. The last one where no weight is positive, -1 where there are none.
    static std::int32_t Choose(const std::vector<float>& probs);

    // Each entry is as likely as any other.
    template <class T>
    static T AvgRandomChoose(const std::vector<T>& gos) {
        if (gos.empty()) throw platform::IndexOutOfRangeError("There is nothing to choose from.");
        return gos[platform::Random::Below(static_cast<std::int32_t>(gos.size()))];
    }

    // An entry drawn by its weight. Nothing to choose is an error.
    template <class T>
    static T Choose(const std::vector<T>& gos, const std::vector<float>& prob) {
        if (gos.empty() || gos.size() != prob.size()) throw platform::Exception("invalid args!");
        const std::int32_t chosen = Draw(prob);
        if (chosen < 0) throw platform::Exception("nothing choose");
        return gos[chosen];
    }

    // So many entries drawn by their weights, in the order drawn. Without repeats each comes once at most, so there may be fewer.
    template <class T>
    static std::vector<T> RandomChoose(const std::vector<T>& waitForChoose, std::vector<float> prob, std::int32_t chooseCnt,
                                       bool repeat) {
        std::vector<T> chosen;
        const auto count = static_cast<std::int32_t>(waitForChoose.size());
        if (count == 0 || waitForChoose.size() != prob.size()) {
            platform::Log::Error("invalid args!");
            return chosen;
        }
        if (!repeat && chooseCnt > count) {
            chooseCnt = count;
            platform::Log::Warning("ChooseCnt({ChooseCnt}) is too big!", chooseCnt);
        }
        for (std::int32_t i = 0; i < chooseCnt; ++i) {
            const std::int32_t next = Draw(prob);
            if (next < 0) break;
            chosen.push_back(waitForChoose[next]);
            if (!repeat) prob[next] = 0;
        }
        return chosen;
    }

    // The same list, in a new order.
    template <class T>
    static std::vector<T>& Shuffle(std::vector<T>& list) {
        for (std::size_t n = list.size(); n > 1; --n)
            std::swap(list[n - 1], list[platform::Random::Below(static_cast<std::int32_t>(n))]);
        return list;
    }

private:
    // An index with a positive weight; -1 where there is none.
    static std::int32_t Draw(const std::vector<float>& weights);
};

}  // namespace Dorrik
