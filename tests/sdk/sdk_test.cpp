#include "sdk/sdk_test.hpp"

#include "platform/log/log.hpp"

namespace Dorrik::QuilpSDK {

namespace {

constexpr const char* publicKey = R"(-----BEGIN PUBLIC KEY-----
MIGfMA0GCSqGSIb3DQEBAQUAA4GNADCBiQKBgQDWZ99Z9DPkouHk71zgeX/THkAd
S2gS69kR4STLzbXyDtdMKFbd01I0Gu4Ief6s4Wv2GJtJK1zYIrFRluN3ZK20h0tx
2139tye71nRCDbOHiIzh6E80gi8BHZJx+1YhTm170UR0A9Bp0V8NeuBq1YPs+zgS
oFMkudj1/B9fKzx8bQIDAQAB
-----END PUBLIC KEY-----)";

std::string Unescaped(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%') plain += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16)), i += 2;
        else plain += text[i] == '+' ? ' ' : text[i];
    }
    return plain;
}

}  // namespace

std::string SdkTest::Request::Value(std::string_view name) const {
    for (const auto& [known, value] : Form)
        if (known == name) return value;
    return "no " + std::string(name);
}

SdkTest::SdkTest() {
    platform::Log::Level.SetMinimumLevel(platform::LogLevel::Debug);
    Device->Kind = platform::DeviceKind::Android;
    Device->DataFolder = Folder.Path();
    Device->ResourceFolder = RESOURCES;
    Device->UniqueId = "this phone";
    platform::Java::Use(Java);
    platform::Secrets::Use(std::make_shared<platform::Secrets>());
    for (const char* question : {"isMethodSupport", "isPluginSupport"}) Java->Answer("activity." + std::string(question), true);
    GameConfig::SetChannelId("official");
    GameConfig::SetPlatform(Platform::Official);

    QuilpSDKMgr::Installed = {
        .RsaPublicKeyAsset = publicKey, .AppId = "app", .AppKey = "key", .IpHost = "127.0.0.1:" + std::to_string(Server.Port())};
    Manager = QuilpSDKMgr::InstAC();
}

SdkTest::~SdkTest() {
    platform::Log::Level.SetMinimumLevel(platform::LogLevel::Information);
    QuilpSDKAccountMgr::Logout(true);
    platform::Java::Use(nullptr);
}

void SdkTest::Answer(const std::string& operation, std::string json) {
    Server.Answer("/quilpsdk_server/" + operation, [this, operation, json](std::string_view body) {
        Request request{operation, {}};
        for (std::string_view field : platform::Split(body, '&')) {
            const auto mark = field.find('=');
            if (mark != field.npos) request.Form.emplace_back(field.substr(0, mark), Unescaped(field.substr(mark + 1)));
        }
        const std::lock_guard lock(_mutex);
        _requests.push_back(std::move(request));
        return json;
    });
}

std::vector<SdkTest::Request> SdkTest::TakeRequests() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_requests, {});
}

void SdkTest::AnswerNative(const std::string& method, std::string result) {
    Java->Answer("activity." + method, [result](platform::Java::Arguments arguments) {
        const std::string name = platform::World::Current().Find<QuilpSDKBindingHelper>()->Owner().Name;
        platform::SendSceneMessage(name, "OnResult", R"({"i":)" + arguments[1].ToText() + R"(,"result":)" + result + "}");
        return platform::Value();
    });
}

std::vector<std::string> SdkTest::TakeResults() {
    std::vector<std::string> texts = TakeTexts();
    std::erase_if(texts, [](const std::string& text) { return text.find(" result: ") == text.npos; });
    return texts;
}

std::shared_ptr<TextMap> SdkTest::Map(std::initializer_list<std::pair<std::string, std::string>> entries) {
    const auto map = std::make_shared<TextMap>();
    for (const auto& [key, value] : entries) (*map)[key] = value;
    return map;
}

}  // namespace Dorrik::QuilpSDK
