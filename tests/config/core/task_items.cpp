/*
 * Checks that rows of a family are built as the type whose id stands in front of them. ReadFrom
 * writes the id, adds the bytes of the row and reads a pointer to the base, which the tests then
 * cast to see what was made. Other tests cover the texts of the rows and the keys of their names.
 */
#include "config/core/task_items.hpp"

#include <gmock/gmock.h>

#include "config/economy/activity_rows.hpp"
#include "support/bytes.hpp"
#include "support/table_blob.hpp"

using namespace testing;

namespace Dorrik {

namespace {

template <class Family>
std::unique_ptr<Family> ReadFrom(std::int32_t typeId, std::string_view digits) {
    const std::string blob = BlobWriter().Put(typeId).Bytes + Bytes(digits);
    TableBuffer buffer(blob);
    auto row = buffer.Read<std::unique_ptr<Family>>();
    // A row built as the wrong type would leave its extra bytes behind.
    EXPECT_EQ(buffer.Size(), 0u);
    return row;
}

// The rest: id 7, an amount of 100 in two bytes, one reward with the text "g" and the number 5,
// and an empty text key.
constexpr const char* task = "07 A775 8064 01 01 67 05 00";  // TD_010101 is 10101: two bytes, 0x2775

}  // namespace

TEST(TaskItems, AreReadByTheirTypeId) {
    const auto plain = ReadFrom<BaseTaskCfgItem>(-52930510, task);
    EXPECT_NE(dynamic_cast<TaskCfgItem*>(plain.get()), nullptr);
    EXPECT_EQ(plain->GetTypeId(), -52930510);
    EXPECT_EQ(plain->ToString(), "{ taskId:7,taskType:TD_010101,targetAmt:100,rewards:[{ resId:g,num:5,}],I18NKey:,}");

    // The members of the derived type follow those of the base: 03 is ActId, 01 says that ExtType
    // is present and 04 is its value.
    const auto activity = ReadFrom<BaseTaskCfgItem>(281214371, std::string(task) + "03 01 04");
    EXPECT_EQ(dynamic_cast<ActivityTaskCfgItem&>(*activity).ExtType, 4);
    EXPECT_EQ(activity->ToString(),
              "{ taskId:7,taskType:TD_010101,targetAmt:100,rewards:[{ resId:g,num:5,}],I18NKey:,ActId:3,extType:4,}");
    EXPECT_THROW(ReadFrom<BaseTaskCfgItem>(0, task), TableError);

    const std::string direct = Bytes(task);
    // Read as its own type, the row has no id in front.
    EXPECT_EQ(TableBuffer(direct).Read<TaskCfgItem>().TaskId, 7);
}

TEST(TaskItems, NameTheirText) {
    TaskCfgItem item;
    item.TaskType = TD::TD_010101;
    EXPECT_EQ(item.GetI18NKey(), std::pair(TD::TD_010101, std::string("TD_010101")));
    item.I18NKey = "own";
    EXPECT_EQ(item.GetI18NKey().second, "own");
    // No name belongs to 5 and no key is given, so the number itself becomes the text.
    EXPECT_EQ(II18NKey::GetI18NKey(TD{5}, std::nullopt).second, "5");
}

TEST(ExchangeItems, AreReadByTheirTypeId) {
    constexpr const char* exchange = "07 01 01 67 05 00 02";
    EXPECT_EQ(ReadFrom<BaseExchangeCfgItem>(111460820, exchange)->ToString(),
              "{ Id:7,ExchangeRes:[{ resId:g,num:5,}],RequireRes:[],LimitCnt:2,}");
    const auto activity = ReadFrom<BaseExchangeCfgItem>(820856517, std::string(exchange) + "09");
    EXPECT_EQ(dynamic_cast<ActivityExchangeCfgItem&>(*activity).ActId, 9);
    // An id outside the family is an error, never a row of the base type.
    EXPECT_THROW(ReadFrom<BaseExchangeCfgItem>(0, exchange), TableError);
}

TEST(ActivityCfgItem, HasAWindow) {
    ActivityCfgItem item;
    item.Id = 3;
    EXPECT_EQ(item.ToString(), "{ Id:3,Time:{ StartDateTime:{ DateTimeString:,},EndDateTime:{ DateTimeString:,},},Ext:,}");
    EXPECT_EQ(item.GetTypeId(), 214907752);
}

}  // namespace Dorrik
