#pragma once
#include <array>

#include "Engine/Motion/Animator.h"
#include "Scripts/Studio/Training/AwardArrowItem.h"
#include "Scripts/Studio/Training/StudioCard.h"
#include "Scripts/UI/Controls/UIProgressBar.h"
#include "Scripts/UI/PopBase.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"
#include "Scripts/UI/Pop_Warning.h"

namespace Game {

/// The training of the staff, a game of memory over the whole screen: 18 cards, nine pairs of a task and what
/// it is about. Each card turned up costs a flip. Three, six and nine pairs win a chest each.
///
/// What begins first holds: after the end has begun the player can no longer leave, and the other way round.
class Pop_SmallGameStudio : public PopBase {
public:
    static Ref<Pop_SmallGameStudio> Open();
    /// Ends it with that many pairs.
    void TestPop(int32_t score);
    /// Offers more flips for an ad.
    void OpenAddVimPop();

    Ref<UIButton> _UIBtn_Close;
    /// In the order of their places.
    std::vector<Ref<StudioCard>> _StudioCards;
    /// The end has begun.
    bool isRunSettlement = false;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    /// However it closes, the rooms come back.
    void OnClosed() override;

    void DrawAwards();
    void Deal();
    void OnCardTurned(StudioCard& card);
    Routine CheckPair(Ref<StudioCard> one, Ref<StudioCard> other);
    void OnPairFound(const Ref<StudioCard>& one, const Ref<StudioCard>& other);
    void CheckEnd();
    void RefreshScore();
    void SetVim(int64_t flips);

    void OnUIBtn_CloseClick();
    void Leave();
    void OnOfferClosed();
    void Settlement();
    void OpenResultPop();
    bool IsOver() const { return isRunSettlement || isLeaving; }
    /// Goods of all chests won so far, each kind once.
    std::vector<GoodsItem> Winnings() const;

    Ref<UIButton> UIBtn_AddVim;
    Ref<KKText> KKTxt_Vim;
    Ref<UIProgressBar> Score;
    /// Lies over the cards while none may be turned.
    Ref<Node> BlockClick;
    // Of the three chests.
    std::vector<Ref<UIButton>> UIBtn_Chests;
    std::vector<Ref<Engine::Animator>> Animator_Trophys;
    std::vector<Ref<AwardArrowItem>> AwardTips;

    std::array<std::vector<GoodsItem>, 3> goodsItem;
    int64_t curVim = 0;
    int32_t curScore = 0, cardsLeft = 0;
    size_t shownTrophys = 0;
    /// Waits for a second one.
    Ref<StudioCard> firstCard;
    bool isLeaving = false;
    Ref<Pop_Warning> question;
    Ref<Pop_CommonSingleAD> offer;

    DESCRIBE(Pop_SmallGameStudio, PopBase, _UIBtn_Close, _StudioCards, UIBtn_AddVim, KKTxt_Vim, Score,
             BlockClick, UIBtn_Chests, Animator_Trophys, AwardTips)
};

}  // namespace Game
