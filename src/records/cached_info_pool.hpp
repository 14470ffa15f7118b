// The client's one cache of briefs. It asks no server and forgets nothing by itself: a brief's Dirty says when to ask again.
//
// An entry without a brief says that the server knows none of that id. It counts as an entry, and gives null.
#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "core/services/singletons.hpp"
#include "platform/basics/errors.hpp"
#include "records/cached_briefs.hpp"

namespace Dorrik {

// The briefs of one kind by their id.
template <class Info, auto IdOf>
class CachedInfoMap {
public:
    using Id = std::remove_cvref_t<decltype(std::declval<Info>().*IdOf)>;
    using Brief = std::shared_ptr<Info>;

    // The first brief itself is kept. Later ones are merged into it.
    void Update(const Brief& info) {
        if (!info) throw platform::ArgumentNullError("info");
        Brief& kept = _briefs[(*info).*IdOf];
        if (kept) kept->Update(*info);
        else kept = info;
    }
    void SetNull(const Id& id) { _briefs[id] = nullptr; }
    void Remove(const Id& id) { _briefs.erase(id); }
    bool Contains(const Id& id) const { return _briefs.contains(id); }
    bool TryGet(const Id& id, Brief& info) const {
        const auto found = _briefs.find(id);
        info = found == _briefs.end() ? nullptr : found->second;
        return found != _briefs.end();
    }
    Brief Get(const Id& id) const {
        Brief info;
        if (!TryGet(id, info)) throw platform::KeyNotFoundError("No brief is cached for '" + platform::KeyText(id) + "'.");
        return info;
    }
    void SetDirty(const Id& id) {
        Brief info;
        if (TryGet(id, info) && info) info->SetDirty();
    }
    void SetAllDirty() {
        for (const auto& [id, info] : _briefs)
            if (info) info->SetDirty();
    }

private:
    std::unordered_map<Id, Brief> _briefs;
};

class CachedInfoPool : public ComponentSingletonAC<CachedInfoPool> {
public:
    void UpdateCachedPlayerInfo(const std::shared_ptr<CachedPlayerInfo>& info) { CachedPlayerInfos.Update(info); }
    void UpdateCachedLegionInfo(const std::shared_ptr<CachedLegionInfo>& info) { CachedLegionInfos.Update(info); }
    void UpdateCachedConvInfo(const std::shared_ptr<CachedConvInfo>& info) { CachedConvInfos.Update(info); }

    void SetCachedPlayerInfoNull(std::int64_t playerId) { CachedPlayerInfos.SetNull(playerId); }
    void SetCachedLegionInfoNull(std::int64_t legionId) { CachedLegionInfos.SetNull(legionId); }
    void SetCachedConvInfoNull(const platform::Ulid& convId) { CachedConvInfos.SetNull(convId); }

    // Whether there is an entry. What is asked for decides whether the number is a player's or a legion's.
    bool TryGetValue(std::int64_t playerId, std::shared_ptr<CachedPlayerInfo>& info) const {
        return CachedPlayerInfos.TryGet(playerId, info);
    }
    bool TryGetValue(std::int64_t legionId, std::shared_ptr<CachedLegionInfo>& info) const {
        return CachedLegionInfos.TryGet(legionId, info);
    }
    bool TryGetValue(const platform::Ulid& convId, std::shared_ptr<CachedConvInfo>& info) const {
        return CachedConvInfos.TryGet(convId, info);
    }

    void RemoveCachedPlayerInfo(std::int64_t playerId) { CachedPlayerInfos.Remove(playerId); }
    void RemoveCachedLegionInfo(std::int64_t legionId) { CachedLegionInfos.Remove(legionId); }
    void RemoveCachedConvInfo(const platform::Ulid& convId) { CachedConvInfos.Remove(convId); }

    bool ContainCachedPlayerInfo(std::int64_t playerId) const { return CachedPlayerInfos.Contains(playerId); }
    bool ContainCachedLegionInfo(std::int64_t legionId) const { return CachedLegionInfos.Contains(legionId); }
    bool ContainCachedConvInfo(const platform::Ulid& convId) const { return CachedConvInfos.Contains(convId); }

    // A KeyNotFoundError without an entry.
    std::shared_ptr<CachedPlayerInfo> GetCachedPlayerInfo(std::int64_t playerId) const { return CachedPlayerInfos.Get(playerId); }
    std::shared_ptr<CachedLegionInfo> GetCachedLegionInfo(std::int64_t legionId) const { return CachedLegionInfos.Get(legionId); }
    std::shared_ptr<CachedConvInfo> GetCachedConvInfo(const platform::Ulid& convId) const { return CachedConvInfos.Get(convId); }

    void SetPlayerInfoDirty(std::int64_t playerId) { CachedPlayerInfos.SetDirty(playerId); }
    void SetLegionInfoDirty(std::int64_t legionId) { CachedLegionInfos.SetDirty(legionId); }
    void SetConvInfoDirty(const platform::Ulid& convId) { CachedConvInfos.SetDirty(convId); }

    void SetAllPlayerDirty() { CachedPlayerInfos.SetAllDirty(); }
    void SetAllLegionDirty() { CachedLegionInfos.SetAllDirty(); }

    void Construct() override;
    void Release() override {}

private:
    CachedInfoMap<CachedPlayerInfo, &CachedPlayerInfo::PlayerId> CachedPlayerInfos;
    CachedInfoMap<CachedLegionInfo, &CachedLegionInfo::LegionId> CachedLegionInfos;
    CachedInfoMap<CachedConvInfo, &CachedConvInfo::ConvId> CachedConvInfos;
};

}  // namespace Dorrik
