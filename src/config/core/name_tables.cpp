#include "config/core/name_tables.hpp"

#include "config/core/random_utils.hpp"

namespace Dorrik {

// Each part comes from a row of its own. Ten empty draws in a row leave it out.
std::string PlayerRandomAliasTable::GetRandomAlias() const {
    const auto& rows = DataList();
    if (rows.empty()) throw platform::IndexOutOfRangeError("The table has no names.");
    std::string alias;
    using Item = PlayerRandomAliasCfgItem;
    for (const auto segment : {&Item::Seg1, &Item::Seg2, &Item::Seg3}) {
        for (int attempt = 0; attempt < 10; ++attempt) {
            const std::string& text = rows[platform::Random::Below(static_cast<std::int32_t>(rows.size()))]->*segment;
            alias += text;
            if (!text.empty()) break;
        }
    }
    return alias;
}

// By the low 32 bits of the id.
std::string VirtualPlayerNameTable::GetName(std::int64_t playerId) const {
    const auto count = static_cast<std::int32_t>(NameList.size());
    const std::int32_t index = count > 0 ? static_cast<std::int32_t>(playerId) % count : -1;
    if (index < 0) throw platform::IndexOutOfRangeError("There is no name for player " + std::to_string(playerId) + ".");
    return NameList[index];
}

std::string SquadNameTable::RandomOnceName() const {
    const std::string first = RandomUtils::AvgRandomChoose(Seg1List);
    return first + RandomUtils::AvgRandomChoose(Seg2List);
}

}  // namespace Dorrik
