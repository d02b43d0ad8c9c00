/*
 * Connects the guides with the rest of the game at start-up by filling in functions that other
 * code calls without knowing the guide classes. Guides are named there by text, which is turned
 * into a GuideGroupType here. Guide.Init has to run before the first of these functions is used,
 * TutorialHelper::ShowHandTip included, which is what finally brings out the hand.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Guide/Lessons/FourthGuide.h"
#include "Scripts/Guide/TutorialHelper.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

/// None before the rooms open.
Ref<GuideHandTips> Hand() {
    return GuideManager::Instance()->_HandTips();
}

bool StartGuide(std::string_view guide) {
    // A name that matches no guide starts nothing and answers false.
    auto type = FromText<GuideGroupType>(guide);
    return type && GuideManager::Instance()->StartGuide(*type);
}

void AnswerGuides() {
    Neighbours::IsGuiding = [] { return GuideManager::Instance()->IsGuiding(); };
    Neighbours::IsGuideComplete = [](std::string_view guide) {
        auto type = FromText<GuideGroupType>(guide);
        // An unknown name counts as complete, so nobody waits for a guide that does not exist.
        return !type || GuideManager::Instance()->IsGuideComplete(*type);
    };
    Neighbours::StartGuide = StartGuide;
    Neighbours::GuideToInteract = [] {
        constexpr int64_t FansNeeded = 200;
        // Outside a live nothing happens, nor with 199 fans; from 200 on the guide is told,
        // provided it is enabled.
        if (!LiveHelper::CheckIsInLive() || Bag::Fans().Count() < FansNeeded) return;
        constexpr auto Games = GuideGroupType::FourthGuide;
        if (auto guide = BaseGuidePoint::FindEnabledGuideGroup<FourthGuide>(Games)) guide->OnLive();
    };
}

void AnswerHand() {
    Neighbours::HideHandTipClick = [] {
        // While a guide runs the hand belongs to it, and this call leaves it where it is.
        if (Hand() && !GuideManager::Instance()->IsGuiding()) Hand()->HideHandTipClick();
    };
    Neighbours::WaveHandAway = [] {
        // Goes through the function above, so a running guide keeps its hand here too.
        if (Hand() && Hand()->isTutorialShow) Neighbours::HideHandTipClick();
    };
    Neighbours::ShowHandTipClick = [](const Ref<Node>& target, const std::string& name) {
        const Vec3 place = target ? target->WorldPosition() : Vec3();
        if (Hand() && target) Hand()->ShowHandTipClick(place.x, place.y, name, 0);
    };
    Neighbours::IsHandTipShown = [] { return Hand() && Hand()->IsHandleTipShow(); };
    Neighbours::HandTipName = [] { return Hand() ? Hand()->m_CurHandleTipName() : ""; };
    Neighbours::ShowWeekHand = TutorialHelper::ShowWeekHand;
    TutorialHelper::ShowHandTip = [](Vec3 place) {
        constexpr int32_t Taps = 3;
        if (Hand()) Hand()->ShowHandTip(place.x, place.y, "", Taps);
    };
}

// The variable exists for its initialiser, which joins the steps while the program's globals are
// set up.
const bool joined = StartRoad::Join({
    {"Guide.Init",
     [] {
         AnswerGuides();
         AnswerHand();
         Neighbours::CheckCanJump = TutorialHelper::CheckCanJump;
         Neighbours::Jump = TutorialHelper::Jump;
         Ways::LeadToGame = [](const std::string& gameId) {
             // A game the player owns is led to its live, one they lack to its purchase.
             const bool isOwned = GameDataMgr::_LiveGameUserData->FindGame(gameId);
             isOwned ? TutorialHelper::LiveGame(gameId) : TutorialHelper::BuyGame(gameId);
         };
     }},
    {"GuideManager.Init",
     [] {
         GuideManager::Instance()->Init(GuideDataModel(GameDataMgr::_GuideUserData->_GuideCompleteDatas));
     }},
    {"GuideManager.Clear", [] { GuideManager::Instance()->Clear(); }},
});

}  // namespace
}  // namespace Game
