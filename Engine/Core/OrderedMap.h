#pragma once
#include <deque>
#include <initializer_list>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

/// A map that keeps the order in which its keys came. A key set again keeps its place; a new key takes the
/// place freed last, if there is one. Elements never move, and removing while walking is safe.
template <class K, class V>
class OrderedMap {
    using Entry = std::pair<const K, V>;
    using Places = std::deque<std::optional<Entry>>;

    template <class P, class E>
    class Walker {
    public:
        using value_type = Entry;
        using difference_type = ptrdiff_t;
        using iterator_category = std::forward_iterator_tag;
        using pointer = E*;
        using reference = E&;

        Walker() = default;
        Walker(P* places, size_t place) : places(places), place(place) { SkipFree(); }
        E& operator*() const { return *(*places)[place]; }
        E* operator->() const { return &**this; }
        Walker& operator++() {
            place++;
            SkipFree();
            return *this;
        }
        Walker operator++(int) {
            Walker before = *this;
            ++*this;
            return before;
        }
        // Walking ends where the map ends now, also when it has grown or shrunk since.
        bool operator==(const Walker& other) const {
            return place == other.place || (AtEnd() && other.AtEnd());
        }

    private:
        bool AtEnd() const { return !places || place >= places->size(); }
        void SkipFree() {
            while (place < places->size() && !(*places)[place]) place++;
        }
        P* places = nullptr;
        size_t place = 0;
    };

public:
    using key_type = K;
    using mapped_type = V;
    using value_type = Entry;
    using iterator = Walker<Places, Entry>;
    using const_iterator = Walker<const Places, const Entry>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (auto& [key, value] : entries) (*this)[key] = value;
    }
    OrderedMap(const OrderedMap&) = default;
    OrderedMap(OrderedMap&&) = default;
    // An entry's key can't be assigned, so the entries are made anew.
    OrderedMap& operator=(const OrderedMap& other) {
        OrderedMap copy(other);
        return *this = std::move(copy);
    }
    OrderedMap& operator=(OrderedMap&& other) noexcept {
        places.swap(other.places);
        freed.swap(other.freed);
        index.swap(other.index);
        return *this;
    }

    size_t size() const { return index.size(); }
    bool empty() const { return index.empty(); }
    void clear() {
        places.clear();
        freed.clear();
        index.clear();
    }

    V& operator[](const K& key) {
        if (V* found = Find(key)) return *found;
        size_t place = places.size();
        if (freed.empty()) {
            places.emplace_back();
        } else {
            place = freed.back();
            freed.pop_back();
        }
        places[place].emplace(key, V());
        index.emplace(key, place);
        return places[place]->second;
    }

    /// The value of the key, or null.
    V* Find(const K& key) {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &places[found->second]->second;
    }
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool contains(const K& key) const { return index.contains(key); }

    bool erase(const K& key) {
        auto found = index.find(key);
        if (found == index.end()) return false;
        size_t place = found->second;
        index.erase(found);
        places[place].reset();
        freed.push_back(place);
        return true;
    }

    iterator begin() { return {&places, 0}; }
    iterator end() { return {&places, places.size()}; }
    const_iterator begin() const { return {&places, 0}; }
    const_iterator end() const { return {&places, places.size()}; }

private:
    Places places;
    std::vector<size_t> freed;
    std::unordered_map<K, size_t> index;
};

}  // namespace Engine
