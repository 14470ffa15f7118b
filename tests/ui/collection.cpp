/*
 * Pins down how a Collection answers to changes, selection, clicks, index access, page ticks and
 * walks, and how UIBindingHelper refills one. Cells hangs handlers on the list's own events and
 * writes each call with the count at that moment into Heard, so one string shows what was told, in
 * which order, and whether the list had already changed. Take empties that log, which also drops
 * the events of a test's preparations. Cell counts the calls that reach an item.
 */
#include "ui/collection.hpp"

#include <gmock/gmock.h>

#include <string>

using namespace Dorrik::UIBinding;
using testing::ElementsAre;

namespace {

struct Cell : ItemContext {
    explicit Cell(std::string name = "new") : Name(std::move(name)) {}
    std::string Name;
    int SetUps = 0, Clicks = 0;
    float Time = 0;
    void OnPreSetup() override { ++SetUps; }
    void Click() override { ++Clicks; }
    void PageUpdate(float deltaTime) override { Time += deltaTime; }
};

// A list that writes down what it tells others.
struct Cells : Collection<Cell> {
    std::string Heard;

    // The names are added before the handlers, so a new list starts with an empty log.
    Cells(std::initializer_list<const char*> names = {}) {
        for (const char* name : names) Add(std::make_shared<Cell>(name));
        OnItemInsert.Add([this](int at, const std::shared_ptr<ItemContext>& item) {
            EXPECT_EQ(item->PositionIndex, at);
            Hear("insert " + std::to_string(at));
        });
        OnItemRemove.Add([this](int at) { Hear("remove " + std::to_string(at)); });
        OnItemsClear.Add([this] { Hear("clear"); });
        OnItemsChanged.Add([this] { Hear("changed"); });
        OnItemSelect.Add([this](const Item& item) { Hear("select " + NameOf(item)); });
        OnItemSelectWithPreItem.Add(
            [this](const Item& item, const Item& before) { Hear(NameOf(item) + " after " + NameOf(before)); });
        OnItemClick.Add([this](const Item& item) { Hear("click " + NameOf(item)); });
    }
    // With the count at that moment.
    void Hear(const std::string& text) { Heard += text + " (" + std::to_string(Count()) + "); "; }
    std::string Take() { return std::exchange(Heard, {}); }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& cell : *this) names.push_back(cell->Name);
        return names;
    }
    static std::string NameOf(const Item& item) { return item ? item->Name : "none"; }
};

}  // namespace

TEST(Collection, TellsBeforeAndAfterEachChange) {
    Cells cells{"a", "b"};
    // An index past the end is cut to the count: 9 becomes 2. The insert is told at count 2,
    // before the item is in, and the change at count 3.
    cells.Insert(std::make_shared<Cell>("c"), 9);
    EXPECT_EQ(cells.Take(), "insert 2 (2); changed (3); ");
    cells.Insert(std::make_shared<Cell>("d"), 0);
    EXPECT_EQ(cells.Take(), "insert 0 (3); changed (4); ");
    EXPECT_THAT(cells.Names(), ElementsAre("d", "a", "b", "c"));
    EXPECT_EQ(cells[1]->PositionIndex, 0);  // items that move keep theirs
    cells.Insert(std::make_shared<Cell>("e"), -1);
    EXPECT_EQ(cells[4]->Name, "e");
    cells.Take();

    // Indexes out of range are passed over without an event, and so is an item that is not in the
    // list: this one shares the name "a" but is another object.
    cells.Remove(5);
    cells.Remove(-1);
    cells.Remove(std::make_shared<Cell>("a"));
    EXPECT_EQ(cells.Take(), "");
    cells.Remove(1);
    EXPECT_EQ(cells.Take(), "remove 1 (5); changed (4); ");
    cells.Remove(cells[0]);
    EXPECT_THAT(cells.Names(), ElementsAre("b", "c", "e"));
    cells.Take();
    cells.Clear();
    cells.Clear();
    EXPECT_EQ(cells.Take(), "clear (3); changed (0); clear (0); changed (0); ");
    EXPECT_THROW(cells.Add(nullptr), platform::ArgumentNullError);
}

TEST(Collection, KnowsOneSelectedItem) {
    Cells cells{"a", "b", "c"};
    const auto a = cells[0];
    cells.Select(0);
    cells.Select(a);
    EXPECT_EQ(cells.Take(), "select a (3); a after none (3); ");
    // Removal does not touch the selection, which goes on holding a.
    cells.Remove(0);
    EXPECT_EQ(cells.SelectedItem(), a);
    cells.Take();
    // An index out of range selects nothing and tells so, while ClearSelectedItem below drops the
    // selection silently.
    cells.Select(10);
    EXPECT_EQ(cells.Take(), "select none (2); none after a (2); ");
    cells.Select(a);
    cells.Take();
    cells.ClearSelectedItem();
    EXPECT_EQ(cells.SelectedItem(), nullptr);
    EXPECT_EQ(cells.Take(), "");
}

TEST(Collection, AClickSelectsTheItem) {
    Cells cells{"a", "b"};
    const auto a = cells[0];
    EXPECT_TRUE(a->ClickItem());
    EXPECT_EQ(cells.Take(), "select a (2); a after none (2); click a (2); ");
    EXPECT_EQ(a->Clicks, 1);
    // Remove also ends the list's interest in the item's clicks, so the click below reaches no
    // handler of the list.
    cells.Remove(a);
    cells.Take();
    a->ClickItem();
    EXPECT_EQ(cells.Take(), "");

    // What is cleared off the list still belongs to it, and twice when it comes back.
    const auto b = cells[0];
    cells.Clear();
    cells.Add(b);
    cells.Take();
    b->ClickItem();
    // The first call selects b and the second finds it selected, so only the click is told twice.
    // The item before is a, which left the list but stayed selected.
    EXPECT_EQ(cells.Take(), "select b (1); b after a (1); click b (1); click b (1); ");
}

TEST(Collection, AClickMayEndItemAndList) {
    auto cells = std::make_unique<Collection<Cell>>();
    cells->Add(std::make_shared<Cell>());
    cells->OnItemClick.Add([&](const auto& cell) { cells->Remove(cell); });
    cells->GetItem(0).get()->ClickItem();
    EXPECT_EQ(cells->Count(), 0);

    const auto stays = std::make_shared<Cell>(), cleared = std::make_shared<Cell>();
    cells->Add(cleared);
    cells->Clear();
    cells->Add(stays);
    // Selecting comes before the list's click handlers, so the list is destroyed in the middle of
    // the click, which still has to finish.
    cells->OnItemSelect.Add([&](const auto&) { cells.reset(); });
    stays->ClickItem();
    EXPECT_EQ(cells, nullptr);
    EXPECT_EQ(stays->OnItemClick.Count(), 0u);
    // Clear left this item tied to the list that is now gone; the click only has to return.
    cleared->ClickItem();
}

TEST(Collection, ReadsByIndex) {
    Cells cells{"a", "b"};
    EXPECT_EQ(cells.GetItem(-1), nullptr);
    EXPECT_EQ(cells.GetBaseItem(2), nullptr);
    EXPECT_THROW(cells[-1], platform::ArgumentOutOfRangeError);
    EXPECT_THROW(cells[2], platform::ArgumentOutOfRangeError);
    const auto copy = cells.BaseItems();
    cells.Clear();
    EXPECT_EQ(copy.size(), 2u);
}

TEST(Collection, HandsThePagesTicksToItsItems) {
    Cells cells{"a", "b", "c"};
    cells.PageUpdate(0.5f);
    EXPECT_EQ(cells[2]->Time, 0.5f);
    struct Leaver : Cell {
        Cells* List = nullptr;
        void PageUpdate(float) override { List->Remove(2); }
    };
    const auto leaver = std::make_shared<Leaver>();
    leaver->List = &cells;
    cells.Insert(leaver, 0);
    // The count is taken before the walk: with leaver, a, b, c it is 4. The leaver removes b, a
    // and c are updated, and index 3 then throws. So a has 0.5 + 1 = 1.5.
    EXPECT_THROW(cells.PageUpdate(1), platform::ArgumentOutOfRangeError);
    EXPECT_EQ(cells[1]->Time, 1.5f);
}

TEST(Collection, IsWalkedAsItIsAtEachStep) {
    Cells cells{"a", "b", "c"};
    std::string seen;
    for (const auto& cell : cells) {
        seen += cell->Name;
        // With a at index 0, removing index 1 takes b out and moves c there, so the next step
        // reads c.
        if (cell->Name == "a") cells.Remove(1);
    }
    EXPECT_EQ(seen, "ac");

    auto items = cells.GetEnumerator();
    EXPECT_THROW(items.CurrentBaseItem(), platform::InvalidOperationError);
    while (items.MoveNext()) EXPECT_EQ(items.CurrentBaseItem(), items.Current());
    EXPECT_EQ(items.Current(), nullptr);
    EXPECT_THROW(items.CurrentBaseItem(), platform::InvalidOperationError);
    items.Reset();
    EXPECT_TRUE(items.MoveNext());
    EXPECT_EQ(items.Current(), cells[0]);
}

TEST(UIBindingHelper, FillsAListAgain) {
    Cells cells{"a", "b", "c"};
    bool isCreate = true;
    EXPECT_EQ(UIBindingHelper::GetItem(1, cells, isCreate), cells[1]);
    EXPECT_FALSE(isCreate);
    // An index past the end adds a single item, so asking for 7 with three items fills index 3.
    EXPECT_EQ(UIBindingHelper::GetItem(7, cells, isCreate), cells[3]);
    EXPECT_TRUE(isCreate);
    EXPECT_EQ(cells[1]->SetUps + cells[3]->SetUps, 2);
    EXPECT_THROW(UIBindingHelper::GetItem(-1, cells), platform::ArgumentOutOfRangeError);

    const auto make = [] { return std::make_shared<Cell>("made"); };
    // The overload with a maker does not call OnPreSetup, unlike the one above.
    EXPECT_EQ(UIBindingHelper::GetItem(0, cells, make)->SetUps, 0);
    EXPECT_EQ(UIBindingHelper::GetItem(4, cells, make), cells[4]);
    cells.Take();

    UIBindingHelper::RemoveMoreoutItem(5, cells);
    EXPECT_EQ(cells.Take(), "");
    // Goes from the last index down to 3, so a removal does not shift the indexes still to come.
    UIBindingHelper::RemoveMoreoutItem(3, cells);
    EXPECT_EQ(cells.Take(), "remove 4 (5); changed (4); remove 3 (4); changed (3); ");
}
