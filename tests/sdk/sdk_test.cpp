/*
 * Builds the world in which the SDK's manager runs under test. The constructor prepares the
 * device, the Java side, the secrets and the channel before it asks for the manager, whose host is
 * the local server. Answer and AnswerNative then script the two partners of the manager, the web
 * server and the native layer. Requests and console texts pile up until a test takes them, and
 * each taking empties the list.
 */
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

}  // namespace

// The first field of that name wins. An absent one gives "no x" for x, which can't be confused
// with a field that was sent empty.
std::string SdkTest::Request::Value(std::string_view name) const {
    for (const auto& [known, value] : Form)
        if (known == name) return value;
    return "no " + std::string(name);
}

SdkTest::SdkTest() {
    // The level is shared by the whole process, so the destructor puts it back to Information.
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

    // The port is known here because the server is a member and was built before this body runs.
    QuilpSDKMgr::Installed = {
        .RsaPublicKeyAsset = publicKey, .AppId = "app", .AppKey = "key", .IpHost = "127.0.0.1:" + std::to_string(Server.Port())};
    Manager = QuilpSDKMgr::InstAC();
}

// Logs out while the scripted Java side is still in place, and only then detaches it.
SdkTest::~SdkTest() {
    platform::Log::Level.SetMinimumLevel(platform::LogLevel::Information);
    QuilpSDKAccountMgr::Logout(true);
    platform::Java::Use(nullptr);
}

void SdkTest::Answer(const std::string& operation, std::string json) {
    // The handler outlives this call, so it owns copies of the operation and the JSON. It records
    // the request before it answers: whoever has the answer will find the request in the list. The
    // mutex is shared with TakeRequests.
    Server.AnswerRequest("/quilpsdk_server/" + operation, [this, operation, json](const demo::HttpServer::Request& request) {
        const std::lock_guard lock(_mutex);
        _requests.push_back({operation, request.Form()});
        return json;
    });
}

std::vector<SdkTest::Request> SdkTest::TakeRequests() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_requests, {});
}

void SdkTest::AnswerNative(const std::string& method, std::string result) {
    // The second argument is the number of the call and goes back as "i", which matches the answer
    // to its question. The result is pasted in as raw JSON, so a text must bring its own quotes: 3
    // and true give {"i":3,"result":true}.
    Java->Answer("activity." + method, [result](platform::Java::Arguments arguments) {
        const std::string name = platform::World::Current().Find<QuilpSDKBindingHelper>()->Owner().Name;
        platform::SendSceneMessage(name, "OnResult", R"({"i":)" + arguments[1].ToText() + R"(,"result":)" + result + "}");
        return platform::Value();
    });
}

std::vector<std::string> SdkTest::TakeResults() {
    // Takes all texts, so those filtered out below are gone too.
    std::vector<std::string> texts = TakeTexts();
    std::erase_if(texts, [](const std::string& text) { return text.find(" result: ") == text.npos; });
    return texts;
}

std::shared_ptr<TextMap> SdkTest::Map(std::initializer_list<std::pair<std::string, std::string>> entries) {
    const auto map = std::make_shared<TextMap>();
    // If a key is given twice, the later value stays.
    for (const auto& [key, value] : entries) (*map)[key] = value;
    return map;
}

}  // namespace Dorrik::QuilpSDK
