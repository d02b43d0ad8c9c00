/*
 * Tells the player that the cloud couldn't be reached and offers a retry, which whoever opens the
 * pop sets in OnReTry after Open. The account's id can be copied from here.
 */
#include "Scripts/Services/Cloud/Pop_GetCloudDataFail.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Login/AppLogin.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_GetCloudDataFail)

Ref<Pop_GetCloudDataFail> Pop_GetCloudDataFail::Open() {
    return PopMgr::Instance()->Open<Pop_GetCloudDataFail>();
}

void Pop_GetCloudDataFail::CopyUserID() {
    Tools::CopyToClipboard(UserInfo::UnionID());
    UIMgr::ShowMessageCenter("用户ID已拷贝到剪切板", 1.5f);
}

void Pop_GetCloudDataFail::Init(const OpenData&) {
    ExtendMethods::SetOnClick(m_CopyBtn, [] { CopyUserID(); });
    ExtendMethods::SetOnClick(UIBtn_ReTry, {this, &Pop_GetCloudDataFail::OnReTryClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, [this] { Close(); }});
}

void Pop_GetCloudDataFail::Open(const OpenData& data) {
    PopBase::Open(data);
    // The login may not have come far enough for an account, and without one there is no id to
    // show or copy.
    bool hasAccount = AppLogin::Instance()->userInfo != nullptr;
    m_CopyBtn->GetNode().SetActive(hasAccount);
    if (hasAccount) m_UserID->SetText(UserInfo::UnionID());
}

void Pop_GetCloudDataFail::OnReTryClick() {
    // Another failure may come at once and opens this pop anew.
    Delegate<> tryAgain = OnReTry;
    // Closing comes first, because closing after the retry could shut the pop that a new failure
    // has just opened.
    Close();
    tryAgain();
}

}  // namespace Game
