/*
 * Builds, reads and changes the named values that are handed to a page, all held in _hash.
 * HashList is where Hash ends up, and the templates in the header read values through As, which
 * turns to WrongType when no reading fits. Add with a key and a value replaces an entry, while Add
 * with a pair refuses a key that exists; MergeStringKeys relies on the first.
 */
#include "ui/page_param.hpp"

#include "platform/basics/console.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

PageParamPtr PageParam::HashList(const platform::ValueList& args) {
    if (args.size() % 2 != 0) {
        platform::Console::Error("Hash requires an even number of arguments!");
        return nullptr;
    }
    auto made = std::make_shared<PageParam>(static_cast<std::int32_t>(args.size() / 2));
    for (std::size_t i = 0; i < args.size(); i += 2) {
        // Checked before ToText, so that none can't become a key. The entries made so far are
        // dropped with the exception.
        if (args[i].IsNone()) throw platform::ArgumentNullError("key");
        made->Add(args[i].ToText(), args[i + 1]);
    }
    return made;
}

// Doesn't add the key. An absent key and one that holds none give the same result; ContainsKey
// tells them apart.
PageParam::Value PageParam::operator[](const std::string& key) const {
    const auto found = _hash.find(key);
    return found == _hash.end() ? Value() : found->second;
}

bool PageParam::Contains(const Pair& pair) const {
    const auto found = _hash.find(pair.first);
    return found != _hash.end() && found->second == pair.second;
}

void PageParam::CopyTo(std::span<Pair> array, std::int32_t arrayIndex) const {
    if (arrayIndex < 0 || static_cast<std::size_t>(arrayIndex) > array.size())
        throw platform::ArgumentOutOfRangeError("arrayIndex", arrayIndex);
    // The check above has to come first, or this unsigned subtraction could wrap around. With 5
    // places and index 3, 2 are left, so three entries throw before anything is copied.
    if (array.size() - static_cast<std::size_t>(arrayIndex) < _hash.size())
        throw platform::ArgumentError("The array is too short for the values.");
    std::ranges::copy(_hash, array.begin() + arrayIndex);
}

void PageParam::Add(Pair pair) {
    // Without this, insert would silently keep the old value.
    if (_hash.contains(pair.first)) throw platform::DuplicateKeyError(pair.first);
    _hash.insert(std::move(pair));
}

bool PageParam::Remove(const std::string& key, Value& value) {
    // Read before the entry is erased; none if the key is absent.
    value = (*this)[key];
    return Remove(key);
}

void PageParam::MergeStringKeys(const PageParamPtr& addHash) {
    // Merging with itself would change nothing, and would write to the map while walking it.
    if (!addHash || addHash.get() == this) return;
    for (const auto& [key, value] : addHash->_hash) Add(key, value);
}

std::string PageParam::ToString() const { return platform::ToJson(_hash); }

// Has to throw on each path, as As returns nothing after calling it.
void PageParam::WrongType(const std::string& key, const Value& value, std::string_view expected) {
    const std::string place = "The page parameter \"" + key + "\" ";
    if (std::holds_alternative<std::monostate>(value.Held()))
        throw platform::NullReferenceError(place + "is none and can't be read as " + std::string(expected) + ".");
    throw platform::InvalidCastError(place + "is a " + value.TypeText() + " and can't be read as " + std::string(expected) + ".");
}

}  // namespace Dorrik
