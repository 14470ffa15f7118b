#include "platform/data/records.hpp"

#include <fmt/format.h>

namespace platform::records {

void FailTooManyMembers(unsigned count) {
    throw RecordError(fmt::format("MemberCount/Tag allows < 250 but try to write {}.", count));
}

void FailVersion(std::string_view type, unsigned known, unsigned found) {
    throw RecordError(fmt::format("{} property count is {} but binary's header maked as {}, can't deserialize about versioning.",
                                  type, known, found));
}

void FailLength(std::int64_t length) {
    throw RecordError(fmt::format("Length header size is larger than buffer size, length: {}.", length));
}

void FailEnd() { throw RecordError("Sequence reached end, reader can not provide more buffer."); }

void Writer::PutText(const std::string& text) {
    if (text.empty()) {
        Put(std::int32_t(0));
    } else if (_form == TextForm::Utf8) {
        Put(~static_cast<std::int32_t>(text.size()));
        Put(static_cast<std::int32_t>(Utf16Length(text)));
        std::memcpy(_at, text.data(), text.size());
        _at += text.size();
    } else {
        const std::u16string units = ToUtf16(text);
        Put(static_cast<std::int32_t>(units.size()));
        std::memcpy(_at, units.data(), units.size() * 2);
        _at += units.size() * 2;
    }
}

std::int32_t Reader::ReadCount() {
    std::int32_t count;
    Read(count);
    if (count < -1 || (count > 0 && static_cast<std::size_t>(count) > Left())) FailLength(count);
    return count;
}

bool Reader::ReadText(std::string& text) {
    std::int32_t header;
    Read(header);
    if (header == -1) return false;
    if (header >= 0) {
        const auto units = static_cast<std::size_t>(header);
        if (units > Left()) FailLength(header);
        Need(units * 2);
        std::u16string utf16(units, u'\0');
        std::memcpy(utf16.data(), _at, units * 2);
        _at += units * 2;
        text = ToUtf8(utf16);
        return true;
    }
    const auto size = static_cast<std::size_t>(~header);
    const std::size_t mostUnits = 3 * Left() + 3;
    std::int32_t units;
    Read(units);
    if (units > 0 && static_cast<std::size_t>(units) > mostUnits) FailLength(~header);
    Need(size);
    AssignUtf8(text, {_at, size});
    _at += size;
    return true;
}

}  // namespace platform::records
