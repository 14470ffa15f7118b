// Generated names of players and squads, in a Chinese and a global edition. The table set hands out the right one.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"

namespace Dorrik {

class IPlayerRandomAliasCfgData {
public:
    virtual ~IPlayerRandomAliasCfgData() = default;
    // A new one each time.
    virtual std::string GetRandomAlias() const = 0;
};

class IVirtualPlayerNameCfgData {
public:
    virtual ~IVirtualPlayerNameCfgData() = default;
    // Always the same for a player.
    virtual std::string GetName(std::int64_t playerId) const = 0;
};

class ISquadNameCfgData {
public:
    virtual ~ISquadNameCfgData() = default;
    // A new one each time.
    virtual std::string RandomOnceName() const = 0;
};

// What the three parts of an alias may be. Any of them may be empty.
struct PlayerRandomAliasCfgItem : Row<PlayerRandomAliasCfgItem> {
    std::int32_t Id{};
    std::string Seg1;
    std::string Seg2;
    std::string Seg3;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("Seg1", self.Seg1), v("Seg2", self.Seg2), v("Seg3", self.Seg3);
    }
};

struct VirtualPlayerNameCfgItem : Row<VirtualPlayerNameCfgItem> {
    std::vector<std::string> NameList;
    static void Members(auto& self, auto&& v) { v("NameList", self.NameList); }
};

// What the two parts of a squad's name may be.
struct SquadNameCfgItem : Row<SquadNameCfgItem> {
    std::vector<std::string> Seg1List;
    std::vector<std::string> Seg2List;
    static void Members(auto& self, auto&& v) { v("Seg1List", self.Seg1List), v("Seg2List", self.Seg2List); }
};

struct PlayerRandomAliasTable : MapTable<PlayerRandomAliasCfgItem>, IPlayerRandomAliasCfgData {
    std::string GetRandomAlias() const override;
};
struct PlayerRandomAliasCnCfgData : PlayerRandomAliasTable {};
struct PlayerRandomAliasGlobalCfgData : PlayerRandomAliasTable {};

struct VirtualPlayerNameTable : OneTable<VirtualPlayerNameCfgItem>, IVirtualPlayerNameCfgData {
    std::string GetName(std::int64_t playerId) const override;
};
struct ChinaVirtualPlayerNameCfgData : VirtualPlayerNameTable {};
struct GlobalVirtualPlayerNameCfgData : VirtualPlayerNameTable {};

struct SquadNameTable : OneTable<SquadNameCfgItem>, ISquadNameCfgData {
    std::string RandomOnceName() const override;
};
struct ChinaSquadNameCfgData : SquadNameTable {};
struct GlobalSquadNameCfgData : SquadNameTable {};

}  // namespace Dorrik
