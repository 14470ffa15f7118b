// Tables that hold the rows of many battles. The table set loads each as a whole and then makes a copy for every battle, which
// lists that battle's rows and what the table derives from them:
//
//     struct BattlePeriodCfgData : BattleTable<BattlePeriodItem, &BattlePeriodItem::Stage> {
//         std::int32_t MaxStage = 0;
//     protected:
//         void SerializeUnionMap() override;  // fills MaxStage of a copy
//     };
#pragma once

#include <cstdint>
#include <memory>

#include "config/core/table.hpp"

namespace Dorrik {

// The copies of a table by their battle, in the order in which the battles first appear in its rows.
template <class T>
using BattleCopies = platform::OrderedMap<std::int32_t, std::shared_ptr<T>>;

// A row that belongs to a battle, by its member BattleId.
template <class T>
struct BattleRow : Row<T> {
    std::int32_t BattleCfgId() const { return static_cast<const T&>(*this).BattleId; }
};

class BattleBaseCfgData {
public:
    virtual ~BattleBaseCfgData() = default;

    // The battle of a copy; 0 in a whole table.
    std::int32_t BattleCfgId() const { return _battleCfgId; }

    // No copies of a table that was not loaded.
    template <class T>
    static BattleCopies<T> Export(const T* cfgData) {
        BattleCopies<T> copies;
        if (!cfgData) return copies;
        for (auto* row : cfgData->DataList()) {
            std::shared_ptr<T>& copy = copies[row->BattleCfgId()];
            if (!copy) copy = std::make_shared<T>();
            copy->_battleCfgId = row->BattleCfgId();
            copy->AddShared(row);
        }
        for (const auto& [battleId, copy] : copies) {
            if constexpr (T::CopiesFindByKey) copy->IndexRows();
            static_cast<BattleBaseCfgData&>(*copy).SerializeUnionMap();
        }
        return copies;
    }

protected:
    BattleBaseCfgData() = default;

    // Runs on every copy once it has its rows.
    virtual void SerializeUnionMap() {}

private:
    std::int32_t _battleCfgId = 0;
};

// Keys are the members that tell the rows of one battle apart.
template <class R, auto... Keys>
class BattleTable : public BattleBaseCfgData, public UnionTable<R, &R::BattleId, Keys...> {
public:
    // A table that says false here answers `Get` as a whole only.
    static constexpr bool CopiesFindByKey = true;

protected:
    friend BattleBaseCfgData;
    void AddShared(R* row) { this->_dataList.push_back(row); }
    using UnionTable<R, &R::BattleId, Keys...>::IndexRows;
};

// Unit templates that the game's logic asks for by name.
struct UnitStartupCfgUtils {
    static constexpr std::int32_t EmpireArmyTemplateId = 20;
    static constexpr std::int32_t NewDayRefreshTemplateId = 36;
};

}  // namespace Dorrik
