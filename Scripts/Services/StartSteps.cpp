/*
 * Enters the start steps of the services into StartRoad under fixed names, during static
 * initialisation. A step is a function that looks up its service only when it runs, so nothing
 * here creates a service early. CreateServices also fills the function hooks in Neighbours,
 * through which other code can reach these services without including them.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Services/Ads/AdManager.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/AnalyzeInit.h"
#include "Scripts/Services/Analytics/BDTrackAdapter.h"
#include "Scripts/Services/Analytics/GDTActionTrackAdapter.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Services/CheckNewConfig.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/KSDKSetting.h"
#include "Scripts/Services/Login/AppLogin.h"
#include "Scripts/Services/MMKV.h"
#include "Scripts/Services/Pop_NewConfig.h"
#include "Scripts/Services/Purchases/IAPManager.h"
#include "Scripts/Services/ReceiveEventPop.h"
#include "Scripts/Services/UpdateVersionHelper.h"

namespace Game {
namespace {

// The hooks are filled before KSDK is created and the login is set going, so both find them in
// place.
void CreateServices() {
    Neighbours::ChannelName = &KSDKSetting::GetChannelName;
    Neighbours::AccountId = &UserInfo::UnionID;
    // Asks for the user info on each call, so a login that happens later is seen too.
    Neighbours::IsAccountLogin = [] { return UserInfo::GetUserInfo()->IsAccountLogin(); };
    Neighbours::ReadMirror = &MMKV::GetData;
    Neighbours::WriteMirror = &MMKV::SetData;
    Neighbours::IsLocalNew = [] { return CheckNewConfig::Instance().IsLocalNew; };
    MStatistics::JoinNeighbours();
    KSDK::Instance();
    AppLogin::CreateSoon();
}

void OfferNewTables() {
    // The answer comes through the callback; the window for new tables opens only when something
    // has changed.
    CheckNewConfig::Instance().Check([](bool hasChanged) {
        if (hasChanged) Pop_NewConfig::Open();
    });
}

/// The ads know how to leave.
void ExitByAds() {
    // Instance is a plain pointer here, not a function as with KSDK. While it is empty, this step
    // does nothing.
    if (AdManager::Instance) AdManager::Instance->ExitGame();
}

// The constant exists for its initialiser, which makes the call to Join. Keep the Instance() calls
// inside the lambdas: called directly in the table, they would run during static initialisation,
// when objects of other source files may not be built yet.
const bool joined = StartRoad::Join({
    {"MMKV.Init", [] { MMKV::Init(false); }},
    {"KSDK.Create", CreateServices},
    {"KSDK.Init", [] { KSDK::Instance()->Init(); }},
    {"UpdateVersionHelper.StartGetVersionInfo", &UpdateVersionHelper::StartGetVersionInfo},
    {"CheckNewConfig.Init", [] { CheckNewConfig::Instance().Init(); }},
    {"CheckNewConfig.Check", &OfferNewTables},
    {"AnalyzeInit.Init", &AnalyzeInit::Init},
    {"GDTActionTrackAdapter.Init", &GDTActionTrackAdapter::Init},
    {"BDTrackAdapter.Init", &BDTrackAdapter::Init},
    {"MStatistics.Init", &MStatistics::Init},
    {"IAPManager.Create", &IAPManager::Create},
    {"ReceiveEventPop.Init", [] { ReceiveEventPop::Instance()->Init(); }},
    {"ReceiveEventPop.Clear", [] { ReceiveEventPop::Instance()->Clear(); }},
    {"AdManager.Create", &AdManager::Create},
    {"AdManager.ExitGame", ExitByAds},
    {"AdsPlayMgr.Init", [] { AdsPlayMgr::Instance().Init(); }},
    {"AdsPlayMgr.Clear", [] { AdsPlayMgr::Instance().Clear(); }},
});

}  // namespace
}  // namespace Game
