/*
 * Records what a collection binding tells its subclass and compares the whole sequence as one
 * string. Rows overrides the three hooks and appends to Heard: a plus with position and text for
 * an insertion, a minus with position for a removal, an exclamation mark for a clearing. OnBinding
 * first replays the items already in the list and then follows its events until OnUnBinding or the
 * object's destruction.
 */
#include "ui/bindings/collection_bindings.hpp"

#include "support/game_test.hpp"

using namespace Dorrik::UIBinding;

namespace {

class Rows : public CollectionBinding {
public:
    std::string Heard;
    bool EndsAtOnce = false;

protected:
    void OnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) override {
        // The cast is unchecked, so the lists given to Rows must hold DropDataItem objects.
        Heard += "+" + std::to_string(position) + std::static_pointer_cast<DropDataItem>(item)->Text;
        // Unbinds from inside the hook, while OnBinding is still going through the list.
        if (EndsAtOnce) OnUnBinding();
    }
    void OnItemRemove(std::int32_t position) override { Heard += "-" + std::to_string(position); }
    void OnItemsClear() override { Heard += "!"; }
};

std::shared_ptr<DropDataItem> Option(const char* text) {
    const auto option = std::make_shared<DropDataItem>();
    option->Text = text;
    return option;
}

}  // namespace

using CollectionBindingTest = GameTest;

TEST_F(CollectionBindingTest, FollowsTheListFromItsFirstItem) {
    const auto options = std::make_shared<Collection<DropDataItem>>();
    options->Add(Option("a"));
    options->Add(Option("b"));
    Rows& rows = World.Create("list").Add<Rows>();
    // Without a collection neither call reaches a hook, not even the one for clearing.
    rows.OnBinding();
    rows.OnUnBinding();
    EXPECT_EQ(rows.Heard, "");

    rows.Collection = options;
    rows.OnBinding();
    options->Insert(Option("c"), 1);
    options->Remove(0);
    options->Clear();
    // The two items present at binding come first, then c at position 1, the removal at 0 and the
    // clearing.
    EXPECT_EQ(rows.Heard, "+0a+1b+1c-0!");
    World.DestroyNow(rows.Owner());
    options->Add(Option("d"));
    // The destroyed object must leave no listener behind, since the list lives on and the later
    // Add would call into it.
    EXPECT_EQ(options->OnItemInsert.Count() + options->OnItemRemove.Count() + options->OnItemsClear.Count(), 0u);
}

TEST_F(CollectionBindingTest, AnItemMayEndIt) {
    const auto options = std::make_shared<Collection<DropDataItem>>();
    options->Add(Option("a"));
    options->Add(Option("b"));
    Rows& rows = World.Create("list").Add<Rows>();
    rows.Collection = options;
    rows.EndsAtOnce = true;
    rows.OnBinding();
    // Unbinding clears the view at once, and the replay stops before b.
    EXPECT_EQ(rows.Heard, "+0a!");
}

TEST_F(CollectionBindingTest, EndsWithAnEmptyView) {
    Rows& rows = World.Create("list").Add<Rows>();
    rows.Collection = std::make_shared<Collection<DropDataItem>>();
    rows.OnBinding();
    rows.OnUnBinding();
    // The clearing hook runs even when there was no item to clear.
    EXPECT_EQ(rows.Heard, "!");
    EXPECT_EQ(rows.Collection, nullptr);
    EXPECT_EQ(DropValuesCollectionBinding::TemplateType(), "Dorrik.UIBinding.DropDataItem");
}
