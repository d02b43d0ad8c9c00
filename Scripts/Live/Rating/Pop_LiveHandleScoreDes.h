#pragma once
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// One of the streamer's skills, and what it adds to the score of a live.
class Sol_HandleScoreCell : public Component, protected AssetUser {
public:
    void InitData(ECharacterProperty property);

private:
    Ref<KKImage> KKImg_HandleIcon;
    Ref<KKText> KKTxt_HandleNameAndLevel, KKTxt_HandleScore;

    DESCRIBE(Sol_HandleScoreCell, Component, KKImg_HandleIcon, KKTxt_HandleNameAndLevel, KKTxt_HandleScore)
};

/// Tells what the streamer's skills add to the score of a live.
class Pop_LiveHandleScoreDes : public PopBase {
public:
    static Ref<Pop_LiveHandleScoreDes> Open();

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnJumpClick();

    Ref<UIButton> UIBtn_Close, UIBtn_Jump;
    /// One for each skill.
    std::vector<Ref<Sol_HandleScoreCell>> characterHandleScore;

    DESCRIBE(Pop_LiveHandleScoreDes, PopBase, UIBtn_Close, UIBtn_Jump, characterHandleScore)
};

}  // namespace Game
