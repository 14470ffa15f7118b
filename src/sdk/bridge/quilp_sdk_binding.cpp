/*
 * Holds the bodies that do more than pass a call on to the Android layer. A credential's answer is
 * cut down to yes or no, a product type is packed into a parameter map, and a texture becomes a
 * PNG file whose path can be shared.
 */
#include "sdk/bridge/quilp_sdk_binding.hpp"

#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/log/log.hpp"

namespace Dorrik::QuilpSDK {

void QuilpSDKBinding::Init(const Parameters& param) {
    platform::Log::Debug("QuilpSDKBinding.Init");
    Android::Init(param);
}

platform::Task<bool> QuilpSDKBinding::IsCredentialValid(std::optional<LoginCredential> loginCredential) {
    // Every code but 0 gives false, so the caller can't tell a refused credential from another
    // failure.
    co_return (co_await Android::IsCredentialValid(std::move(loginCredential))).Success();
}

QuilpSDKBinding::Result QuilpSDKBinding::QueryUncompletedOrders(ProductType productType, PayWay payWay) {
    const auto param = std::make_shared<TextMap>();
    (*param)["productType"] = std::to_string(static_cast<std::int32_t>(productType));
    return QueryUncompletedOrders(param, payWay);
}

void QuilpSDKBinding::ShareImgTo(const std::shared_ptr<platform::Texture>& texture) {
    if (!texture) return platform::Log::Warning("ShareImgTo: texture is null");
    auto known = SharedTexturePaths.find(texture);
    if (known == SharedTexturePaths.end()) {
        // The map's size is the next free number, as entries are added and not taken out: with two
        // textures known, the third becomes share_2.png. A new run counts from 0 again and
        // replaces the older files.
        const std::string name = "share_" + std::to_string(SharedTexturePaths.size()) + ".png";
        const std::string path = platform::JoinPath(platform::Device::Current().DataFolder, name);
        platform::ReplaceFile(path, platform::EncodePng(*texture));
        // Noted only once the file is written, so a failed write is tried again at the next
        // sharing.
        known = SharedTexturePaths.emplace(texture, path).first;
    }
    ShareImgTo(known->second, "", "");
}

}  // namespace Dorrik::QuilpSDK
