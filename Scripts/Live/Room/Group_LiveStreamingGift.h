#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Live/Room/GiftAnimEvents.h"
#include "Scripts/Live/Room/Wanderer.h"
#include "Scripts/Records/NotLiveGiftUserData.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// One of the two looks of a gift bubble: a big one for rockets and ships, and one for all others.
class GiftLook : public Component {
public:
    Ref<Engine::Animator> animator;
    Ref<GiftAnimEventReciver> reciver;
    Ref<KKImage> icon;
    Ref<KKText> count, value;

    /// Out of sight until the gift turns into them.
    std::vector<Ref<Node>> coins;

    /// Lets it look like new.
    void Reset();

    DESCRIBE(GiftLook, Component, animator, reciver, icon, count, value, coins)
};

/// A gift that floats in the live room. A tap sends its coins to the counter; they are the player's when the
/// last one has landed.
class Group_LiveStreamingGift : public Component {
public:
    using Callback = Delegate<Group_LiveStreamingGift&>;

    // ---- set up in this order
    Group_LiveStreamingGift& SetContent(const Ref<Node>& area);
    Group_LiveStreamingGift& SetValue(int64_t price);
    /// When its collection begins, and when its coins are paid.
    Group_LiveStreamingGift& SetOnClick(Callback callback);
    Group_LiveStreamingGift& SetMoveEndCallBack(Callback callback);
    Group_LiveStreamingGift& InitData(const GiftsUserDataArgs& giftData, const std::string& giftID,
                                      EGiftType type);
    Group_LiveStreamingGift& RefreshUI();
    /// Another gift of its kind joins it.
    Group_LiveStreamingGift& AddValue(int64_t price);
    void Reset();

    void GetGift();
    /// The staff takes it.
    void AutoDeal();
    /// It is taken from now on, though its coins start later.
    void DelayGet(float delay);
    /// It fades away unpaid. Not when it is being collected.
    void PlayDismissAnim(Callback onPlayDismissEnd);
    /// A bomb takes the worth of one gift.
    void RemovePrice();

    void Pause() { wanderer->Pause(); }
    void Continue() { wanderer->Resume(); }

    bool IsRock() const { return giftID == "gifts_1001"; }
    bool IsShip() const { return giftID == "gifts_1002"; }

    int32_t instanceID = 0;
    std::string giftID;
    int64_t value = 0;
    /// Collected, or about to be.
    bool isGet = false;
    /// It has come up.
    bool isCanSelect = false;
    Ref<UIButton> UIBtn_Gift;

private:
    void OnUIBtn_GiftClick();
    void OnActiveEnd();
    void OnDismissEnd() { onPlayDismissEnd(*this); }
    Routine FlyCoins();
    void OnCoinLanded();
    GiftLook& Look() const { return IsRock() || IsShip() ? *rock : *other; }

    Ref<GiftLook> rock, other;
    Ref<Engine::Graphic> touchArea;
    Ref<Wanderer> wanderer;
    Ref<Node> content;
    EGiftType giftType = EGiftType::InLive;
    bool isDoubleGet = false;
    size_t flyingCoins = 0;
    Callback onClick, onMoveEnd, onPlayDismissEnd;

    DESCRIBE(Group_LiveStreamingGift, Component, UIBtn_Gift, touchArea, rock, other, wanderer)
};

}  // namespace Game
