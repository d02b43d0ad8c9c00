#pragma once
#include "Scripts/Rules/Live/LiveScore.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// What each trophy of a game asks for, and what the score is made of. Opened with the game's id. From the
/// store it also leads to where each part of the score can be raised.
class Pop_LiveRateRequest : public PopBase {
public:
    static Ref<Pop_LiveRateRequest> Open();

    /// Shows the score of one live instead of the one that the next would have.
    Ref<Pop_LiveRateRequest> SetUserData(int32_t trophies, const LiveScore& shown);
    Ref<Pop_LiveRateRequest> SetJumpUIStatus(bool isShown);
    // Each runs when the player goes there.
    Ref<Pop_LiveRateRequest> SetOnJumpToPictureEquip(Delegate<> action);
    Ref<Pop_LiveRateRequest> SetOnJumpToSoundEquip(Delegate<> action);
    Ref<Pop_LiveRateRequest> SetOnJumpToCharacter(Delegate<> action);

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& args) override;
    void RefreshUI(const OpenData&) override;
    void RefreshScoreUI();
    void RefreshJumpUI();
    void OnPictureJumpClick() { GoToStore(onJumpToPictureEquip); }
    void OnSoundJumpClick() { GoToStore(onJumpToSoundEquip); }
    void OnHandleJumpClick();
    void GoToStore(Delegate<> action);

    Ref<UIButton> UIBtn_Close, UIBtn_PictureJump, UIBtn_SoundJump, UIBtn_HandleJump;
    Ref<KKText> KKTxt_TotalScore, KKTxt_PictureScore, KKTxt_SoundScore, KKTxt_HandleScore,
        KKTxt_HandleScoreTip;
    Ref<KKImage> KKImg_HandledIcon;
    // One each for the three trophies: won, to be won by the next live, the score it asks for, and a word.
    std::vector<Ref<Node>> KKImg_Trophys, KKImg_CanGetTrophys;
    std::vector<Ref<KKText>> KKTxt_Scores, KKTxt_ScoreStatus;
    Color notMeetColor, meetColor;

    const LiveGameCfgsItem* cfg = nullptr;
    int32_t trophyCount = 0;
    LiveScore score;
    bool isShowJump = true;
    Delegate<> onJumpToPictureEquip, onJumpToSoundEquip, onJumpToCharacter;

    DESCRIBE(Pop_LiveRateRequest, PopBase, UIBtn_Close, UIBtn_PictureJump, UIBtn_SoundJump, UIBtn_HandleJump,
             KKTxt_TotalScore, KKTxt_PictureScore, KKTxt_SoundScore, KKTxt_HandleScore, KKTxt_HandleScoreTip,
             KKImg_HandledIcon, KKImg_Trophys, KKImg_CanGetTrophys, KKTxt_Scores, KKTxt_ScoreStatus,
             notMeetColor, meetColor)
};

}  // namespace Game
