// The audio clips by their ids, from the file "audioConfig": "id": "name|other name,volume,mixer".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/texts/text_configuration.hpp"

namespace Dorrik {

// One clip or several that take turns.
class AudioClipCfgItem {
public:
    // The name may be several, with a "|" between them.
    AudioClipCfgItem(std::string clipId, const std::optional<std::string>& clipName, float volume,
                     std::optional<std::string> mixerName);

    const std::string& ClipId() const { return _clipId; }
    float Volume() const { return _volume; }
    const std::optional<std::string>& MixerName() const { return _mixerName; }
    // The name chosen last, at first the first one; none where the entry names no clip.
    std::optional<std::string> ClipName() const;
    // Chooses one of the names by chance, for the next plays.
    void ConfirmClip();

private:
    std::string _clipId;
    std::vector<std::string> _clipNames;
    std::size_t _chosen = 0;
    float _volume;
    std::optional<std::string> _mixerName;
};

class AudioConfigData : public TextCfgData {
public:
    platform::OrderedMap<std::string, AudioClipCfgItem> ConfigDict;

    std::optional<std::string> ConfigFileName() const override { return "audioConfig"; }
    // Ids that begin with "//" are comments. No text is an empty configuration.
    void LoadConfig(const std::optional<std::string>& cfgDataContent) override;
    // Null for an unknown id.
    AudioClipCfgItem* GetConfig(const std::string& id);
    bool IsAudioExist(const std::string& id) const { return ConfigDict.contains(id); }

protected:
    void Load(const platform::Value&) override {}
};

}  // namespace Dorrik
