/*
 * Plays the Java side without a Java machine. Objects are only names, and a proxy also has a
 * handler. Each call is recorded as text and looked up under "name.member" among the scripted
 * answers; without one, the result is a new object named after the call, so chains of calls need
 * no script.
 */
#include "platform/device/java_scripted.hpp"

namespace platform {

namespace {

struct Scripted : JavaObject {
    std::string Name;
    Java::Handler Handler;
    explicit Scripted(std::string name, Java::Handler handler = {}) : Name(std::move(name)), Handler(std::move(handler)) {}
};

std::string NameOf(const Value& value) {
    const auto object = value.TryGet<Scripted>();
    return object ? object->Name : value.IsNone() ? "null" : value.ToText();
}

std::string CallText(const std::string& member, Java::Arguments arguments) {
    std::string text = member + "(";
    // Comparing addresses finds the first argument, which gets no comma: "a.b(1, null)".
    for (const Value& argument : arguments) text += (&argument == arguments.data() ? "" : ", ") + NameOf(argument);
    return text + ")";
}

constexpr const char* activity = "activity";

}  // namespace

void ScriptedJava::Answer(std::string member, Value value) {
    Answer(std::move(member), [value = std::move(value)](Arguments) { return value; });
}
void ScriptedJava::Answer(std::string member, std::function<Value(Arguments)> handler) {
    // A second answer for the same member replaces the first.
    _answers[std::move(member)] = std::move(handler);
}

Value ScriptedJava::Invoke(const Value& proxy, std::string_view method, std::initializer_list<Value> arguments) {
    // The proxy must come from Implement; other values have no handler to call.
    return proxy.TryGet<Scripted>()->Handler(method, Arguments(arguments.begin(), arguments.size()));
}

JavaRef ScriptedJava::CurrentActivity() { return std::make_shared<Scripted>(activity); }
JavaRef ScriptedJava::Class(std::string_view name) { return std::make_shared<Scripted>(std::string(name)); }

JavaRef ScriptedJava::New(std::string_view className, Arguments arguments) {
    _calls.push_back("new " + CallText(std::string(className), arguments));
    return std::make_shared<Scripted>(std::string(className));
}

Value ScriptedJava::Call(const JavaRef& target, std::string_view method, Arguments arguments) {
    const std::string member = NameOf(target) + "." + std::string(method);
    // Recorded before answering, so calls made by the handler come later in the list.
    _calls.push_back(CallText(member, arguments));
    // Scripted answers come first and can thus override even runOnUiThread.
    if (const auto answer = _answers.find(member); answer != _answers.end()) return answer->second(arguments);
    // Runs the runnable at once, on the calling thread, before this returns.
    if (member == activity + std::string(".runOnUiThread")) return Invoke(arguments[0], "run");
    return std::make_shared<Scripted>(member + "()");
}

Value ScriptedJava::Field(const JavaRef& target, std::string_view field) {
    const std::string member = NameOf(target) + "." + std::string(field);
    const auto answer = _answers.find(member);
    // Unlike calls, field reads aren't recorded, and the default name has no "()".
    return answer != _answers.end() ? answer->second({}) : std::make_shared<Scripted>(member);
}

JavaRef ScriptedJava::Implement(std::string_view interfaceName, Handler handler) {
    return std::make_shared<Scripted>(std::string(interfaceName), std::move(handler));
}

}  // namespace platform
