/*
 * Reads arbitrary bytes into a record with nested lists, maps and a pointer, and compares two
 * writings of it. The second read is outside the try, so refusing what Serialize has just written
 * fails the run as well.
 */
#include "platform/data/records.hpp"

#include <cstdlib>

namespace {

struct Inner {
    std::int64_t Id{};
    std::optional<std::string> Note;
    platform::Vec3 Place;
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Note", self.Note), v("Place", self.Place); }
};

struct Outer {
    bool Flag{};
    std::string Name;
    std::vector<std::int32_t> Numbers;
    std::vector<bool> Flags;
    platform::OrderedMap<std::int32_t, std::int64_t> Pairs;
    platform::OrderedMap<std::string, std::vector<Inner>> Groups;
    std::shared_ptr<Inner> Nested;
    static void Members(auto& self, auto&& v) {
        v("Flag", self.Flag), v("Name", self.Name), v("Numbers", self.Numbers), v("Flags", self.Flags);
        v("Pairs", self.Pairs), v("Groups", self.Groups), v("Nested", self.Nested);
    }
};

}  // namespace

// Whatever reads must write and read again as the same bytes.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    Outer read;
    try {
        platform::Deserialize({data, size}, read);
    } catch (const platform::Exception&) { return 0; }
    // The comparison starts from this writing and not from the input, so input that holds the same
    // record in another form passes.
    const std::string written = platform::Serialize(read);
    if (platform::Serialize(platform::Deserialize<Outer>(written)) != written) std::abort();
    return 0;
}
