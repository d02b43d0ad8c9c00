/*
 * Shows the account's last backup and uploads the save folder at the player's wish. RefreshUI
 * reads the notes through BackupInfo and offers the button if there was no backup today.
 * OnBackClick notes the begin, writes the saves to disk and hands the upload to CosAdapter.
 * Success adds the second note, while failure puts the former begin note back.
 */
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Services/Cloud/BackupInfo.h"
#include "Scripts/Services/Cloud/CosAdapter.h"
#include "Scripts/Services/Cloud/Pop_GetCloudDataFail.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CloudUpData)

Ref<Pop_CloudUpData> Pop_CloudUpData::Open() {
    return LoginGame::IsOpenCloud ? PopMgr::Instance()->Open<Pop_CloudUpData>() : nullptr;
}

std::string Pop_CloudUpData::GetSucBackInfo() {
    return UserInfo::GetUserInfo()->sucBakInfo;
}
std::string Pop_CloudUpData::GetBeginBackInfo() {
    return UserInfo::GetUserInfo()->beginBakInfo;
}
void Pop_CloudUpData::SaveSucBackInfo(const std::string& info) {
    auto account = UserInfo::GetUserInfo();
    account->sucBakInfo = info;
    // The record is saved at once, so the note doesn't depend on a later SaveAll.
    account->Save();
}
void Pop_CloudUpData::SaveBeginBackInfo(const std::string& info) {
    auto account = UserInfo::GetUserInfo();
    account->beginBakInfo = info;
    account->Save();
}

void Pop_CloudUpData::Init(const OpenData&) {
    ExtendMethods::SetOnClick(m_BackBtn, {this, &Pop_CloudUpData::OnBackClick});
    ExtendMethods::SetOnClick(m_CopyBtn, [] { Pop_GetCloudDataFail::CopyUserID(); });
    ExtendMethods::SetOnClick(UIBtn_Close, {this, [this] { Close(); }});
    // A developer need not wait for tomorrow.
    ExtendMethods::SetOnClick(m_DevBtn, {this, [this] { ShowBackup(true); }});
}

void Pop_CloudUpData::Open(const OpenData& data) {
    PopBase::Open(data);
    // Set at each opening, apart from RefreshUI, because the developer button doesn't depend on
    // the backup's date.
    m_DevBtn->GetNode().SetActive(Tools::IsDev());
}

void Pop_CloudUpData::RefreshUI(const OpenData&) {
    m_UserID->SetText(UserInfo::hasData() ? UserInfo::UnionID() : "-");
    auto backup = BackupInfo::Latest(*UserInfo::GetUserInfo());
    std::string none = ExtendMethods::_ToLanguage("还未备份");
    m_BackTime->SetText(backup ? backup->Time() : none);
    m_BackVip->SetText(backup ? backup->fans : none);
    m_NotBackTxt->SetActive(!backup);
    m_VipIcon->SetActive(bool(backup));
    m_BackVip->GetNode().SetActive(bool(backup));
    // A backup of yesterday or none at all shows the button; one of today shows the tip instead.
    // The day changes at the player's local midnight.
    ShowBackup(!backup || !backup->IsOfToday());
}

void Pop_CloudUpData::ShowBackup(bool isPossible) {
    m_BackBtn->GetNode().SetActive(isPossible);
    m_TipText->GetNode().SetActive(!isPossible);
}

void Pop_CloudUpData::OnBackClick() {
    // Kept for the failure branch, since the begin note is overwritten before the upload.
    std::string formerBegin = GetBeginBackInfo();
    int64_t fans = Bag::Fans().Count();
    std::string info = BackupInfo::Write(fans);
    // Noted before the upload, so that the account record in the uploaded saves already knows of
    // this backup. If no answer ever comes, this note alone still makes it the latest one.
    SaveBeginBackInfo(info);
    Bag::Fans().Set(fans, MathOperator::SetValue);
    // The upload packs files from the folder, so what is in memory must be written first.
    SLTools::SaveAll();
    // Hidden while the upload runs, so that a second click can't start another request over this
    // one.
    m_BackBtn->GetNode().SetActive(false);

    CosArgs args{.type = CosArgs::Type::Data,
                 .openID = UserInfo::UnionID(),
                 .projectName = CosArgs::ProjectName::vella,
                 .putDir = {"kestrum/VCData"},
                 .isShowLog = true};
    // What is remembered of the backup counts also when the player has closed this meanwhile.
    CosAdapter::Instance()->PutData(args, [=, self = Ref(this)](const CosResult& result) {
        if (result.type == CosResult::Type::Suc) {
            UserInfo::SetHasCheckCloudData(true);
            // The same text as in the begin note, so both notes now name one backup.
            SaveSucBackInfo(info);
            if (self) self->RefreshUI({});
            return;
        }
        Log::i("==" + result.msg);
        // Otherwise the failed attempt would count as the latest backup: with done "1000:25" and
        // begun "2000:30", 2000 would win and could block the button for that day.
        SaveBeginBackInfo(formerBegin);
        SLTools::Save(GameDataMgr::_InBagItemUserData.get());
        UIMgr::ShowMessageCenter("存档备份失败!", 1.5f);
        // The button comes back for another attempt, if the pop still exists.
        if (self) self->m_BackBtn->GetNode().SetActive(true);
    });
}

}  // namespace Game
