// The device's Java classes: by class, method and field name, with values as arguments.
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "platform/basics/errors.hpp"
#include "platform/basics/object.hpp"
#include "platform/basics/value.hpp"

namespace platform {

// A Java object or class. Letting go of the last reference releases it.
class JavaObject : public Object {};
using JavaRef = std::shared_ptr<JavaObject>;

class Java {
public:
    // The arguments of a Java call. Objects and proxies are values too.
    using Arguments = std::span<const Value>;
    using Handler = std::function<Value(std::string_view method, Arguments arguments)>;

    virtual ~Java() = default;

    // Without a Java bridge, as on a desktop, this is a JavaError.
    static Java& Current();
    static void Use(std::shared_ptr<Java> java);

    virtual JavaRef CurrentActivity() = 0;
    virtual JavaRef Class(std::string_view name) = 0;
    virtual JavaRef New(std::string_view className, Arguments arguments) = 0;
    // On a class these reach its static members.
    virtual Value Call(const JavaRef& target, std::string_view method, Arguments arguments) = 0;
    virtual Value Field(const JavaRef& target, std::string_view field) = 0;
    // An object that implements the interface by calling the handler, on whatever thread Java calls it.
    virtual JavaRef Implement(std::string_view interfaceName, Handler handler) = 0;

    JavaRef New(std::string_view className, std::initializer_list<Value> arguments) {
        return New(className, Arguments(arguments.begin(), arguments.size()));
    }
    Value Call(const JavaRef& target, std::string_view method, std::initializer_list<Value> arguments = {}) {
        return Call(target, method, Arguments(arguments.begin(), arguments.size()));
    }
    JavaRef CallForObject(const JavaRef& target, std::string_view method, std::initializer_list<Value> arguments = {}) {
        return Call(target, method, arguments).TryGet<JavaObject>();
    }

    // What Java gave, as exactly this type; another one is a JavaError.
    template <class T>
    static T As(const Value& value) {
        const auto* exact = value.TryGet<T>();
        if (!exact) throw JavaError("Java gave a value of another type: " + value.TypeText());
        return *exact;
    }
    static std::optional<std::string> AsText(const Value& value) {
        return value.IsNone() ? std::nullopt : std::optional(value.ToText());
    }
};

}  // namespace platform
