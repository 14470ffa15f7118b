// Stand-ins for the servers of the account SDK: guests sign in at the account server, the purchase server keeps their orders, and the
// administration server shows these. All take only requests that are signed with the application's key.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "demo/game_server.hpp"
#include "demo/http_server.hpp"
#include "sdk/records/gm_results.hpp"

namespace demo {

class SdkServers {
public:
    // The game server signs the orders.
    explicit SdkServers(const GameServer& game) : _game(game) {}
    // The server must end first.
    void AnswerOn(HttpServer& server);

    const std::string AppId = "demo";
    const std::string AppKey = NewToken();

private:
    using Request = HttpServer::Request;
    using Order = Dorrik::QuilpSDK::GM::GMOrder;

    static std::string NewToken();
    bool IsSigned(const Request& request) const;

    Dorrik::QuilpSDK::LoginResult SignIn(const Request& request);
    Dorrik::QuilpSDK::CreateOrderResult CreateOrder(const Request& request);
    Dorrik::QuilpSDK::VerifySDKPayDataResult VerifyPayData(const Request& request);
    Dorrik::QuilpSDK::ApiResult ConsumeOrder(const Request& request);
    Dorrik::QuilpSDK::GM::QueryOrdersResult QueryOrders(const Request& request);

    // All of it belongs to the server's thread.
    const GameServer& _game;
    std::map<std::string, std::string> _roles;     // by the guest's account id
    std::map<std::string, std::string> _sessions;  // the roles that are signed in, by session token
    std::map<std::string, std::shared_ptr<Order>> _orders;
};

}  // namespace demo
