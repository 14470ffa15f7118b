// A stand-in for the game's own server, as far as it sells: it signs the order that the player asks for, and hands out what was paid.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "demo/http_server.hpp"
#include "platform/basics/members.hpp"
#include "platform/data/crypto.hpp"

namespace demo {

// What the purchase server tells the game server about an order, through the player's client. So it is signed.
struct PaidOrder {
    std::string OrderNo, ProductId, RoleId, Sign;

    static void Members(auto& self, auto&& v) {
        v("OrderNo", self.OrderNo), v("ProductId", self.ProductId), v("RoleId", self.RoleId), v("Sign", self.Sign);
    }
};

class GameServer {
public:
    // The server must end first.
    void AnswerOn(HttpServer& server);

    // Of what the two servers tell each other. Only they have the key.
    std::string Sign(const std::vector<std::string>& texts) const;

    // The numbers of the orders whose products the players have got, in that order.
    std::vector<std::string> HandedOut() const;

private:
    std::string MakeOrder(std::string_view wish) const;
    std::string HandOut(std::string_view paidOrder);

    const std::string _key = platform::RandomBytes(32);
    std::string _deliveryAddress;
    mutable std::mutex _mutex;
    std::vector<std::string> _handedOut;
};

}  // namespace demo
