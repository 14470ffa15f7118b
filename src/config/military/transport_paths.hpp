// Lines of points on the map of a world, from its JSON files: the paths of transports, and the coasts where ships land. A file has
// the points of each line under its number: {"2001": ["(10,0,5)", "20,0,5"]}.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/texts/text_configuration.hpp"
#include "enums/TerrainName.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

using PointLines = platform::OrderedMap<std::int32_t, std::vector<platform::Vec3>>;

class TransportPathCfgData : public TextCfgData {
public:
    std::optional<std::string> ConfigFileName() const override { return std::nullopt; }
    // Null for an unknown line.
    const std::vector<platform::Vec3>* GetPath(std::int32_t transmitLine) const;

protected:
    void Load(const platform::Value& data) override;

private:
    PointLines _dataDic;
};

class ShipLandingPointData : public TextCfgData {
public:
    std::optional<std::string> ConfigFileName() const override { return ""; }
    // The nearest point of the coast within the range, without regard to height. Only the line with the nearest corner is
    // searched. False and zero where nothing is near.
    bool FindNearestPoint(platform::Vec3 position, float range, platform::Vec3& result) const;

protected:
    void Load(const platform::Value& data) override;

private:
    PointLines _landingPointDic;
};

// Each world's data is loaded once. A world that fails to load is tried again the next time.
class TransportPathCfgDataHolder {
public:
    static std::shared_ptr<TransportPathCfgData> GetCfgData(const std::string& worldName);
    // Always a new one.
    static std::shared_ptr<TransportPathCfgData> Create(const std::string& worldName);
    static std::shared_ptr<TransportPathCfgData> Create(TerrainName terrainName);
};

class ShipLandingPointDataHolder {
public:
    static std::shared_ptr<ShipLandingPointData> GetCfgData(const std::string& worldName);
};

}  // namespace Dorrik
