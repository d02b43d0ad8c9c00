/*
 * Finds which joined networks have an ad ready and picks one of them. Ask, GetFirstReady and Find
 * test readiness through a function passed in, so the same code serves different kinds of ad. Take
 * draws among the ready candidates of the list that Tools::IsChinese selects, keeps count in
 * lookCount of how often the same type came in a row, and lets TakeExcept replace it when the run
 * gets too long.
 */
#include "Scripts/Services/Ads/AdChoice.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"

namespace K_SDK::AdChoice {

using enum ADTYPE;

Answer Ask(ADTYPE wanted, const AdTable& table, IsReady isReady) {
    Answer answer;
    bool isAny = wanted == A_Auto || wanted == A_Config;
    for (auto& [type, network] : table) {
        if (!isReady(*network)) continue;
        // Lists whatever is ready, wanted or not: if A_GDT is wanted and only A_Admob is ready,
        // names holds A_Admob while isReady stays false.
        answer.names += ToText(type) + ",";
        answer.isReady |= isAny || type == wanted;
    }
    return answer;
}

AdBase* GetFirstReady(const AdTable& table, IsReady isReady) {
    for (auto& [type, network] : table)
        if (isReady(*network)) return network.get();
    return nullptr;
}

AdBase* Find(ADTYPE wanted, const AdTable& table, IsReady isReady) {
    if (wanted == A_Auto || wanted == A_Config) return GetFirstReady(table, isReady);
    auto* network = table.Find(wanted);
    return network && isReady(**network) ? network->get() : nullptr;
}

void AddRest(const AdTable& table, std::vector<ADTYPE>& list) {
    for (auto& [type, network] : table)
        if (std::ranges::find(list, type) == list.end()) list.push_back(type);
}

ADTYPE Take(const Draw& draw, LookCount& lookCount, const AdTable& table) {
    bool isChinese = Tools::IsChinese();
    Log::i(isChinese ? draw.chineseLine : draw.otherLine);
    AdRandomCtr::Items ready;
    std::ranges::copy_if(isChinese ? draw.chinese : draw.others, std::back_inserter(ready),
                         [&](auto& each) { return draw.ask(each.adtype, table).isReady; });
    ADTYPE taken = A_Auto;
    std::string line;
    if (!ready.empty()) {
        ADTYPE drawn = taken = AdRandomCtr::GetItemRandom3(ready).adtype;
        // With mostInARow at 2, a third draw of the same type in a row makes the count 3, so a
        // substitute is taken and the count starts afresh.
        lookCount = {drawn, drawn == lookCount.type ? lookCount.count + 1 : 1};
        if (lookCount.count > draw.mostInARow) {
            taken = TakeExcept(drawn, table, draw.ask);
            lookCount = {};
        }
        line = "随机命中:" + ToText(drawn) + draw.typeLine + ToText(lookCount.type) +
               " 播放次数: " + std::to_string(lookCount.count);
    }
    Log::i(line + draw.nextLine + ToText(taken));
    return taken;
}

// A_Auto and A_Config take part like the others: they stand for whoever is ready first.
ADTYPE TakeExcept(ADTYPE excluded, const AdTable& table, Answer (*ask)(ADTYPE, const AdTable&)) {
    AdRandomCtr::Items ready;
    int32_t place = 0;
    for (auto& member : Engine::EnumMembers<ADTYPE>()) {
        auto type = ADTYPE(member.value);
        if (type != excluded && ask(type, table).isReady)
            ready.push_back({{GetLocalWeight(type)}, place, std::string(member.name), type});
        // Counts skipped members too, so place stays the position within the enum.
        place++;
    }
    return AdRandomCtr::GetItemRandom3(ready).adtype;
}

// Weights for the draw in TakeExcept; A_Auto and A_Config fall under the default of 10.
int32_t GetLocalWeight(ADTYPE type) {
    switch (type) {
        case A_TTAd:
        case A_GDT:
            return 30;
        case A_Admob:
            return 50;
        default:
            return 10;
    }
}

}  // namespace K_SDK::AdChoice
