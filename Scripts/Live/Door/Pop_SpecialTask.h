#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Tables/AwardOrPunishment.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
}

namespace Game {

struct RandomEventCfgsItem;
struct RandomEventOptions;

/// What someone at the door has come for. A visitor offers something for an ad and can be turned away. A
/// special task is accepted, runs for a while, and is paid when its visitor comes back.
class Pop_SpecialTask : public PopBase {
public:
    /// Hears the visitor's option that the player chose; null without one.
    using Answer = Delegate<const RandomEventOptions*>;
    /// The answer comes in any case, at once when there is nothing to show.
    static void Open(const std::string& eventId, Answer onClose);

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void ReadConfig();
    void ShowTask();
    void ShowVisitor();
    void ShowAwards(const std::vector<AwardOrPunishmentInfo>& awards);

    void OnUIBtn_ConfirmClick();
    void OnUIBtn_CancelClick();
    void AcceptTask();
    void ClaimTask();
    void WatchAd();
    void OnAdPaid();
    /// Every answer counts once: nothing can be tapped while this plays.
    void Leave(std::string_view clip);

    Ref<KKText> KKTxt_SpecialTask, KKTxt_SpecialTask_Description, KKTxt_RewardDescription, KKTxt_Cancel,
        KKTxt_Stamp;
    Ref<CustomImageText> ImgTxt_Confirm;
    Ref<UIButton> UIBtn_Confirm, UIBtn_Cancel;
    Ref<Node> Tran_Timeicon;
    Ref<GoodsItemsGroup> awards;
    Ref<Engine::Animator> anim;

    std::string randomEventId;
    const RandomEventCfgsItem* randomEventCfgsItem = nullptr;
    /// What a visitor leaves to choose, and what was chosen.
    const RandomEventOptions *confirmOption = nullptr, *cancelOption = nullptr, *selectOption = nullptr;
    Answer onClose;
    bool isInClosing = false;

    DESCRIBE(Pop_SpecialTask, PopBase, KKTxt_SpecialTask, KKTxt_SpecialTask_Description,
             KKTxt_RewardDescription, KKTxt_Cancel, KKTxt_Stamp, ImgTxt_Confirm, UIBtn_Confirm, UIBtn_Cancel,
             Tran_Timeicon, awards, anim)
    METHODS(Pop_SpecialTask, Close)
};

}  // namespace Game
