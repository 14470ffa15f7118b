// The table set that rules find through the provider, with only the tables that a test gives it:
//
//     TestTables()
//         .With(&Tables::RandomResProbCfgData, row, row)
//         .Install();
//
// World constants are always there, since installing reads them: all 0 unless the test gives its own.
#pragma once

#include <memory>

#include "config/core/cfg_provider.hpp"
#include "config/core/table_operations.hpp"
#include "config/core/world_constants.hpp"
#include "support/table_blob.hpp"

class TestTables {
public:
    template <class T, class... Rows>
    TestTables& With(Dorrik::TablePointer<T> Dorrik::Tables::*table, const Rows&... rows) {
        return Load(table, TableBlob(rows...));
    }
    template <class T>
    TestTables& With(Dorrik::TablePointer<T> Dorrik::Tables::*table, const std::vector<typename T::RowType>& rows) {
        return Load(table, BlobWriter().Put(rows).Bytes);
    }

    void Install() {
        if (!_set->MiscCfgData) With(&Dorrik::Tables::MiscCfgData, Dorrik::MiscItem());
        _set->PostInit();
        _set->ResolveRef();
        Dorrik::CfgProvider::InitTables(_set);
    }

private:
    template <class T>
    TestTables& Load(Dorrik::TablePointer<T> Dorrik::Tables::*table, const std::string& blob) {
        Dorrik::TableBuffer buffer(blob);
        _set.get()->*table = Dorrik::TableOperations<T>::Load(buffer);
        return *this;
    }

    struct Set : Dorrik::Tables {};
    std::shared_ptr<Set> _set = std::make_shared<Set>();
};
