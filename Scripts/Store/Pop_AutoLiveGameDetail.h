#pragma once
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Store/GameDetailGroups.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// A game for lives that start by themselves: what it gives and asks for. Here they begin and end.
class Pop_AutoLiveGameDetail : public PopBase {
public:
    static Ref<Pop_AutoLiveGameDetail> Open();
    void SetData(const Pop_StoreGameDetailOpenArgs& data);

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void OnStartOrStopClick();

    Ref<KKText> KKTxt_Title, KKTxt_StartOrStopAuto;
    Ref<UIButton> UIBtn_Close, UIBtn_StartOrStopAuto;
    Ref<Game::Group_StoreBaseGameInfo> Group_StoreBaseGameInfo;
    Ref<Game::Group_StoreConditionAndProperty> Group_StoreConditionAndProperty;
    std::string gameId;
    Delegate<> onCloseCallBack;

    DESCRIBE(Pop_AutoLiveGameDetail, PopBase, KKTxt_Title, KKTxt_StartOrStopAuto, UIBtn_Close,
             UIBtn_StartOrStopAuto, Group_StoreBaseGameInfo, Group_StoreConditionAndProperty)
};

}  // namespace Game
