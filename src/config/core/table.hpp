// The kinds of configuration tables. A table is a class derived from one of them; its row and its key stand there:
//
//     struct TaskMiscCfgData : MapTable<TaskMiscCfgItem> {};                                  // by the row's Id
//     struct MarkMiscCfgData : MapTable<MarkMiscCfgItem, &MarkMiscCfgItem::MarkId> {};        // by another member
//     struct FacilityMiscCfgData : UnionTable<FacilityMisc, &FacilityMisc::Id, &FacilityMisc::Level> {};
//     struct MiscCfgData : OneTable<MiscItem> {};                                             // a single row
//
// With its line in data/tables.tsv the table set loads it and hands it out. Like a row, a table can have the hooks
// `PostInit()`, once it is read, and `PostResolve(const Tables&)`, once its rows have found those of other tables. A third,
// `PostProviderReady()`, runs when the table set has been installed.
//
// Rows stay where they are as long as their table lives: whoever works with them may keep plain pointers.
#pragma once

#include <cstdint>
#include <tuple>
#include <vector>

#include "config/core/row.hpp"
#include "config/core/table_buffer.hpp"

namespace Dorrik {

template <class T>
struct TableOperations;

template <class R>
class ListTable {
public:
    using RowType = R;

    ListTable() = default;
    ListTable(const ListTable&) = delete;
    ListTable& operator=(const ListTable&) = delete;

    // In the blob's order.
    const std::vector<R*>& DataList() const { return _dataList; }

protected:
    template <class T>
    friend struct TableOperations;

    void ReadRows(TableBuffer& buffer) {
        ReadRows(buffer, [](R&) {});
    }

    template <class Added>
    void ReadRows(TableBuffer& buffer, Added added) {
        const std::int32_t count = buffer.ReadSize();
        if (count < 1) return;
        // Every row takes a byte at least: where the count is beyond the bytes, reading fails before the rows would have to move.
        const std::size_t room = std::min(static_cast<std::size_t>(count), buffer.Size() + 1);
        _rows.reserve(room);
        _dataList.reserve(room);
        for (std::int32_t i = 0; i < count; ++i) {
            R& row = _rows.emplace_back();
            buffer.Read(row);
            _dataList.push_back(&row);
            added(row);
        }
    }

    std::vector<R*> _dataList;

private:
    std::vector<R> _rows;  // none in a copy for one battle, which lists those of the whole table
};

namespace detail {

template <class R, class M>
std::type_identity<M> MemberOf(M R::*);
// The type of a row's member: MemberType<&ResDropItem::T1> is int.
template <auto Member>
using MemberType = typename decltype(MemberOf(Member))::type;

template <class K>
std::string KeyText(const K& key) {
    return platform::Value(key).ToText();
}
template <class... K>
std::string KeyText(const std::tuple<K...>& keys) {
    std::string text;
    std::apply([&](const auto&... key) { ((text += (text.empty() ? "" : ", ") + KeyText(key)), ...); }, keys);
    return text;
}

template <class Map, class R>
void AddRow(Map& map, const typename Map::key_type& key, R& row) {
    if (!map.emplace(key, &row).second) throw platform::DuplicateKeyError(KeyText(key));
}

struct TupleHash {
    template <class... K>
    std::size_t operator()(const std::tuple<K...>& keys) const {
        std::size_t hash = 0;
        std::apply([&](const K&... key) { ((hash = hash * 0x9E3779B97F4A7C15 + std::hash<K>()(key)), ...); }, keys);
        return hash ^ hash >> 32;
    }
};

}  // namespace detail

template <class R, auto Key = &R::Id>
class MapTable : public ListTable<R> {
public:
    using KeyType = detail::MemberType<Key>;
    using Map = platform::OrderedMap<KeyType, R*>;

    const Map& DataMap() const { return _dataMap; }
    // Null for a key without a row; for the other two that is a KeyNotFoundError.
    R* GetOrDefault(const KeyType& key) const {
        const auto found = _dataMap.find(key);
        return found == _dataMap.end() ? nullptr : found->second;
    }
    R& Get(const KeyType& key) const {
        if (R* row = GetOrDefault(key)) return *row;
        throw platform::KeyNotFoundError("No row has the key '" + detail::KeyText(key) + "'.");
    }
    R& operator[](const KeyType& key) const { return Get(key); }

protected:
    template <class T>
    friend struct TableOperations;

    void ReadRows(TableBuffer& buffer) {
        ListTable<R>::ReadRows(buffer, [this](R& row) { detail::AddRow(_dataMap, row.*Key, row); });
    }

private:
    Map _dataMap;
};

// Found by its integer Id, or not at all.
template <class R>
class IdTable : public ListTable<R> {
public:
    // Null where there is none.
    R* GetById(std::int32_t id) const {
        const auto found = _dataMapId.find(id);
        return found == _dataMapId.end() ? nullptr : found->second;
    }

protected:
    template <class T>
    friend struct TableOperations;

    void ReadRows(TableBuffer& buffer) {
        ListTable<R>::ReadRows(buffer);
        for (R* row : this->_dataList) detail::AddRow(_dataMapId, row->Id, *row);
    }

private:
    platform::OrderedMap<std::int32_t, R*> _dataMapId;
};

// Found by several members together.
template <class R, auto... Keys>
class UnionTable : public ListTable<R> {
public:
    // Null where there is none. The keys come in the order in which the class names them.
    R* Get(const detail::MemberType<Keys>&... keys) const {
        if (_dataMapUnion.size() != this->_dataList.size())
            throw platform::InvalidOperationError("Rows of one battle are found by their keys in the whole table only.");
        const auto found = _dataMapUnion.find({keys...});
        return found == _dataMapUnion.end() ? nullptr : found->second;
    }

protected:
    template <class T>
    friend struct TableOperations;

    void ReadRows(TableBuffer& buffer) {
        ListTable<R>::ReadRows(buffer);
        IndexRows();
    }
    void IndexRows() {
        for (R* row : this->_dataList) detail::AddRow(_dataMapUnion, {row->*Keys...}, *row);
    }

private:
    platform::OrderedMap<std::tuple<detail::MemberType<Keys>...>, R*, detail::TupleHash> _dataMapUnion;
};

// The table is its only row: what the row has is read from the table itself.
template <class R>
class OneTable : public R {
public:
    using RowType = R;

    OneTable() = default;
    OneTable(const OneTable&) = delete;
    OneTable& operator=(const OneTable&) = delete;

    const R& Data() const { return *this; }

protected:
    template <class T>
    friend struct TableOperations;

    void ReadRows(TableBuffer& buffer) {
        if (buffer.ReadSize() != 1) throw TableError("table mode=one, but size != 1");
        buffer.Read(static_cast<R&>(*this));
    }
};

// Game logic names these two, but they have no content and no table set loads them.
struct OfficerRecruitSecretFileCfgData {};
struct QuartermasterSkillBookCfgData {};

}  // namespace Dorrik
