#pragma once
#include <algorithm>
#include <numeric>

#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Services/Ads/AdTypes.h"

namespace K_SDK {

struct RandomObject {
    int32_t Weight = 0;
};

/// A network in a draw.
struct ItemRandomObject : RandomObject {
    /// Its place in the list that it comes from.
    int32_t item = 0;
    std::string name;
    ADTYPE adtype = ADTYPE::A_Auto;
};

/// Who is drawn how often when networks are drawn by weight, from the resource "adsdkconfig" or a server.
class AdRandomCtr {
public:
    using Items = std::vector<ItemRandomObject>;

    /// Rewarded videos on phones in Chinese, and on all others; and the same for interstitials.
    static inline Items cn, other, cnInterstitialAd, otherInterstitialAd;
    /// How often in a row one network may be drawn.
    static inline int32_t oneAdPlayMaxCount = 2, oneAdPlayMaxCountInterstitialAd = 2;
    static inline int32_t InterstitialAdWaitTime = 240;

    /// Entries that make no sense are passed over; a text that is no configuration changes nothing.
    static void InitRandomConfig();
    static void InitRandomConfig(const std::string& configJson);
    static void InitRandomConfigUrl(const std::string& url);

    /// One by weight. A draw that falls right between two of them, or before the first, leaves it to chance.
    static ItemRandomObject GetItemRandom3(Items list);
    /// One by weight, and says so.
    static ItemRandomObject GetRandomItem2(const Items& list);
    /// So many, heavier ones more likely and earlier; all when there are no more.
    template <class T>
    static std::vector<T> GetRandomList(const std::vector<T>& list, int32_t count);
    static int32_t GetRandomSeed() { return ExtendMethods::GetRandomSeed(); }

private:
    static int64_t TotalOf(const Items& list);
    static bool Load(const std::string& configJson);
};

template <class T>
std::vector<T> AdRandomCtr::GetRandomList(const std::vector<T>& list, int32_t count) {
    if (count <= 0 || size_t(count) >= list.size()) return list;
    int64_t sum = 0;
    for (const T& item : list) sum += item.Weight + 1;
    SeededRandom random(GetRandomSeed());
    std::vector<std::pair<int64_t, const T*>> drawn;
    for (const T& item : list)
        drawn.emplace_back(item.Weight + 1 + int64_t(random.NextDouble() * double(sum)), &item);
    std::ranges::stable_sort(drawn, std::greater(), &std::pair<int64_t, const T*>::first);
    std::vector<T> picked;
    for (int32_t i = 0; i < count; i++) picked.push_back(*drawn[size_t(i)].second);
    return picked;
}

}  // namespace K_SDK
