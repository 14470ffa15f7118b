// Observable lists: the rows, cells or options that a model shows, each a shared ItemContext.
//
//     Collection<Offer> Offers;
//
//     Offers.Add(std::make_shared<Offer>());
//     Offers.OnItemClick.Add([](const std::shared_ptr<Offer>& offer) { offer->Buy(); });
//
// Whoever watches the list hears of a change before it is made: an item that comes isn't in the list yet, one that goes still is.
// OnItemsChanged follows when it is done. A click on an item selects it.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

#include "platform/basics/delegate.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"
#include "ui/contexts.hpp"

namespace Dorrik::UIBinding {

template <class T = void>
class Collection;

// Whatever its items are.
template <>
class Collection<void> {
public:
    static constexpr bool IsLive = true;

    platform::Event<std::int32_t, const std::shared_ptr<ItemContext>&> OnItemInsert;  // the position, the item
    platform::Event<std::int32_t> OnItemRemove;                                       // the position
    platform::Event<> OnItemsClear;
    platform::Event<> OnItemsChanged;

    virtual ~Collection() = default;
    Collection(const Collection&) = delete;
    Collection& operator=(const Collection&) = delete;

    // A copy of the list.
    virtual std::vector<std::shared_ptr<ItemContext>> BaseItems() const = 0;
    virtual std::int32_t ItemsCount() const = 0;
    // The page's ticks, handed on to the items. The list must not become shorter meanwhile.
    virtual void PageUpdate(float deltaTime) = 0;
    virtual void PageUpdatePerSec() = 0;
    // Null where there is none.
    virtual std::shared_ptr<ItemContext> GetBaseItem(std::int32_t index) const = 0;
    virtual void Remove(std::int32_t index) = 0;

protected:
    Collection() = default;
    void InvokeOnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) { OnItemInsert(position, item); }
    void InvokeOnItemRemove(std::int32_t position) { OnItemRemove(position); }
    void InvokeOnItemsClear() { OnItemsClear(); }
    void InvokeOnItemsChanged() { OnItemsChanged(); }
};

using ItemInsertDelegate = decltype(Collection<>::OnItemInsert)::Handler;
using ItemRemoveDelegate = decltype(Collection<>::OnItemRemove)::Handler;
using ItemsClearDelegate = decltype(Collection<>::OnItemsClear)::Handler;
using ItemsChangesDelegate = decltype(Collection<>::OnItemsChanged)::Handler;

template <class T>
class Collection : public Collection<> {
public:
    using Item = std::shared_ptr<T>;

    platform::Event<const Item&> OnItemSelect;                          // the item, null when there is none any more
    platform::Event<const Item&, const Item&> OnItemSelectWithPreItem;  // and the one before
    platform::Event<const Item&> OnItemClick;

    Collection() : _self(std::make_shared<Collection*>(this)) {
        _click = [self = _self](const std::shared_ptr<ItemContext>& item) {
            if (*self) (*self)->Select(item);
            if (*self) (*self)->OnItemClick(std::dynamic_pointer_cast<T>(item));
        };
    }
    // Items that were cleared off the list keep its handler, which from now on does nothing.
    ~Collection() override {
        *_self = nullptr;
        for (const Item& item : _mItems) item->OnItemClick.Remove(_click);
    }

    void Add(Item item) { Insert(std::move(item), ItemsCount()); }
    // At the end when there is no such position.
    void Insert(Item item, std::int32_t position) {
        if (!item) throw platform::ArgumentNullError("item");
        if (position < 0 || position >= ItemsCount()) position = ItemsCount();
        item->OnItemClick.Add(_click);
        item->PositionIndex = position;
        InvokeOnItemInsert(position, item);
        _mItems.insert(_mItems.begin() + std::min(position, ItemsCount()), std::move(item));
        InvokeOnItemsChanged();
    }

    void Remove(std::int32_t index) override {
        const Item item = GetItem(index);
        if (!item) return;
        item->OnItemClick.Remove(_click);
        InvokeOnItemRemove(index);
        if (index < ItemsCount()) _mItems.erase(_mItems.begin() + index);
        InvokeOnItemsChanged();
    }
    void Remove(const Item& item) {
        const auto found = std::ranges::find(_mItems, item);
        if (found != _mItems.end()) Remove(static_cast<std::int32_t>(found - _mItems.begin()));
    }
    void Clear() {
        InvokeOnItemsClear();
        _mItems.clear();
        InvokeOnItemsChanged();
    }

    // Null where there is none.
    Item GetItem(std::int32_t index) const { return index >= 0 && index < ItemsCount() ? _mItems[index] : nullptr; }
    Item operator[](std::int32_t index) const {
        if (index < 0 || index >= ItemsCount()) throw platform::ArgumentOutOfRangeError("index", index);
        return _mItems[index];
    }
    std::shared_ptr<ItemContext> GetBaseItem(std::int32_t index) const override { return GetItem(index); }
    std::vector<std::shared_ptr<ItemContext>> BaseItems() const override { return {_mItems.begin(), _mItems.end()}; }
    const std::vector<Item>& Items() const { return _mItems; }
    std::int32_t ItemsCount() const override { return static_cast<std::int32_t>(_mItems.size()); }
    std::int32_t Count() const { return ItemsCount(); }

    // Stays when its item leaves the list.
    const Item& SelectedItem() const { return _selectedItem; }
    // It need not be in the list.
    void Select(const std::shared_ptr<ItemContext>& context) {
        if (context == _selectedItem) return;
        const Item selected = std::dynamic_pointer_cast<T>(context), previous = std::exchange(_selectedItem, selected);
        const auto self = _self;  // a handler may end the list
        OnItemSelect(selected);
        if (*self) OnItemSelectWithPreItem(selected, previous);
    }
    void Select(std::int32_t positionIndex) { Select(GetItem(positionIndex)); }
    // Without telling anyone.
    void ClearSelectedItem() { _selectedItem = nullptr; }

    void PageUpdate(float deltaTime) override {
        ForEach([&](T& item) { item.PageUpdate(deltaTime); });
    }
    void PageUpdatePerSec() override {
        ForEach([](T& item) { item.PageUpdatePerSec(); });
    }

    // Walks the list as it is at each step, so the list may change on the way.
    class Enumerator {
    public:
        explicit Enumerator(const std::vector<Item>& items) : _repeatedField(&items) {}

        bool MoveNext() {
            const bool more = _index < _repeatedField->size();
            _current = more ? (*_repeatedField)[_index] : nullptr;
            _index = more ? _index + 1 : _repeatedField->size() + 1;
            return more;
        }
        const Item& Current() const { return _current; }
        // Fails before the first item and after the last.
        std::shared_ptr<ItemContext> CurrentBaseItem() const {
            if (_index == 0 || _index == _repeatedField->size() + 1)
                throw platform::InvalidOperationError("InvalidOperation_EnumOpCantHappen");
            return _current;
        }
        void Reset() {
            _index = 0;
            _current = nullptr;
        }

    private:
        const std::vector<Item>* _repeatedField;
        std::size_t _index = 0;
        Item _current;
    };
    Enumerator GetEnumerator() const { return Enumerator(_mItems); }

    // for (const auto& offer : Offers)
    class Iterator {
    public:
        explicit Iterator(Enumerator items) : _items(std::move(items)) { ++*this; }
        const Item& operator*() const { return _items.Current(); }
        Iterator& operator++() {
            _more = _items.MoveNext();
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return !_more; }

    private:
        Enumerator _items;
        bool _more = false;
    };
    Iterator begin() const { return Iterator(GetEnumerator()); }
    std::default_sentinel_t end() const { return {}; }

private:
    template <class F>
    void ForEach(const F& call) {
        for (std::int32_t i = 0, count = ItemsCount(); i < count; ++i) call(*(*this)[i]);
    }

    std::vector<Item> _mItems;
    Item _selectedItem;
    std::shared_ptr<Collection*> _self;  // to null once the list is gone
    platform::Event<const std::shared_ptr<ItemContext>&>::Handler _click;
};

// Fills a list again without making its items and their views anew: GetItem for each index, then RemoveMoreoutItem.
struct UIBindingHelper {
    // The item there, or a new one at the end.
    template <class T>
    static std::shared_ptr<T> GetItem(std::int32_t index, Collection<T>& collection, bool& isCreate) {
        isCreate = index >= collection.Count();
        const auto item = isCreate ? std::make_shared<T>() : collection[index];
        if (isCreate) collection.Add(item);
        item->OnPreSetup();
        return item;
    }
    template <class T>
    static std::shared_ptr<T> GetItem(std::int32_t index, Collection<T>& collection) {
        bool isCreate;
        return GetItem(index, collection, isCreate);
    }
    // The new one is what `func` makes. OnPreSetup isn't called.
    template <class T>
    static std::shared_ptr<T> GetItem(std::int32_t index, Collection<T>& collection,
                                      const std::type_identity_t<std::function<std::shared_ptr<T>()>>& func) {
        if (index < collection.Count()) return collection.GetItem(index);
        const auto item = func();
        collection.Add(item);
        return item;
    }

    // Leaves the first `cnt` items.
    static void RemoveMoreoutItem(std::int32_t cnt, Collection<>& collection) {
        for (std::int32_t i = collection.ItemsCount() - 1; i >= std::max(cnt, 0); --i) collection.Remove(i);
    }
};

}  // namespace Dorrik::UIBinding
