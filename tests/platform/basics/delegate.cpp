/*
 * Checks when two delegates count as equal, and how an event calls, removes and replaces its
 * handlers, also while it is being raised and while other threads change it. Remove finds a
 * handler by equality, so the event tests rest on what the delegate test shows: a delegate built
 * anew from the same object and member function can take out an earlier one. Handlers append
 * letters to a string, which makes the order of calls visible.
 */
#include "platform/basics/delegate.hpp"

#include <gmock/gmock.h>

#include <thread>

using namespace platform;

namespace {

int calls = 0;
void Count() { ++calls; }

struct Listener {
    std::string Heard;
    void Hear(const std::string& text) { Heard += text; }
    virtual void Other(const std::string&) {}
    virtual ~Listener() = default;
};
struct Derived : Listener {};

}  // namespace

TEST(Delegate, IsEqualForTheSameFunctionAndTarget) {
    using Heard = Delegate<void(const std::string&)>;
    Derived a, b;
    // The same object comes once as Derived* and once as Listener*, and the two must still be
    // equal.
    EXPECT_EQ(Heard(&a, &Listener::Hear), Heard(static_cast<Listener*>(&a), &Listener::Hear));
    EXPECT_NE(Heard(&a, &Listener::Hear), Heard(&b, &Listener::Hear));
    EXPECT_NE(Heard(&a, &Listener::Hear), Heard(&a, &Listener::Other));
    EXPECT_EQ(Delegate<void()>(Count), Delegate<void()>(&Count));
    const auto lambda = [] { ++calls; };
    // Lambdas can't be compared, so equality is only asked of a delegate and its copy.
    const Delegate<void()> one(lambda), copy(one);
    EXPECT_EQ(one, copy);
    EXPECT_THROW(Delegate<void()>()(), NullReferenceError);
}

TEST(Event, CallsInOrderOverTheListAsItWas) {
    Event<const std::string&> event;
    Listener listener;
    std::string order;
    const decltype(event)::Handler last([&](const std::string&) { order += "c"; });
    event.Add([&](const std::string&) {
        order += "a";
        event.Remove(last);
    });
    event.Add({&listener, &Listener::Hear});
    event.Add({&listener, &Listener::Hear});
    event.Add(last);
    // The first handler removes last during this raise, yet "c" is still heard, because the raise
    // goes over the list as it was at its start. The next raise adds only "a", which makes "aca".
    event("x");
    EXPECT_EQ(order, "ac");
    EXPECT_EQ(listener.Heard, "xx");
    // Only one of the two equal entries goes, so "y" is heard once.
    EXPECT_TRUE(event.Remove({&listener, &Listener::Hear}));
    event("y");
    EXPECT_EQ(order, "aca");
    EXPECT_EQ(listener.Heard, "xxy");
    EXPECT_FALSE(event.Remove(last));
}

TEST(Event, KeepsTheOrderOfThoseThatAreLeft) {
    Event<> event;
    std::string heard;
    std::vector<Event<>::Handler> handlers;
    for (const char letter : {'a', 'b', 'c', 'd', 'e', 'f'}) handlers.emplace_back([&heard, letter] { heard += letter; });
    for (const auto& handler : handlers) event.Add(handler);
    EXPECT_TRUE(event.Remove(handlers[1]));
    EXPECT_FALSE(event.Remove(nullptr));
    EXPECT_FALSE(event.Contains(nullptr));
    EXPECT_EQ(event.Count(), 5u);
    // With b gone already, taking a, d and e leaves c and f. Adding a again puts it at the end,
    // hence "cfa".
    for (const int i : {0, 3, 4}) EXPECT_TRUE(event.Remove(handlers[static_cast<std::size_t>(i)]));
    event.Add(handlers[0]);
    event();
    EXPECT_EQ(heard, "cfa");
}

TEST(Event, LosesNoHandlerOfAnotherThread) {
    constexpr int rounds = 2000;
    Event<> event;
    std::atomic<int> heard = 0;
    const auto subscribe = [&] {
        for (int i = 0; i < rounds; ++i) {
            const Event<>::Handler passing([] {});
            event.Add(passing);
            if (i % 100 == 0) event.Add([&] { ++heard; });
            event.Remove(passing);
        }
    };
    std::thread one(subscribe), two(subscribe);
    for (int i = 0; i < rounds; ++i) event();
    one.join();
    two.join();
    // What was heard during the race depends on timing, so counting starts anew once both threads
    // have ended. Each thread left 2000 / 100 = 20 handlers, 40 together.
    heard = 0;
    event();
    EXPECT_EQ(heard, 2 * rounds / 100);
    EXPECT_EQ(event.Count(), 2u * rounds / 100);
}

TEST(Event, AnAssignedHandlerReplacesTheOthers) {
    Event<> event;
    std::string heard;
    event.Add([&] { heard += "a"; });
    event = [&] { heard += "b"; };
    event();
    EXPECT_EQ(heard, "b");
    event = nullptr;
    event();
    EXPECT_EQ(heard, "b");
}
