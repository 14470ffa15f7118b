/*
 * Puts an object whose calls throw in the place of a missing client, so that callers get something
 * to call through and the failure shows only when a call starts.
 */
#include "sdk/proxies/server_call.hpp"

namespace Dorrik::QuilpSDK {

namespace {

template <class Error>
class MissingClient : public platform::RemoteClient {
public:
    explicit MissingClient(std::string message) : _message(std::move(message)) {}

protected:
    void Start(std::string_view, platform::RemoteRequest, const platform::InvokeOption&, Call) override { throw Error(_message); }

private:
    std::string _message;
};

}  // namespace

platform::RemoteClient& Existing(platform::RemoteClient* client) {
    // Static, so the reference returned stays valid after the function ends.
    static MissingClient<platform::NullReferenceError> missing("There is no client to call through.");
    return client ? *client : missing;
}

platform::RemoteClient* ClientOf(const platform::RemoteServer& server) {
    static MissingClient<platform::RemoteCallError> unset("IRpcClient为空，请先初始化或者进行赋值");
    return server.Client() ? server.Client() : &unset;
}

}  // namespace Dorrik::QuilpSDK
