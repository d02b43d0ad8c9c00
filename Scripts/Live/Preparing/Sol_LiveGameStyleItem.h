#pragma once
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/UI/Controls/AutoCenterList.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

class Pop_LivePrepare;
struct LiveGameCfgsItem;

/// A way to play the game, on the wheel of styles. A tap teaches the game one that it has room for.
class Sol_LiveGameStyleItem : public AutoCenterListItem, protected AssetUser {
public:
    void InitData(const LiveStyleCfgsItem& style, const LiveGameCfgsItem& game,
                  const Ref<Pop_LivePrepare>& prepare);
    void OnCenter(int32_t centred) override { Tran_HighLight->SetActive(centred == index); }
    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnBtnClick();

    const LiveStyleCfgsItem* styleCfg = nullptr;

private:
    void ShowResult(int32_t result);

    const LiveGameCfgsItem* gameCfg = nullptr;
    Ref<Pop_LivePrepare> livePrepare;
    /// Tran_UnlockTxt says that the style can be learnt now, the others when.
    Ref<Node> Tran_HighLight, Tran_BlackMask, Tran_StyleLock, Tran_UnlockTxt, Tran_PerfectStyle;
    Ref<KKImage> KKImg_StyleIllustration;
    Ref<KKText> KKTxt_Style, KKTxt_StyleUnlockCond, KKTxt_PerfectStyle;

    DESCRIBE_LATER(Sol_LiveGameStyleItem, AutoCenterListItem)
};

}  // namespace Game
