#include "core/servers/server_errors.hpp"

#include <gmock/gmock.h>

#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;

namespace {

I18NMessages TwoLanguages() {
    return std::make_shared<platform::OrderedMap<std::string, std::string>>(
        std::initializer_list<std::pair<std::string, std::string>>{{"zh", "钱不够"}, {"en", "Not enough money"}});
}

}  // namespace

TEST(Errors, AServerErrorBecomesAnException) {
    const Error record{-200999, ErrorSource::Db, "钱不够", "at Shop.Buy", TwoLanguages()};
    const DkException error = record;
    EXPECT_EQ(error.Code(), -200999);
    EXPECT_EQ(error.ErrorSource(), ErrorSource::Db);
    EXPECT_EQ(error.Message(), "钱不够");
    EXPECT_EQ(error.InnerStackTrace(), "at Shop.Buy");
    EXPECT_EQ(error.I18NMessage(), record.I18NMsg);
}

TEST(Errors, ALogicExceptionSaysItsCode) {
    const LogicException silent(LogicErrorCode::MoneyNotEnough);
    EXPECT_EQ(silent.Message(), "钱不够");
    EXPECT_EQ(silent.Code(), -200999);
    EXPECT_EQ(silent.ErrorCode(), LogicErrorCode::MoneyNotEnough);
    EXPECT_EQ(LogicException(LogicErrorCode::MoneyNotEnough, "").Message(), "");
    EXPECT_THROW(LogicException(static_cast<LogicErrorCode>(5)), platform::ArgumentOutOfRangeError);

    const LogicRpcException rpc("Buy", LogicErrorCode::MoneyNotEnough, "no", "at Shop.Buy", TwoLanguages());
    EXPECT_EQ(rpc.MethodName, "Buy");
    EXPECT_EQ(rpc.GetHumanReadableMessage("en"), "Not enough money");
    EXPECT_EQ(DkRpcException("Buy", 5, "no").Code(), 5);
}

TEST(Errors, TheMessageForThePlayer) {
    EXPECT_EQ(DkException(5, "plain").GetHumanReadableMessage("en"), "plain");
    const DkException error(5, TwoLanguages());
    EXPECT_EQ(error.GetHumanReadableMessage("en"), "Not enough money");
    EXPECT_EQ(error.GetHumanReadableMessage("fr"), "钱不够");
    const DkException none(5, std::make_shared<platform::OrderedMap<std::string, std::string>>(), "unused");
    EXPECT_EQ(none.GetHumanReadableMessage("en"), std::nullopt);
}

TEST(Errors, JsonBothWays) {
    const std::string text = R"({
  "Code": 5,
  "Message": "x",
  "ErrorSource": 0,
  "I18NMessage": null
})";
    EXPECT_EQ(DkException(5, "x").ToJson(), text);
    const auto read = DkException::FromJson(text);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Code(), 5);
    EXPECT_EQ(read->Message(), "x");
    EXPECT_EQ(read->I18NMessage(), nullptr);

    EXPECT_EQ(DkException::FromJson(DkException(1, TwoLanguages()).ToJson())->GetHumanReadableMessage("en"), "Not enough money");
    EXPECT_FALSE(DkException::FromJson("no JSON"));
    EXPECT_FALSE(DkException::FromJson("[1]"));
    EXPECT_THROW(DkException::FromJson(R"({"ErrorSource": 0})"), platform::JsonError);
}

TEST(Errors, TheRecordForm) {
    EXPECT_EQ(platform::Serialize(Error()), Bytes("05 00000000 00000000 FFFFFFFF FFFFFFFF FFFFFFFF"));
    const auto read =
        platform::Deserialize<Error>(Bytes("05 05000000 01000000 00000000 FFFFFFFF 01000000"
                                           "FDFFFFFF 02000000 656E FEFFFFFF 01000000 78"));
    EXPECT_EQ(read.Code, 5);
    EXPECT_EQ(read.ErrorSource, ErrorSource::Db);
    EXPECT_EQ(read.ErrorMsg, "");
    EXPECT_EQ(read.StackTrace, std::nullopt);
    EXPECT_EQ(read.I18NMsg->at("en"), "x");
    EXPECT_EQ(platform::Deserialize<Error>(Bytes("04 05000000 01000000 00000000 FFFFFFFF")).I18NMsg, nullptr);
    EXPECT_THROW(platform::Deserialize<Error>(Bytes("06")), platform::RecordError);
}
