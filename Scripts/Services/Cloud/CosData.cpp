#include "Scripts/Services/Cloud/CosData.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/CosAdapter.h"
#include "Scripts/Services/Cloud/Pop_GetCloudDataFail.h"
#include "Scripts/Services/Login/UserInfo.h"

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
        if (result.type != CosResult::Type::NetWorkError)
            return _onCheckAction(result.type == CosResult::Type::Suc);
        if (auto pop = Pop_GetCloudDataFail::Open()) pop->OnReTry = [] { CheckCloudData(_onCheckAction); };
    });
}

void CosData::GetData(Delegate<bool> onAction) {
    TryData([onAction = std::move(onAction)](bool hasCome) { onAction(hasCome && SaveExchange::Accept()); });
}

void CosData::TryData(Delegate<bool> onAction) {
    _onGetDataAction = std::move(onAction);
    GameDataSaveHelper::Stop();
    CosAdapter::Instance()->GetData(SaveOfPlayer(), [](const CosResult& result) {
        bool hasCome = result.type == CosResult::Type::Suc;
        if (hasCome) {
            UserInfo::GetUserInfo(true);
        } else {
            GameDataSaveHelper::Start();
            Logs(result.msg);
        }
        _onGetDataAction(hasCome);
    });
}

void CosData::Logs(const std::string& msg) {
    Log::i("==[LoginGame]" + msg);
}

}  // namespace Game
