#pragma once
#include <algorithm>
#include <utility>
#include <vector>

#include "Scripts/Framework/Log.h"

/// What tables, records and screens do with their lists. Nothing here changes its source, except where said.
namespace Game::ExtendMethods {

/// The items as another type; pointers that don't fit become null.
template <class To, class From>
std::vector<To> _Cast(const std::vector<From>& list) {
    std::vector<To> result;
    for (auto& item : list) {
        if constexpr (std::is_pointer_v<To> && !std::is_convertible_v<From, To>)
            result.push_back(dynamic_cast<To>(item));
        else
            result.push_back(To(item));
    }
    return result;
}

/// Cuts a list into chunks; the last may be shorter. An empty list is one empty chunk.
template <class T>
std::vector<std::vector<T>> _CastSplit(const std::vector<T>& list, size_t splitLen) {
    std::vector<std::vector<T>> chunks;
    auto next = list.begin();
    do {
        auto end = next + std::min(ptrdiff_t(std::max<size_t>(splitLen, 1)), list.end() - next);
        chunks.emplace_back(next, end);
        next = end;
    } while (next != list.end());
    return chunks;
}

/// Appends made items until the list has that many.
template <class T, class F>
std::vector<T>& _Expand(std::vector<T>& list, size_t toCapacity, F maker) {
    while (list.size() < toCapacity) list.push_back(maker());
    return list;
}

/// The items of a page, as far as they exist.
template <class T>
std::vector<T> _GetElementFromIndex(const std::vector<T>& list, size_t page = 1, size_t num = 1) {
    size_t begin = std::min(page * num, list.size()), end = std::min(begin + num, list.size());
    return {list.begin() + ptrdiff_t(begin), list.begin() + ptrdiff_t(end)};
}

/// Where an item belongs in a list sorted by that key; -1 for an empty list.
template <class T, class F>
int32_t _GetIndex(const std::vector<T>& orderList, const T& item, F getCompare) {
    if (orderList.empty()) {
        Log::e("ExtendFunc GetIndex orderList.Count==0");
        return -1;
    }
    auto key = getCompare(item);
    if (getCompare(orderList.back()) < key) return int32_t(orderList.size());
    auto place = std::find_if(orderList.begin(), orderList.end(),
                              [&](const T& each) { return !(getCompare(each) < key); });
    return int32_t(place - orderList.begin());
}

template <class T>
T _Last(const std::vector<T>& list, T defaultValue = T()) {
    return list.empty() ? defaultValue : list.back();
}

/// The first item that the probe is less than, else the last.
template <class T, class F>
T _Next(const std::vector<T>& list, const T& probe, F isLess) {
    for (auto& item : list)
        if (isLess(probe, item)) return item;
    return _Last(list);
}

/// Sorts in place, ascending. Equal items may change places, always in the same way.
template <class T, class F>
std::vector<T>& _OrderBy(std::vector<T>& list, F key) {
    for (size_t gap = list.size() / 2; gap > 0; gap /= 2)
        for (size_t i = gap; i < list.size(); i++) {
            T item = std::move(list[i]);
            size_t place = i;
            for (; place >= gap && double(float(key(item))) + 0.000001 < float(key(list[place - gap]));
                 place -= gap)
                list[place] = std::move(list[place - gap]);
            list[place] = std::move(item);
        }
    return list;
}

template <class T, class F>
auto _Select(const std::vector<T>& list, F mapping) {
    std::vector<std::decay_t<decltype(mapping(list.front()))>> result;
    for (auto& item : list) result.push_back(mapping(item));
    return result;
}

template <class T, class F>
std::vector<T> _Where(const std::vector<T>& list, F predicate) {
    std::vector<T> result;
    std::copy_if(list.begin(), list.end(), std::back_inserter(result), predicate);
    return result;
}

/// The items of any sequence, or the values of a map, in their order.
template <class S>
auto _ToList(const S& sequence) {
    if constexpr (requires { typename S::mapped_type; }) {
        std::vector<typename S::mapped_type> values;
        for (auto& [key, value] : sequence) values.push_back(value);
        return values;
    } else {
        return std::vector<typename S::value_type>(sequence.begin(), sequence.end());
    }
}

/// The value of a key; made and stored first when there is none.
template <class M, class F>
typename M::mapped_type& _TryGetOrNewDicValue(M& dic, const typename M::key_type& key, F maker) {
    if (!dic.contains(key)) dic[key] = maker();
    return dic[key];
}

/// The value of a key, or the default.
template <class M>
typename M::mapped_type _TryGetValueSafely(const M& dic, const typename M::key_type& key,
                                           typename M::mapped_type defaultValue = {}) {
    if constexpr (requires { dic.Find(key); }) {
        auto* found = dic.Find(key);
        return found ? *found : defaultValue;
    } else {
        auto found = dic.find(key);
        return found == dic.end() ? defaultValue : found->second;
    }
}

}  // namespace Game::ExtendMethods
