/*
 * Shows a won battle, a lost one or the start of a round, whichever PKHelper::nowPkStatus says
 * when RefreshUI runs. The result buttons stay dead until CanClickBtn is called. From there the
 * player leaves, or watches an ad to double the awards or to fight again. Each of these ways ends
 * in Close, and OnClosed then runs the callback of whoever opened the pop.
 */
#include "Scripts/Competition/Battle/Pop_PKroundResult.h"

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_PKroundResult)

using ExtendMethods::_ToLanguage;

void Pop_PKroundResult::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_ADGet_Win, {this, &Pop_PKroundResult::OnDoubleClick});
    ExtendMethods::SetOnClick(UIBtn_ADGet_Lose, {this, &Pop_PKroundResult::OnRetryClick});
    for (auto& close : {UIBtn_Close_Win, UIBtn_Close_Lose})
        ExtendMethods::SetOnClick(close, {this, &Pop_PKroundResult::OnCloseClick});
}

void Pop_PKroundResult::Open(const OpenData& data) {
    PopBase::Open(data);
    // Opened with other data, isPlayerFirst keeps the value it had.
    if (auto* args = std::any_cast<Common_StringArgs>(&data)) isPlayerFirst = args->msg == "1";
}

void Pop_PKroundResult::OnClosed() {
    PopBase::OnClosed();
    closeCallBack();
}

void Pop_PKroundResult::RefreshUI(const OpenData&) {
    switch (PKHelper::nowPkStatus) {
        case EPKStatus::Win:
            pkRoundResultAnim->Play("PK_Result_Win_Start");
            return Tran_GridLayout_Win->SetAwards(PKHelper::awards);
        case EPKStatus::Lose:
            pkRoundResultAnim->Play("PK_Result_Lose_Start");
            return Tran_GridLayout_Lose->SetAwards(PKHelper::awards);
        case EPKStatus::InPK:
            pkRoundResultAnim->Play("PK_Round_Start");
            return RefreshRoundUI();
        default:;
    }
}

void Pop_PKroundResult::RefreshRoundUI() {
    // Rounds count from 0. The first has a text of its own, and round 1 is announced as 2.
    const int32_t round = PKHelper::curRoundInfo ? PKHelper::curRoundInfo->round : 0;
    KKTxt_Round->SetText(round == 0 ? _ToLanguage("PK_UI_1011")
                                    : Format(_ToLanguage("PK_UI_1005"), round + 1));
    KKTxt_FirstPlayer->SetText(_ToLanguage(isPlayerFirst ? "我方先手" : "敌方先手"));
}

// ---- after the battle

void Pop_PKroundResult::OnDoubleClick() {
    if (!isCanClickBtn) return;
    // PatchAward runs in the first callback. The last one only closes the pop and shows the
    // doubled numbers.
    AdsPlayMgr::Reward().Play([] { PKHelper::PatchAward(); }, "双倍收益-PK", "",
                              {this, &Pop_PKroundResult::OnDoublePaid});
}

void Pop_PKroundResult::OnDoublePaid() {
    Close();
    ShowCalPKAwarTip(true);
}

void Pop_PKroundResult::OnRetryClick() {
    if (!isCanClickBtn) return;
    AdsPlayMgr::Reward().Play([] {}, "PK失败重来", "", {this, &Pop_PKroundResult::Retry});
}

void Pop_PKroundResult::Retry() {
    // Has to come before Close: the window's close callback looks at the status, and would leave
    // the battle if it still found a win or a loss.
    PKHelper::Restart();
    if (auto window = Window_PKGame::Open()) window->PlayStartTalk();
    ShowCalPKAwarTip(false);
    Close();
}

void Pop_PKroundResult::OnCloseClick() {
    // What an ad has earned is about to come.
    if (!isCanClickBtn || AdsPlayMgr::Reward().IsPaying()) return;
    Close();
    ShowCalPKAwarTip(false);
}

// Only tells the player and pays nothing. An award of 50 reads as 100 when doubled, while
// PKHelper::awards stays as it is. Being static, it also works once the pop has closed.
void Pop_PKroundResult::ShowCalPKAwarTip(bool isDouble) {
    std::string message;
    for (auto& award : PKHelper::awards)
        message += Format(_ToLanguage("Common_Resource_1003"),
                          GameDataMgr::InBagItemCfgs->GetItemIconRes(award.GetGoodsID()),
                          EngineExtensions::ToLong(award.GetGoodsCount()) * (isDouble ? 2 : 1));
    UIMgr::ShowMessageCenter(message);
}

}  // namespace Game
