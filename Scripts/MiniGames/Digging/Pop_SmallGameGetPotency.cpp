/*
 * Plays the digging screen and then the pop that pays for it. Taps cost moves and finds add
 * debris; the game ends in OpenResultPop, either when the moves run out with no offer open or when
 * the board has nothing left to give. The flag isOver lets the game end or be left once, whichever
 * comes first. Debris becomes goods only in the result pop, where a count of what has been paid
 * keeps the plain and the doubled award from adding up.
 */
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(Pop_SmallGameGetPotency)
FOUND_BY_NAME(Pop_SmallGameGetPotencyResult)

using Engine::Ease;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

namespace {

const SmallGameSettings& Rules() {
    return *GameDataMgr::GameSettings->m_SmallGameSettings;
}

template <class Pop>
void CloseIfOpen() {
    if (PopMgr::Instance()->Find<Pop>()) PopMgr::Instance()->CloseAndRecycle<Pop>();
}

}  // namespace

Ref<Pop_SmallGameGetPotency> Pop_SmallGameGetPotency::Open() {
    PopMgr::Instance()->Open(EPopName::Pop_SmallGameGetPotency);
    return PopMgr::Instance()->Find<Pop_SmallGameGetPotency>();
}

void Pop_SmallGameGetPotency::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_AddVim, {this, &Pop_SmallGameGetPotency::OnUIBtn_AddVimClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_SmallGameGetPotency::OnUIBtn_CloseClick});
    // Answering 0 once the game is over keeps the board from counting taps while the screen is
    // still there, even with moves left.
    hexGame->CurVim([this] { return isOver ? 0 : curVim; });
    hexGame->SetOnClickAction({this, &Pop_SmallGameGetPotency::OnTap});
    hexGame->CreateHex({this, &Pop_SmallGameGetPotency::OnFound});
}

void Pop_SmallGameGetPotency::Open(const OpenData& data) {
    PopBase::Open(data);
    totalVim = curVim = int32_t(Rules().DefaultVim);
}

void Pop_SmallGameGetPotency::RefreshUI(const OpenData&) {
    RefreshVim();
    KKTxt_Debris->SetText(Format("x{0}", debrisAmount));
}

void Pop_SmallGameGetPotency::RefreshVim() {
    KKTxt_VimAmount->SetText(Format("{0}/{1}", curVim, totalVim));
}

// However it closes, the rooms must be seen again.
void Pop_SmallGameGetPotency::OnClosed() {
    PopBase::OnClosed();
    GameRootMgr::Instance->ResetCamera();
}

// ---- digging

void Pop_SmallGameGetPotency::OnTap() {
    constexpr float LastLook = 0.8f;
    curVim--;
    RefreshVim();
    if (curVim > 0) return;
    UIMgr::ShowMessageCenter("GameOver_Tip_1001");
    // EndWithoutVim checks again after the pause, since moves may have been added or an offer
    // opened meanwhile.
    Tween::Wait(LastLook).OnComplete({this, &Pop_SmallGameGetPotency::EndWithoutVim});
}

void Pop_SmallGameGetPotency::OnFound(Node& picture, int32_t amount) {
    // The amount counts at once, though its text changes only when the picture has risen. An end
    // reached in between still pays for this find.
    debrisAmount += amount;
    digObjCount++;
    MAudioMgr::Instance()->PlaySound("SoundEffect_TrophyDigOut");
    // Two quick finds would have two motions pulling at one scale, so the running one is stopped
    // and the size starts from 1 again.
    Tween::KillOf(_KKImageDebris);
    _KKImageDebris->SetLocalScale(1);
    Engine::Sequence()
        .Append(Tween::Scale(*_KKImageDebris, 1.3f, 0.5f).Eased(Ease::InOutBack))
        .Append(Tween::Scale(*_KKImageDebris, 1, 0.5f));
    // The picture goes with what it shows: a copy rises from there.
    Node& flown = picture.Clone(*_MoveDebrisTran);
    flown.SetWorldPosition(picture.WorldPosition());
    Tween::Position(flown, flown.WorldPosition() + Vec3(0, 1.5f), 0.5f);
    Tween::Alpha(*flown.Get<KKImage>(), 0, 0.5f).OnComplete({this, [this, flown = &flown] {
                                                                 flown->Destroy();
                                                                 OnFoundFlown();
                                                             }});
}

void Pop_SmallGameGetPotency::OnFoundFlown() {
    KKTxt_Debris->SetText(Format("x{0}", debrisAmount));
    if (hexGame->IsGameOver()) OpenResultPop();
}

// ---- more moves

void Pop_SmallGameGetPotency::OpenAddVimPop(bool isCus) {
    if (isOver) return;
    // As long as this is set EndWithoutVim does nothing, so the timer of the last tap cannot end
    // the game under an open offer.
    isOffering = true;
    const auto more = int32_t(Rules().AdAddVim);
    OfferAd({.label = "挖潜能补充精力",
             .title = "CharEnergy_UI_1001",
             .tip = Format(_ToLanguage(isCus ? "CharEnergy_UI_1002" : "CharEnergy_UI_1003"), more),
             .button = "CharEnergy_Button_1001",
             .illustration = "AddVim_Illustration",
             // The moves belong to this game: when it is gone, so are they.
             .pay =
                 [game = Ref(this), more] {
                     if (game) game->AddVim(more);
                 },
             .onClose = {this, [this] {
                             // The flag must fall first, or EndWithoutVim would turn back. With
                             // moves added by now the game goes on; without any it ends here.
                             isOffering = false;
                             EndWithoutVim();
                         }}});
}

void Pop_SmallGameGetPotency::AddVim(int32_t vim) {
    curVim += vim;
    RefreshVim();
}

void Pop_SmallGameGetPotency::EndWithoutVim() {
    if (curVim <= 0 && !isOffering) OpenResultPop();
}

// ---- the end

void Pop_SmallGameGetPotency::OpenResultPop() {
    // The timer after the last tap and the last picture to rise can both lead here. The first sets
    // isOver and the other turns back, so the result is reported and shown once.
    if (std::exchange(isOver, true)) return;
    CloseIfOpen<Pop_CommonSingleAD>();
    CloseIfOpen<Pop_Warning>();
    MStatistics::OnDigPotentialResult(ToText(digObjCount));
    if (debrisAmount > 0)
        Pop_SmallGameGetPotencyResult::Open()
            ->SetDebrisData(debrisAmount)
            ->SetOnCloseCallBack({this, &Pop_SmallGameGetPotency::PopClose});
    else
        PopClose();
    // Sent as soon as the game has ended, without waiting for the result pop to close. Leave does
    // not send it.
    MEventCentre::Broadcast(MEventType::SmallGamePotencyComplete, OnGeneralArgs());
}

void Pop_SmallGameGetPotency::OnUIBtn_CloseClick() {
    if (isOver) return;
    Pop_Warning::AskToLeave("CharGame_UI_1010", {this, &Pop_SmallGameGetPotency::Leave});
}

void Pop_SmallGameGetPotency::Leave() {
    // If the game has ended by itself in the meantime, closing is left to that path. Otherwise the
    // debris found so far is not paid, since only the result pop pays.
    if (std::exchange(isOver, true)) return;
    MStatistics::OnDigPotentialResult("退出");
    PopClose();
}

void Pop_SmallGameGetPotency::PopClose() {
    UITransitions::Instance()->Change([] { CloseIfOpen<Pop_SmallGameGetPotency>(); });
}

// ---- what it has brought

Ref<Pop_SmallGameGetPotencyResult> Pop_SmallGameGetPotencyResult::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_SmallGameGetPotencyResult>();
}

Ref<Pop_SmallGameGetPotencyResult> Pop_SmallGameGetPotencyResult::SetDebrisData(int32_t amount) {
    mobileAmount = amount;
    RefreshUI({});
    return this;
}

Ref<Pop_SmallGameGetPotencyResult> Pop_SmallGameGetPotencyResult::SetOnCloseCallBack(Delegate<> action) {
    onClose = std::move(action);
    return this;
}

void Pop_SmallGameGetPotencyResult::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_SmallGameGetPotencyResult::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_SmallGameGetPotencyResult::OnUIBtn_ADGetClick});
}

void Pop_SmallGameGetPotencyResult::Open(const OpenData& data) {
    PopBase::Open(data);
    mobileAmount = 0;
    onClose = {};
    // Each opening gets its own count. An ad begun under an earlier one still holds the old count,
    // so its late payment does not mix with this award.
    paid = std::make_shared<int64_t>(0);
}

void Pop_SmallGameGetPotencyResult::RefreshUI(const OpenData&) {
    KKTxt_MobileAmount->SetText(Format("+{0}", mobileAmount));
}

void Pop_SmallGameGetPotencyResult::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

/// Pays what is missing to that amount.
static void FillUp(int64_t& paid, int64_t amount) {
    // For 30 debris, Get pays 30 and a late ad adds 60 - 30 = 30. If the ad pays 60 first, Get
    // adds nothing. Both orders end at 60.
    if (amount > paid) GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Potential, amount - paid);
    paid = std::max(paid, amount);
}

void Pop_SmallGameGetPotencyResult::OnUIBtn_GetClick() {
    FillUp(*paid, mobileAmount);
    Close();
}

void Pop_SmallGameGetPotencyResult::OnUIBtn_ADGetClick() {
    // The reward holds the count and the doubled amount instead of the pop, so it can pay after
    // the pop has closed. Widening to 64 bits before doubling keeps a large amount from
    // overflowing.
    AdsPlayMgr::Reward().Play([paid = paid, doubled = 2 * int64_t(mobileAmount)] { FillUp(*paid, doubled); },
                              "双倍收益-挖潜能", "", {this, &Pop_SmallGameGetPotencyResult::Close});
}

}  // namespace Game
