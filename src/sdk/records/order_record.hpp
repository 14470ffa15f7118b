// The compact binary form of an order. An absent one is null.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/data/records.hpp"

namespace Dorrik {

template <class T>
class OrderRecord {
public:
    static std::string Serialize(const std::shared_ptr<T>& order, platform::TextForm form = platform::TextForm::Utf8) {
        return platform::Serialize(order, form);
    }

    // Into the object that is there, else into a new one. An error changes nothing.
    static void Deserialize(std::string_view bytes, std::shared_ptr<T>& order) {
        auto read = order ? std::make_shared<T>(*order) : nullptr;
        platform::Deserialize(bytes, read);
        if (order && read) *order = std::move(*read);
        else order = std::move(read);
    }
};

}  // namespace Dorrik
