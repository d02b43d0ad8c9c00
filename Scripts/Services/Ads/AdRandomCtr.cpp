/*
 * Reads the weights by which ad networks are drawn and makes such draws. Both the built-in
 * resource and a server's text pass through Load, which replaces the lists only once the text has
 * been parsed, so the later valid one wins. ReadItems turns names and weights into entries, and
 * the draws walk along these, adding up weights until they reach the drawn number.
 */
#include "Scripts/Services/Ads/AdRandomCtr.h"

#include <limits>

#include "Engine/Assets/Resources.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/HttpRequest.h"

namespace K_SDK {
namespace {

// Multiplies all weights alike, so the shares stay the same while whole-number draws become finer:
// 5 and 15 turn into 500 and 1500.
constexpr int32_t WeightUnit = 100;

AdRandomCtr::Items ReadItems(const AdConfigItem& config) {
    AdRandomCtr::Items items;
    for (size_t i = 0; i < config.key.size(); i++) {
        const std::string& name = config.key[i];
        auto type = FromText<ADTYPE>(name);
        // A name without a weight at its place gets -1 and is skipped below.
        int32_t weight = i < config.value.size() ? config.value[i] : -1;
        // The upper bound keeps the multiplication within int32_t: 21474836 is the largest weight
        // that passes. Zero passes too.
        if (!type || weight < 0 || weight > std::numeric_limits<int32_t>::max() / WeightUnit) {
            Log::w("ad weights: skipped \"" + name + "\"");
            continue;
        }
        // The place is that in the configuration, so it keeps gaps where entries were skipped.
        items.push_back({{weight * WeightUnit}, int32_t(i), name, *type});
    }
    return items;
}

}  // namespace

void AdRandomCtr::InitRandomConfig() {
    auto asset = Engine::Resources::Load<Engine::TextAsset>("adsdkconfig");
    if (asset && Load(std::string(asset->text))) Log::i("=======使用广告默认配置!");
}

void AdRandomCtr::InitRandomConfig(const std::string& configJson) {
    if (Load(configJson)) Log::i("=======使用广告服务器配置!");
}

bool AdRandomCtr::Load(const std::string& configJson) {
    auto config = JsonUtil::FromJson<AdConfig>(configJson, "adsdkconfig");
    if (!config) return false;
    cn = ReadItems(config->cn);
    other = ReadItems(config->other);
    oneAdPlayMaxCount = config->oneAdPlayMaxCount;
    // Without a nested part the interstitial lists end up empty, while the limit in a row and the
    // waiting time keep their former values.
    cnInterstitialAd.clear();
    otherInterstitialAd.clear();
    if (const AdConfig* nested = config->InterstitialAd.get()) {
        cnInterstitialAd = ReadItems(nested->cn);
        otherInterstitialAd = ReadItems(nested->other);
        oneAdPlayMaxCountInterstitialAd = nested->oneAdPlayMaxCount;
        // Taken from the nested part; the same field at the outer level isn't read.
        InterstitialAdWaitTime = nested->InterstitialAdTime;
    }
    return true;
}

void AdRandomCtr::InitRandomConfigUrl(const std::string& url) {
    HttpRequest::Request(url, [](bool isOk, const HttpRequest::Response* response) {
        // After a failed request the weights in use stay as they are.
        if (!isOk) return;
        Log::i("SeverConfig:" + response->body);
        InitRandomConfig(response->body);
    });
}

int64_t AdRandomCtr::TotalOf(const Items& list) {
    // Summed in 64 bits, since two large weights together can already exceed int32_t.
    int64_t total = 0;
    for (auto& each : list) total += each.Weight;
    return total;
}

ItemRandomObject AdRandomCtr::GetItemRandom3(Items list) {
    if (list.empty()) return {};
    SeededRandom random(Random::FreshSeed());
    auto drawn = int64_t(random.NextDouble() * double(TotalOf(list)));
    int64_t sum = 0;
    for (auto& each : list) {
        // Both bounds are exclusive. With weights 500 and 1500, 1 to 499 gives the first and 501
        // to 1999 the second; 0 and 500 match neither and go to the shuffle below.
        if (sum < drawn && drawn < sum + each.Weight) return each;
        sum += each.Weight;
    }
    return Tools::RandomSortList(list).front();
}

ItemRandomObject AdRandomCtr::GetRandomItem2(const Items& list) {
    if (list.empty()) return {};
    SeededRandom random(GetRandomSeed());
    auto left = int64_t(random.NextDouble() * double(TotalOf(list)));
    auto winner = std::ranges::find_if(list, [&](auto& each) {
        // Here a bound belongs to the earlier entry. With 500 and 1500, a draw of 500 gives the
        // first; 501 passes it, leaves 1 and gives the second.
        if (each.Weight >= left) return true;
        left -= each.Weight;
        return false;
    });
    // The end of the list must not be dereferenced, so a search without a winner falls back to the
    // first entry.
    const ItemRandomObject& item = winner == list.end() ? list.front() : *winner;
    Log::i(Format("恭喜获得一个{0}", item.name));
    return item;
}

}  // namespace K_SDK
