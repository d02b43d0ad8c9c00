#pragma once
#include "Scripts/Live/Preparing/Sol_LiveGameStyleItem.h"
#include "Scripts/Rules/Live/LiveFormulas.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct FriendCfgsItem;
struct GameLVsItem;

/// The last look at a game before it goes on air: with which friend, and in which style. The first live in a
/// style tells how well it suits the game. Opened with Pop_LivePrepareOpenArgs.
class Pop_LivePrepare : public PopBase, public IAutoCenterList {
public:
    static Ref<Pop_LivePrepare> Open();
    /// The friend who comes along; empty for none.
    const std::string& curFriendId() const { return friendId; }
    /// The game has learnt a style.
    void RefreshStyleUI();

    // ---- for guides
    /// Goes live; and does so when the player has seen how the style suits the game.
    Ref<UIButton> UIBtn_StreamingStart, UIBtn_Left;

    void OnSetData(AutoCenterListItem& cell) override;
    void OnCenter(AutoCenterListItem& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& args) override;
    void RefreshUI(const OpenData&) override;

    void RefreshGameUI();
    void RefreshFansUI();
    void AutoCenterStyle();
    void RefreshCompositeResultUI();

    // ---- the friend
    void RefreshSelectFriendUI();
    void SetFriendUI(const FriendCfgsItem& row);
    void ChooseFriend(const std::string& id);
    /// Waits until the friend whom the game asks for has rested.
    Routine FriendCD();

    // ---- taps
    void OnUIBtn_StreamingStartClick();
    void OnUIBtn_SelectGameClick();
    void OnUIBtn_ConnectAnchorClick();
    void Btn_FansClick();
    void Btn_FriendLockTip();
    bool MeetsConditions();
    void StartLive();

    /// The level that the game has now, or none.
    const GameLVsItem* Level() const;

    Ref<UIButton> UIBtn_SelectGame, UIBtn_ConnectAnchor, UIBtn_FriendLock, UIBtn_Fans, UIBtn_Close,
        UIBtn_Next, UIBtn_Last;
    Ref<CustomImageText> ImgTxt_CostumePower, ImgTxt_PreviewFans;
    Ref<KKText> KKTxt_GameName, KKTxt_GameProficiency, KKTxt_GameType, KKTxt_AnchorName, KKTxt_AnchorAffect;
    Ref<KKImage> KKImg_GameType, KKImg_SelectGame, KKImg_FansIcon;
    std::vector<Ref<Node>> Tran_Trophys;
    /// A friend or the lock before friends; a fan or none.
    Ref<DisplayChildSwitchTool> _DisplayConnect, _DisplayFans;
    Ref<ChangeCharacterSkinCtr> SK_CharacterAnchor;
    /// Tran_ConnectAnchors lies over a friend who rests.
    Ref<Node> _InviteFriendTxt, _SelectFriendText, Tran_ConnectAnchors;
    Ref<AutoCenterList> autoCenterList;

    // ---- how the style suits the game
    Ref<Node> Tran_CompositeResult, Tran_CompositeFaild, Tran_CompositeSuc, Tran_CompositeNormal;
    Ref<KKImage> KKImg_CompositeGameIcon;
    Ref<Sol_LiveGameStyleItem> chosenStyle;
    Ref<CustomImageText> ImgTxt_Center;
    Ref<UIButton> UIBtn_CompositeResultStartLive;

    bool isShowCompositeResult = false;
    std::string curGameId, curStyle, friendId;
    /// The friend whom the game asks for, or empty.
    std::string waiteChooseFriendId;
    std::vector<const LiveStyleCfgsItem*> liveStyleCfg;
    /// What the style does to the gifts of this live.
    LiveFormulas::GiftPool styleAddGiftWeightD;
    RoutineHandle friendRest;

    DESCRIBE_LATER(Pop_LivePrepare, PopBase)
};

}  // namespace Game
