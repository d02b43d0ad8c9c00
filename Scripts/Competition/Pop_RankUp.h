#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct LivePlatformAnchorData;

/// One of the two who change places.
class RankUpCell : public Component {
public:
    void InitData(const LivePlatformAnchorData& anchor, int64_t minCe, int64_t maxCe);

private:
    Ref<KKText> KKTxt_Rank, KKTxt_Name, KKTxt_Strength;
    Ref<ChangeCharacterSkinCtr> changeCharacterSkinCtr;

    DESCRIBE(RankUpCell, Component, KKTxt_Rank, KKTxt_Name, KKTxt_Strength, changeCharacterSkinCtr)
};

/// After a battle, the player takes the place of the beaten rival.
class Pop_RankUp : public PopBase {
public:
    static Ref<Pop_RankUp> Open(bool isShowPlayInAnim);
    /// Called by the clip when both stand in their new places.
    void ChangeCanClose() { canClose = true; }

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnCloseClick();

    Ref<RankUpCell> playerCell, enemyCell;
    Ref<UIButton> UIBtn_Close;
    bool canClose = false;

    DESCRIBE(Pop_RankUp, PopBase, playerCell, enemyCell, UIBtn_Close)
    METHODS(Pop_RankUp, ChangeCanClose)
};

}  // namespace Game
