#pragma once
#include "Scripts/Services/Ads/AdBase.h"
#include "Scripts/Services/Ads/AdRandomCtr.h"

/// What the choices of all kinds of ads have in common. "Ready" says whether a network has one of that kind.
namespace K_SDK::AdChoice {

/// Whether the wanted network is ready (with A_Auto and A_Config: any), and all that are, each with a comma.
struct Answer {
    bool isReady = false;
    std::string names;
};

using IsReady = bool (*)(AdBase&);

Answer Ask(ADTYPE wanted, const AdTable& table, IsReady isReady);
AdBase* GetFirstReady(const AdTable& table, IsReady isReady);
/// The wanted network, or with A_Auto and A_Config the first, if it is ready.
AdBase* Find(ADTYPE wanted, const AdTable& table, IsReady isReady);

/// Puts the networks that the list lacks behind it.
void AddRest(const AdTable& table, std::vector<ADTYPE>& list);

/// The draw by configured weights, for one kind of ads.
struct Draw {
    const AdRandomCtr::Items &chinese, &others;
    int32_t mostInARow;
    const char *chineseLine, *otherLine, *typeLine, *nextLine;
    Answer (*ask)(ADTYPE, const AdTable&);
};
/// Draws a network and counts it; one that was drawn too often in a row gives way to another.
ADTYPE Take(const Draw& draw, LookCount& lookCount, const AdTable& table);
/// Any other that is ready, by weights of its own.
ADTYPE TakeExcept(ADTYPE excluded, const AdTable& table, Answer (*ask)(ADTYPE, const AdTable&));
int32_t GetLocalWeight(ADTYPE type);

}  // namespace K_SDK::AdChoice
