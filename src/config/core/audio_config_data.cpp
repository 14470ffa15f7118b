/*
 * Turns a JSON object of ids and short texts into clip items that callers look up by id.
 * LoadConfig empties the dictionary before it fills it, and each text is cut by position into
 * names, volume and mixer. An item starts with its first name, and ConfirmClip moves the choice
 * that ClipName reads.
 */
#include "config/core/audio_config_data.hpp"

#include "platform/basics/random.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

AudioClipCfgItem ParseClip(const std::string& id, const std::string& text) {
    const auto pieces = platform::Split(text, ',');
    const auto volume = pieces.size() > 1 ? platform::ParseNumber(pieces[1]) : std::nullopt;
    const auto mixer = pieces.size() > 2 ? std::optional<std::string>(pieces[2]) : std::nullopt;
    // "shot|boom,0.5,sfx" gives the names shot and boom, volume 0.5 and mixer sfx; "shot" alone
    // gives volume 0 and no mixer.
    return {id, std::string(pieces[0]), static_cast<float>(volume.value_or(0)), mixer};
}

}  // namespace

AudioClipCfgItem::AudioClipCfgItem(std::string clipId, const std::optional<std::string>& clipName, float volume,
                                   std::optional<std::string> mixerName)
    : _clipId(std::move(clipId)), _volume(volume), _mixerName(std::move(mixerName)) {
    if (!clipName || clipName->empty()) return;
    for (const std::string_view name : platform::Split(*clipName, '|')) _clipNames.emplace_back(name);
}

std::optional<std::string> AudioClipCfgItem::ClipName() const {
    return _clipNames.empty() ? std::nullopt : std::optional(_clipNames[_chosen]);
}

void AudioClipCfgItem::ConfirmClip() {
    // The choice can't go out of range later, because the names are filled in the constructor
    // only.
    _chosen = static_cast<std::size_t>(platform::Random::Below(static_cast<std::int32_t>(_clipNames.size())));
}

void AudioConfigData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
    ConfigDict.clear();
    if (!cfgDataContent || cfgDataContent->empty()) return;
    using Entries = platform::OrderedMap<std::string, std::optional<std::string>>;
    const auto entries = platform::FromJson<std::optional<Entries>>(*cfgDataContent);
    if (!entries) return;
    for (const auto& [id, text] : *entries) {
        if (id.starts_with("//")) continue;
        if (!text) throw platform::NullReferenceError("The audio clip '" + id + "' has no value.");
        ConfigDict.insert_or_assign(id, ParseClip(id, *text));
    }
}

AudioClipCfgItem* AudioConfigData::GetConfig(const std::string& id) {
    auto found = ConfigDict.find(id);
    // The pointer leads into ConfigDict, so don't keep it across a LoadConfig, which clears the
    // items.
    return found == ConfigDict.end() ? nullptr : &found.value();
}

}  // namespace Dorrik
