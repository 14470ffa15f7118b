#include "core/services/messenger.hpp"

#include "support/game_test.hpp"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace Dorrik {

namespace {

std::vector<std::string> heard;
void HearA() { heard.push_back("A"); }
void HearB() { heard.push_back("B"); }
void HearNumber(std::int32_t number) { heard.push_back(std::to_string(number)); }

class MessengerTest : public GameTest {
protected:
    MessengerTest() { heard.clear(); }
    ~MessengerTest() override { EXPECT_TRUE(MessengerHelper::GetAllEvent().empty()); }
    static std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

using ByText = ::Messenger<>;

}  // namespace

TEST_F(MessengerTest, CallsListenersInOrder) {
    ByText::Broadcast("event");
    ByText::AddListener("event", HearA);
    ByText::AddListener("event", HearB);
    ByText::AddListener("event", HearA);
    EXPECT_THAT(TakeTexts(), ElementsAre("Attempting to add listener with exist callback Callback for event type event"));
    ByText::Broadcast("event", MessengerMode::RequireListener);
    EXPECT_THAT(Heard(), ElementsAre("A", "B"));

    ByText::RemoveListener("event", HearA);
    ByText::RemoveListener("event", HearA);
    ByText::Broadcast("event");
    EXPECT_THAT(Heard(), ElementsAre("B"));
    ByText::RemoveListener("event", HearB);
    EXPECT_THAT([] { ByText::Broadcast("event", MessengerMode::RequireListener); },
                ThrowsMessage<MessengerInternal::BroadcastException>("Broadcasting message event but no listener found."));
}

TEST_F(MessengerTest, AnEventHasOneKindOfArguments) {
    ::Messenger<std::int32_t>::AddListener("event", HearNumber);
    EXPECT_THAT([] { ByText::AddListener("event", HearA); },
                ThrowsMessage<MessengerInternal::ListenerException>(
                    "Attempting to add listener with inconsistent signature for event type event. Current listeners have type "
                    "Callback`1 and listener being added has type Callback"));
    constexpr auto differs = "Broadcasting message event but listeners have a different signature than the broadcaster.";
    EXPECT_THAT([] { ByText::Broadcast("event"); }, ThrowsMessage<MessengerInternal::BroadcastException>(differs));
    EXPECT_THAT([] { ::Messenger<float>::Broadcast("event", 1); }, ThrowsMessage<MessengerInternal::BroadcastException>(differs));
    ::Messenger<std::int32_t>::Broadcast("event", 7);
    EXPECT_THAT(Heard(), ElementsAre("7"));

    ByText::RemoveListener("event", HearA);
    EXPECT_THAT(TakeTexts(), ElementsAre("Attempting to remove listener with inconsistent signature for event type event. "
                                         "Current listeners have type Callback`1 and listener being removed has type Callback"));
    ByText::ClearListener("event");
    ByText::ClearListener("event");
    ByText::RemoveListener("event", HearA);
    EXPECT_THAT(TakeTexts(),
                ElementsAre("Attempting to remove listener for type event but Messenger doesn't know about this event type."));
}

TEST_F(MessengerTest, RefusesNoListener) {
    EXPECT_THROW(ByText::AddListener("event", nullptr), platform::ArgumentNullError);
    ByText::Broadcast("event");

    // A check without the adding that follows it leaves an entry that nothing can be sent to.
    EXPECT_TRUE(MessengerInternal::OnListenerAdding("event", ByText::Callback(HearA)));
    EXPECT_THROW(ByText::Broadcast("event"), MessengerInternal::BroadcastException);
    ByText::RemoveListener("event", HearA);
    EXPECT_THAT(TakeTexts(),
                ElementsAre("Attempting to remove listener with for event type event but current listener is null."));
}

TEST_F(MessengerTest, ABroadcastKeepsToTheListItBeganWith) {
    ByText::Callback once;
    once = [&] {
        heard.push_back("once");
        ByText::RemoveListener("event", once);  // the last one: the entry goes
        ByText::AddListener("event", HearA);
    };
    ByText::AddListener("event", once);
    ByText::Broadcast("event");
    EXPECT_THAT(Heard(), ElementsAre("once"));
    ByText::Broadcast("event");
    EXPECT_THAT(Heard(), ElementsAre("A"));
    ByText::ClearListener("event");
}

TEST_F(MessengerTest, GameEventsGoByTheirMemberNames) {
    ByText::AddListener("MSG_GameOver", HearA);
    Messenger<>::Broadcast(MessengerName::MSG_GameOver);
    EXPECT_THAT(Heard(), ElementsAre("A"));
    Messenger<>::RemoveListener(MessengerName::MSG_GameOver, HearA);

    using Seven = Messenger<int, float, bool, std::string, const std::string&, char, double>;
    Seven::AddListener(MessengerName::MSG_BfCmd, [](int, float, bool, const std::string& a, const std::string& b, char, double) {
        heard.push_back(a + b);
    });
    Seven::Broadcast(MessengerName::MSG_BfCmd, 1, 2, true, "a", "b", 'c', 3);
    EXPECT_THAT(Heard(), ElementsAre("ab"));
    EXPECT_EQ(*MessengerHelper::GetAllEventKeys().begin(), "MSG_BfCmd");
    ByText::ClearListener("MSG_BfCmd");

    EXPECT_THROW(Messenger<>::AddListener(MessengerName{79}, HearA), platform::ArgumentOutOfRangeError);
}

}  // namespace Dorrik
