/*
 * Reads numbered lines of points from JSON, keeps them by world name, and finds the point of a
 * coast nearest to a position. Both kinds of data go through ReadLines and differ in whether a
 * point may be missing. The holders' GetCfgData loads a world on first use and hands out the same
 * shared object afterwards, whereas Create reads the file on each call.
 */
#include "config/military/transport_paths.hpp"

#include <limits>

#include "config/core/cfg_data_collection.hpp"
#include "config/core/parsing.hpp"
#include "config/enums/enum_extensions.hpp"
#include "core/values/math_util.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

using platform::Value;
using platform::Vec3;

namespace {

// What is no text counts as the zero vector.
Vec3 ReadPoint(const Value& value) {
    const auto* text = value.TryGet<std::string>();
    return text ? ConfUtil::ToVector3(*text) : Vec3();
}

void ReadLines(const Value& data, PointLines& lines, bool mayHoldNone) {
    // Lines are filled in place, so a reload replaces the old ones, and an error further down
    // leaves just those read so far.
    lines.clear();
    const auto* members = data.TryGet<platform::ValueMap>();
    if (!members) throw platform::FormatError("Lines of points must be a JSON object.");
    for (const auto& [name, value] : *members) {
        const auto id = platform::ParseInteger<std::int32_t>(name);
        const auto* points = value.TryGet<platform::ValueList>();
        if (!id || !points) throw platform::FormatError("'" + name + "' is no line of points.");
        std::vector<Vec3>& line = lines[*id];
        // Should two names parse to the same number, the later one replaces the points of the
        // earlier.
        line.clear();
        for (const Value& point : *points) {
            // A missing point is an error for paths; for landing points it passes and becomes the
            // zero vector.
            if (!mayHoldNone && point.IsNone()) throw platform::NullReferenceError("Line '" + name + "' holds no point.");
            line.push_back(ReadPoint(point));
        }
    }
}

// Not a number for a segment without length.
Vec3 FindNearestPointToSeg(Vec3 p1, Vec3 p2, Vec3 point) {
    const Vec3 along = p2 - p1;
    // Projects the point on the segment as a share of its length. From (0,0,0) to (10,0,0), the
    // point (4,0,3) gives 40 / 100 = 0.4 and so (4,0,0); a share of 1.5 would end at p2.
    const float share = Dot(along, point - p1) / Dot(along, along);
    return share < 0 ? p1 : share > 1 ? p2 : p1 + along * share;
}

template <class T>
std::shared_ptr<T> LoadFile(const std::string& fileName) {
    auto loaded = std::make_shared<T>();
    loaded->LoadConfig(CfgDataCollection::ReadFileContent(fileName));
    return loaded;
}

// Keeps what `load` made for a world, unless that failed.
template <class T>
std::shared_ptr<T> LoadOnce(platform::OrderedMap<std::string, std::shared_ptr<T>>& kept, const std::string& worldName,
                            auto load) {
    const auto found = kept.find(worldName);
    // The loader runs before anything is stored, so an exception from it leaves no entry behind.
    return found != kept.end() ? found->second : kept.emplace(worldName, load()).first->second;
}

}  // namespace

// The pointer leads into this object's own map, so the caller must keep the object alive while
// using it.
const std::vector<Vec3>* TransportPathCfgData::GetPath(std::int32_t transmitLine) const {
    const auto found = _dataDic.find(transmitLine);
    return found == _dataDic.end() ? nullptr : &found->second;
}

void TransportPathCfgData::Load(const Value& data) { ReadLines(data, _dataDic, false); }

void ShipLandingPointData::Load(const Value& data) { ReadLines(data, _landingPointDic, true); }

bool ShipLandingPointData::FindNearestPoint(Vec3 position, float range, Vec3& result) const {
    result = {};
    const std::vector<Vec3>* nearestLine = nullptr;
    float least = std::numeric_limits<float>::max();
    // First pass: compares corners alone to choose one line, with no regard to the range yet.
    for (const auto& [id, line] : _landingPointDic)
        for (const Vec3 corner : line)
            if (const float distance = MathUtil::CalcHorizSqrDis(corner, position); distance < least)
                least = distance, nearestLine = &line;
    if (!nearestLine) return false;

    bool isFound = false;
    // Distances are compared squared, so a range of 5 becomes 25. A point exactly at the range
    // does not count.
    least = range * range;
    // Second pass: each segment joins a corner to the one before it, so a line of a single point
    // has none and finds nothing.
    for (std::size_t i = 1; i < nearestLine->size(); ++i) {
        const Vec3 point = FindNearestPointToSeg((*nearestLine)[i - 1], (*nearestLine)[i], position);
        // The not-a-number point of two equal corners fails this comparison, so that segment is
        // passed over.
        if (const float distance = MathUtil::CalcHorizSqrDis(point, position); distance < least)
            least = distance, result = point, isFound = true;
    }
    return isFound;
}

std::shared_ptr<TransportPathCfgData> TransportPathCfgDataHolder::GetCfgData(const std::string& worldName) {
    static platform::OrderedMap<std::string, std::shared_ptr<TransportPathCfgData>> worlds;
    return LoadOnce(worlds, worldName, [&] { return Create(worldName); });
}

std::shared_ptr<TransportPathCfgData> TransportPathCfgDataHolder::Create(const std::string& worldName) {
    return LoadFile<TransportPathCfgData>("transportPath_" + worldName);
}

std::shared_ptr<TransportPathCfgData> TransportPathCfgDataHolder::Create(TerrainName terrainName) {
    return Create(std::string(EnumExtensions<TerrainName>::ToStringFast(terrainName)));
}

std::shared_ptr<ShipLandingPointData> ShipLandingPointDataHolder::GetCfgData(const std::string& worldName) {
    static platform::OrderedMap<std::string, std::shared_ptr<ShipLandingPointData>> worlds;
    return LoadOnce(worlds, worldName, [&] { return LoadFile<ShipLandingPointData>("shipLandingPoint_" + worldName); });
}

}  // namespace Dorrik
