#include "core/debug/debugger.hpp"
#include "support/game_test.hpp"

class OutsideEditorTest : public GameTest {};

TEST_F(OutsideEditorTest, EditorCallsVanishWithTheirArguments) {
    Dorrik::Debugger::EO_Log((ADD_FAILURE(), "x"));
    Dorrik::Debugger::EO_LogErrorFormat("{0}", 1);
    EXPECT_TRUE(TakeLines().empty());
}
