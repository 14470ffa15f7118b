#include "core/texts/i18n.hpp"

#include "platform/basics/errors.hpp"

// Any bytes are a language table or are refused.
extern "C" int LLVMFuzzerTestOneInput(const std::byte* data, std::size_t size) {
    Dorrik::I18N table;
    try {
        table.LoadLanguage(std::span(data, size));
    } catch (const platform::FormatError&) {
    } catch (const platform::DuplicateKeyError&) {}
    return 0;
}
