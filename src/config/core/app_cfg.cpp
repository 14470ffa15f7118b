/*
 * Loads the map's display settings and answers questions about them by terrain, troop or camera
 * tilt. LoadConfig fills the fields from JSON and then parses the texts that hold pairs of
 * numbers; the getters for camera tilts read only that parsed form. Lookups go through three
 * helpers: one demands that a setting exists, one picks the own or the shared list, and one clamps
 * the index. What is missing altogether ends in an exception and not in a default.
 */
#include "config/core/app_cfg.hpp"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/data/json.hpp"

namespace Dorrik {

using platform::Vec2;

namespace {

template <class T>
const T& Present(const std::optional<T>& setting) {
    if (!setting) throw platform::NullReferenceError("The configuration appCfg has no such setting.");
    return *setting;
}

// For a list of 3, index -2 gives the first value and 7 the third. Negative numbers are raised to
// 0 before the cast, which would make them huge, and the check for empty comes first because
// size() - 1 would wrap around.
template <class T>
const T& AtClamped(const std::vector<T>& list, std::int32_t index) {
    if (list.empty()) throw platform::IndexOutOfRangeError("The list of settings is empty.");
    return list[std::min(static_cast<std::size_t>(std::max(index, 0)), list.size() - 1)];
}

// The shared key is tried only when the own one is absent; an own list that is empty still wins.
template <class Map, class Key = typename Map::key_type>
const typename Map::mapped_type& OwnOrShared(const Map& map, const Key& key, const Key& shared) {
    auto found = map.find(key);
    if (found == map.end()) found = map.find(shared);
    if (found != map.end()) return found->second;
    throw platform::KeyNotFoundError("There are no settings for '" + platform::Value(key).ToText() + "'.");
}

// The 加强 formations use the list of their plain form, so 加强团 is looked up as 团. Whatever is not
// named here counts as 营.
std::string BaseName(TroopFormation formation) {
    switch (formation) {
        case TroopFormation::团:
        case TroopFormation::加强团: return "团";
        case TroopFormation::旅:
        case TroopFormation::加强旅: return "旅";
        case TroopFormation::师:
        case TroopFormation::加强师: return "师";
        case TroopFormation::军: return "军";
        default: return "营";
    }
}

}  // namespace

void AppCfg::LoadConfig(const std::optional<std::string>& cfgDataContent) {
    platform::FillFromJson(cfgDataContent.value_or(""), *this);
    // The pairs are appended below, so without this a second load would add to those of the first.
    _cameraTiltArgs.clear();
    // Goes over the field and not the new text: if the text lacks the key, the pairs are built
    // again from the earlier value. If there has never been one, this throws.
    for (const auto& [terrain, texts] : Present(CameraTiltArgs)) {
        std::vector<Vec2>& pairs = _cameraTiltArgs[terrain];
        for (const std::string& text : texts) pairs.push_back(ParseVector2(text));
    }
    ArrowScalesVec = ParseVector2(Present(ArrowScales));
}

// "12.5,30" gives (12.5, 30), and pieces after the second are ignored. A single piece is an
// IndexOutOfRangeError, a piece that is no number a FormatError.
Vec2 AppCfg::ParseVector2(const std::string& str) {
    const auto pieces = platform::Split(str, ',');
    if (pieces.size() < 2) throw platform::IndexOutOfRangeError("'" + str + "' is no pair of numbers.");
    const auto x = platform::ParseNumber(pieces[0]), y = platform::ParseNumber(pieces[1]);
    if (!x || !y) throw platform::FormatError("'" + str + "' is no pair of numbers.");
    return {static_cast<float>(*x), static_cast<float>(*y)};
}

float AppCfg::ByTilt(const Floats& list, std::int32_t tilt) { return AtClamped(Present(list), tilt); }

const std::vector<Vec2>& AppCfg::GetCameraTiltArgs(TerrainName terrain) const {
    return OwnOrShared(_cameraTiltArgs, terrain, TerrainName::新手场景);
}
const std::vector<float>& AppCfg::BfCameraFarPlanes(TerrainName terrain) const {
    return OwnOrShared(Present(BfCameraFarPlane), terrain, TerrainName::新手场景);
}
const std::vector<float>& AppCfg::BfCameraNearPlanes(TerrainName terrain) const {
    return OwnOrShared(Present(BfCameraNearPlane), terrain, TerrainName::新手场景);
}

std::int32_t AppCfg::CameraTiltArgsCount(TerrainName terrain) const {
    return static_cast<std::int32_t>(GetCameraTiltArgs(terrain).size());
}

platform::Vec3 AppCfg::GetCameraTiltCfg(std::int32_t cameraParamIndex, TerrainName terrainName) const {
    const Vec2 pair = AtClamped(GetCameraTiltArgs(terrainName), cameraParamIndex);
    return {pair.x, pair.y, 0};
}

std::int32_t AppCfg::GetNearestCameraTiltIndex(float offset, TerrainName terrainName) const {
    const auto& pairs = GetCameraTiltArgs(terrainName);
    std::size_t nearest = 0;
    float least = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < pairs.size(); ++i) {
        const float distance = std::abs(pairs[i].y - offset);
        // Strictly less, so the first of two equals stays: with offsets 10 and 20, 15 gives index
        // 0. An empty list gives 0 too.
        if (distance < least) nearest = i, least = distance;
    }
    return static_cast<std::int32_t>(nearest);
}

bool AppCfg::TryGetBattlefieldCameraMoveRange(TerrainName terrainName, platform::Vec4& result) const {
    // Cleared first, so the caller never keeps an old range, neither on false nor when the
    // exception below is thrown.
    result = {};
    const auto& ranges = Present(BfCameraMoveRange);
    const auto found = ranges.find(terrainName);
    if (found == ranges.end()) return false;
    const std::vector<float>& range = found->second;
    if (range.size() < 4) throw platform::IndexOutOfRangeError("A move range has four numbers.");
    result = {range[0], range[1], range[2], range[3]};
    return true;
}

float AppCfg::GetChipViewScale(std::int32_t cameraTilt, TroopFormation tfor) const {
    const std::string name = BaseName(tfor);
    // The same name serves as own and shared key: a formation without a list has nothing to fall
    // back on and throws.
    return AtClamped(OwnOrShared(Present(ChipViewScale), name, name), cameraTilt);
}

float AppCfg::GetHudScreenOffset(std::int32_t typeId, std::int32_t cameraTilt) const {
    return AtClamped(OwnOrShared(Present(HudScreenOffset), typeId, 0), cameraTilt);
}

// Counts the shares above the given one, in whatever order they are listed. With 0.5, 0.25 and
// 0.125, a troop at 0.3 gets 1, one at exactly 0.5 gets 0 and one at 0.1 gets 3, the length of the
// list.
std::int32_t AppCfg::GetTroopRuntimeLodIndex(float screenPercent) const {
    return static_cast<std::int32_t>(
        std::ranges::count_if(Present(TroopRuntimeLodPercentage), [=](float share) { return !(share <= screenPercent); }));
}

}  // namespace Dorrik
