#include "Scripts/Services/Cloud/Pop_CloudNewData.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/BackupInfo.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/Services/Neighbours.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CloudNewData)

Ref<Pop_CloudNewData> Pop_CloudNewData::Open() {
    return LoginGame::IsOpenCloud ? PopMgr::Instance()->Open<Pop_CloudNewData>() : nullptr;
}

void Pop_CloudNewData::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_UseCloud, {this, &Pop_CloudNewData::OnUseCloudClick});
    ExtendMethods::SetOnClick(UIBtn_KeepLocal, {this, &Pop_CloudNewData::OnKeepLocalClick});
}

void Pop_CloudNewData::Open(const OpenData& data) {
    PopBase::Open(data);
    // The download brought an account record of its own.
    auto backup = BackupInfo::Latest(*UserInfo::GetUserInfo(true));
    std::string none = ExtendMethods::_ToLanguage("还未备份");
    SaveTime->SetText(backup ? backup->Time() : none);
    FanNum->SetText(backup ? backup->fans : none);
}

void Pop_CloudNewData::OnUseCloudClick() {
    Close();
    SaveExchange::Accept();
    UserInfo::SetHasCheckCloudData(true);
    Neighbours::ReStart();
}

void Pop_CloudNewData::OnKeepLocalClick() {
    SaveExchange::TakeBack();
    GameDataSaveHelper::Start();
    // What has happened since the download began.
    SLTools::SaveAll();
    UserInfo::SetHasCheckCloudData(true);
    Close();
}

}  // namespace Game
