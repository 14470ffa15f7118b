// A stand-in for a device's Java side: it writes down every call and answers as told.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/device/java.hpp"

namespace platform {

// An object is named by how it came about: the result of getDefault() on java.util.TimeZone is "java.util.TimeZone.getDefault()",
// and Answer("java.util.TimeZone.getDefault().getID", "Asia/Shanghai") tells what its getID gives. A call without an answer gives
// a new object. Runnables handed to the activity's runOnUiThread run at once.
class ScriptedJava : public Java {
public:
    using Java::Call;
    using Java::New;

    void Answer(std::string member, Value value);
    void Answer(std::string member, std::function<Value(Arguments)> handler);

    // Since the last call of this, in order: "android.widget.Toast.makeText(..., Hello, 0)".
    std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }

    // What Java does when it calls back: runs a method of an object made by Implement.
    static Value Invoke(const Value& proxy, std::string_view method, std::initializer_list<Value> arguments = {});

    JavaRef CurrentActivity() override;
    JavaRef Class(std::string_view name) override;
    JavaRef New(std::string_view className, Arguments arguments) override;
    Value Call(const JavaRef& target, std::string_view method, Arguments arguments) override;
    Value Field(const JavaRef& target, std::string_view field) override;
    JavaRef Implement(std::string_view interfaceName, Handler handler) override;

private:
    std::unordered_map<std::string, std::function<Value(Arguments)>> _answers;
    std::vector<std::string> _calls;
};

}  // namespace platform
