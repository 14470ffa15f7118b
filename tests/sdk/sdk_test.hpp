// A manager whose servers are one on this machine, and a phone whose Java side answers as told. Debug lines are written too.
#pragma once

#include <initializer_list>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "core/device/build_identity.hpp"
#include "demo/http_server.hpp"
#include "platform/device/java_scripted.hpp"
#include "platform/device/secrets.hpp"
#include "platform/scene/messages.hpp"
#include "sdk/bridge/quilp_sdk_binding_helper.hpp"
#include "sdk/manager/quilp_sdk_account_mgr.hpp"
#include "sdk/manager/quilp_sdk_mgr.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

namespace Dorrik::QuilpSDK {

class SdkTest : public GameTest {
protected:
    // A request as the server saw it. The form's values are as they were before they were escaped.
    struct Request {
        std::string Operation;
        std::vector<std::pair<std::string, std::string>> Form;

        std::string Value(std::string_view name) const;
    };

    SdkTest();
    ~SdkTest() override;

    // "user/guestlogin" from now on answers the JSON.
    void Answer(const std::string& operation, std::string json);
    std::vector<Request> TakeRequests();

    // Any other message of the native layer than the answer to the call fails the test.
    void AnswerNative(const std::string& method, std::string result);

    // The console's texts without those that every connection brings.
    std::vector<std::string> TakeResults();

    static std::shared_ptr<TextMap> Map(std::initializer_list<std::pair<std::string, std::string>> entries);

    TemporaryFolder Folder;
    demo::HttpServer Server{Folder.Path()};
    std::shared_ptr<platform::ScriptedJava> Java = std::make_shared<platform::ScriptedJava>();
    QuilpSDKMgr* Manager;

private:
    std::mutex _mutex;
    std::vector<Request> _requests;
};

}  // namespace Dorrik::QuilpSDK
