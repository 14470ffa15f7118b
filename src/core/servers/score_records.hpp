// Records that pair an id with scores, as the game servers send them.
#pragma once

#include <cstdint>

#include "platform/basics/members.hpp"

namespace Dorrik {

class IdWithScore {
public:
    std::int64_t Id{};
    std::int32_t Score{};

    IdWithScore(std::int64_t id, std::int32_t score) : Id(id), Score(score) {}
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Score", self.Score); }

protected:
    friend platform::MemberAccess;
    IdWithScore() = default;
};

class IdWithScoreAndTotalScore {
public:
    std::int64_t Id{};
    std::int32_t Score{};
    std::int32_t TotalScore{};

    IdWithScoreAndTotalScore(std::int64_t id, std::int32_t score, std::int32_t totalScore)
        : Id(id), Score(score), TotalScore(totalScore) {}
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Score", self.Score), v("TotalScore", self.TotalScore); }

private:
    friend platform::MemberAccess;
    IdWithScoreAndTotalScore() = default;
};

class IdWithScoreAndMaxScore : public IdWithScore {
public:
    std::int32_t MaxScore{};

    IdWithScoreAndMaxScore(std::int64_t id, std::int32_t score, std::int32_t maxScore)
        : IdWithScore(id, score), MaxScore(maxScore) {}
    static void Members(auto& self, auto&& v) { IdWithScore::Members(self, v), v("MaxScore", self.MaxScore); }

private:
    friend platform::MemberAccess;
    IdWithScoreAndMaxScore() = default;
};

class IdWithScoreAndPlayerId : public IdWithScore {
public:
    std::int64_t PlayerId{};

    IdWithScoreAndPlayerId(std::int64_t id, std::int32_t score, std::int64_t playerId)
        : IdWithScore(id, score), PlayerId(playerId) {}
    static void Members(auto& self, auto&& v) { IdWithScore::Members(self, v), v("PlayerId", self.PlayerId); }

private:
    friend platform::MemberAccess;
    IdWithScoreAndPlayerId() = default;
};

class IdWithTotalScore {
public:
    std::int64_t Id{};
    std::int32_t TotalScore{};

    IdWithTotalScore() = default;
    IdWithTotalScore(std::int64_t id, std::int32_t totalScore) : Id(id), TotalScore(totalScore) {}
    // Keeps the low 32 bits of the total.
    IdWithTotalScore(std::int64_t id, std::int64_t totalScore) : Id(id), TotalScore(static_cast<std::int32_t>(totalScore)) {}
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("TotalScore", self.TotalScore); }
};

class IdWithScoreAndPoint : public IdWithScore {
public:
    std::int32_t Point{};

    IdWithScoreAndPoint(std::int64_t id, std::int32_t point, std::int32_t score) : IdWithScore(id, score), Point(point) {}
    static void Members(auto& self, auto&& v) { IdWithScore::Members(self, v), v("Point", self.Point); }

private:
    friend platform::MemberAccess;
    IdWithScoreAndPoint() = default;
};

}  // namespace Dorrik
