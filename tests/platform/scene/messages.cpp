/*
 * Sends messages to scene objects by name and checks when they arrive and what is reported when
 * nobody takes them.
 */
#include "platform/scene/messages.hpp"

#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

class MessagesTest : public GameTest {
protected:
    struct Listener : Component, MessageReceiver {
        std::vector<std::string> Texts;
        // False means that the method isn't known here, and a thrown error stands for a receiver
        // that fails.
        bool Receive(std::string_view method, const std::string& text) override {
            if (method != "OnResult") return false;
            if (text == "bad") throw FormatError("bad text");
            Texts.push_back(text);
            return true;
        }
    };
    Listener& Helper = World.Create("Helper").Add<Listener>();
};

TEST_F(MessagesTest, ArriveOnTheMainThread) {
    SendSceneMessage("Helper", "OnResult", "now");
    EXPECT_THAT(Helper.Texts, ElementsAre("now"));
    // join() makes sure that the message has been sent, so it is really waiting for the next frame
    // below.
    std::thread([] { SendSceneMessage("Helper", "OnResult", "later"); }).join();
    EXPECT_THAT(Helper.Texts, ElementsAre("now"));
    RunFrames(1);
    EXPECT_THAT(Helper.Texts, ElementsAre("now", "later"));
}

TEST_F(MessagesTest, TroubleIsWrittenToTheConsole) {
    SendSceneMessage("Nobody", "OnResult", "secret");
    SendSceneMessage("Helper", "OnOther", "secret");
    SendSceneMessage("Helper", "OnResult", "bad");
    // The first two texts are compared as a whole: they name method and object but not the
    // content.
    EXPECT_THAT(TakeTexts(), ElementsAre("Nobody takes the message OnResult for Nobody.",
                                         "Nobody takes the message OnOther for Helper.", testing::HasSubstr("bad text")));
}
