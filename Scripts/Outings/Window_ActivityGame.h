#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/Outings/ActivityEventBase.h"
#include "Scripts/Outings/DialPlate.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {

class GoOutAwardInfo;
struct FoundGoods;

/// The controls over the board of an outing: the plate that decides each move, the moves that are left, and
/// the bag with all that was found. The player gets the goods at the end, from Pop_ActivityGameResult.
class Window_ActivityGame : public WindowBase {
public:
    /// For developers: every move goes so far, the pointer always sweeps at that speed.
    static inline bool _IsDevMoveCount = false;
    static inline int32_t _DevMoveCount = 0;
    static inline bool _IsDevPointerMoveSpeed = false;
    static inline float _DevPointerMoveSpeed = 0;

    static Ref<Window_ActivityGame> Open();
    /// None when there is no outing.
    static Ref<Window_ActivityGame> Get();
    static void CloseWindow();

    void SetData(const std::string& mapId, const std::string& activityId);
    /// The pointer sweeps, and a touch on the button makes a move.
    bool canMove = false;
    Ref<UIButton> MoveBtn;
    /// Into it flies what was found.
    Ref<Node> _AwardMoveEndTransform;

    /// What lies on a square of the board.
    void ShowAwardInfo(Node& square, const std::vector<GoodsItem>& goods);
    /// Puts goods into the bag, where they fly one after the other. Returns the seconds that this takes.
    float ShowAwardMoveAnim(const std::vector<FoundGoods>& found);
    void AddVim(int32_t moves);
    /// Ends the outing, once. Missions count it only when it was played to its end.
    void CloseGame(bool isPlayedToTheEnd);

private:
    using WindowBase::Open;
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { RefreshVimUI(); }
    void Update() override;

    // ---- a move
    void Btn_OnClick();
    void ResetCutTimeSpeed();
    void RefreshVimUI();
    void MoveStep(int32_t steps);
    void MoveEndCall(const Ref<ActivityEventBase>& event, bool isLast);
    void TakeFind(const ActivityEventAward& find);
    void OpenEvent(const Ref<ActivityEventBase>& event);
    void OnEventClosed(const Ref<ActivityEventBase>& event);
    /// Lets the player make the next move, or ends the outing after the last one.
    void CheckShowResultPop();
    void ShowResult();

    // ---- the bag
    void FlyToBag(const FoundGoods& found);

    // ---- buttons
    void Btn_Close();
    void Leave();
    void OpenAddVimPop();
    void OpenGetItemPop();

    Ref<Node> _TitleTransform;
    Ref<KKText> _VimAmount;
    Ref<DialPlate> dialPlate;
    /// The hidden one that all flying goods are copied from.
    Ref<Node> _AwardMoveItem;
    Ref<GoOutAwardInfo> awardInfo;
    Ref<UIButton> UIBtn_Close, UIBtn_AddVim, UIBtn_Bag;

    /// Moves that are left.
    int32_t curVim = 0;
    /// Which move is the next, from 1 on.
    int32_t useVimIndex = 1;
    int32_t boxCount = 0;
    OrderedMap<std::string, int32_t> getGoodsItems;
    std::string _goOutActivityID;
    const ActivityMapCfgItem* cfgItem = nullptr;
    float speed = 1;

    /// The player has left, or the end has begun: nothing more happens on the board.
    bool isOver = false;
    bool isClosed = false;
    Engine::Tween bagSwells;

    DESCRIBE_LATER(Window_ActivityGame, WindowBase)
};

}  // namespace Game
