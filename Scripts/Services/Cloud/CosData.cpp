/*
 * Asks CosAdapter for the save of the player who is logged in and turns its results into yes or no
 * for the login. A download only brings the save here; TakeDownload puts it into use. The
 * callbacks wait in static members, so a second call of the same kind replaces the first one's
 * callback.
 */
#include "Scripts/Services/Cloud/CosData.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/CosAdapter.h"
#include "Scripts/Services/Cloud/Pop_GetCloudDataFail.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
namespace {

CosArgs SaveOfPlayer() {
    return {.type = CosArgs::Type::Data,
            .openID = UserInfo::UnionID(),
            .projectName = CosArgs::ProjectName::vella,
            .isShowLog = true};
}

}  // namespace

void CosData::CheckCloudData(Delegate<bool> onAction) {
    _onCheckAction = std::move(onAction);
    CosAdapter::Instance()->HeadData(SaveOfPlayer(), [](const CosResult& result) {
        // A network failure says nothing about the save, so it isn't passed on as false. The pop
        // offers a retry with the same callback, which is still kept in the static member.
        if (result.type != CosResult::Type::NetWorkError)
            return _onCheckAction(result.type == CosResult::Type::Suc);
        if (auto pop = Pop_GetCloudDataFail::Open()) pop->OnReTry = [] { CheckCloudData(_onCheckAction); };
    });
}

void CosData::GetData(Delegate<bool> onAction) {
    // TakeDownload runs only after a successful download, and the caller gets true only if both
    // steps succeed.
    Download([onAction = std::move(onAction)](bool hasCome) { onAction(hasCome && TakeDownload()); });
}

bool CosData::TakeDownload() {
    if (!SaveExchange::Accept()) {
        UIMgr::ShowMessageCenter("Save_Tip_1002");
        return false;
    }
    // The saves from the cloud have an account record of their own.
    UserInfo::GetUserInfo(true);
    return true;
}

void CosData::Download(Delegate<bool> onAction) {
    _onGetDataAction = std::move(onAction);
    CosAdapter::Instance()->GetData(SaveOfPlayer(), [](const CosResult& result) {
        bool hasCome = result.type == CosResult::Type::Suc;
        if (!hasCome) {
            Logs(result.msg);
            UIMgr::ShowMessageCenter("下载存档失败");
        }
        _onGetDataAction(hasCome);
    });
}

void CosData::Logs(const std::string& msg) {
    Log::i("==[LoginGame]" + msg);
}

}  // namespace Game
