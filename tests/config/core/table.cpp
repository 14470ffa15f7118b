/*
 * Tests how tables turn a blob into rows, find them by key, refuse bad blobs and run hooks. The
 * row type Item goes into several kinds of tables: TableBlob writes the rows, Load reads them back
 * through TableOperations, and lookups are compared with DataList. Loading runs PostInit;
 * PostResolve waits for a separate call of ResolveRef, which needs the loaded table.
 */
#include "config/core/table.hpp"

#include <gmock/gmock.h>

#include "config/core/table_operations_impl.hpp"
#include "config/core/value_records.hpp"
#include "enums/PageNo.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

struct Item : Row<Item> {
    std::int32_t Id{};
    std::string Name;
    PageNo Page{};
    std::vector<TroopAmount> Troops;
    // Left out of Members, so it is neither read from a blob nor printed, and holds just what the
    // hooks add.
    std::vector<std::string> Calls;
    void PostInit() { Calls.push_back("init"); }
    void PostResolve(const Tables&) { Calls.push_back("resolve"); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("name", self.Name), v("page", self.Page), v("troops", self.Troops);
    }
};

Item ItemOf(std::int32_t id, std::string name) {
    Item item;
    item.Id = id;
    item.Name = std::move(name);
    return item;
}

struct ById : MapTable<Item> {};
struct ByName : MapTable<Item, &Item::Name> {};
struct ByPage : MapTable<Item, &Item::Page> {};
struct ByHiddenId : IdTable<Item> {};
struct ByNameAndId : UnionTable<Item, &Item::Name, &Item::Id> {};
struct Plain : ListTable<Item> {
    std::size_t RowsAtStart = 0;
    bool IsResolved = false;
    void PostInit() { RowsAtStart = DataList().size(); }
    // Sees "resolve" only if the rows are resolved before the table's own hook runs. The call of
    // at(0) needs a table with at least one row.
    void PostResolve(const Tables&) { IsResolved = DataList().at(0)->Calls.back() == "resolve"; }
};
struct Single : OneTable<Item> {};

// Hooks that can't run are still seen, so that they fail to compile.
class PrivateHook {
    void PostInit();
};
struct HookForNothing {
    void PostResolve();
};
static_assert(detail::HasPostInit<PrivateHook> && detail::HasPostResolve<HookForNothing>);
// Single declares no hook but counts as having one: a table of one row has the members of that
// row, Item's PostInit among them.
static_assert(!detail::HasPostResolve<PrivateHook> && detail::HasPostInit<Single> && !detail::HasPostInit<HookForNothing>);
struct SingleWithHook : OneTable<Item> {
    void PostInit() { Calls.push_back("table"); }
};

template <class T>
std::shared_ptr<T> Load(const std::string& blob) {
    TableBuffer buffer(blob);
    return TableOperations<T>::Load(buffer);
}

struct NoTables : Tables {};

struct Kinds {
    bool Yes = true;
    float Half = 0.5f;
    std::optional<std::int32_t> None;
    platform::OrderedMap<std::string, std::int64_t> Map{{"a", 1}, {"b", 2}};
    platform::Vec3 Place{1, 2.5f, 3};
    static void Members(auto& self, auto&& v) {
        // The Label replaces the name, so Half prints as "half". An empty optional prints its name
        // with nothing behind it, while the bare value 5 does not show at all.
        v("Yes", self.Yes), v("Half", self.Half, Label{"half"}), v("none", self.None), v("left out", 5), v("map", self.Map);
        v("place", self.Place);
    }
};

}  // namespace

TEST(Row, HasATextAndATypeId) {
    Item item = ItemOf(3, "x");
    item.Page = PageNo::UI_2100101;
    TroopAmount troops;
    troops.TroopId = 1101, troops.Num = 5;
    item.Troops = {troops, troops};
    EXPECT_EQ(item.ToString(), "{ id:3,name:x,page:UI_2100101,troops:[{ troopId:1101,num:5,},{ troopId:1101,num:5,}],}");
    // The id is computed from the class name and is a signed number, so it can be negative.
    // Renaming a row type would change its id.
    EXPECT_EQ(TypeIdOf("RepositoryCfgItem"), 1884697293);
    EXPECT_EQ(TypeIdOf("TaskCfgItem"), -52930510);
    EXPECT_EQ(troops.GetTypeId(), -1847146966);
}

TEST(Row, TextsOfAllKindsOfMembers) {
    EXPECT_EQ(RowText::Of(Kinds()), "{ Yes:True,half:0.5,none:,map:{a:1,b:2,},place:(1.00, 2.50, 3.00),}");
}

TEST(Tables, FindTheirRowsByKey) {
    const std::string blob = TableBlob(ItemOf(5, "five"), ItemOf(2, "two"), ItemOf(9, "nine"));

    const auto byId = Load<ById>(blob);
    // Rows keep the order of the blob, here 5, 2, 9, and are not sorted by key. The tests below
    // rely on this when they take index 1 for Id 2.
    EXPECT_THAT(byId->DataList(), ElementsAre(Field(&Item::Id, 5), Field(&Item::Id, 2), Field(&Item::Id, 9)));
    EXPECT_EQ(&byId->Get(2), byId->DataList()[1]);
    EXPECT_EQ(&(*byId)[9], byId->DataMap().at(9));
    EXPECT_THROW(byId->Get(3), platform::KeyNotFoundError);
    EXPECT_EQ(byId->GetOrDefault(3), nullptr);

    EXPECT_EQ(Load<ByName>(blob)->Get("nine").Id, 9);
    EXPECT_EQ(Load<ByName>(blob)->GetOrDefault("Nine"), nullptr);
    EXPECT_EQ(Load<ByPage>(TableBlob(ItemOf(5, "")))->Get(PageNo::None).Id, 5);

    const auto byHiddenId = Load<ByHiddenId>(blob);
    EXPECT_EQ(byHiddenId->GetById(9), byHiddenId->DataList()[2]);
    // Here a missing key gives null, where Get of a MapTable throws.
    EXPECT_EQ(byHiddenId->GetById(3), nullptr);

    const auto byBoth = Load<ByNameAndId>(blob);
    EXPECT_EQ(byBoth->Get("two", 2), byBoth->DataList()[1]);
    // Both keys exist, but in different rows. They have to match in the same one.
    EXPECT_EQ(byBoth->Get("two", 5), nullptr);

    const auto single = Load<Single>(TableBlob(ItemOf(5, "five")));
    EXPECT_EQ(single->Name, "five");
    EXPECT_EQ(&single->Data().Name, &single->Name);
}

TEST(Tables, RefuseRowsWithTheSameKey) {
    const std::string blob = TableBlob(ItemOf(7, "x"), ItemOf(7, "x"));
    EXPECT_THROW(Load<ById>(blob), platform::DuplicateKeyError);
    EXPECT_THROW(Load<ByHiddenId>(blob), platform::DuplicateKeyError);
    EXPECT_THROW(Load<ByNameAndId>(blob), platform::DuplicateKeyError);
    // A list has no key, so equal rows are both kept.
    EXPECT_EQ(Load<Plain>(blob)->DataList().size(), 2u);

    // The first gives up at the second row, the others only once all rows are read.
    std::string cut = blob;
    // The first byte is the number of rows. Turning 2 into 3 promises a row that has no bytes:
    // ById meets the second 7 before it gets there, ByHiddenId runs into the end first.
    cut.front() = 3;
    EXPECT_THROW(Load<ById>(cut), platform::DuplicateKeyError);
    EXPECT_THROW(Load<ByHiddenId>(cut), TableError);
}

TEST(Tables, HoldAsManyRowsAsTheBlobSays) {
    // Needs the length given, as the literal "\0" would make an empty string instead of one zero
    // byte.
    EXPECT_TRUE(Load<ById>(std::string(1, '\0'))->DataList().empty());
    // This count is -1 and gives an empty table. The next one is 2147483647, and with no bytes
    // behind it the load fails.
    EXPECT_TRUE(Load<ById>("\xF0\xFF\xFF\xFF\xFF")->DataList().empty());
    EXPECT_THROW(Load<ById>("\xF0\x7F\xFF\xFF\xFF"), TableError);
    EXPECT_EQ(Load<ById>(TableBlob(ItemOf(1, "")) + "more")->DataList().size(), 1u);
    for (const std::string& blob : {TableBlob(), TableBlob(ItemOf(1, ""), ItemOf(2, ""))}) {
        try {
            Load<Single>(blob);
            ADD_FAILURE();
        } catch (const TableError& error) { EXPECT_STREQ(error.what(), "table mode=one, but size != 1"); }
    }
}

TEST(Tables, GiveRowsToThoseThatNameThem) {
    const TablePointer<ById> table(Load<ById>(TableBlob(ItemOf(5, "five"), ItemOf(2, "two"))));
    EXPECT_EQ(FindRow(table, 2)->Name, "two");
    EXPECT_EQ(FindRow(table, 3), nullptr);
    // The result has one entry per key, in the order asked, with null where no row is found. A
    // table pointer that is unset gives nulls too and does not throw.
    EXPECT_THAT(FindRows(table, {5, 3, 2}), ElementsAre(&table->Get(5), nullptr, &table->Get(2)));
    EXPECT_THAT(FindRows(TablePointer<ById>(), {5}), ElementsAre(nullptr));
    EXPECT_EQ(NeedRow(FindRow(table, 2)).Name, "two");
    EXPECT_THROW(NeedRow(FindRow(table, 3)), platform::KeyNotFoundError);
}

TEST(Tables, RunEachHookOnce) {
    const std::string blob = TableBlob(ItemOf(1, "x"));
    const NoTables tables;
    const auto plain = Load<Plain>(blob);
    EXPECT_EQ(plain->RowsAtStart, 1u);
    // Load alone leaves the references unresolved, so this call has to follow it.
    TableOperations<Plain>::ResolveRef(*plain, tables);
    EXPECT_TRUE(plain->IsResolved);

    const auto single = Load<Single>(blob);
    TableOperations<Single>::ResolveRef(*single, tables);
    // The table inherits the row's hooks. Were they also run as the table's own, "init" and
    // "resolve" would appear twice.
    EXPECT_THAT(single->Calls, ElementsAre("init", "resolve"));
    // PostInit of the table hides the one of Item, yet both run, the row's first.
    EXPECT_THAT(Load<SingleWithHook>(blob)->Calls, ElementsAre("init", "table"));
}

}  // namespace Dorrik
