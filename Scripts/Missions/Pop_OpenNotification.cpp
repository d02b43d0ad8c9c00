/*
 * Offers goods for allowing notifications. The get button sends the player to the phone's settings
 * and notes that they went, and coming back closes the pop. OnClosed then reads the actual
 * permission and decides about the pay, so the result does not depend on how the pop was closed.
 */
#include "Scripts/Missions/Pop_OpenNotification.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/AwardHelper.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_OpenNotification)

void Pop_OpenNotification::Open() {
    PopMgr::Instance()->Open<Pop_OpenNotification>();
}

void Pop_OpenNotification::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_OpenNotification::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_OpenNotification::OnUIBtn_CloseClick});
}

void Pop_OpenNotification::Enabled() {
    PopBase::Enabled();
    // Listening lasts while the pop is enabled, so a return to the game does not try to close it
    // at other times.
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs,
                              &Pop_OpenNotification::OnComeBackInGame);
}

void Pop_OpenNotification::Disabled() {
    PopBase::Disabled();
    MEventCentre::RemoveListener(this);
}

void Pop_OpenNotification::Open(const OpenData& data) {
    PopBase::Open(data);
    awards.clear();
    for (auto& award : GameDataMgr::GameSettings->m_CommonSettings->OpenNotificationAward) {
        // An award is written as id and count with a colon between. "12:5" becomes the id "12" and
        // the count "5", still as text. An entry without a colon is skipped.
        size_t colon = award.find(':');
        if (colon != award.npos) awards.emplace_back(award.substr(0, colon), award.substr(colon + 1));
    }
}

void Pop_OpenNotification::RefreshUI(const OpenData&) {
    // Once the goods have been claimed the pop shows none, though awards itself stays filled.
    Tran_AwardContent->SetGoods(MLocalNotificationMgr::awardsClaimed() ? std::vector<DefaultGoods>()
                                                                       : awards);
}

void Pop_OpenNotification::OnUIBtn_GetClick() {
    MLocalNotificationMgr::TurnToNotificationSetting();
    m_IsGoingtoSetting = true;
}

void Pop_OpenNotification::OnComeBackInGame() {
    // Closing can lead to ClaimAwards, which writes to the player's bag, so it waits for the user
    // data to be there.
    if (GameDataMgr::Instance().IsInitUserData) Close();
}

void Pop_OpenNotification::OnClosed() {
    PopBase::OnClosed();
    bool isOpen = MLocalNotificationMgr::GetIsOpenNotification();
    // Closing without a trip to the settings pays nothing, and neither does a second trip after
    // the claim. If the player went but notifications are still off, SendFakerNotifi is called
    // instead.
    if (m_IsGoingtoSetting && !MLocalNotificationMgr::awardsClaimed())
        isOpen ? ClaimAwards() : MLocalNotificationMgr::SendFakerNotifi();
    if (auto window = Window_Main::Get()) window->Group_Setting->RefreshUI();
    // The red points stay on as long as notifications are off, whether or not the goods were paid.
    MLocalNotificationMgr::SetAllRedPoint(!isOpen);
}

void Pop_OpenNotification::ClaimAwards() {
    m_IsGoingtoSetting = false;
    // Marking the claim first means that anything asking during the payout already finds it done.
    MLocalNotificationMgr::SetAwardsClaimed(true);
    std::string message;
    for (auto& award : awards) {
        // The count is kept as text for display and becomes a number here.
        GameDataMgr::_InBagItemUserData->AddItem(award.awardID, EngineExtensions::ToLong(award.awardCount));
        message += AwardHelper::ToMessage(award.awardID, award.awardCount);
    }
    UIMgr::ShowMessageCenter(message);
    MStatistics::OnClaimNotification();
}

}  // namespace Game
