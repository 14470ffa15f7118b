#include "records/message_texts.hpp"

#include <cstdlib>

// Nothing that players type is an error, and what was read can be written and read again.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    using Dorrik::MsgTextUtils;
    const auto text = MsgTextUtils::GetText(std::string(data, size));
    const auto written = MsgTextUtils::ToString(text.get());
    if (written.has_value() != (text != nullptr)) std::abort();
    if (written && MsgTextUtils::ToString(MsgTextUtils::GetText(written).get()) != written) std::abort();
    return 0;
}
