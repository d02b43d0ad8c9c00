/*
 * Shows the backup time and fans of a downloaded save that is still on offer, and carries out the
 * player's choice. Taking it replaces the saves here and restarts the game; keeping the local ones
 * declines the offer but copies the offered backup notes into the local account.
 */
#include "Scripts/Services/Cloud/Pop_CloudNewData.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/BackupInfo.h"
#include "Scripts/Services/Cloud/CosData.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/Services/Neighbours.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CloudNewData)

Ref<Pop_CloudNewData> Pop_CloudNewData::Open() {
    // Callers must expect null, as cloud saves can be switched off.
    return LoginGame::IsOpenCloud ? PopMgr::Instance()->Open<Pop_CloudNewData>() : nullptr;
}

void Pop_CloudNewData::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_UseCloud, {this, &Pop_CloudNewData::OnUseCloudClick});
    ExtendMethods::SetOnClick(UIBtn_KeepLocal, {this, &Pop_CloudNewData::OnKeepLocalClick});
}

void Pop_CloudNewData::Open(const OpenData& data) {
    PopBase::Open(data);
    // The record is read from the offer without accepting it, so the player can still decline.
    std::string account = SaveExchange::ReadOffered("AppUserData");
    theirs = account.empty() ? nullptr : JsonUtil::FromJson<UserInfo>(account, "AppUserData");
    auto backup = theirs ? BackupInfo::Latest(*theirs) : std::nullopt;
    std::string none = ExtendMethods::_ToLanguage("还未备份");
    SaveTime->SetText(backup ? backup->Time() : none);
    FanNum->SetText(backup ? backup->fans : none);
}

void Pop_CloudNewData::OnUseCloudClick() {
    // The old copy that is kept has all that happened until now.
    SLTools::SaveAll();
    // If the saves can't be taken, the pop stays open and the player can still keep the local
    // ones.
    if (!CosData::TakeDownload()) return;
    Close();
    UserInfo::SetHasCheckCloudData(true);
    Neighbours::ReStart();
}

void Pop_CloudNewData::OnKeepLocalClick() {
    Engine::Guard("declining saves", &SaveExchange::Decline);
    // The account's last backup is still the one in the cloud.
    auto account = UserInfo::GetUserInfo();
    // Pop_CloudUpData judges by these notes whether today's backup is done. When the offered
    // record couldn't be read, the local notes stay as they are.
    if (theirs) {
        account->sucBakInfo = theirs->sucBakInfo;
        account->beginBakInfo = theirs->beginBakInfo;
    }
    account->Save();
    UserInfo::SetHasCheckCloudData(true);
    Close();
}

}  // namespace Game
