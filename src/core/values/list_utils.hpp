// Short forms for lists.
#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

namespace Dorrik {

class ListUtils {
public:
    // The item takes the place of the first one equal to it, or the end of the list.
    template <class T>
    static void AddOrUpdate(std::vector<T>& list, T item) {
        const auto same = std::ranges::find(list, item);
        if (same == list.end()) list.push_back(std::move(item));
        else *same = std::move(item);
    }
    // The first of equal items stays.
    template <class T>
    static std::vector<T> WithoutDuplicates(const std::vector<T>& list) {
        std::vector<T> result;
        for (const T& item : list)
            if (std::ranges::find(result, item) == result.end()) result.push_back(item);
        return result;
    }
    template <class T>
    static bool IsNullOrEmpty(const std::vector<T>* list) {
        return !list || list->empty();
    }
};

class ListSizeChecker {
public:
    // Does nothing; callers mark with it the lists whose growth they watch.
    template <class T>
    static void LogSize(const std::vector<T>&, std::string_view /*name*/) {}
};

}  // namespace Dorrik
