/*
 * Sends masked and unconditional messages down one path that cuts them up for Android, while the
 * editor's calls print whole or append to a file. The define has to precede the header, whose
 * macros would otherwise turn the EO_ definitions below into LeftOut.
 */
#define EDITOR_ONLY  // the definitions of the editor's calls are always there
#include "core/debug/debugger.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/log/local_time.hpp"

namespace Dorrik {

using platform::Device;

void Debugger::Split(Kind kind, const Value& message) {
    if (message.IsNone()) throw platform::NullReferenceError("The message is none.");
    const std::string text = message.ToText();
    if (!Device::Current().IsAndroid()) return Console::Write(kind, text);

    constexpr std::size_t longest = 900;  // UTF-16 units
    const std::u16string units = platform::ToUtf16(text);
    // 2000 units go out as 900, 900 and 200. An empty text still prints one empty line, since the
    // loop runs for start 0.
    for (std::size_t start = 0; start <= units.size(); start += longest)
        Console::Write(kind, platform::ToUtf8(std::u16string_view(units).substr(start, longest)));
}

void Debugger::EO_Log(const Value& msg, platform::Color color) {
    // Four channels near zero mean no tint; opaque black has alpha 1 and still gets its tag.
    if (color.r * color.r + color.g * color.g + color.b * color.b + color.a * color.a < 1e-10f)
        return Console::Info(msg.ToText());
    const auto byte = [](float channel) { return static_cast<int>(std::nearbyint(std::clamp(channel, 0.0f, 1.0f) * 255)); };
    Console::Info(
        fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", byte(color.r), byte(color.g), byte(color.b), msg.ToText()));
}

void Debugger::EO_LogToFile(std::string_view txt, std::string_view fileName) {
    const std::string path = platform::JoinPath(Device::Current().DataFolder, fileName.empty() ? "logDebug.txt" : fileName);
    platform::AppendToFile(path, fmt::format("{}:\n{}\n", platform::LocalTime().ToString("yyyy-MM-dd HH:mm:ss:ms"), txt));
}

}  // namespace Dorrik
